/*
 * Tests how units march along a level's points, through hits, cover and forced moves and up to the
 * fire line. Each test puts a unit at x = 5, lets the battle run and checks where it gets to. At
 * speed 3 and 20 ticks a second it covers 0.15 a tick, so the 55 to the last point take about 367
 * ticks, and runs of 400 or 500 leave time to spare.
 */
using Engine;

namespace Orvane.Tests.Battle.Units;

/// <summary>How units walk their team's path: three points, 20 apart, with the fire line between the first two.</summary>
public class MarchTests
{
    private const int Plain = 10;
    private const int Careful = 11;
    private const int Hardy = 12;
    private const int Follower = 13;
    private const int Vehicle = 14;
    private const float FireLine = 30;

    private static readonly Vector3[] points = [new(20, 0, 50), new(40, 0, 51), new(60, 0, 52)];

    /// <summary>
    /// The values after 0? are Mode, WaitTime, ContinuousMove, WaitDis and buffID, in that order.
    /// Plain and Vehicle share row 20, so it is their unit type that sets them apart.
    /// </summary>
    private readonly BattleField battle = new(
        Unarmed.Tables(
            Walker(Plain, 20), Walker(Careful, 21), Walker(Hardy, 22), Walker(Follower, 23),
            Walker(Vehicle, 20, OrvUnit.MinCarrierType),
            Behaviour(20, "0?0;0;0;0;-1"), Behaviour(21, "0?1;1;0;0;-1"), Behaviour(22, "0?1;1;0;0;4003"),
            Behaviour(23, "0?2;0;0;6;-1")),
        level: Level());

    [Theory]
    [InlineData(Plain, "20 40 60", 0.31f)]
    [InlineData(Vehicle, "60", 1.5f)]
    public void SoldiersGoFromPointToPointAndVehiclesStraightToTheLast(int row, string goals, float distance)
    {
        OrvUnit unit = battle.Add(row, 1, 5, 50);
        List<float> seen = [];

        battle.Run(500, () => seen.Add((float)unit.mSoldierAttribute!.mTargetPathPosition.x));

        Assert.Equal(goals, string.Join(' ', seen.Distinct()));
        Assert.InRange(Vector3.Distance(unit.CurPos, points[^1]), 0, distance);
    }

    /// <summary>The careful stand for a second, the hardy go on at half their speed for three.</summary>
    [Theory]
    [InlineData(Careful, 0, 3)]
    [InlineData(Hardy, 1.35f, 1.5f)]
    public void AHitStopsSomeAndSlowsOthers(int row, float way, float wayThen)
    {
        OrvUnit unit = battle.Add(row, 1, 5, 50);
        battle.Run(20);
        unit.OnHit(null, ObjectPool<OrvHitInfo>.Claim());
        float hitAt = unit.CurPosV3.X;
        // In 18 ticks, 0.9 seconds, the hardy go 0.9 * 1.5 = 1.35. In the next 22 they go 1.65,
        // within the tolerance of 1.5, while the careful have one second left to walk, which makes
        // 3.
        battle.Run(18);
        float later = unit.CurPosV3.X;
        battle.Run(22);

        Assert.Equal(way, later - hitAt, 0.01f);
        Assert.Equal(wayThen, unit.CurPosV3.X - later, 0.31f);
    }

    /// <summary>It chose a point when its enemy fell, still on the way into cover.</summary>
    [Fact]
    public void WhoLeavesCoverMarchesOn()
    {
        var slot = new OrvSlotNode { Pos = new(12, 0, 50), Forward = Vector3.Right };
        OrvUnit sandbags = battle.AddBuilding(SampleTables.Sandbags, 3, 13, 50, 1, 4, [slot]);
        OrvUnit unit = battle.Add(Plain, 1, 5, 50), enemy = battle.Add(Unarmed.Post, 2, 25, 50);
        unit.UnitAttribute.EnemyTarget = enemy;
        sandbags.mBuildAttribute!.AddHolder2Node(unit);
        // Ten ticks bring the unit 1.5 of the 7 to its slot, so the enemy dies while it is on the
        // way. It must still go there and stay until ExitShield.
        battle.Run(10);
        enemy.UnitAttribute.Dead();
        battle.Run(100);
        Assert.Equal(slot.Pos.X, unit.CurPosV3.X, 0.31f);

        unit.mSoldierAttribute!.ExitShield();
        battle.Run(400);

        Assert.Equal(points[^1].X, unit.CurPosV3.X, 0.31f);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(100)]
    public void WhoWasDrivenOffMarchesOn(int ticks)
    {
        OrvUnit unit = battle.Add(Plain, 1, 5, 50);
        battle.Run(4);
        unit.ForceMovePoint = new(5, 0, 58);
        OrvBuffAffectAttribute force =
            unit.UnitAttribute.GetBuffAffectAtt((int)OrvDefineSkillTypes.BuffAffectType.BAT_UNIT_FORCE_MOVE)!;
        force.Set(true);
        // After 20 ticks it has gone 3 of the 8 to the forced point, after 100 it has arrived, so
        // the march resumes both from midway and from the point itself.
        battle.Run(ticks);
        force.Set(false);
        battle.Run(500);

        Assert.Equal(points[^1].X, unit.CurPosV3.X, 0.31f);
    }

    [Fact]
    public void SomeKeepBehindTheFireLine()
    {
        OrvUnit unit = battle.Add(Follower, 1, 5, 50);

        battle.Run(400);

        // The follower's WaitDis is 6, so it stops at 30 - 6 = 24, though 400 ticks would do for
        // the whole path.
        Assert.Equal(FireLine - 6, unit.CurPosV3.X, 0.4f);
    }

    private static OrvLevelData Level()
    {
        var level = new OrvLevelData();
        // Only team 1 gets a path. The group and the point of each step share an index and a
        // position.
        level.mLevelPathDatas[1] = new() { teamId = 1 };
        for (int i = 0; i < points.Length; i++)
        {
            level.AddGroup(new() { teamId = 1, groupId = i, groupPosition = points[i] });
            level.AddPoint(new() { team = 1, pathGroup = i, worldPosition = points[i] });
        }
        (level.mLevelBattleLines[0], level.mLevelBattleLines[999], level.mLevelBattleLines[100]) =
            (new(0, 0, 50), new(FireLine, 0, 50), new(100, 0, 50));
        return level;
    }

    private static OrvUnitData Walker(int id, int behaviour, int type = 1) =>
        new() { id = id, _unitMaxHp = 100, _unitSpeed = 3, _unitAIType = behaviour, _unitType = type };

    private static OrvLogicData Behaviour(int id, string values) => new() { id = id, AITypes = "0", Param = values };
}
