/*
 * Pins the exact bits of fInt arithmetic, rounding, roots and trigonometry, its text form and its
 * behaviour on overflow. A value is held as a whole number of millionths, and the tests compare
 * that raw number, so a result that is off by one millionth fails. Raw builds values below what a
 * literal can express, and RootInTwentyRounds is the slow reference that fInt.Sqrt has to match.
 */
using Engine;

namespace Orvane.Tests.Kernel;

public class fIntTests
{
    /// <summary>
    /// The third entry is the raw result in millionths, so 1.5 × 2.5 = 3.75 is written as
    /// 3_750_000. The expressions run while the table is built, before the test method is called.
    /// </summary>
    public static TheoryData<string, fInt, long> RawResults => new()
    {
        { "0.1f", 0.1f, 100_000 },
        { "1e-7f", 1e-7f, 0 },
        { "123.456f", 123.456f, 123_456_000 },
        { "1.5 × 2.5", (fInt)1.5f * 2.5f, 3_750_000 },
        { "-1.5 × 2.5", (fInt)(-1.5f) * 2.5f, -3_750_000 },
        { "a millionth × 0.5, negative", Raw(-1) * 0.5f, 0 },
        { "1 ÷ 3", (fInt)1 / (fInt)3, 333_333 },
        { "-7 ÷ 2", (fInt)(-7) / (fInt)2, -3_500_000 },
        { "2 ÷ 0", (fInt)2 / default(fInt), 0 },
        { "2 ÷ whole 0", (fInt)2 / 0, 0 },
        { "smallest ÷ whole -1", fInt.MinValue / -1, long.MinValue },
        { "7 % 0", Raw(7) % default(fInt), 7 },
        { "smallest % a negative millionth", fInt.MinValue % Raw(-1), 0 },
        { "5 over 0", fInt.MakeFraction(5, 0), 0 },
        { "smallest, absolute", fInt.Abs(fInt.MinValue), long.MinValue },
        { "1 ÷ the smallest part", (fInt)1 / Raw(-1), -1_000_000_000_000 },
        { "a large number ÷ 3", (fInt)9_000_000_000_000 / (fInt)3, 3_000_000_000_000_000_000 },
        { "what follows the point of -1.25", ((fInt)(-1.25f)).Decimal, -250_000 },
        { "sign of 0", default(fInt).Sign, 1_000_000 },
        { "round 2.5", fInt.Round(2.5f), 3_000_000 },
        { "round 1.499999", fInt.Round(Raw(1_499_999)), 1_000_000 },
        { "round -1.7", fInt.Round(-1.7f), -1_000_000 },
        { "√4", fInt.Sqrt(4), 2_000_001 },
        { "√0.25", fInt.Sqrt(0.25f), 500_001 },
        { "√90,000", fInt.Sqrt(90_000), 300_000_001 },
        { "√10,000,000, out of reach", fInt.Sqrt(10_000_000), 4_294_968_460_154 },
        { "sine of 390.9", fInt.Sin(Raw(390_900_000)), 500_000 },
        { "sine of 200", fInt.Sin(200), -342_020 },
        { "sine of -30", fInt.Sin(-30), -500_000 },
        { "cosine of 100", fInt.Cos(100), -173_648 },
        { "cosine of 271", fInt.Cos(271), 17_452 },
        { "tangent of 90", fInt.Tan(90), 0 },
    };

    [Theory]
    [MemberData(nameof(RawResults))]
    public void EveryDeviceGetsTheSameBits(string what, fInt result, long raw) =>
        Assert.True(raw == result.value, $"{what}: {result.value} instead of {raw}");

    [Fact]
    public void TheRootHasTheBitsOfAllTwentyRounds()
    {
        var random = new Random(1);
        for (int i = 0; i < 50_000; i++)
        {
            // The random exponent spreads the numbers over many sizes; a plain draw up to 2^61
            // would hardly ever give a small one.
            long any = random.NextInt64(-1_000_000, 1L << random.Next(1, 62));
            // Around squares and just above 1, two values are equally near, and the way there chooses.
            long root = random.NextInt64(2_000_000_000);
            // For a root of 2_000_000, which is 2, this gives 4_000_000, which is 4, moved by at
            // most one millionth either way.
            long square = (long)((Int128)root * root / fInt.SCALE) + random.Next(-1, 2);
            foreach (fInt number in new[] { Raw(any), Raw(square), Raw(1_000_000 + i) })
                Assert.Equal(RootInTwentyRounds(number), fInt.Sqrt(number));
        }
    }

    /// <summary>
    /// -1 has a whole part of 0, which carries no sign, so the minus has to come from the raw
    /// value.
    /// </summary>
    [Theory]
    [InlineData(1_500_000, "1.500000")]
    [InlineData(-250_000, "-0.250000")]
    [InlineData(-1, "-0.000001")]
    [InlineData(-1_000_001, "-1.000001")]
    public void TextsHaveSixDigitsAndNeverLoseTheSign(long raw, string text) => Assert.Equal(text, Raw(raw).ToString());

    [Fact]
    public void ValuesOutOfRangeAreLoggedAndWrap()
    {
        using LogCapture log = Log.Capture();

        Assert.Equal(int.MinValue, (int)(fInt)2_147_483_648L);
        Assert.Equal(fInt.MinValue, -fInt.MinValue);
        // The product is just above long.MaxValue, so the expected value has to be computed
        // unchecked and comes out negative.
        Assert.Equal(unchecked(9_223_372_036_855L * 1_000_000), new fInt(9_223_372_036_855L).value);

        // The messages are in the order of the three statements above, so these cannot be swapped
        // freely.
        Assert.Equal(
            ["fInt overflow on conversion to int", "fInt Overflow on negative operator", "fInt Overflow on creation with scaling"],
            log.Problems);
    }

    /// <summary>
    /// With false the number is taken as millionths, while the constructor with one argument
    /// multiplies by the scale.
    /// </summary>
    private static fInt Raw(long value) => new(value, false);

    private static fInt RootInTwentyRounds(fInt f)
    {
        fInt x = 1;
        // Newton's method from 1: for 4 the first steps give 2.5 and then 2.05. The order of the
        // operations matters, because each division drops digits.
        for (int round = 0; f.value != 0 && round < 20; round++)
            x -= (x * x - f) / (2 * x);
        // For zero the loop was skipped and x is still 1, so the argument itself is the answer.
        return f.value == 0 ? f : x;
    }
}
