/*
 * Holds the rows for weapons, explosions, buffs and damage coefficients, which form a chain of
 * ids. A unit names its weapon in _unitWeapons, a weapon may name an explosion in _wExplodeId or a
 * buff in _wBuffId, and an explosion may name a buff in _wDebuff. Damage kinds on weapons and
 * explosions meet the protection kinds of units in Coefficients. The constants keep both ends of
 * such a link equal, so use them rather than bare numbers when adding rows.
 */
using Orvane;
using static Orvane.OrvDefineSkillTypes.BuffAffectType;
using static Orvane.OrvSkillWeapon.BulletType;

namespace ContentTool.Tables;

/// <summary>What units fire, what explodes, and what is left of it on who was hit.</summary>
internal static class SampleWeapons
{
    /// <summary>
    /// SampleUnits writes these into _unitWeapons as text, the rifle as "1". SampleTables.Files
    /// joins the weapons with those of SampleArmies and keeps the first row for an id, so a number
    /// used in both places would silently lose the later weapon.
    /// </summary>
    public const int Rifle = 1, RocketLauncher = 2, Injector = 3, TankGun = 4, TurretGun = 5, Flamethrower = 6, Fuse = 7;

    // Explosions.
    public const int Napalm = 501, RocketBlast = 502, ShellBlast = 503, MineBlast = 504, ChargeBlast = 505;

    // Buffs.
    public const int InCover = 4001, Burning = 4002, Slowed = 4003, Stunned = 4004, Landing = 4005, Armed = 4006, Rallied = 4007;
    /// <summary>
    /// Separate from Burning because the value means something else: Burning, left by an explosion,
    /// has a plain "6", while Aflame, left by a shot, has a factor. With the flamethrower's damage
    /// of 10, a factor of 0.5 makes 5.
    /// </summary>
    private const int Aflame = 4008;

    // What units and buildings are protected by.
    public const int Cloth = 1, Steel = 2, Masonry = 3;

    // What they are hit by.
    private const int Bullets = 1, Blast = 2, Fire = 3;

