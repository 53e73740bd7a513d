/*
 * Follows shots from their creation to a hit, a miss, a buff or an explosion. Each test gets its
 * own battle with a shooter at (10, 10), adds units, sends shots with Fire and runs enough ticks
 * for them to end. Targets have 100 health unless a test sets more, and a plain hit takes 40, so
 * 60 left means one hit. A shot at a unit is bound to it, while one at a place flies free. The
 * tests that compare random draws need the battle's generator to start like OrvRandom(1).
 */
using Engine;
using static Orvane.OrvSkillWeapon.BulletType;

namespace Orvane.Tests.Battle.Skills;

public class OrvSkillWeaponTests
{
    private const int Runner = 50;
    /// <summary>
    /// Names both a buff row and an explosion row, so one number can switch on either.
    /// </summary>
    private const int Harm = 900;

    private readonly BattleField battle = new(Units.Unarmed.Tables(
        new OrvUnitData { id = Runner, _unitMaxHp = 100, _unitSpeed = 3.5f, _unitAIType = 6 },
        new OrvSkillBuffData { id = Harm, _wDuration = 1, _wModifyParams = "0;0.5;4", _wPrefabName = "buff" },
        new OrvSkillExplodeData { id = Harm, _wDamageRadius = 1, _wTotalTime = 0.1f, _wExplodePrefab = "boom" }));

    private readonly OrvUnit shooter;

    public OrvSkillWeaponTests() => shooter = battle.Add(Units.Unarmed.Post, 1, 10, 10);

    [Fact]
    public void ABulletFliesToItsVictimAndHitsATickLater()
    {
        OrvUnit target = battle.Add(Units.Unarmed.Post, 2, 20, 10);
        Fire(new() { _wBulletType = (int)BT_BULLET, _wSpeed = 50, _wMaxDistance = 30 }, target);

        int ticks = 0;
        // Counts updates until the first harm; the limit makes a shot that does not arrive fail
        // the check instead of looping on. At a speed of 50 an update covers 0.1, so the distance
        // of 10 takes 100.
        while (target.UnitAttribute.HP == 100 && ticks++ < 200)
            battle.Root.Update(0.1f);

        // One to start, a hundred for the way and one for its last digit, one to notice, one to hit.
        Assert.Equal((104, 60), (ticks, (int)target.UnitAttribute.HP));
    }

    /// <summary>Every client and every replay must draw the same, in the same order.</summary>
    [Fact]
    public void LuckIsDrawnInAFixedOrder()
    {
        OrvUnit target = battle.Add(Units.Unarmed.Post, 2, 15, 10), neighbour = battle.Add(Units.Unarmed.Post, 2, 15, 11);
        shooter.UnitAttribute.CriticalProbability = 0.5f;
        target.UnitAttribute.DodgeProbability = 0.25f;
        var row = new OrvSkillWeaponData
        {
            _wBulletType = (int)BT_BULLET,
            _wSpeed = 5000,
            _wMaxDistance = 10,
            _wHitRange = 200,
            _wHitRate = 20,
            _wDeviationRange = 1.5f,
        };
        var luck = new OrvRandom(1);
        float[] left = [100_000, 100_000];
        // Enough health for 50 shots of at most 80 each, so nobody dies and changes the choice of
        // victims.
        target.UnitAttribute.InitHp(left[0]);
        neighbour.UnitAttribute.InitHp(left[1]);

        for (int shot = 0; shot < 50; shot++)
        {
            Fire(row, target);
            // Each shot has to end before the next is fired, or their draws would mix.
            battle.Run(4);

            // Where it is aimed at; whether it hits, at half the way with a chance of 20 + 50; whom; then how well.
            luck.Range(-1f, 1f);
            luck.Range(-1f, 1f);
            // A miss ends the draws for this shot: no victim, critical hit or dodge is drawn after
            // it.
            if (luck.Range(0, 100) > 70)
                continue;
            int victim = luck.Range(0, 1);
            // A critical hit doubles 40 to 80 and is drawn before the dodge. The neighbour has no
            // dodge probability and so causes no dodge draw; the order of the && below keeps the
            // copy in step with that.
            float hurt = luck.Range(0f, 1f) <= 0.5f ? 80 : 40;
            if (victim == 0 && luck.Range(0f, 1f) <= 0.25f)
                hurt = 0;
            left[victim] -= hurt;
        }

        Assert.Equal((left[0], left[1]), (target.UnitAttribute.HP, neighbour.UnitAttribute.HP));
        Assert.Equal(luck.Record, battle.Root.Random.Record);
        // Equal next values show that both generators stand at the same point, beyond their
        // records being equal.
        Assert.Equal(luck.Range(0f, 1f), battle.Root.Random.Range(0f, 1f));
    }

