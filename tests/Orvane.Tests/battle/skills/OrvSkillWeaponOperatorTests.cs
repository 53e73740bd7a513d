/*
 * Checks the cycle of a weapon: Launch spends charges and starts the cooldown, Update lets the
 * shot leave and later starts a reload, and isReady answers in flags whether a launch may follow.
 * The timing tests build an operator with Weapon and call Update themselves without running the
 * battle, so Shots counts the skills made so far. The muzzle and bomb tests run the battle as
 * well, to read messages or to let explosions do their harm.
 */
using Engine;
using static Orvane.ReadyFaildResultType;

namespace Orvane.Tests.Battle.Skills;

public class OrvSkillWeaponOperatorTests
{
    private const int Bomber = 50;

    private static readonly fInt tick = 0.1f;

    private readonly BattleField battle = new(Units.Unarmed.Tables(
        new OrvUnitData { id = Bomber, _unitMaxHp = 100, _unitAIType = 6, _unitWeaponCoef1 = 1 }));

    /// <summary>
    /// Times are counted in updates of 0.1: a cooldown of 1 ends at the 10th, and 0.6 of it is the
    /// 6th. With a share or a cooldown of 0 the shot still waits for the first update.
    /// </summary>
    [Theory]
    [InlineData(1, 0.6f, 6, 10)]
    [InlineData(1, 2, 10, 10)] // at the latest when the cooldown ends
    [InlineData(0.5f, 0, 1, 5)]
    [InlineData(0, 0.5f, 1, 1)]
    public void TheShotLeavesSomeWayIntoTheCooldown(float cooldown, float launchPercent, int leaves, int ends)
    {
        OrvSkillWeaponOperator weapon = Weapon(out OrvUnit unit, new()
        {
            _wClip = 5,
            _wShootModel = 1,
            _wShootCD = cooldown,
            _wLaunchPercent = launchPercent,
            _wBulletPrefab = "bullet",
        });
        int left = 0, ended = 0;

        Assert.True(weapon.Launch(unit, default, new(9, 0, 9), default, 0, null));
        for (int update = 1; update <= 12; update++)
        {
            weapon.Update(tick);
            // Keeps the first update at which the condition holds, since a value other than 0 is
            // not added to again. The loop runs on past the longest cooldown, so a second shot
            // would show in Shots.
            left += left == 0 && Shots > 0 ? update : 0;
            ended += ended == 0 && weapon.isDone() ? update : 0;
        }

        Assert.Equal((leaves, ends, 1), (left, ended, Shots));
        Assert.Equal([0], unit.UnitAttribute.mSer2CliMsg.SkillLuanchInfos);
    }

    /// <summary>
    /// Updates last 0.5 here: the cooldown of 1 ends at the 2nd, and a reload of 2 fills the 2nd to
    /// the 5th. A readyAfter of 0 means not ready within 20 updates, as with a reload time of 0.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 2, 5)] // empty: the tick that ends the cooldown starts the reload
    [InlineData(3, 2, 2, 0)] // too few charges for a launch are never filled up
    [InlineData(1, 1, 0, 0)]
    public void OnlyAnEmptyClipIsReloaded(int clip, int charges, float reload, int readyAfter)
    {
        OrvSkillWeaponOperator weapon = Weapon(out OrvUnit unit, new()
        {
            _wClip = clip,
            _wShootModel = charges,
            _wShootCD = 1,
            _wReload = reload,
            _wBulletPrefab = "bullet",
        });
        weapon.Launch(unit, default, default, default, 0, null);

        int ready = 0;
        for (int update = 1; update <= 20 && ready == 0; update++)
        {
            weapon.Update(0.5f);
            ready = weapon.isReady(default, 1, 5) == RFRT_SUCCEED ? update : 0;
        }

        Assert.Equal(readyAfter, ready);
    }

