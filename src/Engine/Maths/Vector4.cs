/*
 * Holds four floats with just the arithmetic that its users need, such as the rows that describe a
 * particle to the renderer. As in the smaller vectors, == tolerates small differences while Equals
 * and the hash code are exact.
 */
namespace Engine;

public struct Vector4(float x, float y, float z, float w) : IEquatable<Vector4>
{
    public float X = x;
    public float Y = y;
    public float Z = z;
    public float W = w;

    /// <summary>
    /// Drops W without dividing by it.
    /// </summary>
    public readonly Vector3 Xyz => new(X, Y, Z);
    public readonly float LengthSquared => X * X + Y * Y + Z * Z + W * W;

    public static Vector4 operator +(Vector4 a, Vector4 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W);
    public static Vector4 operator -(Vector4 a, Vector4 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z, a.W - b.W);
    public static Vector4 operator *(Vector4 a, float factor) =>
        new(a.X * factor, a.Y * factor, a.Z * factor, a.W * factor);

    /// <summary>Nearly equal, as for <see cref="Vector3"/>.</summary>
    public static bool operator ==(Vector4 a, Vector4 b) => (a - b).LengthSquared < Vector3.EqualSquared;
    /// <summary>
    /// Defined through ==, so it has the same tolerance, and W counts as much as the other
    /// components.
    /// </summary>
    public static bool operator !=(Vector4 a, Vector4 b) => !(a == b);

    /// <summary>
    /// Exact, to agree with GetHashCode.
    /// </summary>
    public readonly bool Equals(Vector4 other) =>
        X.Equals(other.X) && Y.Equals(other.Y) && Z.Equals(other.Z) && W.Equals(other.W);
    public override readonly bool Equals(object? other) => other is Vector4 vector && Equals(vector);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z, W);
    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Z}, {W})");
}
