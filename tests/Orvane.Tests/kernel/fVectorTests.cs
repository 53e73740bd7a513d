/*
 * Checks the fixed-point vectors fVector3 and fVector2: arithmetic, quarter turns, comparisons,
 * angles, loops and index errors. Results in space are compared as text with six digits, which
 * shows cut digits such as 0.599999 directly. Most of them start from the one sample (1, 2, 3),
 * whose three different parts reveal swapped axes and wrong signs.
 */
using Engine;

namespace Orvane.Tests.Kernel;

public class fVectorTests
{
    private static readonly fVector3 sample = new(1, 2, 3);

    /// <summary>
    /// Division by zero and the direction of a zero vector give zero vectors here, not exceptions.
    /// An axis number other than 0 to 2, such as 5, leaves the vector as it was.
    /// </summary>
    public static TheoryData<string, fVector3, string> Results => new()
    {
        { "direction of nothing", fVector3.zero.normalized, "(0.000000, 0.000000, 0.000000)" },
        { "direction, cut", new fVector3(3, 0, 4).normalized, "(0.599999, 0.000000, 0.799999)" },
        { "cross product", fVector3.Cross(fVector3.right, fVector3.up), "(0.000000, 0.000000, 1.000000)" },
        { "over nothing", sample / default(fInt), "(0.000000, 0.000000, 0.000000)" },
        { "half of it", sample * (fInt)0.5f, "(0.500000, 1.000000, 1.500000)" },
        { "from the engine", new Vector3(0.1f, -0.25f, 1e-7f), "(0.100000, -0.250000, 0.000000)" },
        { "turned about x", Turned(v => { v.RotateCW(0); return v; }), "(1.000000, -3.000000, 2.000000)" },
        { "turned about y", Turned(v => { v.RotateCW(1); return v; }), "(3.000000, 2.000000, -1.000000)" },
        { "turned about z", Turned(v => { v.RotateCW(2); return v; }), "(-2.000000, 1.000000, 3.000000)" },
        { "turned about no axis", Turned(v => { v.RotateCW(5); return v; }), sample.ToString() },
        { "turned there and back", Turned(v => { for (int i = 0; i < 3; i++) { v.RotateCW(i); v.RotateCCW(i); } return v; }), sample.ToString() },
    };

    [Theory]
    [MemberData(nameof(Results))]
    public void SpaceKeepsSixDigits(string what, fVector3 result, string expected) =>
        Assert.True(expected == result.ToString(), $"{what}: {result} instead of {expected}");

    [Fact]
    public void ThePlaneKnowsWholeUnitsAndTurnsTheOtherWay()
    {
        // Conversion from the engine's plane vector drops the fraction towards zero: 2.9 becomes 2
        // and -0.5 becomes 0, where rounding down would give -1.
        Assert.Equal(new fVector2(2, 0), (fVector2)new Vector2(2.9f, -0.5f));
        // Unlike the conversion, division keeps fractions: 1 / 2 stays 0.5.
        Assert.Equal(new fVector2((fInt)0.5f, 1), new fVector2(1, 2) / 2);
        Assert.Equal(fVector2.zero, new fVector2(1, 2) / 0);
        // Clockwise takes (1, 2) to (2, -1), while RotateCW about z in space takes the same x and
        // y to (-2, 1).
        Assert.Equal(new fVector2(2, -1), fVector2.RotateCW(new(1, 2)));
        Assert.Equal(new fVector2(-2, 1), fVector2.RotateCCW(new(1, 2)));
    }

    [Fact]
    public void AVectorIsLessOnlyWhenAllItsPartsAre()
    {
        Assert.True(sample < new fVector3(2, 3, 4));
        // The middle parts are equal, 2 and 2, and that alone makes the whole comparison false.
        Assert.False(sample < new fVector3(2, 2, 4));
        Assert.True(sample <= new fVector3(1, 2, 3));
        // The lower bound belongs to the range and the upper one does not, so sample lies within
        // bounds that start at it but not within bounds that end at it.
        Assert.True(sample.IsWithinBounds(sample, new(2, 3, 4)));
        Assert.False(sample.IsWithinBounds(fVector3.zero, sample));
    }

    [Fact]
    public void AnAngleIsOpenAtItsEdge()
    {
        // The angle between equal directions is 0, which is not less than 0. In the same way 90
        // degrees is outside a limit of 90.
        Assert.False(fVector3.InAngle(fVector3.forward, fVector3.forward, 0));
        Assert.True(fVector3.InAngle(fVector3.forward, fVector3.forward, 1));
        Assert.False(fVector3.InAngle(fVector3.forward, fVector3.right, 90));
    }

    [Fact]
    public void LoopsVisitTheLastAxisFastest()
    {
        var visited = new List<fVector3>();
        // The upper corner is left out, so y takes just the value 0 and there are 2 × 1 × 2 = 4
        // visits.
        fVector3.CubeLoop(fVector3.zero, new(2, 1, 2), visited.Add);
        Assert.Equal([new(0, 0, 0), new(0, 0, 1), new(1, 0, 0), new(1, 0, 1)], visited);

        var flat = new List<fVector2>();
        fVector2.RectLoop(fVector2.zero, new(2, 2), flat.Add);
        Assert.Equal([new(0, 0), new(0, 1), new(1, 0), new(1, 1)], flat);
    }

    [Fact]
    public void AnAxisThatIsNotThereIsAnError()
    {
        fVector3 space = sample;
        fVector2 plane = fVector2.one;
        // One read above the range and one write below it, so both accessors are covered.
        Assert.Equal("Invalid fVector3 index!", Assert.Throws<IndexOutOfRangeException>(() => space[3]).Message);
        Assert.Equal("Invalid fVector2 index!", Assert.Throws<IndexOutOfRangeException>(() => plane[-1] = 1).Message);
    }

    /// <summary>
    /// RotateCW and RotateCCW change the vector they are called on, so a turn is passed as a lambda
    /// that works on its parameter and hands it back.
    /// </summary>
    private static fVector3 Turned(Func<fVector3, fVector3> turn) => turn(sample);
}
