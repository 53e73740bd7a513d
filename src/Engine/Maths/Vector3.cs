namespace Engine;

/// <summary>A point or direction in space: x right, y up, z forward.</summary>
public struct Vector3(float x, float y, float z) : IEquatable<Vector3>
{
    internal const float Epsilon = 1e-5f;
    internal const float EqualSquared = Epsilon * Epsilon;

    public float X = x;
    public float Y = y;
    public float Z = z;

    public static Vector3 Zero => default;
    public static Vector3 One => new(1, 1, 1);
    public static Vector3 Right => new(1, 0, 0);
    public static Vector3 Up => new(0, 1, 0);
    public static Vector3 Forward => new(0, 0, 1);

    public readonly float LengthSquared => X * X + Y * Y + Z * Z;
    public readonly float Length => MathF.Sqrt(LengthSquared);

    /// <summary>The unit vector; zero when the length is nearly 0.</summary>
    public readonly Vector3 Normalized
    {
        get
        {
            float length = Length;
            return length > Epsilon ? this / length : Zero;
        }
    }

    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    public static float Distance(Vector3 a, Vector3 b) => (a - b).Length;

    public static Vector3 Scale(Vector3 a, Vector3 b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    public static Vector3 Min(Vector3 a, Vector3 b) =>
        new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Min(a.Z, b.Z));

    public static Vector3 Max(Vector3 a, Vector3 b) =>
        new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Max(a.Z, b.Z));

    public static Vector3 Lerp(Vector3 from, Vector3 to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    /// <summary>
    /// Spherical interpolation along the shorter arc; between opposite directions it goes round the side. The length is
    /// interpolated linearly.
    /// </summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float t)
    {
        if (t <= 0)
            return from;
        if (t >= 1)
            return to;
        Vector3 first = from.Normalized, last = to.Normalized;
        float cosine = Dot(first, last);
        if (cosine > 0.9995f || first.LengthSquared == 0 || last.LengthSquared == 0)
            return Lerp(from, to, t);
        Vector3 side = cosine > -0.9995f ? (last - first * cosine).Normalized : Cross(Up, first).Normalized;
        if (side.LengthSquared == 0)
            side = Right;
        float angle = Maths.Acos(cosine) * t;
        return (first * Maths.Cos(angle) + side * Maths.Sin(angle)) * Maths.Lerp(from.Length, to.Length, t);
    }

    /// <summary>The angle between two directions in degrees, 0 to 180.</summary>
    public static float Angle(Vector3 from, Vector3 to)
    {
        float lengths = MathF.Sqrt(from.LengthSquared * to.LengthSquared);
        return lengths < 1e-15f ? 0 : Maths.Acos(Dot(from, to) / lengths) * Maths.RadiansToDegrees;
    }

    /// <summary>A point moved towards another by at most a distance, never past it.</summary>
    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float distance)
    {
        Vector3 offset = to - from;
        float length = offset.Length;
        return length <= distance || length == 0 ? to : from + offset / length * distance;
    }

    /// <summary>A direction rotated towards another by at most the given degrees, keeping its length.</summary>
    public static Vector3 RotateTowards(Vector3 from, Vector3 to, float degrees)
    {
        // Battles depend on this exact rounding: the angle comes from the rotation, and its factor is one bit above 180 / pi in
        // floats.
        const float degreesPerRadian = 57.29578f;
        Quaternion rotation = Quaternion.FromTo(from, to);
        float dot = Math.Min(MathF.Abs(rotation.W), 1);
        if (dot > 0.999999f)
            return rotation * from;
        float angle = 2 * Maths.Acos(dot) * degreesPerRadian;
        return Quaternion.Slerp(Quaternion.Identity, rotation, degrees / angle) * from;
    }

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Vector3 operator -(Vector3 a) => new(-a.X, -a.Y, -a.Z);
    public static Vector3 operator *(Vector3 a, float factor) => new(a.X * factor, a.Y * factor, a.Z * factor);
    public static Vector3 operator *(float factor, Vector3 a) => a * factor;
    public static Vector3 operator /(Vector3 a, float divisor) => new(a.X / divisor, a.Y / divisor, a.Z / divisor);

    /// <summary>Nearly equal: computed positions seldom match to the bit. <see cref="Equals(Vector3)"/> is exact.</summary>
    public static bool operator ==(Vector3 a, Vector3 b) => (a - b).LengthSquared < EqualSquared;
    public static bool operator !=(Vector3 a, Vector3 b) => !(a == b);

    public readonly bool Equals(Vector3 other) => X.Equals(other.X) && Y.Equals(other.Y) && Z.Equals(other.Z);
    public override readonly bool Equals(object? other) => other is Vector3 vector && Equals(vector);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z);
    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Z})");
}
