using Engine;

namespace ContentTool.Models;

public sealed partial class Sculptor
{
    /// <summary>A box that may taper towards its top.</summary>
    /// <param name="inset">How far each upper edge lies further in than the lower one.</param>
    public Sculptor Box(Paint color, Vector3 foot, Vector3 size, float inset = 0, Paint? top = null)
    {
        float x = size.X / 2, z = size.Z / 2, u = Math.Max(0, x - inset), w = Math.Max(0, z - inset), y = size.Y;
        Vector3 a = foot + new Vector3(-x, 0, -z), b = foot + new Vector3(-x, 0, z), c = foot + new Vector3(x, 0, z), d = foot + new Vector3(x, 0, -z);
        Vector3 e = foot + new Vector3(-u, y, -w), f = foot + new Vector3(-u, y, w), g = foot + new Vector3(u, y, w), h = foot + new Vector3(u, y, -w);
        Face(color, a, e, h, d).Face(color, b, f, e, a).Face(color, c, g, f, b).Face(color, d, h, g, c);
        return u > 0 && w > 0 ? Face(top ?? color, e, f, g, h) : this;
    }

    /// <summary>A box with a bottom face, for what may tip over.</summary>
    /// <inheritdoc cref="Box" path="/param"/>
    public Sculptor Block(Paint color, Vector3 foot, Vector3 size, float inset = 0, Paint? top = null)
    {
        Vector3 x = new(size.X / 2, 0, 0), z = new(0, 0, size.Z / 2);
        return Box(color, foot, size, inset, top).Face(color, foot - x - z, foot + x - z, foot + x + z, foot - x + z);
    }

    /// <summary>A roof with two slopes; its ridge runs along x.</summary>
    public Sculptor Gable(Paint roof, Paint wall, Vector3 foot, Vector3 size)
    {
        float x = size.X / 2, z = size.Z / 2;
        Vector3 ridge = foot + new Vector3(0, size.Y, 0), side = new(x, 0, 0), depth = new(0, 0, z);
        const float Thick = 0.16f;
        var eave = new Vector3(0, -Thick, 0);
        Face(roof, foot - side - depth, ridge - side, ridge + side, foot + side - depth);
        Face(roof, foot + side + depth, ridge + side, ridge - side, foot - side + depth);
        // The edge of the boards, and the wall below them.
        Face(roof * 0.8f, foot - side - depth + eave, foot - side - depth, foot + side - depth, foot + side - depth + eave);
        Face(roof * 0.8f, foot + side + depth + eave, foot + side + depth, foot - side + depth, foot - side + depth + eave);
        return Face(wall, foot - side + depth, ridge - side, foot - side - depth).Face(wall, foot + side - depth, ridge + side, foot + side + depth);
    }

    /// <summary>A roof with four slopes.</summary>
    /// <param name="ridge">Its length along x; 0 ends in a point.</param>
    public Sculptor Hip(Paint roof, Vector3 foot, Vector3 size, float ridge = 0)
    {
        float x = size.X / 2, z = size.Z / 2;
        Vector3 a = foot + new Vector3(-x, 0, -z), b = foot + new Vector3(-x, 0, z), c = foot + new Vector3(x, 0, z), d = foot + new Vector3(x, 0, -z);
        Vector3 left = foot + new Vector3(-ridge / 2, size.Y, 0), right = foot + new Vector3(ridge / 2, size.Y, 0);
        if (ridge <= 0)
            return Face(roof, a, left, d).Face(roof, b, left, a).Face(roof, c, left, b).Face(roof, d, left, c);
        return Face(roof, a, left, right, d).Face(roof, c, right, left, b).Face(roof, b, left, a).Face(roof, d, right, c);
    }

    /// <summary>An outline extruded from front to back, such as a hall with a round roof.</summary>
    /// <param name="outline">Seen from the front, clockwise from its lower left corner; its last edge lies on the ground.</param>
    public Sculptor Extrude(Paint color, Paint ends, Vector3 foot, float depth, params ReadOnlySpan<Vector2> outline)
    {
        var front = new Vector3[outline.Length];
        for (int i = 0; i < front.Length; i++)
            front[i] = foot + new Vector3(outline[i].X, outline[i].Y, -depth / 2);
        var back = new Vector3(0, 0, depth);
        for (int i = 1; i < front.Length; i++)
            Face(color, front[i - 1] + back, front[i] + back, front[i], front[i - 1]);
        Face(ends, front);
        Array.Reverse(front);
        return Face(ends, [.. front.Select(corner => corner + back)]);
    }

