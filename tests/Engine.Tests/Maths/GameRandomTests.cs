/*
 * Checks the bounds and the repeatability of the seeded random numbers.
 */
namespace Engine.Tests;

public class ChanceTests
{
    [Fact]
    public void NumbersStayWithinTheirBoundsAndRepeatWithTheSameSeed()
    {
        GameRandom.Seed(5);
        int[] whole = [.. Enumerable.Range(0, 500).Select(_ => GameRandom.Range(2, 5))];
        float[] parts = [.. Enumerable.Range(0, 500).Select(_ => GameRandom.Range(-1f, 1f))];
        GameRandom.Seed(5);

        // The upper bound of whole numbers is exclusive, so Range(2, 5) gives 2 to 4, while equal
        // bounds give that bound.
        Assert.Equal([2, 3, 4], whole.Distinct().Order());
        Assert.True(parts.Min() is >= -1 and < -0.9f && parts.Max() is <= 1 and > 0.9f);
        Assert.Equal(whole[0], GameRandom.Range(2, 5));
        Assert.Equal(3, GameRandom.Range(3, 3));
    }
}
