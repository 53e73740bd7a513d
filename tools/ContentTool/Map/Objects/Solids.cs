using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>Rounded and slanted shapes, for creatures and aircraft.</summary>
public static class Solids
{
    public static readonly int[] BothSides = [-1, 1];

    /// <param name="halfHeight">In place of the radius, for a flatter or taller one.</param>
    public static Sculptor Ball(this Sculptor s, Paint color, Vector3 center, float radius, float? halfHeight = null, int sides = 8)
    {
        float y = halfHeight ?? radius;
        return s.Lathe(color, center, sides, new(0, -y), new(radius * 0.8f, -y * 0.55f), new(radius, 0.1f * y), new(radius * 0.68f, y * 0.72f), new(0, y));
    }

    /// <summary>A cone or a part of one between two points: a leg, a horn, a claw.</summary>
    public static Sculptor Limb(this Sculptor s, Paint color, Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides = 5) =>
        s.At(from, Quaternion.FromTo(Vector3.Up, (to - from).Normalized).Euler, 1,
            s => s.Column(color, default, fromRadius, (to - from).Length, sides, toRadius));

    /// <summary>A surface of revolution about z.</summary>
    /// <param name="outline">Radii and positions along z, from the back.</param>
    public static Sculptor Hull(this Sculptor s, Paint color, Vector3 at, int sides, params Vector2[] outline) =>
        s.At(at, new Vector3(90, 0, 0), 1, s => s.Lathe(color, default, sides, outline));

    /// <summary>A flat piece, such as a wing.</summary>
    /// <param name="outline">Convex, in x and z, in either direction.</param>
    public static Sculptor Plate(this Sculptor s, Paint color, float bottom, float thickness, params Vector2[] outline)
    {
        Vector3[] top = [.. outline.Select(point => new Vector3(point.X, bottom + thickness, point.Y))];
        if (Vector3.Cross(top[1] - top[0], top[2] - top[0]).Y < 0)
            Array.Reverse(top);
        Vector3 down = Vector3.Up * -thickness;
        for (int i = 0; i < top.Length; i++)
        {
            Vector3 next = top[(i + 1) % top.Length];
            s.Face(color * 0.85f, top[i], top[i] + down, next + down, next);
        }
        return s.Face(color, top);
    }

    /// <summary>A boulder with flat faces.</summary>
    public static Sculptor Boulder(this Sculptor s, Paint color, Vector3 foot, Vector3 size, float turn) => s.At(foot, turn, s => s
        .Box(color * 0.93f, default, size with { Y = size.Y * 0.55f }, size.X * 0.07f)
        .At(Vector3.Up * (size.Y * 0.5f), new Vector3(0, 14, 5), 1, s => s
            .Box(color, default, Vector3.Scale(size, new(0.84f, 0.5f, 0.84f)), MathF.Min(size.X, size.Z) * 0.24f, color * 1.1f)));

    public static Sculptor Crystal(this Sculptor s, Paint color, Vector3 foot, Vector3 lean, float size) => s.At(foot, lean, size, s => s
        .Lathe(color, default, 5, new(0.22f, 0), new(0.32f, 0.9f))
        .Lathe(color * 1.2f, default, 5, new(0.32f, 0.9f), new(0, 1.45f)));
}
