/*
 * Tests how units pick targets, fire, heal and follow tracks, by running a small battle for some
 * ticks and looking at the outcome. Tables gives each kind of unit its row and behaviour, Arm
 * hangs a Gun on a unit, and the Gun writes down its shots for the asserts. xUnit makes a new
 * instance for each test, so the battle field isn't shared; tests that need a level build their
 * own. A second is 20 ticks, so speed 3 means 3 units of length in 20 ticks.
 */
using Engine;
using static Orvane.OrvDefineSkillTypes;
using static Orvane.ReadyFaildResultType;

namespace Orvane.Tests.Battle.Units;

/// <summary>What units decide, with a gun that is always loaded.</summary>
public class BehaviourTests
{
    private const int Fighter = 10;
    private const int Sentry = 11;
    private const int Chaser = 12;
    private const int Nurse = 13;
    private const int Choosy = 14;
    private const int Gunner = 15;
    private const int Walker = 16;
    private const int Marcher = 17;

    /// <summary>
    /// The reach of the guns. It has to stay below the vision radius of 12, because some targets
    /// stand 11 away: seen, but out of reach.
    /// </summary>
    private static readonly fInt range = 9;

    private readonly BattleField battle = new(Tables());

    [Fact]
    public void ASoldierBracesItselfBeforeItFires()
    {
        OrvUnit soldier = Armed(Fighter, 1, 50, 50, out Gun gun);
        OrvUnit enemy = battle.Add(Unarmed.Post, 2, 54, 50);
        int ticks = 0;

        // The limit of 100 ends the loop if no shot comes; ticks is then out of the range below,
        // and the test fails before it reads Shots[0].
        while (gun.Shots.Count == 0 && ticks < 100)
        {
            battle.Run();
            ticks++;
        }

        // Two ticks to find the enemy, then half a second at least.
        Assert.InRange(ticks, 12, 22);
        Assert.Equal((enemy, new Vector3(54, 0, 50)), gun.Shots[0]);
        Assert.False(soldier.mSoldierAttribute!.NormalState);

        enemy.UnitAttribute.Dead();
        battle.Run(5);
        Assert.Null(soldier.UnitAttribute.EnemyTarget);
        Assert.True(soldier.mSoldierAttribute.NormalState);
    }

    [Theory]
    [InlineData(Fighter, false)]
    [InlineData(Chaser, true)]
    public void OnlySomeFollowATargetThatIsOutOfReach(int row, bool follows)
    {
        OrvUnit soldier = Armed(row, 1, 50, 50, out Gun gun);
        // The post is 11 away. To fire, the chaser must walk about 2, to x = 52, so 51 tells the
        // two kinds apart.
        battle.Add(Unarmed.Post, 2, 61, 50);

        battle.Run(100);

        Assert.Equal(follows, gun.Shots.Count > 0);
        Assert.Equal(follows, soldier.CurPosV3.X > 51);
    }

    /// <summary>
    /// Both rows list priority 77 and differ in their last value, CloseEnemyType: with 1 the
    /// fighter still takes the post, with 3 the other leaves it alone.
    /// </summary>
    [Theory]
    [InlineData(Choosy, null)]
    [InlineData(Fighter, 54f)]
    public void SomeAttackNobodyButTheirOwnKindOfTarget(int row, float? target)
    {
        OrvUnit soldier = Armed(row, 1, 50, 50, out _);
        battle.Add(Unarmed.Post, 2, 54, 50);
        battle.Run(3);
        Assert.Equal(target, soldier.UnitAttribute.EnemyTarget?.CurPosV3.X);
    }

    [Fact]
    public void AGunFiresOnlyAtWhatLiesInItsArc()
    {
        OrvUnit turret = battle.AddBuilding(Sentry, 1, 50, 50, 2, 2);
        Gun gun = Arm(turret);
        // This post is nearer than the next one, 5 against 6, and within reach, but off to the
        // side. The shot at the farther one shows that the arc decides, not the distance.
        battle.Add(Unarmed.Post, 2, 50, 45);
        battle.Run(4);
        Assert.Empty(gun.Shots);

        OrvUnit ahead = battle.Add(Unarmed.Post, 2, 56, 50);
        battle.Run(4);

        Assert.Same(ahead, gun.Shots[0].Target);
    }

    [Fact]
    public void BaitAndPointFireTellUnitsWhomToAttack()
    {
        OrvUnit soldier = Armed(Gunner, 1, 50, 50, out _);
        // The bait is 10 away and the other 3, so nearness alone wouldn't pick it.
        OrvUnit near = battle.Add(Unarmed.Post, 2, 53, 50), bait = battle.Add(Unarmed.Post, 2, 40, 50);
        battle.Run(3);
        Assert.Same(near, soldier.UnitAttribute.EnemyTarget);

        // The bait is named before its state is switched on, so the next tick finds both. The
        // state stays on to the end: it is the bait's death that hands the choice back.
        soldier.BaitTarget = bait;
        soldier.UnitAttribute.BaitState.Set(true);
        battle.Run();
        Assert.Same(bait, soldier.UnitAttribute.EnemyTarget);

        bait.UnitAttribute.Dead();
        battle.Run(3);
        Assert.Same(near, soldier.UnitAttribute.EnemyTarget);
    }

