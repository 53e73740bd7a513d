/*
 * Builds rotations from axis and angle, Euler angles or directions, and combines, blends and
 * applies them. The factories rest on each other: FromEuler multiplies three FromAxisAngle
 * results, and LookAt goes through FromAxes, or through FromTo when up can't settle the roll.
 * Inverse, Euler, the product with a point and the near comparison rely on unit length, which the
 * factories deliver for unit axes and Slerp restores.
 */
namespace Engine;

/// <summary>A rotation. <c>a * b</c> rotates by b first, then by a.</summary>
public struct Quaternion(float x, float y, float z, float w) : IEquatable<Quaternion>
{
    public float X = x;
    public float Y = y;
    public float Z = z;
    public float W = w;

    /// <summary>
    /// The struct's default value is all zeros, which isn't a unit quaternion, so start from this
    /// one instead.
    /// </summary>
    public static Quaternion Identity => new(0, 0, 0, 1);

    /// <summary>
    /// Flipping the axis undoes the rotation only at unit length, since nothing is divided by the
    /// length.
    /// </summary>
    public readonly Quaternion Inverse => new(-X, -Y, -Z, W);

    public readonly Quaternion Normalized
    {
        get
        {
            float length = MathF.Sqrt(Dot(this, this));
            return length > Vector3.Epsilon
                ? new(X / length, Y / length, Z / length, W / length)
                : Identity;
        }
    }

    /// <summary>The rotation as Euler angles in degrees, each from 0 up to 360, as <see cref="FromEuler"/> takes them.</summary>
    public readonly Vector3 Euler
    {
        get
        {
            // Rounding can push this sine slightly beyond 1; the gimbal lock branch catches that
            // before Asin sees it.
            float sineOfPitch = 2 * (W * X - Y * Z);
            Vector3 radians;
            if (MathF.Abs(sineOfPitch) > 0.99999f)
            {
                // Gimbal lock, looking straight up or down: yaw and roll share an axis, so yaw takes it all.
                radians = new(MathF.CopySign(MathF.PI / 2, sineOfPitch), Maths.Atan2(2 * (W * Y - X * Z), 1 - 2 * (Y * Y + Z * Z)), 0);
            }
            else
            {
                // Asin gives only -90 to 90 degrees, so a steeper pitch comes back as equivalent
                // angles: (120, 0, 0) becomes about (60, 180, 180).
                radians = new(
                    Maths.Asin(sineOfPitch),
                    Maths.Atan2(2 * (X * Z + W * Y), 1 - 2 * (X * X + Y * Y)),
                    Maths.Atan2(2 * (X * Y + W * Z), 1 - 2 * (X * X + Z * Z)));
            }
            return new(FullDegrees(radians.X), FullDegrees(radians.Y), FullDegrees(radians.Z));
        }
    }

    /// <summary>Euler angles in degrees, applied z first, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        FromAxisAngle(Vector3.Up, degrees.Y) * FromAxisAngle(Vector3.Right, degrees.X) * FromAxisAngle(Vector3.Forward, degrees.Z);

    /// <summary>A rotation in degrees about a unit axis.</summary>
    public static Quaternion FromAxisAngle(Vector3 axis, float degrees)
    {
        // Applying a quaternion to a point uses it twice, hence half the angle: 90 degrees about
        // Up gives about (0, 0.707, 0, 0.707).
        float half = degrees * Maths.DegreesToRadians / 2;
        float sine = Maths.Sin(half);
        return new(axis.X * sine, axis.Y * sine, axis.Z * sine, Maths.Cos(half));
    }

    /// <summary>The rotation that makes <paramref name="forward"/> the forward direction and keeps up as up.</summary>
    public static Quaternion LookAt(Vector3 forward, Vector3 up)
    {
        Vector3 z = forward.Normalized;
        if (z.LengthSquared == 0)
            return Identity;
        Vector3 x = Vector3.Cross(up, z).Normalized;
        // Up is zero or parallel to forward, so no side axis exists and the shortest rotation has
        // to decide the roll.
        if (x.LengthSquared == 0)
            return FromTo(Vector3.Forward, z);
        // The y axis is computed anew from the other two, so the given up needn't be perpendicular
        // to forward.
        return FromAxes(x, Vector3.Cross(z, x), z);
    }

    public static Quaternion LookAt(Vector3 forward) => LookAt(forward, Vector3.Up);