    /// <summary>
    /// A weapon that explodes needs its row in Explosions. The rocket launcher and the tank gun
    /// carry the same damage as their blasts, 45 and 70, so change both together; the fuse sets
    /// none and leaves the 35 to MineBlast. No _wAttackRange here exceeds its _wMaxDistance, so
    /// keep that order when changing either. The injector's damage is negative because the medic
    /// heals with it.
    /// </summary>
    public static OrvSkillWeaponData[] Weapons =>
    [
        new()
        {
            // Shared by the player's riflemen and the enemy's, so a change here shifts both sides
            // of a battle. Among these rows it alone sets _wHitRate, _wHitRange and
            // _wDeviationRange.
            id = Rifle, _wName = "rifle", _wClip = 10, _wShootModel = 1, _wAntiDefense = 5, _wOffsetY = 1, _wOffsetZ = 0.4f,
            _wLaunchPercent = 0.3f, _wBulletPrefab = "bullet", _wShootCD = 0.8f, _wReload = 1.6f, _wAttackRange = 9.7f,
            _wMaxDistance = 10, _wSpeed = 1000, _wCollideRadius = 0.3f, _wBulletType = (int)BT_BULLET, _wHitRange = 200,
            _wHitRate = 70, _wDeviationRange = 1.5f, _wHitEffect = 1, _wDamage = 12, _wDamageType = Bullets, _wShowType = 1,
        },
        new()
        {
            id = RocketLauncher, _wName = "rocket", _wClip = 1, _wShootModel = 1, _wAntiDefense = 10, _wOffsetY = 1.2f,
            _wOffsetZ = 0.5f, _wLaunchPercent = 0.4f, _wBulletPrefab = "rpg", _wShootCD = 1, _wReload = 2,
            _wAttackRange = 11.1f, _wMaxDistance = 12, _wSpeed = 600, _wCollideRadius = 0.4f, _wBulletType = (int)BT_CANNONBALL,
            _wHitEffect = 1, _wDamage = 45, _wDamageType = Blast, _wShowType = 2, _wExplodeId = RocketBlast,
        },
        new()
        {
            id = Injector, _wName = "injector", _wClip = 5, _wShootModel = 1, _wOffsetY = 1, _wOffsetZ = 0.3f,
            _wLaunchPercent = 0.5f, _wBulletPrefab = "heal", _wShootCD = 1.2f, _wReload = 2, _wAttackRange = 9.7f,
            _wMaxDistance = 10, _wSpeed = 1000, _wCollideRadius = 0.3f, _wBulletType = (int)BT_BULLET, _wHitEffect = 1,
            _wDamage = -15, _wDamageType = Bullets,
        },
        new()
        {
            id = TankGun, _wName = "tank gun", _wClip = 1, _wShootModel = 1, _wAntiDefense = 20, _wOffsetY = 1.4f,
            _wOffsetZ = 1.2f, _wLaunchPercent = 0.2f, _wBulletPrefab = "shell", _wShootCD = 1, _wReload = 2.5f,
            _wAttackRange = 11.1f, _wMaxDistance = 12, _wSpeed = 700, _wCollideRadius = 0.5f, _wBulletType = (int)BT_CANNONBALL,
            _wHitEffect = 1, _wDamage = 70, _wDamageType = Blast, _wShowType = 2, _wExplodeId = ShellBlast,
        },
        new()
        {
            id = TurretGun, _wName = "turret gun", _wClip = 40, _wShootModel = 1, _wAntiDefense = 5, _wOffsetY = 1.5f,
            _wOffsetZ = 1, _wLaunchPercent = 0.3f, _wBulletPrefab = "bullet", _wShootCD = 0.25f, _wReload = 3,
            _wAttackRange = 12.5f, _wMaxDistance = 13, _wSpeed = 1000, _wCollideRadius = 0.3f, _wBulletType = (int)BT_BULLET,
            _wHitEffect = 1, _wDamage = 9, _wDamageType = Bullets, _wShowType = 1,
        },
        new()
        {
            id = Flamethrower, _wName = "flamethrower", _wClip = 6, _wShootModel = 1, _wAntiDefense = 5, _wOffsetY = 0.9f,
            _wOffsetZ = 0.6f, _wLaunchPercent = 0.2f, _wBulletPrefab = "flame", _wShootCD = 0.5f, _wReload = 2,
            _wAttackRange = 5.5f, _wMaxDistance = 6, _wSpeed = 700, _wCollideRadius = 0.7f, _wBulletType = (int)BT_BULLET,
            _wHitEffect = 1, _wDamage = 10, _wDamageType = Fire, _wShowType = 3, _wBuffId = Aflame,
        },
        new()
        {
            id = Fuse, _wName = "fuse", _wClip = 1, _wShootModel = 1, _wLaunchPercent = 0.5f, _wBulletPrefab = "none",
            _wShootCD = 0.2f, _wAttackRange = 4, _wMaxDistance = 4, _wSpeed = 1000, _wBulletType = (int)BT_SELFDESTRUCT,
            _wHitEffect = 1, _wDamageType = Blast, _wShowType = 2, _wExplodeId = MineBlast,
        },
    ];

    public static OrvSkillExplodeData[] Explosions =>
    [
        new()
        {
            // The one explosion here with an interval: its total time of 1.2 has room for more
            // than one interval of 0.5, while the others last 0.1 and set none. It leaves Burning,
            // whose value is a fixed amount and not a factor of a shot's damage.
            id = Napalm, _wDamage = 60, _wDamageType = Fire, _wShowType = 2, _wDamageRadius = 3, _wDebuff = Burning,
            _wExplodePrefab = "boom_big", _wIntervalTime = 0.5f, _wTotalTime = 1.2f, _wDelayTime = 0.8f,
        },
        new()
        {
            id = RocketBlast, _wDamage = 45, _wDamageType = Blast, _wShowType = 2, _wDamageRadius = 1.5f,
            _wExplodePrefab = "boom_rpg", _wTotalTime = 0.1f,
        },
        new()
        {
            id = ShellBlast, _wDamage = 70, _wDamageType = Blast, _wShowType = 2, _wDamageRadius = 2,
            _wExplodePrefab = "boom_shell", _wTotalTime = 0.1f,
        },
        new()
        {
            id = MineBlast, _wDamage = 35, _wDamageType = Blast, _wShowType = 2, _wDamageRadius = 4, _wDebuff = Stunned,
            _wExplodePrefab = "boom_mine", _wTotalTime = 0.1f,
        },
        new()
        {
            id = ChargeBlast, _wDamage = 35, _wDamageType = Blast, _wShowType = 2, _wDamageRadius = 2,
            _wExplodePrefab = "boom_charge", _wTotalTime = 0.1f, _wDelayTime = 0.8f,
        },
    ];