    [Fact]
    public void AUnitThatChangesSidesForgetsItsTarget()
    {
        OrvUnit soldier = Armed(Gunner, 1, 50, 50, out _);
        battle.Add(Unarmed.Post, 2, 53, 50);
        battle.Run(3);

        // The post is of team 2 as well, so after the switch no enemy is left to take its place.
        soldier.UnitAttribute.TeamState.Set(2);
        battle.Run(20);

        Assert.Null(soldier.UnitAttribute.EnemyTarget);
    }

    [Fact]
    public void ANurseGoesToTheWoundedOfHerTeam()
    {
        OrvUnit nurse = Armed(Nurse, 1, 50, 50, out Gun gun);
        // Neither may be chosen: the friend is unhurt, and the hurt one is an enemy.
        battle.Add(Unarmed.Post, 1, 50, 58);
        battle.Add(Unarmed.Post, 2, 53, 50).UnitAttribute.Hurt(10);
        battle.Run(5);
        Assert.Null(nurse.UnitAttribute.EnemyTarget);

        OrvUnit wounded = battle.Add(Unarmed.Post, 1, 61, 50);
        wounded.UnitAttribute.Hurt(10);
        battle.Run(100);
        Assert.Same(wounded, gun.Shots[0].Target);
        Assert.InRange(nurse.CurPosV3.X, 51.5f, 53);

        // A negative amount heals. Her gun's Damage is 0, so only this changes the friend's hit
        // points. She then holds her fire but keeps the friend as her target.
        wounded.UnitAttribute.Hurt(-10);
        int shots = gun.Shots.Count;
        battle.Run(20);
        Assert.Equal(shots, gun.Shots.Count);
        Assert.Same(wounded, nurse.UnitAttribute.EnemyTarget);
    }

    [Fact]
    public void BehavioursNeedAKnownKindButNoRecord()
    {
        OrvAIer logic = battle.Add(Unarmed.Soldier, 1, 50, 50).UnitAttribute.Logic!.AIer;

        // Kinds run from 0 to 6, and the numbers on either side give null. Without a record each
        // must still get through an Update without throwing.
        Assert.All([-1, 7], kind => Assert.Null(OrvDefineLogicAITypes.CreateAI(kind, logic, null)));
        for (int kind = 0; kind < 7; kind++)
            OrvDefineLogicAITypes.CreateAI(kind, logic, null)!.Update(2);
    }

    [Fact]
    public void AUnitRunsTheNearestTrackAheadOfIt()
    {
        var level = new OrvLevelData();
        // The first track is nearest but has a single point, the second is 10 off, and the third
        // starts at (50, 52). In 40 ticks the unit covers 6: about 2.2 to that start and 3.8 along
        // the track, so x is near 53.8.
        level.TarckPaths.AddRange(
        [
            new() { Path = [new(52, 0, 50)], TotalDis = 1 },
            new() { Path = [new(40, 0, 60), new(60, 0, 60)], TotalDis = 20 },
            new() { Path = [new(50, 0, 52), new(70, 0, 52)], TotalDis = 20 },
        ]);
        var field = new BattleField(Tables(), level: level);
        OrvUnit unit = field.Add(Walker, 1, 49, 50);

        field.Run(40);

        Assert.Equal(52, unit.CurPosV3.Z, 0.01f);
        Assert.InRange(unit.CurPosV3.X, 53, 56);
    }

    /// <summary>Forty units march at each other and fight until one side is gone: on two threads at once.</summary>
    [Fact]
    public void TheSameBattleEndsTheSame()
    {
        string[] ends = new string[2];
        // Each thread writes its own element, and both are joined before the elements are
        // compared.
        Thread[] threads = [.. ends.Select((_, index) => new Thread(() => ends[index] = Fight()))];
        foreach (Thread thread in threads)
            thread.Start();
        foreach (Thread thread in threads)
            thread.Join();

        // HashCode is seeded anew in each process, so the fights can be compared with each other
        // but not with a stored value.
        Assert.Equal(ends[0], ends[1]);
        Assert.Contains(" of one team", ends[0]);
    }