    /// <summary>A surface of revolution about the y axis.</summary>
    /// <param name="outline">Radii and heights, from the bottom up.</param>
    public Sculptor Lathe(Paint color, Vector3 foot, int sides, params ReadOnlySpan<Vector2> outline)
    {
        float above = 0;
        for (int ring = 1; ring < outline.Length; ring++)
        {
            (Vector2 low, Vector2 high) = (outline[ring - 1], outline[ring]);
            float below = above, wide = MathF.Max(low.X, high.X) * MathF.Tau / sides;
            above += (high - low).Length;
            var slope = new Vector2(high.Y - low.Y, low.X - high.X);
            for (int i = 0; i < sides; i++)
            {
                int first = Mesh.Positions.Count;
                Add(low, i, below);
                Add(high, i, above);
                Add(high, i + 1, above);
                Add(low, i + 1, below);
                if (high.X > 0)
                    Mesh.Indices.AddRange([first, first + 1, first + 2]);
                if (low.X > 0)
                    Mesh.Indices.AddRange([first, first + 2, first + 3]);
            }

            void Add(Vector2 point, int i, float along)
            {
                (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / sides);
                Corner(color, foot + new Vector3(cosine * point.X, point.Y, sine * point.X), new(cosine * slope.X, slope.Y, sine * slope.X), new(i * wide, along));
            }
        }
        return this;
    }

    /// <summary>A round column with a flat top, or a cone.</summary>
    public Sculptor Column(Paint color, Vector3 foot, float radius, float height, int sides, float? upper = null, Paint? top = null)
    {
        float above = upper ?? radius;
        Lathe(color, foot, sides, new(radius, 0), new(above, height));
        return above > 0 ? Lathe(top ?? color, foot, sides, new(above, height), new(0, height)) : this;
    }

    /// <summary>A closed cylinder between two points: a barrel, a wheel, a log.</summary>
    public Sculptor Tube(Paint color, Vector3 from, Vector3 to, float radius, int sides, Paint? ends = null) =>
        At(from, Quaternion.FromTo(Vector3.Up, (to - from).Normalized).Euler, 1, s => s
            .Lathe(ends ?? color, default, sides, new(0, 0), new(radius, 0))
            .Column(color, default, radius, (to - from).Length, sides, null, ends));

    /// <summary>A hemisphere, or a part of one.</summary>
    /// <param name="height">In place of the radius, for a flatter or steeper one.</param>
    public Sculptor Dome(Paint color, Vector3 foot, float radius, int sides, int rings, float? height = null)
    {
        Span<Vector2> outline = stackalloc Vector2[rings + 1];
        for (int i = 0; i <= rings; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 2 / rings);
            outline[i] = new(i == rings ? 0 : cosine * radius, sine * (height ?? radius));
        }
        return Lathe(color, foot, sides, outline);
    }

    /// <summary>A straight piece of wood or iron between two points.</summary>
    public Sculptor Beam(Paint color, Vector3 from, Vector3 to, float thickness)
    {
        Vector3 way = (to - from).Normalized;
        Vector3 side = Vector3.Cross(MathF.Abs(way.Y) > 0.9f ? Vector3.Right : Vector3.Up, way).Normalized * (thickness / 2);
        Vector3 up = Vector3.Cross(way, side.Normalized) * (thickness / 2);
        ReadOnlySpan<Vector3> around = [-side - up, up - side, side + up, side - up];
        for (int i = 0; i < 4; i++)
            Face(color, from + around[i], to + around[i], to + around[(i + 1) % 4], from + around[(i + 1) % 4]);
        return Face(color, from + around[0], from + around[1], from + around[2], from + around[3])
            .Face(color, to + around[3], to + around[2], to + around[1], to + around[0]);
    }

    /// <summary>Quads on a wall, side by side: windows, doors, stripes.</summary>
    /// <param name="left">The wall's lower left end, seen from the front.</param>
    /// <param name="size">Of each.</param>
    /// <param name="height">Of their lower edges above the ends.</param>
    public Sculptor Row(Paint color, Vector3 left, Vector3 right, int count, Vector2 size, float height)
    {
        Vector3 way = (right - left).Normalized, outwards = Vector3.Cross(Vector3.Up, way) * 0.03f;
        for (int i = 0; i < count; i++)
        {
            Vector3 at = Vector3.Lerp(left, right, (i + 0.5f) / count) + outwards + new Vector3(0, height, 0) - way * (size.X / 2);
            var up = new Vector3(0, size.Y, 0);
            Face(color, at, at + up, at + up + way * size.X, at + way * size.X);
        }
        return this;
    }
}
