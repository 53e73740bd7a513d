/*
 * Provides the arithmetic for points and directions in the plane, component by component. It
 * shares its tolerances with Vector3, so both types agree on what counts as nearly zero or nearly
 * equal. The == operator is tolerant, while Equals and the hash code are exact.
 */
namespace Engine;

public struct Vector2(float x, float y) : IEquatable<Vector2>
{
    public float X = x;
    public float Y = y;

    public static Vector2 Zero => default;
    public static Vector2 One => new(1, 1);

    /// <summary>
    /// Comparisons use this to save the square root.
    /// </summary>
    public readonly float LengthSquared => X * X + Y * Y;
    public readonly float Length => MathF.Sqrt(LengthSquared);

    /// <summary>The unit vector; zero when the length is nearly 0.</summary>
    public readonly Vector2 Normalized => Length > Vector3.Epsilon ? this / Length : Zero;

    public static float Dot(Vector2 a, Vector2 b) => a.X * b.X + a.Y * b.Y;
    public static float Distance(Vector2 a, Vector2 b) => (a - b).Length;

    public static Vector2 Lerp(Vector2 from, Vector2 to, float t) =>
        new(Maths.Lerp(from.X, to.X, t), Maths.Lerp(from.Y, to.Y, t));

    /// <summary>A point moved towards another by at most a distance, never past it.</summary>
    public static Vector2 MoveTowards(Vector2 from, Vector2 to, float distance)
    {
        Vector2 offset = to - from;
        float length = offset.Length;
        // From (0, 0) to (3, 4) with distance 2, the length is 5 and the result (1.2, 1.6). The
        // test for 0 prevents a division by zero when the distance is negative; a negative
        // distance otherwise moves the point away.
        return length <= distance || length == 0 ? to : from + offset / length * distance;
    }

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.X + b.X, a.Y + b.Y);
    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.X - b.X, a.Y - b.Y);
    public static Vector2 operator -(Vector2 a) => new(-a.X, -a.Y);
    public static Vector2 operator *(Vector2 a, float factor) => new(a.X * factor, a.Y * factor);
    public static Vector2 operator *(float factor, Vector2 a) => a * factor;
    /// <summary>
    /// A zero divisor doesn't throw but gives infinity or NaN, so callers check the length first,
    /// as Normalized does.
    /// </summary>
    public static Vector2 operator /(Vector2 a, float divisor) => new(a.X / divisor, a.Y / divisor);

    /// <summary>Nearly equal, as for <see cref="Vector3"/>.</summary>
    public static bool operator ==(Vector2 a, Vector2 b) => (a - b).LengthSquared < Vector3.EqualSquared;
    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    /// <summary>
    /// Compares without tolerance, because nearly equal vectors would have different hash codes.
    /// </summary>
    public readonly bool Equals(Vector2 other) => X.Equals(other.X) && Y.Equals(other.Y);
    public override readonly bool Equals(object? other) => other is Vector2 vector && Equals(vector);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y);
    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y})");
}
