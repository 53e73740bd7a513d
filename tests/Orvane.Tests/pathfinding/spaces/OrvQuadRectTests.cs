/*
 * Checks a rectangle on the ground plane in fixed-point numbers: how its centre, corners and size
 * follow one another, what counts as touching, and where lines hit it. Each test builds its own
 * rectangles. The expected answers are exact, down to one raw step of a millionth.
 */
using Engine;

namespace Orvane.Tests.PathFinding;

public class OrvQuadRectTests
{
    [Fact]
    public void CornersAndCentreFollowEachOther()
    {
        var rect = new OrvQuadRect(1f, 2f, 4f, 6f);
        Assert.Equal("(1.000000,2.000000,-1.000000,-1.000000,3.000000,5.000000,4.000000,6.000000)", rect.ToString());

        // Set takes two corners, whereas the constructor takes a centre and a size.
        rect.Set(0, 0, 1, 1);
        var other = new OrvQuadRect();
        other.Set(3, 3, 4, 5);
        rect.Combine(other);
        Assert.Equal("(2.000000,2.500000,0.000000,0.000000,4.000000,5.000000,4.000000,5.000000)", rect.ToString());

        // The raw width of 3 is halved to 1 on each side, so the edges end up 2 apart.
        rect.SetScale(new fInt(3, false), 1);
        Assert.Equal((1, 1), (rect.MaxX.value - rect.X.value, rect.X.value - rect.MinX.value));
    }

    [Fact]
    public void EdgesAreOutsideForPointsAndNeighboursButInsideForWholeRectangles()
    {
        var rect = new OrvQuadRect(0f, 0f, 2f, 2f);
        var beside = new OrvQuadRect(2f, 0f, 2f, 2f);

        Assert.False(rect.Contains(1, 0));
        // The right edge is at 1, a raw value of 1,000,000, and one step less is already inside.
        Assert.True(rect.Contains(new fInt(999_999, false), 0));
        Assert.False(rect.Intersects(beside) || beside.Intersects(rect));
        Assert.True(rect.Contains(rect));
    }

    /// <summary>Lines against the square from (0, 0) to (1, 1). The odd answers are those that every client must give.</summary>
    [Theory]
    [InlineData("across", -5, 0.5f, 5, 0.5f, true, true, true)]
    [InlineData("slanting past a corner", -1, 0.5f, 1, 2.5f, false, false, false)]
    [InlineData("ends far before it", -5, 0.5f, -3, 0.5f, true, false, false)]
    [InlineData("ends shortly before it", -5, 0.5f, -1, 0.5f, true, false, true)]
    [InlineData("from inside", 0.5f, 0.5f, 5, 0.5f, false, false, true)]
    [InlineData("one step away from it", 5, 0.5f, 6, 0.5f, false, false, false)]
    [InlineData("a long way away from it", 5, 0.5f, 20, 0.5f, false, false, true)]
    [InlineData("no line, level with it", 5, 0.5f, 5, 0.5f, false, false, true)]
    [InlineData("no line, off both ways", 5, 5, 5, 5, false, false, false)]
    public void LinesMeetIt(string what, float x, float z, float toX, float toZ, bool ray, bool back, bool line)
    {
        var rect = new OrvQuadRect(0.5f, 0.5f, 1f, 1f);
        Vector3 start = new(x, 3, z), end = new(toX, 7, toZ);

        // Intersects follows the line beyond its end: drawn from -5 to -3, it still meets the
        // square that begins at 0.
        Assert.Equal((what, ray, back, line),
            (what, rect.Intersects(start, end), rect.IntersectBack(start, end), rect.IntersectsEx(start, end)));
    }

    [Fact]
    public void TheHitPointLiesOnTheNearEdgeAtTheStartsHeight()
    {
        var rect = new OrvQuadRect(0.5f, 0.5f, 1f, 1f);

        Assert.True(rect.Intersects(new(-1, 3, 0), new(1, 9, 1), out fVector3 hit));

        // The line meets the edge at x = 0 half way along, where z is 0.5. Its own height there
        // would be 6, but the hit keeps the start's 3.
        Assert.Equal(new fVector3(0, 3, 0.5f), hit);
    }
}
