using Engine;

namespace ContentTool.City;

/// <summary>A road through the city, in x and z.</summary>
public sealed record Road(float Width, params Vector2[] Points)
{
    /// <summary>A ring road around a point.</summary>
    public static Road Ring(Vector2 center, Vector2 radius, float width, int corners = 48) =>
        new(width, [.. Enumerable.Range(0, corners + 1).Select(i => center + Around(radius, i * 360f / corners))]);

    /// <summary>A smooth curve through its points.</summary>
    public static Road Through(float width, params Vector2[] points)
    {
        const int Steps = 6;
        var all = new List<Vector2>();
        for (int i = 1; i < points.Length; i++)
        {
            Vector2 a = points[Math.Max(0, i - 2)], b = points[i - 1], c = points[i], d = points[Math.Min(points.Length - 1, i + 1)];
            for (int step = 0; step < Steps; step++)
            {
                float t = step / (float)Steps;
                all.Add(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t)));
            }
        }
        return new(width, [.. all, points[^1]]);
    }

    /// <summary>A point on a ring; 0 degrees is at the right, 90 at the back.</summary>
    public static Vector2 Around(Vector2 radius, float degrees)
    {
        (float sine, float cosine) = MathF.SinCos(degrees * Maths.DegreesToRadians);
        return new(cosine * radius.X, sine * radius.Y);
    }

    /// <summary>The signed distance to the road's edge, negative on the road.</summary>
    public float DistanceTo(Vector2 point)
    {
        float least = float.MaxValue;
        for (int i = 1; i < Points.Length; i++)
        {
            Vector2 from = Points[i - 1], way = Points[i] - from, to = point - from;
            float fraction = Math.Clamp(Vector2.Dot(to, way) / way.LengthSquared, 0, 1);
            least = MathF.Min(least, (to - way * fraction).LengthSquared);
        }
        return MathF.Sqrt(least) - Width / 2;
    }
}
