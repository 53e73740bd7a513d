/*
 * Does the battle's space arithmetic in fixed point, taking engine vectors in and giving them back
 * through implicit conversions. Subtraction, lengths, distances and normalizing are built from a
 * few basic operators, so a change to one of those reaches the rest. The ordering operators
 * compare all axes at once, and the bounds test rests on them. The static operations return new
 * vectors, while the instance methods for setting, scaling and turning overwrite their own.
 */
using Engine;

namespace Fixedpoint;

/// <summary>A position or direction in a battle. The battle's plane is x and z, with y up.</summary>
public struct fVector3 : IEquatable<fVector3>
{
    public const int X_INDEX = 0;
    public const int Y_INDEX = 1;
    public const int Z_INDEX = 2;

    public fInt x;
    public fInt y;
    public fInt z;

    /// <summary>For each <see cref="LoopOrder"/> the axes from the outermost loop to the innermost.</summary>
    public static readonly int[,] loopCoords = { { 2, 1, 0 }, { 2, 0, 1 }, { 0, 2, 1 }, { 1, 2, 0 }, { 1, 0, 2 }, { 0, 1, 2 } };

    /// <summary>
    /// Leaves z at zero. The typed default makes the third argument an fInt, matching the fInt
    /// constructor rather than the float one.
    /// </summary>
    public fVector3(fInt x, fInt y) : this(x, y, default(fInt))
    {
    }

    public fVector3(fInt x, fInt y, fInt z) => (this.x, this.y, this.z) = (x, y, z);

    /// <summary>
    /// Each axis is converted to fixed point on its own; engine vectors enter through here.
    /// </summary>
    public fVector3(float x, float y, float z) : this(new fInt(x), new fInt(y), new fInt(z))
    {
    }

    /// <summary>
    /// A member's number is its row in loopCoords, so the two must keep the same order: XZY is 2,
    /// and row 2 is { 0, 2, 1 }, meaning x outermost, then z, then y.
    /// </summary>
    public enum LoopOrder
    {
        ZYX,
        ZXY,
        XZY,
        YZX,
        YXZ,
        XYZ,
    }

    public static fVector3 zero => default;
    public static fVector3 one => new(1, 1, 1);
    public static fVector3 up => new(0, 1, 0);
    public static fVector3 down => new(0, -1, 0);
    public static fVector3 right => new(1, 0, 0);
    public static fVector3 left => new(-1, 0, 0);
    public static fVector3 forward => new(0, 0, 1);
    public static fVector3 back => new(0, 0, -1);

    public readonly fInt sqrMagnitude => x * x + y * y + z * z;
    public readonly fInt magnitude => fInt.Sqrt(sqrMagnitude);

    /// <summary>
    /// The length is worked out once, before the division, and must not be zero: (0, 3, 4) has
    /// length 5 and gives about (0, 0.6, 0.8).
    /// </summary>
    public readonly fVector3 normalized => this / magnitude;

    public fInt this[int index]
    {
        // The index follows the X_INDEX, Y_INDEX and Z_INDEX constants, the same axis numbers that
        // loopCoords and the quarter turns use.
        readonly get => index switch
        {
            X_INDEX => x,
            Y_INDEX => y,
            Z_INDEX => z,
            _ => throw new IndexOutOfRangeException("Invalid fVector3 index!"),
        };
        set
        {
            switch (index)
            {
                case X_INDEX: x = value; break;
                case Y_INDEX: y = value; break;
                case Z_INDEX: z = value; break;
                default: throw new IndexOutOfRangeException("Invalid fVector3 index!");
            }
        }
    }

    /// <summary>
    /// Keeps fractions, unlike the conversion to fVector2, which cuts to whole units. Being
    /// implicit, it lets float values enter fixed-point code without a visible cast.
    /// </summary>
    public static implicit operator fVector3(Vector3 v) => new(v.X, v.Y, v.Z);
    public static implicit operator Vector3(fVector3 v) => new((float)v.x, (float)v.y, (float)v.z);