    /// <summary>
    /// The rates become 50 and 100. Nearness adds to them, as the 50 at half the way does in the
    /// test above, so the chance is full in both rows and nothing is drawn. The drill row sets no
    /// hit range or rate and switches luck off for the whole battle.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 60)] // at no distance there is no missing
    [InlineData(15, 50, 60)]
    [InlineData(15, 0, 60, true)]
    public void SomeShotsDrawNothing(float x, float hitRate, float left, bool isDrill = false)
    {
        OrvUnit target = battle.Add(Units.Unarmed.Post, 2, x, 10.5f);
        battle.Root.IgnoreWeaponRandom = isDrill;
        var row = new OrvSkillWeaponData { _wBulletType = (int)BT_BULLET, _wSpeed = 5000, _wMaxDistance = 10 };
        if (!isDrill)
            (row._wHitRange, row._wHitRate) = (200, hitRate + 50);
        Fire(row, target);
        battle.Run(5);

        Assert.Equal(left, target.UnitAttribute.HP);
        Assert.Empty(battle.Root.Random.Record);
        // This draw moves the generator on, so it has to come after the check of the record.
        if (isDrill)
            Assert.Equal(new OrvRandom(1).Range(0f, 1f), battle.Root.Random.Range(0f, 1f));
    }

    [Fact]
    public void RunningSoldiersTakeNoHarm()
    {
        OrvUnit runner = battle.Add(Runner, 2, 15, 10);
        var row = new OrvSkillWeaponData { _wBulletType = (int)BT_BULLET, _wSpeed = 5000, _wMaxDistance = 10 };
        runner.mSoldierAttribute!.Move2Point(new(15, 0, 60));
        battle.Run(4);
        Fire(row, runner);
        battle.Run(5);
        Assert.Equal(100, runner.UnitAttribute.HP);

        // The order to run still stands; it is the damped speed that lets the same row hit now.
        runner.UnitAttribute.MoveSpeedDamp.Set(0.5f);
        Fire(row, runner);
        battle.Run(5);
        Assert.Equal(60, runner.UnitAttribute.HP);
    }

    /// <summary>Friends at 12, enemies at 14, 16 and beside the way; the shot is aimed at 18.</summary>
    [Theory]
    [InlineData((int)BT_CANNONBALL, 1, "60 100")]
    [InlineData((int)BT_CANNONBALL, 2, "60 60")]
    [InlineData((int)BT_CANNONBALL, 0, "100 100")]
    [InlineData((int)BT_BULLET, 1, "60 100")]
    [InlineData((int)BT_BULLET, 2, "60 60")]
    public void WhatFliesFreeHitsTheFirstOrAllOnItsWay(int type, int hitEffect, string left)
    {
        // The friend stands first on the way, yet is not hurt and does not use up the one hit of
        // _wHitEffect 1. With 0 nobody is hurt, with 2 both enemies are. The unit aside is 2 away
        // from the line, beyond the radius of 0.3.
        OrvUnit friend = battle.Add(Units.Unarmed.Post, 1, 12, 10), aside = battle.Add(Units.Unarmed.Post, 2, 15, 12);
        OrvUnit[] enemies = [battle.Add(Units.Unarmed.Post, 2, 14, 10), battle.Add(Units.Unarmed.Post, 2, 16, 10)];

        Fire(
            new()
            {
                _wBulletType = type,
                _wSpeed = 1000,
                _wMaxDistance = 8,
                _wCollideRadius = 0.3f,
                _wHitEffect = hitEffect,
                _wBulletHight = -2,
            },
            null, new(18, 0, 10));
        battle.Run(30);

        Assert.Equal(left, string.Join(' ', enemies.Select(enemy => enemy.UnitAttribute.HP)));
        Assert.Equal((100, 100), (friend.UnitAttribute.HP, aside.UnitAttribute.HP));
        Assert.Equal(-1, battle.Root.SkillMgr.GetValidUID());
    }

