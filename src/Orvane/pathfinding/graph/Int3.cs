/*
 * Holds positions as whole thousandths, so that sums and comparisons are exact, and converts to
 * and from the engine's float vectors by explicit casts. World (1.25, 0, 2) becomes (1250, 0,
 * 2000). Lengths come in thousandths, except worldMagnitude, which is scaled back to world units.
 */
using Engine;

namespace Orvane;

/// <summary>A position in thousandths of a world unit: the path finder's own measure, in which costs add up exactly.</summary>
public struct Int3(int x, int y, int z) : IEquatable<Int3>
{
    public const int Precision = 1000;
    public const float FloatPrecision = 1000f;
    public const float PrecisionFactor = 0.001f;

    public int x = x;
    public int y = y;
    public int z = z;

    public static Int3 zero => default;

    /// <summary>
    /// Squares as double, because int would overflow at 46341, a mere 46 world units. (3000, 0,
    /// 4000) gives 5000.
    /// </summary>
    public readonly float magnitude => (float)Math.Sqrt((double)x * x + (double)y * y + (double)z * z);

    /// <summary>The length as a cost.</summary>
    public readonly int costMagnitude => Maths.Round(magnitude);

    public readonly float worldMagnitude => magnitude * PrecisionFactor;
    public readonly float sqrMagnitude => (float)((double)x * x + (double)y * y + (double)z * z);
    /// <summary>
    /// Keeps whole numbers where sqrMagnitude, as a float, starts to round above 16777216.
    /// </summary>
    public readonly long sqrMagnitudeLong => (long)x * x + (long)y * y + (long)z * z;

    public static explicit operator Int3(Vector3 v) => new(FromWorld(v.X), FromWorld(v.Y), FromWorld(v.Z));

    public static explicit operator Vector3(Int3 p) =>
        new(p.x * PrecisionFactor, p.y * PrecisionFactor, p.z * PrecisionFactor);

    public static Int3 operator +(Int3 a, Int3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Int3 operator -(Int3 a, Int3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static Int3 operator -(Int3 a) => new(-a.x, -a.y, -a.z);
    public static bool operator ==(Int3 a, Int3 b) => a.x == b.x && a.y == b.y && a.z == b.z;
    public static bool operator !=(Int3 a, Int3 b) => !(a == b);

    public readonly bool Equals(Int3 other) => this == other;
    public override readonly bool Equals(object? other) => other is Int3 place && Equals(place);
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);
    public override readonly string ToString() => $"({x}, {y}, {z})";

    private static int FromWorld(float value)
    {
        float scaled = value * FloatPrecision;
        // Positive infinity, which a large value can also reach through the scaling, becomes
        // int.MinValue without going through Maths.Round.
        return float.IsPositiveInfinity(scaled) ? int.MinValue : Maths.Round(scaled);
    }
}
