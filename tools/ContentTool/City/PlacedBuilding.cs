using Engine;

namespace ContentTool.City;

/// <summary>A building at its place in the city.</summary>
/// <param name="Turn">In degrees.</param>
public sealed record PlacedBuilding(Building Building, Vector2 At, float Turn)
{
    /// <summary>Its position on the ground, in world space.</summary>
    public Vector3 Foot => new(At.X, 0, At.Y);

    /// <summary>The signed distance to the edge of its plot, negative inside.</summary>
    public float DistanceTo(Vector2 point)
    {
        Vector2 from = point - At, half = Building.Plot / 2;
        (float sine, float cosine) = MathF.SinCos(Turn * Maths.DegreesToRadians);
        float x = MathF.Abs(from.X * cosine - from.Y * sine) - half.X + 1, z = MathF.Abs(from.X * sine + from.Y * cosine) - half.Y + 1;
        // Round corners look friendlier.
        return new Vector2(MathF.Max(x, 0), MathF.Max(z, 0)).Length + MathF.Min(MathF.Max(x, z), 0) - 1;
    }
}