    /// <summary>In shown army battles shots only look like it: they fly to where they are told.</summary>
    [Theory]
    [InlineData((int)BT_BULLET, 60)]
    [InlineData((int)BT_CANNONBALL, 100)]
    public void ShotsForShowPassOver(int type, float left)
    {
        OrvUnit passed = battle.Add(Units.Unarmed.Post, 2, 14, 10), last = battle.Add(Units.Unarmed.Post, 2, 18, 10);
        (battle.Root.IgnoreWeaponDis, battle.Root.IgnoreWeaponRandom) = (true, true);

        // The row gives no _wMaxDistance, yet the bullet gets to 18, as IgnoreWeaponDis is set. It
        // harms the unit it finds there, while the cannonball harms neither.
        Fire(new() { _wBulletType = type, _wSpeed = 1000, _wBulletHight = -2, _wHitEffect = 1 }, null, new(18, 0, 10));
        battle.Run(30);

        Assert.Equal((100, left), (passed.UnitAttribute.HP, last.UnitAttribute.HP));
        Assert.Equal(-1, battle.Root.SkillMgr.GetValidUID());
    }

    /// <summary>
    /// Of 100 health the hit takes 40, through the shot or the explosion but not both, and the buff
    /// takes another 20.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 60)]
    [InlineData(Harm, 0, 40)] // half the shot's damage comes on top
    [InlineData(0, Harm, 60)] // the explosion takes the shot's place
    [InlineData(Harm, Harm, 40)]
    public void AShotMayLeaveABuffOrExplode(int buff, int explosion, float left)
    {
        OrvUnit target = battle.Add(Units.Unarmed.Post, 2, 15, 10);
        shooter.mSoldierAttribute!.UnitData._unitWeaponCoef1 = 1;
        List<Vector3> explosions = [];
        battle.Received = message =>
        {
            if (message is OrvCreateSkillMsg created)
                explosions.AddRange(created.AddCommands.Where(made => made.assetName == "boom").Select(made => made.pos));
        };

        Fire(
            new()
            {
                _wBulletType = (int)BT_BULLET,
                _wSpeed = 5000,
                _wMaxDistance = 10,
                _wBuffId = buff,
                _wExplodeId = explosion,
            },
            target);
        battle.Run(10);

        Assert.Equal(left, target.UnitAttribute.HP);
        Assert.Equal(explosion == 0 ? 0 : 1, explosions.Count);
        Assert.All(explosions, position => Assert.InRange(Vector3.Distance(position, new(15, 0, 10)), 0, 1.1f));
    }

    /// <summary>
    /// Without speed a shot covers no way: 5 away from its target it ends without harm, but at the
    /// target it counts as arrived.
    /// </summary>
    [Theory]
    [InlineData(15, 100)]
    [InlineData(10, 60)] // it has arrived already
    public void AShotThatCannotFlyIsGone(float x, float left)
    {
        OrvUnit target = battle.Add(Units.Unarmed.Post, 2, x, 10);
        Fire(new() { _wBulletType = (int)BT_BULLET, _wMaxDistance = 10 }, target);
        battle.Run(4);

        Assert.Equal((left, -1), (target.UnitAttribute.HP, battle.Root.SkillMgr.GetValidUID()));
    }

    [Fact]
    public void AShotAtSomebodyWhoLeftHarmsNobodyElse()
    {
        OrvUnit target = battle.Add(Units.Unarmed.Post, 2, 20, 10), next = battle.Add(Units.Unarmed.Post, 2, 30, 10);
        Fire(new() { _wBulletType = (int)BT_BULLET, _wSpeed = 500, _wMaxDistance = 30 }, target);
        List<int> bound = [];
        battle.Received = message => bound.AddRange(message is OrvSKillMsg shot ? [shot.BindUnitID] : []);
        battle.Run(5);

        target.UnitAttribute.Dead();
        shooter.UnitAttribute.Dead();
        battle.Run(25);

        // With the target gone, next has the number 0 that the shot was bound to. A victim looked
        // up by the old number would be the wrong unit, so the shot's binding has to turn to -1.
        Assert.Equal((100, 0), (next.UnitAttribute.HP, next.UID));
        Assert.Empty(next.UnitAttribute.mSer2CliMsg.HitInfos);
        Assert.Equal((0, -1), (bound[0], bound[^1]));
    }

    /// <summary>Fires at a unit, or at a place. Without a range of its own the weapon does 40 damage to one unit.</summary>
    private void Fire(OrvSkillWeaponData row, OrvUnit? target, Vector3 position = default)
    {
        (row._wDamage, row._wBulletPrefab) = (40, "bullet");
        // The caller's row itself is changed, so a row fired again keeps these values. A shot at a
        // place keeps the _wHitEffect that the caller chose.
        if (target is not null)
            row._wHitEffect = 1;
        battle.Root.SkillMgr.CreateSkill(0, new()
        {
            data = row,
            originator = shooter,
            target = target,
            curPos = shooter.CurPos,
            targetPos = target?.CurPos ?? position,
            attackWeaponCoef = 1,
        });
    }
}
