/*
 * Does plane arithmetic in fixed point, so results stay in fInt until a vector is converted back
 * to the engine's floats. Lengths and distances all go through sqrMagnitude and one fInt.Sqrt. The
 * static operations return new vectors, while the instance methods Set, Scale, RotateCW and
 * RotateCCW overwrite the vector they are called on.
 */
using Engine;

namespace Fixedpoint;

/// <summary>
/// A vector on a plane. Unlike <see cref="fVector3"/> it multiplies and divides by whole numbers only, and takes whole
/// units from the engine's vectors.
/// </summary>
public struct fVector2 : IEquatable<fVector2>
{
    public const int X_INDEX = 0;
    public const int Y_INDEX = 1;

    public fInt x;
    public fInt y;

    public fVector2(fInt x, fInt y) => (this.x, this.y) = (x, y);

    public static fVector2 zero => default;
    public static fVector2 one => new(1, 1);
    public static fVector2 up => new(0, 1);
    public static fVector2 down => new(0, -1);
    public static fVector2 right => new(1, 0);
    public static fVector2 left => new(-1, 0);

    /// <summary>
    /// Spares the root, so comparing distances by their squares costs less than by magnitude.
    /// </summary>
    public readonly fInt sqrMagnitude => x * x + y * y;
    public readonly fInt magnitude => fInt.Sqrt(sqrMagnitude);

    public readonly fVector2 normalized
    {
        // Takes the root once and divides both axes by it, so the vector must have a length: (3,
        // 4) has length 5 and gives about (0.6, 0.8).
        get
        {
            fInt length = magnitude;
            return new(x / length, y / length);
        }
    }

    public fInt this[int index]
    {
        readonly get => index switch
        {
            X_INDEX => x,
            Y_INDEX => y,
            _ => throw new IndexOutOfRangeException("Invalid fVector2 index!"),
        };
        set
        {
            switch (index)
            {
                case X_INDEX: x = value; break;
                case Y_INDEX: y = value; break;
                default: throw new IndexOutOfRangeException("Invalid fVector2 index!");
            }
        }
    }

    /// <summary>
    /// The casts to int cut toward zero, so (1.9, -1.9) becomes (1, -1); the loss is why this
    /// conversion must be written out.
    /// </summary>
    public static explicit operator fVector2(Vector2 v) => new((int)v.X, (int)v.Y);
    /// <summary>
    /// Drops Z and keeps X and Y, so a point on the battle's ground plane, x and z, doesn't survive
    /// this conversion.
    /// </summary>
    public static explicit operator fVector2(Vector3 v) => new((int)v.X, (int)v.Y);
    public static implicit operator Vector2(fVector2 v) => new((float)v.x, (float)v.y);
    public static implicit operator Vector3(fVector2 v) => new((float)v.x, (float)v.y, 0);

    public static fVector2 operator +(fVector2 a, fVector2 b) => new(a.x + b.x, a.y + b.y);
    public static fVector2 operator -(fVector2 a, fVector2 b) => a + -b;
    public static fVector2 operator -(fVector2 a) => new(-a.x, -a.y);
    public static fVector2 operator *(int d, fVector2 a) => new(a.x * d, a.y * d);
    public static fVector2 operator *(fVector2 a, int d) => d * a;
    public static fVector2 operator /(fVector2 a, int d) => new(a.x / d, a.y / d);
    public static bool operator ==(fVector2 a, fVector2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(fVector2 a, fVector2 b) => !(a == b);

    public static fInt Distance(fVector2 a, fVector2 b) => (a - b).magnitude;
    public static fInt Magnitude(fVector2 a) => a.magnitude;
    public static fInt SqrMagnitude(fVector2 a) => a.sqrMagnitude;
    public static fInt Dot(fVector2 lhs, fVector2 rhs) => lhs.x * rhs.x + lhs.y * rhs.y;
    /// <summary>
    /// Works axis by axis, so the result may be neither input: (1, 5) and (3, 2) give (1, 2).
    /// </summary>
    public static fVector2 Min(fVector2 lhs, fVector2 rhs) => new(fInt.Min(lhs.x, rhs.x), fInt.Min(lhs.y, rhs.y));
    public static fVector2 Max(fVector2 lhs, fVector2 rhs) => new(fInt.Max(lhs.x, rhs.x), fInt.Max(lhs.y, rhs.y));
    public static fVector2 Scale(fVector2 a, fVector2 b) => new(a.x * b.x, a.y * b.y);
    /// <summary>
    /// With x to the right and y up, up (0, 1) becomes right (1, 0).
    /// </summary>
    public static fVector2 RotateCW(fVector2 a) => new(a.y, -a.x);
    public static fVector2 RotateCCW(fVector2 a) => new(-a.y, a.x);

    /// <summary>Visits every whole-unit point from one corner up to, not including, the other: x outermost.</summary>
    public static void RectLoop(fVector2 from, fVector2 to, Action<fVector2> body)
    {
        // Checked before the loops, so a null body fails even when the rectangle is empty.
        ArgumentNullException.ThrowIfNull(body);
        // From (0, 0) to (2, 2) the order is (0, 0), (0, 1), (1, 0), (1, 1); a far corner that
        // isn't greater on both axes gives no visits.
        for (fInt x = from.x; x < to.x; x++)
            for (fInt y = from.y; y < to.y; y++)
                body(new(x, y));
    }

    /// <summary>
    /// Includes the lower edges but not the upper ones, as RectLoop does, so rectangles that share
    /// an edge never both hold a point.
    /// </summary>
    public readonly bool IsWithinBounds(fVector2 from, fVector2 to) =>
        from.x <= x && x < to.x && from.y <= y && y < to.y;

    public void Set(int new_x, int new_y) => (x, y) = (new_x, new_y);
    /// <summary>
    /// Writes to this struct itself; called on a property's result, it changes only a temporary
    /// copy.
    /// </summary>
    public void Scale(fVector2 scale) => this = Scale(this, scale);
    public void RotateCW() => this = RotateCW(this);
    public void RotateCCW() => this = RotateCCW(this);

    public override readonly string ToString() => $"({x}, {y})";
    public override readonly bool Equals(object? other) => other is fVector2 v && Equals(v);
    public readonly bool Equals(fVector2 other) => this == other;
    /// <summary>
    /// The shift binds tighter than the xor, so only x is shifted, which tells (1, 2) from (2, 1)
    /// in most cases.
    /// </summary>
    public override readonly int GetHashCode() => y.GetHashCode() ^ x.GetHashCode() << 6;
}
