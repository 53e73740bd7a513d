using Orvane;

namespace ContentTool.Tables;

/// <summary>
/// The figures of a battle of armies. They are shown at half their size and all fire at once, so their shots leave lower and
/// burst smaller than in the campaign. Only their looks count: scripts give the armies their strength.
/// </summary>
internal static class SampleArmies
{
    /// <summary>The explosion that shows a hero's barrage.</summary>
    public const int Barrage = 553;

    private const int Rifle = 51, SniperRifle = 52, Launcher = 53, TankGun = 54, MachineGun = 55, Cannon = 56;
    private const int RocketBurst = 551, ShellBurst = 552;

    /// <summary>The first rows of the defenders, in blue, and of the attackers, in red; a phalanx's type is added.</summary>
    private const int Defenders = 5100, Attackers = 5200;

    public static OrvSkillWeaponData[] Weapons =>
    [
        Weapon(Rifle, like: SampleWeapons.Rifle, "PVP_MGbullet", height: 0.55f, pause: 0.9f),
        Weapon(SniperRifle, like: SampleWeapons.Rifle, "snipe", height: 0.55f, pause: 1.8f),
        Weapon(Launcher, like: SampleWeapons.RocketLauncher, "rpg", height: 0.65f, pause: 4, RocketBurst),
        Weapon(TankGun, like: SampleWeapons.TankGun, "G_TankBullet", height: 0.5f, pause: 4, ShellBurst),
        Weapon(MachineGun, like: SampleWeapons.TurretGun, "PVP_MGbullet", height: 1.7f, pause: 0.3f),
        Weapon(Cannon, like: SampleWeapons.TankGun, "PVPcannon", height: 1.7f, pause: 4, ShellBurst),
    ];

    public static OrvSkillExplodeData[] Explosions => [Burst(RocketBurst, "rpgboom"), Burst(ShellBurst, "TankBeaten"), HarmlessNapalm()];

    public static OrvUnitData[] Figures(OrvUnitData soldier, OrvUnitData tank) =>
    [
        Figure(soldier, Defenders + 1, "u_rifleman", Rifle), Figure(soldier, Attackers + 1, "u_enemy_rifleman", Rifle),
        Figure(soldier, Defenders + 2, "u_sniper", SniperRifle), Figure(soldier, Attackers + 2, "u_enemy_sniper", SniperRifle),
        Figure(soldier, Defenders + 3, "u_rocket_soldier", Launcher), Figure(soldier, Attackers + 3, "u_enemy_rocket", Launcher),
        Figure(tank, Defenders + 4, "u_small_tank", TankGun), Figure(tank, Attackers + 4, "u_enemy_small_tank", TankGun),
        // As carriers, towers turn only their guns.
        Figure(tank, 1401, "u_tower_gun", MachineGun), Figure(tank, 1501, "u_tower_cannon", Cannon),
    ];

    private static OrvUnitData Figure(OrvUnitData like, int id, string template, int weapon)
    {
        OrvUnitData row = like.Clone();
        (row.id, row._unitTableId, row._unitPrefab, row._unitWeapons) = (id, id, template, $"{weapon}");
        (row._unitAIType, row._unitBreakHp) = (SampleUnits.DoesNothing, "");
        return row;
    }

    /// <param name="pause">Seconds between two shots, also when it reloads.</param>
    private static OrvSkillWeaponData Weapon(int id, int like, string shot, float height, float pause, int burst = 0)
    {
        OrvSkillWeaponData row = SampleWeapons.Weapons.Single(weapon => weapon.id == like);
        (row.id, row._wBulletPrefab, row._wExplodeId) = (id, shot, burst);
        (row._wOffsetY, row._wOffsetZ) = (height, row._wOffsetZ / 2);
        (row._wShootCD, row._wReload, row._wSpeed) = (pause, pause, row._wSpeed * 1.5f);
        return row;
    }

    /// <summary>A hero's explosion belongs to no team, so it can't search for enemies: that would be logged as a miss.</summary>
    private static OrvSkillExplodeData HarmlessNapalm()
    {
        const int hitsAll = 2;
        OrvSkillExplodeData row = SampleWeapons.Explosions.Single(static explosion => explosion.id == SampleWeapons.Napalm);
        (row.id, row._wFriendDamage, row._wDamage, row._wDebuff) = (Barrage, hitsAll, 0, 0);
        return row;
    }

    private static OrvSkillExplodeData Burst(int id, string effect)
    {
        OrvSkillExplodeData row = SampleWeapons.Explosions.Single(static explosion => explosion.id == SampleWeapons.RocketBlast);
        (row.id, row._wExplodePrefab, row._wDamageRadius) = (id, effect, 0.7f);
        return row;
    }
}
