/*
 * Checks what the path modifiers do to the points of a path, without a seeker to call them. Each
 * test takes a path, either found in a drawn world or filled with points by hand, and calls Apply
 * on it directly. Expected and actual points are then compared as text. Read and Write turn points
 * into text and back, with x and z only.
 */
using Engine;
using static Orvane.NiceSimpleSmoothModifier.SmoothType;

namespace Orvane.Tests.PathFinding;

public class ModifierTests
{
    /// <summary>Ways on the ground as "x,z x,z".</summary>
    [Theory]
    [InlineData("straight", "A....B", "-2.5,0 2.5,0")]
    [InlineData("one node", "A....", "-2,0 -2,0")]
    [InlineData("two nodes", "AB", "-0.5,0 0.5,0")]
    [InlineData("round a wall", """
        .....
        A.#.B
        ..#..
        ..#..
        """, "-2,0.5 -0.5,1 0.5,1 2,0.5")]
    public void TheFunnelPullsAPathTaut(string what, string picture, string taut)
    {
        // In the last case the wall's top edge runs from x = -0.5 to 0.5 at z = 1, so the taut
        // path bends at exactly these two corners. A path within one node still has two points,
        // its start and its end.
        using var world = new DrawnWorld(picture);
        // A picture without a B asks for a path from A to itself.
        ABPath path = world.Find(world.Request('A', picture.Contains('B') ? 'B' : 'A'));

        new NiceFunnelModifier().Apply(path, ModifierData.Vector);

        Assert.Equal((what, taut), (what, Write(path.vectorPath)));
    }

    /// <summary>
    /// The cells cover x from -1.5 to 1.5 and z from -0.5 to 0.5, and both wanted points lie
    /// outside. ClosestOnNode moves them to the rim of their cells, while Original takes them as
    /// they are. With added points the node centres stay beside the exact ones, unless both are the
    /// same point.
    /// </summary>
    [Theory]
    [InlineData(NiceStartEndModifier.Exactness.SnapToNode, false, "-1,0 0,0 1,0")]
    [InlineData(NiceStartEndModifier.Exactness.Original, false, "-1.7,0.2 0,0 1,3")]
    [InlineData(NiceStartEndModifier.Exactness.ClosestOnNode, false, "-1.5,0.2 0,0 1,0.5")]
    [InlineData(NiceStartEndModifier.Exactness.Interpolate, false, "-1,0 0,0 1,0")]
    [InlineData(NiceStartEndModifier.Exactness.Original, true, "-1.7,0.2 -1,0 0,0 1,0 1,3")]
    [InlineData(NiceStartEndModifier.Exactness.SnapToNode, true, "-1,0 0,0 1,0")]
    public void PathsBeginAndEndAsExactlyAsWanted(NiceStartEndModifier.Exactness exactness, bool add, string points)
    {
        using var world = new DrawnWorld("...");
        ABPath path = world.Find(ABPath.Construct(new(-1.7f, 0, 0.2f), new(1, 0, 3), world.World, null));

        new NiceStartEndModifier { exactStartPoint = exactness, exactEndPoint = exactness, addPoints = add }
            .Apply(path, ModifierData.Vector);

        Assert.Equal(points, Write(path.vectorPath));
    }

    [Fact]
    public void AnExactPointBehindAWallStaysBeforeIt()
    {
        using var world = new DrawnWorld("A.B#.");
        ABPath path = world.Find(world.Request('A', 'B'));
        // The end is moved behind the wall only after the search, so the path itself still ends at
        // B. The wall's cell begins at x = 0.5, and the ray from B stops there.
        path.originalEndPoint = new(2, 0, 0);

        new NiceStartEndModifier { exactEndPoint = NiceStartEndModifier.Exactness.Original, useGraphRaycasting = true }
            .Apply(path, ModifierData.Vector);

        Assert.Equal(new Vector3(0.5f, 0, 0), path.vectorPath[^1]);
    }

    /// <summary>
    /// By length, 5 is cut into two pieces of 2.5, while two halvings make four pieces. Relaxing
    /// moves the corner (2,0) half way to (1,1), the middle of its neighbours. The curve's -0.6
    /// fits a cubic with control points (1.6,0) and (2.4,-1.6): 3 * -1.6 / 8. Each corner cut
    /// doubles the points, so two cuts make four, even on a straight line where they coincide. With
    /// 13 cuts, or a segment length of 0, the path is left as it was.
    /// </summary>
    public static TheoryData<string, NiceSimpleSmoothModifier, string, string> Smoothed => new()
    {
        { "by length", new() { smoothType = Simple, iterations = 0 }, "0,0 5,0", "0,0 2.5,0 5,0" },
        { "by halves", new() { smoothType = Simple, iterations = 0, uniformLength = false }, "0,0 4,0", "0,0 1,0 2,0 3,0 4,0" },
        { "relaxed", new() { smoothType = Simple, iterations = 1, uniformLength = false, subdivisions = 0 }, "0,0 2,0 2,2", "0,0 1.5,0.5 2,2" },
        { "curve, no halves", new() { smoothType = Bezier, subdivisions = 0 }, "0,0 2,0 2,2", "0,0 2,0 2,2" },
        { "curve", new() { smoothType = Bezier, subdivisions = 1 }, "0,0 4,0 4,4", "0,0 2,-0.6 4,0 4.6,2 4,4" },
        { "straight stays", new() { smoothType = OffsetSimple }, "0,0 1,0 2,0", "0,0 1,0 1,0 1,0 1,0 2,0" },
        { "corner cut once", new() { smoothType = OffsetSimple, iterations = 1 }, "0,0 4,0 4,4", "0,0 4,-0.2 4.2,0 4,4" },
        { "cut too often", new() { smoothType = OffsetSimple, iterations = 13 }, "0,0 4,0 4,4", "0,0 4,0 4,4" },
        { "tangents", new() { smoothType = CurvedNonuniform }, "0,0 4,0", "0,0 2,0 4,0" },
        { "tangents without a step", new() { smoothType = CurvedNonuniform, maxSegmentLength = 0 }, "0,0 4,0", "0,0 4,0" },
    };

    [Theory]
    [MemberData(nameof(Smoothed))]
    public void CornersAreRounded(string what, NiceSimpleSmoothModifier modifier, string points, string smooth)
    {
        using var world = new DrawnWorld("..");
        using LogCapture log = Log.Capture();
        // The path is never searched. Its points are put in by hand, so the result depends on the
        // modifier alone.
        ABPath path = ABPath.Construct(default, default, world.World, null);
        path.vectorPath.AddRange(points.Split(' ').Select(Read));

        modifier.Apply(path, ModifierData.All);

        Assert.Equal((what, smooth), (what, Write(path.vectorPath)));
    }

    [Fact]
    public void MasksReadInBinary() => Assert.Equal("101\n0", new TagMask(5, 0).ToString());

    private static Vector3 Read(string point)
    {
        string[] parts = point.Split(',');
        return new(float.Parse(parts[0]), 0, float.Parse(parts[1]));
    }

    /// <summary>
    /// Three decimals hide the rounding noise of floats, so texts can be compared exactly.
    /// </summary>
    private static string Write(List<Vector3> points) =>
        string.Join(' ', points.Select(point => FormattableString.Invariant($"{point.X:0.###},{point.Z:0.###}")));
}
