/*
 * Sends units to points, along paths and along tracks, and checks where they are after a number of
 * ticks. The goal is set through the soldier's attribute or its `Mover`, and `battle.Run` then
 * searches the path and moves the unit. Tests with obstacles draw a map with `DrawnWorld`, whose
 * letters give the places. The class itself is the handler for the end of a path or track and
 * collects the results in `told`, which starts empty for each test.
 */
using Engine;
using Orvane.Tests.PathFinding;

namespace Orvane.Tests.Battle.Units;

public class OrvUnitMoveTests : IReachPathEndHandle
{
    private const int Gate = 10;

    private readonly BattleField battle = new(Unarmed.Tables());
    /// <summary>
    /// True for an end that was reached, false for a move that was stopped.
    /// </summary>
    private readonly List<bool> told = [];

    [Theory]
    [InlineData(Unarmed.Soldier, 0.3f)]
    [InlineData(Unarmed.Carrier, 1.5f)]
    public void UnitsStopShortOfTheirGoal(int row, float distance)
    {
        OrvUnit unit = battle.Add(row, 1, 10, 10);
        OrvUnitMove mover = unit.mSoldierAttribute!.Mover!;
        // A unit that was not sent anywhere counts as having arrived.
        Assert.True(mover.HasReachEnd());
        Assert.True(mover.Move2Point(new(20, 0, 10)));
        // The same goal again is turned down while the unit is on its way to it.
        Assert.False(mover.Move2Point(new(20, 0, 10)));

        battle.Run(400);

        Assert.True(mover.HasReachEnd());
        // The lower bound of 0 means that the unit must not overshoot. Soldiers get closer than
        // carriers.
        Assert.InRange(20 - unit.CurPosV3.X, 0, distance);
    }

    [Fact]
    public void ACarrierTurnsBeforeItDrivesBack()
    {
        OrvUnit tank = battle.Add(Unarmed.Carrier, 1, 50, 50, facing: Vector3.Right);
        tank.mSoldierAttribute!.Move2Point(new(40, 0, 50));

        // The way of 10 takes 100 ticks at a speed of 2, which leaves as many again for turning
        // round.
        battle.Run(200);

        Assert.InRange(tank.CurPosV3.X, 39.5f, 41.5f);
        Assert.InRange(((Vector3)tank.mCurDir).X, -1, -0.9f);
    }

    [Fact]
    public void UnitsWalkAroundWhatStandsInTheirWay()
    {
        using var world = new DrawnWorld(
            """
            ........
            ...##...
            .A.##.B.
            ...##...
            ........
            """);
        var field = new BattleField(Unarmed.Tables(), world.World);
        OrvUnit unit = field.Add(Unarmed.Soldier, 1, world['A'].X, world['A'].Z);
        unit.mSoldierAttribute!.Move2Point(world['B']);
        float furthest = 0;

        field.Run(100, () =>
        {
            // Looked at in each tick, since a unit that cuts through the block could still end at
            // the right place.
            Assert.True(world.Grid.PointOnGraphIsWalkable(unit.CurPos, -1));
            furthest = Math.Max(furthest, MathF.Abs(unit.CurPosV3.Z - world['A'].Z));
        });

        Assert.InRange(Vector3.Distance(unit.CurPos, world['B']), 0, 0.31f);
        // The block reaches one row to either side of A, so a unit that goes round it has to leave
        // its row by at least 1. The upper bound rules out needless detours.
        Assert.InRange(furthest, 1, 2.5f);
    }

