/*
 * Integer coordinates in three dimensions, with extra support for hexagon cells whose coordinates
 * add up to zero. Adding, subtracting, negating and scaling by an int keep that sum at zero, but
 * nothing checks it on construction. Lerp yields a fractional point between two cells and Round
 * turns such a point back into a cell, so together they can walk a line across the grid. Lengths
 * rest on the dot product operator.
 */
namespace Qorlith;

/// <summary>A position on a grid with three coordinates; on one of hexagons they add up to zero.</summary>
public struct IntVector3 : IEquatable<IntVector3>
{
    public int x, y, z;

    public IntVector3(int x, int y, int z) => (this.x, this.y, this.z) = (x, y, z);

    public IntVector3(int[] coordinates) : this(coordinates[0], coordinates[1], coordinates[2])
    {
    }

    public IntVector3(IntVector3 other) => this = other;

    /// <summary>
    /// The number of coordinates, so valid indexes run from 0 to 2.
    /// </summary>
    public static int maxDimension => 3;
    public static IntVector3 zero => default;

    public readonly int squaredNorm => this * this;
    public readonly float norm => MathF.Sqrt(squaredNorm);

    /// <summary>Where it points on the plane of x and y.</summary>
    public readonly Vector2 direction => new(x / norm, y / norm);

    public int this[int dimension]
    {
        readonly get => dimension switch
        {
            0 => x,
            1 => y,
            2 => z,
            _ => throw Invalid(dimension),
        };
        set
        {
            switch (dimension)
            {
                case 0:
                    x = value;
                    break;
                case 1:
                    y = value;
                    break;
                case 2:
                    z = value;
                    break;
                default:
                    throw Invalid(dimension);
            }
        }
    }

    public static bool operator ==(IntVector3 a, IntVector3 b) => a.x == b.x && a.y == b.y && a.z == b.z;
    public static bool operator !=(IntVector3 a, IntVector3 b) => !(a == b);
    public static IntVector3 operator +(IntVector3 a, IntVector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static IntVector3 operator -(IntVector3 a, IntVector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static IntVector3 operator -(IntVector3 a) => new(-a.x, -a.y, -a.z);
    public static int operator *(IntVector3 a, IntVector3 b) => a.x * b.x + a.y * b.y + a.z * b.z;
    public static IntVector3 operator *(IntVector3 a, int factor) => new(a.x * factor, a.y * factor, a.z * factor);
    public static IntVector3 operator *(int factor, IntVector3 a) => a * factor;
    public static Vector3 operator *(IntVector3 a, float factor) => new(a.x * factor, a.y * factor, a.z * factor);

    /// <summary>
    /// Each coordinate is rounded down by itself, so the sum of zero can be lost: (1, -1, 0) / 2
    /// gives (0, -1, 0).
    /// </summary>
    public static IntVector3 operator /(IntVector3 a, float divisor) =>
        new((int)MathF.Floor(a.x / divisor), (int)MathF.Floor(a.y / divisor), (int)MathF.Floor(a.z / divisor));

    public static implicit operator Vector3(IntVector3 a) => new(a.x, a.y, a.z);
    public static implicit operator int[](IntVector3 a) => [a.x, a.y, a.z];

    /// <param name="epsilon">Moves both ends a little, so that a point in between never lies just on a border of cells.</param>
    public static Vector3 Lerp(IntVector3 a, IntVector3 b, float t, float epsilon)
    {
        // The three offsets add up to zero, so the shifted ends still satisfy the rule for
        // hexagons. Both ends move alike, which leaves the direction and length of the line
        // unchanged.
        var nudge = new Vector3(epsilon, epsilon, -2 * epsilon);
        Vector3 from = a + nudge, to = b + nudge;
        return from + (to - from) * Math.Clamp(t, 0, 1);
    }

    /// <summary>The cell that a point lies in: the coordinate that rounding changed most is taken from the other two.</summary>
    public static IntVector3 Round(Vector3 v)
    {
        // Rounding each coordinate alone can break the sum of zero. (0.3, 0.45, -0.75) rounds to
        // (0, 0, -1) with changes of 0.3, 0.45 and 0.25; y changed most, so it becomes 0 + 1 = 1
        // and the cell is (0, 1, -1).
        double rx = Math.Round((double)v.X), ry = Math.Round((double)v.Y), rz = Math.Round((double)v.Z);
        double dx = Math.Abs(rx - v.X), dy = Math.Abs(ry - v.Y), dz = Math.Abs(rz - v.Z);
        // The comparisons are strict, so a tie for the largest change falls to a later coordinate.
        // One of them is replaced even if nothing was rounded: (1, 1, 1), which is no hexagon
        // cell, becomes (1, 1, -2).
        if (dx > dy && dx > dz)
            rx = -ry - rz;
        else if (dy > dz)
            ry = -rx - rz;
        else
            rz = -rx - ry;
        return new((int)rx, (int)ry, (int)rz);
    }

    public static int ManhattanDistance(IntVector3 A, IntVector3 B) => Math.Abs(A.x - B.x) + Math.Abs(A.y - B.y) + Math.Abs(A.z - B.z);
    public static float EuclideanDistance(IntVector3 A, IntVector3 B) => (A - B).norm;

    /// <summary>
    /// Between hexagon cells this is the number of steps, and Manhattan is twice as much: from (0,
    /// 0, 0) to (2, -1, -1) they give 2 and 4.
    /// </summary>
    public static int ChebyshevDistance(IntVector3 A, IntVector3 B) =>
        Math.Max(Math.Max(Math.Abs(A.x - B.x), Math.Abs(A.y - B.y)), Math.Abs(A.z - B.z));

    public readonly bool Equals(IntVector3 other) => this == other;
    public override readonly bool Equals(object? other) => other is IntVector3 vector && this == vector;
    /// <summary>
    /// Shifts come before xor. The lowest two bits of z drop out, so (0, 0, 0) and (0, 0, 3) share
    /// a hash and Equals tells them apart.
    /// </summary>
    public override readonly int GetHashCode() => x ^ y << 2 ^ z >> 2;
    public override readonly string ToString() => $"({x}, {y}, {z})";

    private static IndexOutOfRangeException Invalid(int dimension) => new($"Invalid dimension! (d = {dimension})");
}
