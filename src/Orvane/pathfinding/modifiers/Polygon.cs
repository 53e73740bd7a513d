using Engine;

namespace Orvane;

/// <summary>Turns of lines on the ground; heights don't count.</summary>
public static class Polygon
{
    private const float LeastArea = 1e-7f;

    /// <summary>Twice the area of a triangle, negative when its corners run clockwise.</summary>
    public static float TriangleArea2(Vector3 a, Vector3 b, Vector3 c) =>
        (b.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (b.Z - a.Z);

    public static bool Left(Vector3 a, Vector3 b, Vector3 p) => TriangleArea2(a, b, p) <= 0;

    public static bool IsClockwise(Vector3 a, Vector3 b, Vector3 c) => TriangleArea2(a, b, c) < 0;

    public static bool IsColinear(Vector3 a, Vector3 b, Vector3 c) => TriangleArea2(a, b, c) is >= -LeastArea and <= LeastArea;
}
