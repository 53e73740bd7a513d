/*
 * Pins OrvRandom's number sequence for a given seed, how it treats its bounds and what it records.
 * The expected values depend on the exact number of draws, so an added or dropped draw breaks
 * them.
 */
namespace Orvane.Tests.Kernel;

public class OrvRandomTests
{
    [Fact]
    public void DrawsFollowThePublishedGenerator()
    {
        var random = new OrvRandom(1);
        Assert.Equal([5, 0, 8, 5, 5, 2, 8, 0], Enumerable.Range(0, 8).Select(_ => random.Range(0, 9)));
        // With the eight draws above this makes 4,999, so the assertion checks draw 5,000, with
        // its bounds swapped.
        for (int i = 8; i < 4999; i++)
            random.Range(0, 1);
        // By now the generator has renewed its state many times.
        Assert.Equal(916, random.Range(999, 0));
    }

    [Fact]
    public void EqualBoundsDrawNothingAndFractionsAreNotRecorded()
    {
        var random = new OrvRandom(1);
        Assert.Equal(7, random.Range(7, 7));
        Assert.Equal(2, random.Range(2f, 2f));
        // 5 is the first draw of seed 1, which proves that the two calls with equal bounds used
        // none up.
        Assert.Equal(5, random.Range(0, 9));
        Assert.Equal(2 * 0.7203245f + 1, random.Range(3f, 1f));
        Assert.Equal(20, random.Range(20, 10));

        Assert.Equal([5, 20], random.Record);
    }

    /// <summary>
    /// The last row spans 4,000,000,000, more than an int can hold, so a width computed in int
    /// would overflow.
    /// </summary>
    [Theory]
    [InlineData(10, 1)]
    [InlineData(-3, 3)]
    [InlineData(int.MinValue, -1)]
    [InlineData(2_000_000_000, -2_000_000_000)]
    public void EveryDrawIsWithinBothBounds(int from, int to)
    {
        var random = new OrvRandom(3);
        Assert.All(Enumerable.Range(0, 1000).Select(_ => random.Range(from, to)),
            drawn => Assert.InRange(drawn, Math.Min(from, to), Math.Max(from, to)));
    }
}