    /// <summary>A gate closes the field, and falls. Until then there is nothing new to find, and nothing to log.</summary>
    [Theory]
    [InlineData("to a point")]
    [InlineData("along points")]
    [InlineData("into cover")]
    public void AUnitGoesOnWhenItsWayOpens(string way)
    {
        using LogCapture log = Log.Capture();
        using var world = new DrawnWorld(
            """
            ...G...
            .A.G.B.
            ...G...
            """);
        var field = new BattleField(
            Unarmed.Tables(new OrvUnitDefenseData { id = Gate, _unitDefenseMaxHp = 1, _unitDefenseAI = 6, _unitDefenseLevelTag = 5 }), world.World);
        // Nodes are stored row by row, so the width plus 3 is the fourth node of the second row:
        // the middle G.
        Vector3 place = (Vector3)world.Grid.nodes[world.Grid.width + 3].position;
        OrvUnit gate = field.AddBuilding(Gate, 2, place.X, place.Z, 0.5f, 9), unit = field.Add(Unarmed.Soldier, 1, world['A'].X, world['A'].Z);
        // Used by the cover case only. The slot is on B itself, so that all three ways end at the
        // same place.
        OrvUnit sandbags = field.AddBuilding(
            SampleTables.Sandbags, 3, world['B'].X + 1, 0, 0.5f, 0.5f, [new() { Pos = world['B'], Forward = Vector3.Right }]);
        field.Run();
        // Counting starts after the first tick and before the order to move.
        int searches = 0;
        world.World.OnPathPreSearch = _ => searches++;
        if (way == "to a point")
            unit.mSoldierAttribute!.Move2Point(world['B']);
        else if (way == "along points")
            unit.mSoldierAttribute!.Mover!.Move2Path([world['B']], this);
        else
            sandbags.mBuildAttribute!.AddHolder2Node(unit);
        field.Run(100);
        // In 100 ticks the unit has not moved and has searched just once, so a closed way does not
        // cost a search in each tick.
        Assert.Equal((world['A'], 1), (unit.CurPosV3, searches));
        Assert.Single(log.Problems, static line => line.Contains("could not find target"));

        // Only the fall of the gate happens here; the unit gets no new order and has to set off by
        // itself.
        gate.UnitAttribute.Dead();
        field.Run(80);

        Assert.InRange(Vector3.Distance(unit.CurPos, world['B']), 0, 0.31f);
    }

    [Fact]
    public void AUnitWhosePathIsRefusedDoesNotWaitForIt()
    {
        using LogCapture log = Log.Capture();
        using var world = new DrawnWorld("A#B");
        var field = new BattleField(Unarmed.Tables(), world.World);
        OrvUnitMove mover = field.Add(Unarmed.Soldier, 1, world['A'].X, world['A'].Z).mSoldierAttribute!.Mover!;
        // Read while the world still stands, because it is torn down before the unit is sent.
        Vector3 goal = world['B'];
        world.World.OnDestroy();

        mover.Move2Point(goal);

        // The refused search has to leave mover and seeker idle. A unit that waited for an answer
        // would hang, as none comes.
        Assert.True(mover.HasReachEnd() && mover.NiceSeeker!.IsDone());
    }

