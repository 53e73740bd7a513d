namespace Engine;

/// <summary>An immutable animation curve: keys with in and out tangents.</summary>
public sealed class Curve
{
    private readonly CurveKey[] keys;

    /// <param name="keys">In order of time.</param>
    public Curve(params ReadOnlySpan<CurveKey> keys) => this.keys = keys.ToArray();

    public ReadOnlySpan<CurveKey> Keys => keys;

    /// <summary>The time of the last key.</summary>
    public float Length => keys.Length == 0 ? 0 : keys[^1].Time;

    /// <summary>A piecewise linear curve through the points.</summary>
    public static Curve Linear(params ReadOnlySpan<Vector2> points)
    {
        var keys = new CurveKey[points.Length];
        for (int i = 0; i < keys.Length; i++)
            keys[i] = new(points[i].X, points[i].Y, i == 0 ? 0 : Slope(points[i - 1], points[i]), i == keys.Length - 1 ? 0 : Slope(points[i], points[i + 1]));
        return new(keys);
    }

    /// <summary>A smooth curve through all points that never overshoots: between two it stays within their range.</summary>
    /// <param name="repeats">Whether it loops, so that it must be smooth at the seam too.</param>
    public static Curve Smooth(bool repeats, params ReadOnlySpan<Vector2> points)
    {
        var keys = new CurveKey[points.Length];
        int last = keys.Length - 1;
        for (int i = 0; i <= last; i++)
        {
            float before = i > 0 ? Slope(points[i - 1], points[i]) : repeats && last > 0 ? Slope(points[last - 1], points[last]) : 0;
            float after = i < last ? Slope(points[i], points[i + 1]) : repeats && last > 0 ? Slope(points[0], points[1]) : 0;
            float slope = before * after > 0 ? 2 * before * after / (before + after) : 0;
            keys[i] = new(points[i].X, points[i].Y, slope, slope);
        }
        return new(keys);
    }

    /// <summary>The value at a time, clamped to the first and last key.</summary>
    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (time <= keys[0].Time)
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;
        int low = 0, high = keys.Length - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (keys[middle].Time <= time)
                low = middle;
            else
                high = middle;
        }
        return Between(keys[low], keys[high], time);
    }

    private static float Slope(Vector2 from, Vector2 to) => to.X > from.X ? (to.Y - from.Y) / (to.X - from.X) : 0;

    private static float Between(in CurveKey from, in CurveKey to, float time)
    {
        float length = to.Time - from.Time;
        float t = (time - from.Time) / length, rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from.Value + t * length * from.OutTangent) +
            t * t * ((3 - 2 * t) * to.Value - rest * length * to.InTangent);
    }
}