    /// <summary>The shortest rotation from one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        // A zero direction stays zero here; dot and cross are then 0 and the result is Identity.
        Vector3 a = from.Normalized, b = to.Normalized;
        float dot = Vector3.Dot(a, b);
        if (dot < -0.99999f)
        {
            // Opposite directions: of all 180 degree rotations, take the one about the up axis.
            Vector3 axis = (Vector3.Up - a * a.Y).Normalized;
            // If the direction is itself vertical, nothing of Up is left after the projection, and
            // Right serves as the axis.
            return FromAxisAngle(axis.LengthSquared > 0 ? axis : Vector3.Right, 180);
        }
        Vector3 cross = Vector3.Cross(a, b);
        // The cross product has length sin and W is 1 + cos, which normalizing turns into the sine
        // and cosine of half the angle. At 90 degrees both are 1 and become 0.707.
        return new Quaternion(cross.X, cross.Y, cross.Z, 1 + dot).Normalized;
    }

    public static float Dot(Quaternion a, Quaternion b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;

    /// <summary>Spherical interpolation: constant speed along the shorter arc.</summary>
    public static Quaternion Slerp(Quaternion from, Quaternion to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float cosine = Dot(from, to);
        // A quaternion and its negative are the same rotation; flipping the second one's weight
        // picks the shorter arc.
        float sign = cosine < 0 ? -1 : 1;
        cosine *= sign;
        float first = 1 - t, second = t;
        // Closer than this the sine nears 0 as a divisor, so the plain linear weights stay and
        // normalizing corrects the length.
        if (cosine < 0.9995f)
        {
            float angle = Maths.Acos(cosine), sine = Maths.Sin(angle);
            first = Maths.Sin(first * angle) / sine;
            second = Maths.Sin(second * angle) / sine;
        }
        second *= sign;
        return new Quaternion(
            from.X * first + to.X * second, from.Y * first + to.Y * second,
            from.Z * first + to.Z * second, from.W * first + to.W * second).Normalized;
    }

    public static Quaternion operator *(Quaternion a, Quaternion b) => new(
        a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
        a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
        a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X,
        a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z);

    /// <summary>
    /// Two cross products replace the full product of rotation, point and inverse, and the result
    /// is the same only for a unit quaternion.
    /// </summary>
    public static Vector3 operator *(Quaternion rotation, Vector3 point)
    {
        var axis = new Vector3(rotation.X, rotation.Y, rotation.Z);
        Vector3 twice = 2 * Vector3.Cross(axis, point);
        return point + rotation.W * twice + Vector3.Cross(axis, twice);
    }

    /// <summary>Nearly the same rotation.</summary>
    public static bool operator ==(Quaternion a, Quaternion b) => Dot(a, b) > 0.999999f;
    public static bool operator !=(Quaternion a, Quaternion b) => !(a == b);

    /// <summary>
    /// Exact, unlike the == operator, so that equal values also have equal hash codes.
    /// </summary>
    public readonly bool Equals(Quaternion other) =>
        X.Equals(other.X) && Y.Equals(other.Y) && Z.Equals(other.Z) && W.Equals(other.W);
    public override readonly bool Equals(object? other) => other is Quaternion rotation && Equals(rotation);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Z, W);
    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Z}, {W})");

    private static float FullDegrees(float radians)
    {
        float degrees = radians * Maths.RadiansToDegrees;
        if (degrees < 0)
            degrees += 360;
        // A tiny negative angle plus 360 rounds to 360 itself, which must become 0 to stay in
        // range.
        return degrees >= 360 ? 0 : degrees;
    }

    /// <summary>
    /// The axes must be perpendicular unit vectors; they are the columns of the rotation matrix.
    /// </summary>
    private static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z)
    {
        float trace = x.X + y.Y + z.Z;
        // Each branch divides by four times a component that is at least about 0.5, so s never
        // gets near 0. A half turn about Up has trace -1 and takes the y branch: s is 4 and the
        // result (0, 1, 0, 0).
        if (trace > 0)
        {
            float s = MathF.Sqrt(trace + 1) * 2;
            return new((y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4);
        }
        if (x.X > y.Y && x.X > z.Z)
        {
            float s = MathF.Sqrt(1 + x.X - y.Y - z.Z) * 2;
            return new(s / 4, (y.X + x.Y) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s);
        }
        if (y.Y > z.Z)
        {
            float s = MathF.Sqrt(1 + y.Y - x.X - z.Z) * 2;
            return new((y.X + x.Y) / s, s / 4, (z.Y + y.Z) / s, (z.X - x.Z) / s);
        }
        else
        {
            float s = MathF.Sqrt(1 + z.Z - x.X - y.Y) * 2;
            return new((z.X + x.Z) / s, (z.Y + y.Z) / s, s / 4, (x.Y - y.X) / s);
        }
    }
}
