/*
 * Checks range tests on the ground plane, distances, easing curves and the switchable RandomUtil.
 * The two tables call MathUtil while they are being built, so the theories merely compare a
 * finished result with the expected one, and the leading text names the case that failed.
 */
using Engine;

namespace Orvane.Tests.Kernel;

public class MathUtilTests
{
    private static readonly Vector3 here = Vector3.Zero, ahead = Vector3.Forward;

    /// <summary>
    /// Worked cases: 3-4-5 lies on a circle of radius 5, but a box of half side 2.9 rejects x or y
    /// before the square 25 counts. IsTargetInFan takes a cosine: (1, 9, 3) gives 3/√10 = 0.949,
    /// above 0.9, with the height 9 ignored. IsTargetInFan2 takes the full angle in degrees, so a
    /// target at 45° needs just over 90. A rectangle of width 4 reaches 2 to each side.
    /// </summary>
    public static TheoryData<string, bool, bool> Tests => new()
    {
        { "on the circle", MathUtil.FastCheckInRange(0, 0, 3, 4, 5, 25), true },
        { "outside the circle", MathUtil.FastCheckInRange2(0, 0, 3, 4, 4.99f), false },
        { "outside the box, whatever the square says", MathUtil.FastCheckInRange(0, 0, 3, 4, 2.9f, 25), false },
        { "a sector's tip", MathUtil.IsPointInCircularSector2(0, 0, 1, 0, 4, 0.5f), false },
        { "aside of a wide sector", MathUtil.IsPointInCircularSector2(0, 1, 1, 0, 4, -0.5f), true },
        { "behind a wide sector", MathUtil.IsPointInCircularSector2(-1, 0.1f, 1, 0, 4, -0.5f), false },
        { "in a fan", MathUtil.IsTargetInFan(here, new(1, 9, 3), ahead, 5, 25, 0.9f), true },
        { "beside a fan", MathUtil.IsTargetInFan(here, new(3, 0, 1), ahead, 5, 25, 0.9f), false },
        { "at a fan's edge", MathUtil.IsTargetInFan2(here, new(1, 0, 1), ahead, 5, 90.01f), true },
        { "beyond a fan's edge", MathUtil.IsTargetInFan2(here, new(1, 0, 1), ahead, 5, 89.9f), false },
        { "a fan's own place", MathUtil.IsTargetInFan2(here, here, ahead, 5, 0), true },
        { "a rectangle's corner", MathUtil.IsTargetInRect(here, new(2, 0, 10), ahead, 10, 4), true },
        { "above a rectangle", MathUtil.IsTargetInRect(here, new(0, 5, 5), ahead, 10, 4), true },
        { "beside a rectangle", MathUtil.IsTargetInRect(here, new(2.1f, 0, 5), ahead, 10, 4), false },
        { "behind a rectangle", MathUtil.IsTargetInRect(here, new(0, 0, -0.1f), ahead, 10, 4), false },
        { "between two places", MathUtil.IsTargetInRect2(new(4, 0, 1), new(-5, 0, 0), new(5, 0, 0), Vector3.Right, 4), true },
    };

    /// <summary>
    /// Segment distances are squared: from 3 to the end at 1 gives 4. Left of a line is positive,
    /// and height is ignored there; when both line points coincide, the result is minus the full
    /// distance, height included. Curves are not clamped: 10 * 2² = 40.
    /// </summary>
    public static TheoryData<string, float, float> Numbers => new()
    {
        { "point to segment", MathUtil.PointToSegDist_Sqr(0, 1, -1, 0, 1, 0), 1 },
        { "point to segment's end", MathUtil.PointToSegDist_Sqr(3, 0, -1, 0, 1, 0), 4 },
        { "left of a line", MathUtil.SignedDistancePointToLine(here, new(0, 0, 5), new(-3, 7, 1)), 3 },
        { "without a line", MathUtil.SignedDistancePointToLine(here, here, new(3, 4, 0)), -5 },
        { "quad in, beyond the end", MathUtil.easeInQuad(0, 10, 2), 40 },
        { "quad out", MathUtil.easeOutQuad(0, 10, 0.5f), 7.5f },
        { "cubic out", MathUtil.easeOutCubic(0, 10, 0.5f), 8.75f },
        { "of a vector", MathUtil.easeInCubic(here, new(0, 0, 8), 0.5f).Z, 1 },
    };

    [Theory]
    [MemberData(nameof(Tests))]
    public void PlacesAreFoundOnTheGround(string what, bool result, bool expected) =>
        Assert.True(result == expected, what);

    /// <summary>
    /// Compares floats exactly, so a rearranged formula can fail here by its rounding alone.
    /// </summary>
    [Theory]
    [MemberData(nameof(Numbers))]
    public void DistancesAndCurves(string what, float result, float expected) =>
        Assert.True(result == expected, $"{what}: {result} instead of {expected}");

    [Fact]
    public void CurvesWithTwoHalvesMeetInTheMiddleAndEndAtTheEnd()
    {
        Func<float, float, float, float>[] curves = [MathUtil.easeInOutQuad, MathUtil.easeInOutCubic];
        foreach (Func<float, float, float, float> curve in curves)
        {
            Assert.Equal([2, 7, 12], new[] { 0, 0.5f, 1 }.Select(fraction => curve(2, 12, fraction)));
            // Just below one half the first branch of the curve is still in use, so this catches a
            // jump between the two formulas.
            Assert.Equal(7, curve(2, 12, 0.4999999f), 1e-4);
        }
    }

    [Fact]
    public void ChanceCanBeSwitchedOff()
    {
        var chance = new RandomUtil();
        // The upper bound of Int is exclusive: 3 to 5 gives 3 and 4. In 200 draws a missing value
        // is practically impossible.
        Assert.Equal([3, 4], Enumerable.Range(0, 200).Select(_ => chance.Int(3, 5)).Distinct().Order());
        // Float accepts its bounds in either order.
        Assert.All(Enumerable.Range(0, 200), _ => Assert.InRange(chance.Float(2, 0.5f), 0.5f, 2));

        chance.random = false;

        // Without chance both methods give the lower bound, which is also the first argument here.
        Assert.Equal(3, chance.Int(3, 9));
        Assert.Equal(0.5f, chance.Float(0.5f, 2));
    }
}