    /// <summary>
    /// Plays one battle on its own field and level and sums it up as text. The checksum takes in
    /// position and hit points after each tick, in index order, so a difference halfway shows even
    /// if the end is the same.
    /// </summary>
    private static string Fight()
    {
        var level = new OrvLevelData();
        level.TarckPaths.Add(new() { Path = [new(10, 0, 50), new(90, 0, 50)], TotalDis = 80 });
        level.TarckPaths.Add(new() { Path = [new(90, 0, 50), new(10, 0, 50)], TotalDis = 80 });
        var field = new BattleField(Tables(), level: level);
        for (int i = 0; i < 40; i++)
        {
            int team = i % 2 + 1;
            // Even numbers join team 1 at x = 35, facing right, odd ones team 2 at x = 65, facing
            // left.
            Vector3 facing = team == 1 ? Vector3.Right : -Vector3.Right;
            Arm(field.Add(Marcher, team, 50 - 15 * facing.X, 35 + i * 0.7f, facing)).Damage = 3 + i % 5;
        }
        var checksum = new HashCode();
        int ticks = 0, teams = 2;
        for (; ticks < 4000 && teams > 1; ticks++)
        {
            field.Run();
            OrvUnit[] units = [.. Enumerable.Range(0, field.Units.UnitCount).Select(index => field.Units.GetUnit(index)!)];
            foreach (OrvUnit unit in units)
                checksum.Add((unit.CurPos, unit.UnitAttribute.mHP));
            teams = units.Select(unit => unit.uTeamId).Distinct().Count();
        }
        string survivors = teams == 1 ? "one team" : "both";
        return $"{checksum.ToHashCode()} after {ticks} ticks, {field.Units.UnitCount} of {survivors}";
    }

    /// <summary>
    /// A soldier's _unitAIType is the id of its OrvLogicData row. AITypes lists the kinds of
    /// behaviour there, and Param holds their settings as kind?values.
    /// </summary>
    private static OrvTableMgr Tables() => Unarmed.Tables(
        Soldier(Fighter, 20), Soldier(Chaser, 21), Soldier(Choosy, 22), Soldier(Nurse, 23), Soldier(Walker, 24),
        Soldier(Marcher, 25),
        new OrvUnitData { id = Gunner, _unitMaxHp = 100, _unitAIType = 20, _unitVisionRadius = 12 },
        new OrvUnitDefenseData
        {
            id = Sentry,
            _unitDefenseMaxHp = 100,
            _unitDefenseAI = 5,
            _unitDefenseVision = 12,
            _unitDefenseAttackAngle = 45,
        },
        new OrvLogicData { id = 20, AITypes = "1", Param = "1?77;0;1" },
        new OrvLogicData { id = 21, AITypes = "1", Param = "1?;0;2" },
        new OrvLogicData { id = 22, AITypes = "1", Param = "1?77;0;3" },
        new OrvLogicData { id = 23, AITypes = "5" },
        new OrvLogicData { id = 24, AITypes = "3" },
        new OrvLogicData { id = 25, AITypes = "1;3", Param = "1?;0;2" });

    private static OrvUnitData Soldier(int id, int behaviour) =>
        new() { id = id, _unitMaxHp = 100, _unitSpeed = 3, _unitAIType = behaviour, _unitVisionRadius = 12 };

    /// <summary>
    /// The radius is added as a buff and equals the gun's own range, so unit and gun agree on what
    /// is in reach.
    /// </summary>
    private static Gun Arm(OrvUnit unit)
    {
        var gun = new Gun();
        unit.UnitAttribute.SkillOperators.Add(gun);
        unit.UnitAttribute.BuffAttackRadiuss.Add(
            unit.UnitAttribute.AddBuffAffectAtt((int)BuffAffectType.BAT_UNIT_ATTACK_RADIUS, (float)range)!);
        return gun;
    }

    private OrvUnit Armed(int row, int team, float x, float z, out Gun gun)
    {
        OrvUnit unit = battle.Add(row, team, x, z);
        gun = Arm(unit);
        return unit;
    }

    private sealed class Gun : IOrvSkillOperator
    {
        public readonly List<(OrvUnit? Target, Vector3 Place)> Shots = [];
        public float Damage;

        /// <summary>
        /// The distance is a squared one, hence the squared range: 11 away is 121, beyond 81. The
        /// flag for distance is added to success, as the gun is loaded and merely too far off.
        /// </summary>
        public ReadyFaildResultType isReady(fInt distance, int type, fInt attack_range) =>
            distance > attack_range * attack_range ? RFRT_SUCCEED | RFRT_FAILD_DIS : RFRT_SUCCEED;

        /// <summary>
        /// Hits at once, with nothing in flight. A null target is recorded, but nobody is hurt.
        /// </summary>
        public bool Launch(
            OrvUnit unit, Vector3 pos, Vector3 targetPos, Vector3 self_dir, int index, OrvUnit? targetUnit)
        {
            Shots.Add((targetUnit, targetPos));
            targetUnit?.UnitAttribute.Hurt(Damage);
            return true;
        }

        public OrvData GetData() => new OrvSkillWeaponData { _wAttackRange = (float)range };
        public bool isDone() => true;

        public void Update(fInt _dt)
        {
        }

        public void Reset()
        {
        }

        public void OnSelfdestruct(OrvUnit unit)
        {
        }
    }
}
