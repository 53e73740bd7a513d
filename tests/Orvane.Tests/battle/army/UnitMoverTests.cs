/*
 * Moves units over a grid of 30 by 30 cells and checks where their squares and the units
 * themselves end up. Place puts a unit on the map with a mover, SetTargetPoint gives it a way, and
 * Step runs the frames. The square goes ahead cell by cell and the unit slides after it, so tests
 * look at both GriObj and CurPosV3. The map is shared by the movers of one test, which is how they
 * get in each other's way.
 */
using Engine;
using Orvane.SLGPVP;

namespace Orvane.Tests.Battle.Army;

public class UnitMoverTests
{
    private const float Frame = 1 / 30f;

    /// <summary>Stands for objects that can't be asked to go.</summary>
    private const uint Others = 999;

    private readonly OrvRoot root = new(null, new OrvTableMgr(), 0, 0, 300, 300);
    private readonly OrvGridMap map = new();

    public UnitMoverTests() => map.Init(30, 30, 1, Vector2.Zero);

    [Fact]
    public void A_unit_slides_after_its_square_and_rests_looking_as_it_came()
    {
        (OrvPVPUnit mover, OrvUnit unit) = Place(2, 3, 3);
        // A cell's middle lies on whole numbers, so a square over cells 3 and 4 has its middle at
        // 3.5.
        Assert.Equal(new Vector3(3.5f, 0, 3.5f), unit.CurPosV3);
        // False means that there is a way to go; a target within the own square gives true.
        Assert.False(mover.SetTargetPoint(12, 8));

        float farthestBehind = 0;
        int frames = 0;
        // The check for frame 0 makes sure of one update before the flags are trusted to tell that
        // the unit rests.
        for (; mover.needMoved || mover.mNeedUpdateObj || frames == 0; frames++)
        {
            Step(1, mover);
            farthestBehind = Math.Max(farthestBehind, Vector3.Distance(unit.CurPosV3, mover.GetCenterPos()));
            // Ends the test if the unit never comes to rest.
            Assert.InRange(frames, 0, 1000);
        }
        Step(5, mover);

        Assert.True(mover.GriObj.Covers(12, 8));
        Assert.Equal(mover.GetCenterPos(), unit.CurPosV3);
        Assert.Equal((new(1, 0, 0), (int)OrvUnitAnimState.SUAS_IDLE), (unit.CurDir, unit.UnitAttribute.AnimState));
        Assert.InRange(farthestBehind, 1, 3);
    }

    [Fact]
    public void There_is_no_way_to_go_within_the_own_square()
    {
        (OrvPVPUnit mover, _) = Place(2, 3, 3);

        Assert.True(mover.SetTargetPoint(4, 4));
        Assert.Equal((false, 0), (mover.needMoved, mover.GriObj.influence));
    }

    [Fact]
    public void A_stopped_unit_comes_to_the_middle_of_its_square()
    {
        (OrvPVPUnit mover, OrvUnit unit) = Place(1, 3, 3);
        mover.SetTargetPoint(20, 3);
        // At speed 5, 20 frames make about 3.3 cells, far from the target at 20.
        Step(20, mover);
        mover.Stop();
        Step(100, mover);

        Assert.InRange(mover.GriObj.lb_x, 4, 10);
        Assert.Equal(mover.GetCenterPos(), unit.CurPosV3);
    }

    [Fact]
    public void An_obstacle_ends_the_way()
    {
        // The wall fills column 8 from edge to edge, so there is no way round and 7 is the last
        // free column.
        map.ForceStation(8, 0, 1, 30, OrvGridMap.Obstacle);
        (OrvPVPUnit mover, _) = Place(1, 3, 3);
        mover.SetTargetPoint(12, 3);
        Step(300, mover);

        Assert.Equal((false, 7), (mover.needMoved, mover.GriObj.lb_x));
    }

    [Fact]
    public void A_resting_unit_makes_room_for_one_that_can_not_pass()
    {
        // A lane between others, with one free cell beside it.
        map.ForceStation(0, 2, 30, 1, Others);
        map.ForceStation(0, 4, 30, 1, Others);
        map.ReleaseGrid(9, 4);
        (OrvPVPUnit resting, OrvUnit pushed) = Place(1, 8, 3);
        (OrvPVPUnit mover, _) = Place(1, 3, 3);
        mover.SetTargetPoint(12, 3);
        Step(400, mover, resting);

        Assert.True(mover.GriObj.Covers(12, 3));
        // The only free cell was (9, 4), diagonally ahead of the resting unit.
        Assert.Equal(new Vector3(9, 0, 4), pushed.CurPosV3);

        // Its next way starts where it was pushed to.
        map.ReleaseGrid(10, 4);
        resting.SetTargetPoint(20, 4);
        Step(1, resting);
        // One frame is enough for the square to take the next cell, though the unit has hardly
        // moved. From the old place at (8, 3) it could not be at 10.
        Assert.Equal((10, 4), (resting.GriObj.lb_x, resting.GriObj.lb_y));
    }

    [Fact]
    public void A_unit_that_may_not_step_aside_gives_up()
    {
        // Its result isn't needed: the unit is only there to occupy the cell.
        Place(1, 5, 3);
        (OrvPVPUnit mover, _) = Place(1, 3, 3);
        mover.EnableTry = false;
        mover.SetTargetPoint(12, 3);
        Step(60, mover);

        Assert.Equal((false, 4), (mover.needMoved, mover.GriObj.lb_x));
    }

    private static void Step(int frames, params OrvPVPUnit[] movers)
    {
        // Movers take turns within a frame, so one that was asked to make room can go while the
        // other waits.
        for (int frame = 0; frame < frames; frame++)
            foreach (OrvPVPUnit mover in movers)
                mover.Update(Frame);
    }

    private (OrvPVPUnit, OrvUnit) Place(int size, int x, int y)
    {
        var unit = new OrvUnit();
        unit.InitUnit(0, new OrvUnitData(), root.UnitMgr, root.UnitMgr.CreateUnitParam().Dir(Vector3.Right));
        var mover = new OrvPVPUnit(map, size, unit) { Speed = 5 };
        Assert.True(mover.init(x, y));
        return (mover, unit);
    }
}