    /// <summary>
    /// The value is text and has to suit what the buff changes: a number for hurt, speed or vision,
    /// "true" for a state such as stunned or landing. Armed carries 4 for vision, which equals the
    /// attack range of the fuse, and a mine starts with a vision radius of 0. Burning and Aflame
    /// share type 2; the other buffs have types of their own.
    /// </summary>
    public static OrvSkillBuffData[] Buffs =>
    [
        Buff(InCover, type: 1, duration: -1, frequency: 0, BAT_UNIT_HURT_FACTOR, "0.5", ModifyMode.MM_Value, "buff_cover"),
        Buff(Burning, type: 2, duration: 4, frequency: 1, BAT_UNIT_HURT, "6", ModifyMode.MM_Add_Hurt, "buff_burn"),
        // A shot's buff hurts by so many times the shot's damage.
        Buff(Aflame, type: 2, duration: 4, frequency: 1, BAT_UNIT_HURT, "0.5", ModifyMode.MM_Add_Hurt, "buff_burn"),
        Buff(Slowed, type: 3, duration: 3, frequency: 0, BAT_UNIT_MOVE_SPEED, "0.5", ModifyMode.MM_Value, "buff_slow"),
        Buff(Stunned, type: 4, duration: 2.5f, frequency: 0, BAT_UNIT_STUN_STATE, "true", ModifyMode.MM_Value, "buff_stun"),
        Buff(Landing, type: 5, duration: 1, frequency: 0, BAT_UNIT_LANDING, "true", ModifyMode.MM_Value, "none"),
        Buff(Armed, type: 6, duration: -1, frequency: 0, BAT_UNIT_VISION, "4", ModifyMode.MM_Value, "none"),
        Buff(Rallied, type: 7, duration: 2.5f, frequency: 0, BAT_UNIT_HURT_FACTOR, "1", ModifyMode.MM_Value, "buff_rally"),
    ];

    /// <summary>Rifles hardly scratch a tank; what explodes is made for it.</summary>
    public static OrvUnitTypeCoefData[] Coefficients
    {
        // Covers the three kinds of damage against the three kinds of protection, nine pairs in
        // all. A new kind on either side needs a pair with each kind on the other.
        get
        {
            (int Damage, int Armour, float Part)[] pairs =
            [
                (Bullets, Cloth, 1), (Bullets, Steel, 0.5f), (Bullets, Masonry, 0.4f),
                (Blast, Cloth, 1.2f), (Blast, Steel, 1.5f), (Blast, Masonry, 1.5f),
                (Fire, Cloth, 1), (Fire, Steel, 1), (Fire, Masonry, 0.6f),
            ];
            // The key holds damage first and protection second, although the field is called
            // _defenseType: bullets against steel give "1_2" with 0.5. Ids count from 1 in the
            // order of the pairs, so that one has id 2. A test replaces a row by its id, so add
            // new pairs at the end, or the later ids shift.
            return
            [
                .. pairs.Select((pair, index) =>
                    new OrvUnitTypeCoefData { id = index + 1, _defenseType = $"{pair.Damage}_{pair.Armour}", _damageCoef = pair.Part }),
            ];
        }
    }

    /// <summary>
    /// Packs the change into one text of three parts: the number of what is changed, the value, and
    /// the number of the mode. Burning, for example, has "6" in the middle. The value goes in as it
    /// is, so a semicolon in it would make a fourth part.
    /// </summary>
    private static OrvSkillBuffData Buff(
        int id, int type, float duration, float frequency, OrvDefineSkillTypes.BuffAffectType changed, string value, ModifyMode mode, string prefab) => new()
        {
            id = id,
            _wBuffType = type,
            _wDuration = duration,
            _wFrequency = frequency,
            _wSuperimposedMode = 1,
            _wModifyParams = $"{(int)changed};{value};{(int)mode}",
            _wPrefabName = prefab,
        };
}
