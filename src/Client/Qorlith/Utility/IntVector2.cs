/*
 * Integer coordinates with the arithmetic and distance measures that a grid needs. Operators
 * return new values, whereas the fields and the indexer's setter change the vector in place.
 * Lengths rest on the dot product operator, and equality and hashing both use x and y, so a vector
 * that serves as a dictionary key must keep its values.
 */
namespace Qorlith;

/// <summary>A position on a grid.</summary>
public struct IntVector2 : IEquatable<IntVector2>
{
    public int x, y;

    public IntVector2(int x, int y) => (this.x, this.y) = (x, y);

    /// <summary>
    /// Reads the first two elements and ignores later ones; a shorter array throws.
    /// </summary>
    public IntVector2(int[] coordinates) : this(coordinates[0], coordinates[1])
    {
    }

    public IntVector2(IntVector2 other) => this = other;

    /// <summary>
    /// The product of two vectors is their dot product, an int: (3, 4) gives 9 + 16 = 25, and so a
    /// magnitude of 5.
    /// </summary>
    public readonly int sqrMagnitude => this * this;
    public readonly float magnitude => MathF.Sqrt(sqrMagnitude);

    public int this[int dimension]
    {
        readonly get => dimension switch
        {
            0 => x,
            1 => y,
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
                default:
                    throw Invalid(dimension);
            }
        }
    }

    public static bool operator ==(IntVector2 a, IntVector2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(IntVector2 a, IntVector2 b) => !(a == b);
    public static IntVector2 operator +(IntVector2 a, IntVector2 b) => new(a.x + b.x, a.y + b.y);
    public static IntVector2 operator -(IntVector2 a, IntVector2 b) => new(a.x - b.x, a.y - b.y);
    public static IntVector2 operator -(IntVector2 a) => new(-a.x, -a.y);
    public static int operator *(IntVector2 a, IntVector2 b) => a.x * b.x + a.y * b.y;
    public static IntVector2 operator *(IntVector2 a, int factor) => new(a.x * factor, a.y * factor);
    public static IntVector2 operator *(int factor, IntVector2 a) => a * factor;
    public static Vector2 operator *(IntVector2 a, float factor) => new(a.x * factor, a.y * factor);
    /// <summary>
    /// Rounds down rather than towards zero, so cells stay equally wide on both sides of the
    /// origin: -3 / 2 gives -2, and 3 / 2 gives 1.
    /// </summary>
    public static IntVector2 operator /(IntVector2 a, float divisor) => new((int)MathF.Floor(a.x / divisor), (int)MathF.Floor(a.y / divisor));

    public static implicit operator Vector2(IntVector2 a) => new(a.x, a.y);
    public static implicit operator int[](IntVector2 a) => [a.x, a.y];

    public static Vector2 Lerp(IntVector2 a, IntVector2 b, float t) => (Vector2)a + ((Vector2)b - (Vector2)a) * Math.Clamp(t, 0, 1);

    public static int ManhattanDistance(IntVector2 A, IntVector2 B) => Math.Abs(A.x - B.x) + Math.Abs(A.y - B.y);
    public static float EuclideanDistance(IntVector2 A, IntVector2 B) => (A - B).magnitude;
    /// <summary>
    /// The larger of the two differences: from (0, 0) to (3, 4) it is 4, where Manhattan gives 7
    /// and Euclidean 5.
    /// </summary>
    public static int ChebyshevDistance(IntVector2 A, IntVector2 B) => Math.Max(Math.Abs(A.x - B.x), Math.Abs(A.y - B.y));

    public readonly bool Equals(IntVector2 other) => this == other;
    public override readonly bool Equals(object? other) => other is IntVector2 vector && this == vector;
    /// <summary>
    /// The shift binds tighter than the xor: (1, 2) gives 1 ^ 8 = 9.
    /// </summary>
    public override readonly int GetHashCode() => x ^ y << 2;
    public override readonly string ToString() => $"({x}, {y})";

    private static IndexOutOfRangeException Invalid(int dimension) => new($"Invalid dimension ({dimension})");
}