    public static fVector3 operator +(fVector3 a, fVector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static fVector3 operator -(fVector3 a, fVector3 b) => a + -b;
    public static fVector3 operator -(fVector3 a) => new(-a.x, -a.y, -a.z);
    public static fVector3 operator *(fInt d, fVector3 a) => new(a.x * d, a.y * d, a.z * d);
    public static fVector3 operator *(fVector3 a, fInt d) => d * a;
    public static fVector3 operator /(fVector3 a, fInt d) => new(a.x / d, a.y / d, a.z / d);

    public static bool operator ==(fVector3 a, fVector3 b) => a.x == b.x && a.y == b.y && a.z == b.z;
    public static bool operator !=(fVector3 a, fVector3 b) => !(a == b);
    /// <summary>
    /// True only if every axis is smaller, so this is no total order: for (0, 5, 0) and (1, 1, 1)
    /// all four comparisons are false. Don't sort by it, and don't replace !(a &lt; b) with a &gt;=
    /// b.
    /// </summary>
    public static bool operator <(fVector3 a, fVector3 b) => a.x < b.x && a.y < b.y && a.z < b.z;
    public static bool operator >(fVector3 a, fVector3 b) => b < a;
    public static bool operator <=(fVector3 a, fVector3 b) => a.x <= b.x && a.y <= b.y && a.z <= b.z;
    public static bool operator >=(fVector3 a, fVector3 b) => b <= a;

    public static fInt Distance(fVector3 a, fVector3 b) => (a - b).magnitude;
    public static fInt Magnitude(fVector3 a) => a.magnitude;
    public static fInt SqrMagnitude(fVector3 a) => a.sqrMagnitude;
    /// <summary>
    /// For two directions of length 1 this is the cosine of the angle between them, which InAngle
    /// relies on; longer vectors would skew that test.
    /// </summary>
    public static fInt Dot(fVector3 lhs, fVector3 rhs) => lhs.x * rhs.x + lhs.y * rhs.y + lhs.z * rhs.z;

    /// <summary>
    /// The order of the arguments sets the sign: right and up give forward (0, 0, 1), up and right
    /// give back (0, 0, -1).
    /// </summary>
    public static fVector3 Cross(fVector3 lhs, fVector3 rhs) => new(
        lhs.y * rhs.z - lhs.z * rhs.y, lhs.z * rhs.x - lhs.x * rhs.z, lhs.x * rhs.y - lhs.y * rhs.x);

    public static fVector3 Min(fVector3 lhs, fVector3 rhs) =>
        new(fInt.Min(lhs.x, rhs.x), fInt.Min(lhs.y, rhs.y), fInt.Min(lhs.z, rhs.z));

    /// <summary>
    /// Works axis by axis; together with Min it turns any two opposite corners into the lower and
    /// upper corner that CubeLoop and IsWithinBounds expect.
    /// </summary>
    public static fVector3 Max(fVector3 lhs, fVector3 rhs) =>
        new(fInt.Max(lhs.x, rhs.x), fInt.Max(lhs.y, rhs.y), fInt.Max(lhs.z, rhs.z));

    public static fVector3 Scale(fVector3 a, fVector3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);

    /// <summary>Whether two directions of length 1 differ by less than so many degrees.</summary>
    public static bool InAngle(fVector3 forward, fVector3 target_dir, fInt angle) =>
        Dot(forward, target_dir) > fInt.Cos(angle);

    /// <summary>Visits every whole-unit point from one corner up to, not including, the other: x outermost.</summary>
    public static void CubeLoop(fVector3 from, fVector3 to, Action<fVector3> body)
    {
        // Checked before the loops, so a null body fails even when the box is empty.
        ArgumentNullException.ThrowIfNull(body);
        // From (0, 0, 0) to (2, 2, 2) the eight visits begin (0, 0, 0), (0, 0, 1), (0, 1, 0). If
        // one axis has no extent, body is never called.
        for (fInt x = from.x; x < to.x; x++)
            for (fInt y = from.y; y < to.y; y++)
                for (fInt z = from.z; z < to.z; z++)
                    body(new(x, y, z));
    }

    /// <summary>
    /// Needs every axis to pass both tests: the lower corner is inside, the upper is not. A box
    /// that is flat on one axis, such as equal y values, therefore holds nothing.
    /// </summary>
    public readonly bool IsWithinBounds(fVector3 from, fVector3 to) => from <= this && this < to;

    public void Set(fInt new_x, fInt new_y, fInt new_z) => (x, y, z) = (new_x, new_y, new_z);

    /// <summary>
    /// Overwrites this struct, so calling it on a property's result changes only a temporary copy.
    /// </summary>
    public void Scale(fVector3 scale) => this = Scale(this, scale);

    /// <summary>A quarter turn about an axis; an axis that doesn't exist changes nothing.</summary>
    public void RotateCW(int axis) => this = axis switch
    {
        X_INDEX => new(x, -z, y),
        Y_INDEX => new(z, y, -x),
        Z_INDEX => new(-y, x, z),
        _ => this,
    };

    /// <summary>Undoes <see cref="RotateCW"/>.</summary>
    public void RotateCCW(int axis) => this = axis switch
    {
        X_INDEX => new(x, z, -y),
        Y_INDEX => new(-z, y, x),
        Z_INDEX => new(y, -x, z),
        _ => this,
    };

    public override readonly string ToString() => $"({x}, {y}, {z})";
    public override readonly bool Equals(object? other) => other is fVector3 v && Equals(v);
    public readonly bool Equals(fVector3 other) => this == other;
    /// <summary>
    /// The shifts bind tighter than the xors, so y and z are shifted before mixing. It uses the
    /// same three fields as ==, so equal vectors get equal hashes.
    /// </summary>
    public override readonly int GetHashCode() => x.GetHashCode() ^ y.GetHashCode() << 2 ^ z.GetHashCode() >> 2;
}