    [Fact]
    public void FurtherSearchesReuseWhatEarlierOnesLeft()
    {
        using var world = new DrawnWorld(
            """
            ..#..
            .A#B.
            .....
            """);
        var field = new BattleField(Unarmed.Tables(), world.World);
        OrvSoldierAttribute soldier = field.Add(Unarmed.Soldier, 1, world['A'].X, world['A'].Z).mSoldierAttribute!;
        fVector3[] goals = [world['A'], world['B']];
        int searches = 0;
        // Sends the soldier to and fro: the first search goes to B, the second to A. The delegate
        // is made once, before anything is measured, so that it does not count as an allocation.
        Action turnBack = () =>
        {
            if (soldier.HasReachEnd())
                soldier.Move2Point(goals[++searches % 2]);
        };
        // Warms up, so that the stores are filled before the measuring starts.
        field.Run(300, turnBack);

        // Other tests take from the same store now and then.
        long least = long.MaxValue;
        for (int part = 0; part < 5; part++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            field.Run(300, turnBack);
            // The smallest of the five parts counts. One part without allocations is enough to
            // show that a search can do without them.
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
        // Makes sure that the soldier did walk and search. Zero bytes would mean nothing if it had
        // stood still.
        Assert.InRange(searches, 20, 200);
    }

    /// <summary>The first search is still running when the second wish comes, and the third.</summary>
    [Fact]
    public void TheLastWishWaitsForTheSearchAndIsFollowed()
    {
        using var world = new DrawnWorld(
            """
            C......
            ..###..
            .A###B.
            ..###..
            D......
            """);
        var field = new BattleField(Unarmed.Tables(), world.World);
        OrvUnit unit = field.Add(Unarmed.Soldier, 1, world['A'].X, world['A'].Z);
        OrvSoldierAttribute soldier = unit.mSoldierAttribute!;
        // No tick runs between the three calls. C lies on the opposite side of D, so a unit that
        // followed the second wish would be far from the place checked below.
        soldier.Move2Point(world['B']);
        soldier.Move2Point(world['C']);
        soldier.Move2Point(world['D']);

        field.Run(60);

        Assert.InRange(Vector3.Distance(unit.CurPos, world['D']), 0, 0.31f);
    }

    [Fact]
    public void BuffsChangeTheSpeed()
    {
        OrvUnit unit = battle.Add(Unarmed.Soldier, 1, 10, 10);
        OrvUnitMove mover = unit.mSoldierAttribute!.Mover!;
        Assert.Equal(3, mover.MoveSpeed);
        unit.UnitAttribute.MoveSpeedDamp.Set(0.5f);
        // Changed without a tick, so the buff is taken into account when the speed is read.
        Assert.Equal(1.5f, mover.MoveSpeed);
    }

    [Fact]
    public void AUnitRunsItsTrackAtAnEvenPaceAndTellsTheEnd()
    {
        OrvUnit unit = battle.Add(Unarmed.Soldier, 1, 10, 10);
        OrvUnitMove mover = unit.mSoldierAttribute!.Mover!;
        mover.MoveSpeed = 10;
        List<Vector3> points = [new(10, 0, 10), new(15, 0, 10), new(20, 0, 10)];
        Assert.Equal(10, OrvUnitMove.TrackLength(points), 0.01f);
        // The second argument is the length of the track, 10 here and 0 in the next test.
        mover.Move2Track(points, 10, this);

        battle.Run(4);
        Assert.Equal(11.4f, unit.CurPosV3.X, 0.05f);
        battle.Run(40);

        Assert.Equal([true], told);
        Assert.Equal(20, unit.CurPosV3.X, 0.8f);
        mover.StopMove();
        // Only one of the two stops is reported: a unit that already stands has nothing to tell.
        mover.StopMove();
        Assert.Equal([true, false], told);
    }

    [Fact]
    public void ATrackWithoutLengthEndsAtOnce()
    {
        OrvUnit unit = battle.Add(Unarmed.Soldier, 1, 10, 10);
        unit.mSoldierAttribute!.Mover!.Move2Track([new(12, 0, 10), new(12, 0, 10)], 0, this);

        battle.Run(2);

        // The unit is put exactly on the point, 2 away from where it stood, and the end is told
        // once.
        Assert.Equal(new Vector3(12, 0, 10), unit.CurPosV3);
        Assert.Equal([true], told);
    }

    [Fact]
    public void AUnitJoinsALineOfPointsWhereItIsNearest()
    {
        OrvUnit unit = battle.Add(Unarmed.Soldier, 1, 14, 12);
        OrvUnitMove mover = unit.mSoldierAttribute!.Mover!;
        // The nearest place is (14, 10), in the middle of the second leg and not at one of the
        // points.
        mover.Move2Path([new(0, 0, 10), new(10, 0, 10), new(20, 0, 10), new(20, 0, 20)], this);
        float back = 14;

        battle.Run(140, () => back = Math.Min(back, unit.CurPosV3.X));

        // Going to the first or second point would take the unit back to x 0 or 10. The unit of
        // leeway is for joining the line.
        Assert.InRange(back, 13, 14);
        Assert.InRange(Vector3.Distance(unit.CurPos, new(20, 0, 20)), 0, 0.31f);
        Assert.Equal([true], told);
    }

    void IReachPathEndHandle.ReachPathEnd(bool succeed) => told.Add(succeed);
}
