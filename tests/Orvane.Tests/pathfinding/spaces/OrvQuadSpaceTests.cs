/*
 * Checks a quadtree of colliders over a field from -50 to 50 on both axes. Add files a collider in
 * the shared space, and the searches then show which branch it landed in. A collider goes to the
 * quad that holds its centre, or stays in the parent if the centre is on a dividing line. Moves
 * count only once Update has run.
 */
using Engine;

namespace Orvane.Tests.PathFinding;

public class OrvQuadSpaceTests
{
    private readonly OrvQuadSpace space = new(3, 0, 0, 100, 100);
    /// <summary>
    /// Null until the first search makes the list. Later searches empty and refill it, so results
    /// do not add up.
    /// </summary>
    private List<OrvCollider>? found;

    [Fact]
    public void AFullBranchSplitsAndKeepsWhatStandsOnItsLines()
    {
        // The third collider splits the root. The one at x = 0 stays there and the others get a
        // quad each, which makes three branches, as quads without colliders are not counted.
        OrvCollider onLine = Add(0, 10), left = Add(-20, -20), right = Add(20, -20);

        Assert.Equal(3, space.CountBranches());
        space.SearchArea(0, 0, 100, 100, ref found);
        Assert.Equal([onLine, left, right], found);
        space.SearchPoint(0, 10, ref found);
        Assert.Equal([onLine], found);
    }

    [Fact]
    public void AColliderIsFoundOnlyThroughTheQuadThatHoldsIt()
    {
        OrvCollider wide = Add(-2, -20, 10);
        Add(20, 20);
        Add(-20, 20);

        // The collider reaches from x = -7 to 3 but is filed on the left, by its centre. This
        // search covers 1 to 3 and visits only the right side, so it misses the overlap; the next
        // one begins at -1 and finds it.
        Assert.False(space.SearchArea(2, -20, 2, 2, ref found));
        Assert.True(space.SearchArea(0, -20, 2, 2, ref found));
        Assert.Equal([wide], found);
    }

    [Fact]
    public void ALimitLeavesOutBranchesButNotTheRestOfOne()
    {
        OrvCollider[] near = [Add(-20, -20), Add(-21, -20)];
        Add(20, 20);

        // The limit of 1 is looked at between branches, so both colliders of the first quad are
        // returned.
        space.SearchArea(0, 0, 100, 100, ref found, null, 1);

        Assert.Equal(near, found);
    }

    [Fact]
    public void AnIgnoredAreaLeavesOutTheBranchesInsideIt()
    {
        Add(-20, -20);
        OrvCollider right = Add(20, -20), onLine = Add(0, -20);

        // The ignored area is exactly the quad from -50 to 0. The collider on the line belongs to
        // the root and is still found.
        space.SearchArea(new OrvQuadRect(0f, 0f, 100f, 100f), new OrvQuadRect(-25f, -25f, 50f, 50f), ref found);

        Assert.Equal([onLine, right], found);
    }

    [Fact]
    public void MovedCollidersStayWhereTheyOverlapAndAreElseFiledAnew()
    {
        OrvCollider moving = Add(-2, -20, 10);
        Add(20, 20);
        Add(-20, 20);

        moving.UpdatePos(2, -20);
        space.Update();
        // At x = 2 the collider still reaches back to -3, so it keeps its old quad and a search on
        // the right misses it. At 20 it has left that quad and is filed anew.
        Assert.False(space.SearchArea(4, -20, 2, 2, ref found));

        moving.UpdatePos(20, -20);
        space.Update();
        Assert.True(space.SearchArea(20, -20, 2, 2, ref found));
        Assert.Equal(4, space.CountBranches());
    }

    [Fact]
    public void WhoLeavesTheFieldIsLostUntilItIsBack()
    {
        using LogCapture log = Log.Capture();
        OrvCollider stray = Add(0, 0);
        for (int i = 0; i < 2; i++)
        {
            stray.UpdatePos(200, 0);
            space.Update();
            Assert.False(space.SearchArea(200, 0, 100, 100, ref found));
            stray.UpdatePos(50, 0);
            space.Update();
            Assert.True(space.SearchArea(0, 0, 100, 100, ref found));
        }
        // The stray leaves the field twice but is reported once.
        Assert.Equal([" no Branch in update "], log.Problems);
        space.Remove(stray);
        Assert.False(space.SearchArea(0, 0, 100, 100, ref found));
    }

    [Fact]
    public void EmptiedBranchesArePrunedUpwards()
    {
        OrvCollider[] crowd = [Add(10, 10), Add(11, 10), Add(12, 10), Add(13, 10)];
        Assert.True(space.CountBranches() > 2);

        foreach (OrvCollider collider in crowd)
            space.Remove(collider);

        Assert.Equal(1, space.CountBranches());
    }

    [Fact]
    public void ACollidersNeighboursAreFoundInItsBranchBelowAndAbove()
    {
        OrvCollider own = Add(-5, -5, 12), above = Add(0, -5, 2), beside = Add(-8, -8, 2);
        Add(-30, -30, 2);
        Add(5, 5, 2);

        Assert.True(space.FindCollisions(own, ref found));
        // The collider's own branch is searched before the root, hence the order. The collider
        // itself is left out, and one that was never filed finds nothing.
        Assert.Equal([beside, above], found);
        Assert.False(space.FindCollisions(new OrvCollider(), ref found));
    }

    [Fact]
    public void ABarrierBlocksWhatItStandsBetween()
    {
        Add(0, 0, 2);

        Assert.True(space.IsBlock(new(-10, 0, 0), new(10, 0, 0)));
        Assert.False(space.IsBlock(new(-10, 0, 0), new(-5, 0, 0)));
        Assert.False(space.IsBlock(new(-10, 0, 5), new(10, 0, 5)));
    }

    [Fact]
    public void OnlyAFilterTellsWhetherAnAreaIsTaken()
    {
        OrvCollider shield = Add(0, 0);
        var area = new OrvQuadRect(0f, 0f, 4f, 4f);

        Assert.Equal(0, space.GetRectState(area, null));
        Assert.Equal(0, space.GetRectState(area, new Shields()));
        shield.isShield = true;
        Assert.Equal(1, space.GetRectState(area, new Shields()));
    }

    [Fact]
    public void AFilledSpaceMovesAndSearchesWithoutAllocating()
    {
        var random = new Random(1);
        float[] places = [.. Enumerable.Range(0, 1_000).Select(_ => random.NextSingle() * 98 - 49)];
        OrvCollider[] crowd = [.. Enumerable.Range(0, 300).Select(_ => Add(0, 0))];
        int place = 0;
        void Tick()
        {
            foreach (OrvCollider collider in crowd)
                collider.UpdatePos(places[place++ % 1_000], places[place++ % 1_000]);
            space.Update();
            space.SearchArea(0, 0, 100, 100, ref found);
        }
        // A tick uses 600 of the 1,000 places, so the positions repeat every five ticks. These
        // rounds let lists and branches grow to the size they need before allocations are
        // measured.
        for (int i = 0; i < 200; i++)
            Tick();

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 20; i++)
            Tick();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(crowd.Length, found!.Count);
    }

    private OrvCollider Add(int x, int y, int size = 1)
    {
        var collider = new OrvCollider(x, y, size, size);
        space.Insert(collider);
        return collider;
    }

    private sealed class Shields : SearchFiltFunc
    {
        public override bool SearchFiltCollider(OrvCollider collider) => collider.isShield;
    }
}
