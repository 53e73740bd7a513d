namespace Engine;

/// <summary>
/// Functions whose system versions differ between processors and systems. Battles rely on these giving the same bits
/// everywhere, so every step is a plain operation in double precision, in a fixed order.
/// </summary>
public static class Maths
{
    public const float DegreesToRadians = MathF.PI / 180;
    public const float RadiansToDegrees = 180 / MathF.PI;

    private const double HalfPi = Math.PI / 2;

    // Coefficients of the arc sine's series: on [-0.5, 0.5] the first omitted term adds less than 1e-11.
    private static readonly double[] ArcSineSeries = MakeArcSineSeries(16);

    public static float Sin(float radians) => (float)SineOfQuarter(radians, 0);

    public static float Cos(float radians) => (float)SineOfQuarter(radians, 1);

    public static float Asin(float value) => (float)(HalfPi - ArcCosine(value));

    public static float Acos(float value) => (float)ArcCosine(value);

    public static float Atan2(float y, float x)
    {
        double length = Math.Sqrt((double)x * x + (double)y * y);
        if (length == 0)
            return 0;
        // The smaller of the two components gives the more accurate angle.
        if (Math.Abs((double)y) <= Math.Abs((double)x))
        {
            double angle = ArcSine(y / length);
            return (float)(x >= 0 ? angle : (y >= 0 ? Math.PI : -Math.PI) - angle);
        }
        double fromUp = ArcSine(x / length);
        return (float)(y >= 0 ? HalfPi - fromUp : fromUp - HalfPi);
    }

    public static float Lerp(float from, float to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    /// <summary>Rounds to the nearest integer, halves to even.</summary>
    public static int Round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);

    /// <summary>The sine of an angle plus a multiple of 90 degrees.</summary>
    private static double SineOfQuarter(double angle, int quarters)
    {
        double turns = Math.Round(angle / HalfPi);
        double rest = angle - turns * HalfPi;
        int quarter = (int)((long)turns + quarters & 3);
        double value = (quarter & 1) == 0 ? SineNearZero(rest) : CosineNearZero(rest);
        return quarter < 2 ? value : -value;
    }

    private static double SineNearZero(double x)
    {
        double s = x * x;
        return x * (1 - s / 6 * (1 - s / 20 * (1 - s / 42 * (1 - s / 72 * (1 - s / 110 * (1 - s / 156))))));
    }

    private static double CosineNearZero(double x)
    {
        double s = x * x;
        return 1 - s / 2 * (1 - s / 12 * (1 - s / 30 * (1 - s / 56 * (1 - s / 90 * (1 - s / 132)))));
    }

    private static double ArcCosine(double x)
    {
        if (x >= 1)
            return 0;
        if (x <= -1)
            return Math.PI;
        if (x > 0.5)
            return 2 * ArcSineNearZero(Math.Sqrt((1 - x) / 2));
        if (x < -0.5)
            return Math.PI - 2 * ArcSineNearZero(Math.Sqrt((1 + x) / 2));
        return HalfPi - ArcSineNearZero(x);
    }

    private static double ArcSine(double x) => Math.Abs(x) <= 0.5 ? ArcSineNearZero(x) : HalfPi - ArcCosine(x);

    private static double ArcSineNearZero(double x)
    {
        double s = x * x, sum = 0;
        for (int i = ArcSineSeries.Length - 1; i >= 0; i--)
            sum = sum * s + ArcSineSeries[i];
        return sum * x;
    }

    private static double[] MakeArcSineSeries(int count)
    {
        var series = new double[count];
        double term = 1;
        for (int n = 0; n < count; n++)
        {
            series[n] = term / (2 * n + 1);
            term = term * (2 * n + 1) / (2 * n + 2);
        }
        return series;
    }
}
