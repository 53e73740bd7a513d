namespace Orvane;

/// <summary>
/// A battle's random number generator: the same seed and the same calls give the same draws on every machine. Every drawn integer
/// is recorded. Equal bounds draw nothing.
/// </summary>
public class OrvRandom(int seed)
{
    private const int UsualDraws = 200;

    private readonly MersenneTwister mt = new((uint)seed);
    private readonly List<int> mRecord = new(UsualDraws);

    public IReadOnlyList<int> Record => mRecord;

    /// <summary>A value between the two, both included, in either order.</summary>
    public int Range(int min, int max)
    {
        if (min == max)
            return min;
        int drawn = (int)(Unit() * int.MaxValue);
        // Bounds further apart than an int reaches wrap, on every machine alike.
        int distance = unchecked(max - min);
        int span = unchecked((distance < 0 ? -distance : distance) + 1);
        int result = unchecked(Math.Min(min, max) + drawn % span);
        mRecord.Add(result);
        return result;
    }

    /// <summary>A value between the two, in either order. Not recorded.</summary>
    public float Range(float min, float max)
    {
        if (min == max)
            return min;
        float fraction = (float)Unit();
        return min > max ? (min - max) * fraction + max : (max - min) * fraction + min;
    }

    /// <summary>From 0 up to, not including, 1; takes two outputs of the generator.</summary>
    private double Unit()
    {
        uint high = mt.Next() >> 5, low = mt.Next() >> 6;
        return (high * 67_108_864.0 + low) / 9_007_199_254_740_992.0;
    }
}