    [Fact]
    public void TheRangeOfTheQuestionBeforeDecides()
    {
        OrvSkillWeaponOperator weapon = Weapon(out OrvUnit unit, new() { _wClip = 1, _wShootModel = 1, _wAttackRange = 3 });

        // Each answer uses the range that the call before left behind: first the row's 3, which 4
        // exceeds; then 5, which it does not; then -1, which does not stop even 9; then 1, which 4
        // exceeds again.
        Assert.Equal(RFRT_SUCCEED | RFRT_FAILD_DIS, weapon.isReady(4, 1, 5));
        Assert.Equal(RFRT_SUCCEED, weapon.isReady(4, 1, -1));
        Assert.Equal(RFRT_SUCCEED, weapon.isReady(9, -1, 1));
        Assert.Equal(RFRT_SUCCEED | RFRT_FAILD_DIS | RFRT_FAILD_TYPE, weapon.isReady(4, 2, 5));
        weapon.Launch(unit, default, default, default, 0, null);
        // An empty clip takes RFRT_SUCCEED away, while the flags for distance and type above come
        // on top of it.
        Assert.Equal(RFRT_FAILD_CLIP, weapon.isReady(4, 1, 5));
    }

    [Fact]
    public void AShotIsLostWithItsUnit()
    {
        OrvSkillWeaponOperator weapon = Weapon(out OrvUnit unit, new() { _wClip = 2, _wShootModel = 1, _wShootCD = 1 });
        weapon.Launch(unit, default, default, default, 0, null);
        unit.UnitAttribute.Dead();
        weapon.Update(1);

        Assert.Equal(0, Shots);
        Assert.False(weapon.Launch(unit, default, default, default, 0, null));
    }

    /// <summary>
    /// Z of the offset points ahead, X to the left. The soldier has turned along x to its target: x
    /// is 10 + 0.5, z is 10 + 0.25. The carrier still faces along z: x is 10 - 0.25, z is 10 + 0.5.
    /// </summary>
    [Theory]
    [InlineData(Units.Unarmed.Soldier, 1, 10.5f, 1.2f, 10.25f)]
    [InlineData(Units.Unarmed.Carrier, 1, 9.75f, 1.2f, 10.5f)] // it turns its gun, not itself
    public void ShotsLeaveFromTheMuzzle(int row, int team, float x, float y, float z)
    {
        OrvUnit unit = battle.Add(row, team, 10, 10);
        unit.SetTargetDir(new fVector3(0, 0, 1), false);
        var weapon = new OrvSkillWeaponOperator(
            new() { _wClip = 1, _wShootModel = 1, _wOffsetX = 0.25f, _wOffsetY = 1.2f, _wOffsetZ = 0.5f }, unit);
        weapon.Launch(unit, default, new(20, 0, 10), default, 0, null);
        Vector3 muzzle = default;
        battle.Received = message => muzzle = message is OrvCreateSkillMsg { AddCommands: [var shot] } ? shot.pos : muzzle;

        weapon.Update(tick);
        battle.Run();

        Assert.Equal(new Vector3(x, y, z), muzzle);
    }

    [Fact]
    public void AUnitBlowsUpOnceWhetherItMeansToOrNot()
    {
        var bomb = new OrvSkillWeaponData
        {
            _wClip = 1,
            _wShootModel = 1,
            _wBulletType = (int)OrvSkillWeapon.BulletType.BT_SELFDESTRUCT,
            _wExplodeId = 502,
            _wDamage = 30,
            _wDamageType = 1,
            _wBulletPrefab = "none",
        };
        OrvUnit victim = battle.Add(Units.Unarmed.Post, 2, 11, 10);
        foreach (bool killed in (bool[])[false, true])
        {
            OrvUnit unit = battle.Add(Bomber, 1, 10, 10);
            var weapon = new OrvSkillWeaponOperator(bomb, unit);
            unit.UnitAttribute.SkillOperators.Add(weapon);
            if (killed)
                unit.UnitAttribute.Hurt(1000);
            else
                weapon.Launch(unit, default, default, default, 0, null);
            battle.Run(8);

            Assert.True(unit.UnitAttribute.IsDead);
        }
        // Each bomber takes 30 of the victim's 100 once; a second explosion by either would leave
        // 10.
        Assert.Equal(40, victim.UnitAttribute.HP);
    }

    private int Shots => battle.Root.SkillMgr.GetValidUID() + 1;

    private OrvSkillWeaponOperator Weapon(out OrvUnit unit, OrvSkillWeaponData row)
    {
        unit = battle.Add(Units.Unarmed.Post, 1, 10, 10);
        return new OrvSkillWeaponOperator(row, unit);
    }
}
