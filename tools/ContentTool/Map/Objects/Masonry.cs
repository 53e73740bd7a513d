/*
 * Extends Sculptor with walls, towers, halls and smaller pieces, and gives the corner points on
 * which they are set. Every piece returns the sculptor, so that calls can be chained. Positions
 * are those of the foot unless a parameter is called top, and fronts look along -z. Enclosure is
 * made of walls, while halls and square towers get their panes from Windows. The proportions
 * follow from the size passed in, and callers that put flags on roofs rely on them.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>What the map's buildings are put together from. Windows are on the two sides that the camera sees.</summary>
public static class Masonry
{
    /// <summary>The four corners of a square, the one nearest to the camera first.</summary>
    public static Vector3[] Corners(float half) => [new(-half, 0, -half), new(-half, 0, half), new(half, 0, half), new(half, 0, -half)];

    /// <summary>Points on a circle, clockwise from the front.</summary>
    public static Vector3[] Circle(int count, float radius, float firstDegrees = 0) =>
        [.. Enumerable.Range(0, count).Select(i => Quaternion.FromEuler(new(0, firstDegrees + 360f * i / count, 0)) * new Vector3(0, 0, -radius))];

    /// <summary>A wall with battlements.</summary>
    public static Sculptor Wall(this Sculptor s, Paint stone, Vector3 from, Vector3 to, float height, float thickness = 0.9f)
    {
        // Both ends should have the same height, since the wall is turned about the vertical axis
        // only, while the length counts a difference in height too.
        Vector3 way = to - from;
        // One merlon for each 1.7 of length, and at least one. A wall of 17 gets 10, each 0.85
        // long, so that gaps and merlons are equal.
        int merlons = Math.Max(1, Maths.Round(way.Length / 1.7f));
        return s.At(from, MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees, s =>
        {
            s.Box(stone, new(0, 0, way.Length / 2), new(thickness, height, way.Length), 0, stone * 0.88f);
            for (int i = 0; i < merlons; i++)
                s.Box(stone * 1.08f, new(0, height, way.Length * (i + 0.5f) / merlons), new(thickness, 0.45f, 0.85f));
        });
    }

    /// <summary>
    /// Joins each corner to the next, and by the remainder the last to the first. The walls simply
    /// meet at the corners, where most callers put towers.
    /// </summary>
    public static Sculptor Enclosure(this Sculptor s, Paint stone, Vector3[] corners, float height, float thickness = 0.9f)
    {
        for (int i = 0; i < corners.Length; i++)
            s.Wall(stone, corners[i], corners[(i + 1) % corners.Length], height, thickness);
        return s;
    }

    /// <param name="roof">Null leaves a platform.</param>
    public static Sculptor RoundTower(this Sculptor s, Paint stone, Paint? roof, Vector3 foot, float radius, float height)
    {
        float rim = radius * 1.18f;
        Vector3 top = foot + Vector3.Up * height;
        // Profile points are a radius and a height above the given point. The shaft stops 0.8
        // below the top, where the flared collar starts.
        s.Lathe(stone, foot, 8, new(radius * 1.12f, 0), new(radius, height - 0.8f));
        s.Lathe(stone * 1.1f, top, 8, new(radius, -0.8f), new(rim, -0.55f), new(rim, 0));
        // With eight sides, 22.5 degrees is half a side, which turns the slit from the front
        // towards -x, still in view of the camera.
        s.At(foot, 22.5f, s => s.Box(Paint.Iron, new(0, height * 0.52f, -radius * 0.94f), new(radius * 0.28f, height * 0.17f, 0.14f)));
        // The tip is 2.1 radii above the walls: 8.16 for a radius of 1.6 and a height of 4.8.
        if (roof is { } tiles)
            return s.Lathe(tiles, top, 8, new(rim * 1.14f, -0.05f), new(rim * 0.55f, radius * 0.8f), new(0, radius * 2.1f));
        // A flat rim, then a floor sunk by 0.35. What is put on the platform must start that much
        // lower to touch it.
        return s.Lathe(stone * 1.1f, top, 8, new(rim, 0), new(radius * 0.85f, 0))
            .Lathe(stone * 0.75f, top, 8, new(radius * 0.85f, 0), new(radius * 0.85f, -0.35f), new(0, -0.35f));
    }

    /// <param name="roof">Null leaves battlements.</param>
    public static Sculptor SquareTower(this Sculptor s, Paint stone, Paint? roof, Vector3 foot, float width, float height)
    {
        Vector3 top = foot + Vector3.Up * height;
        s.Box(stone, foot, new(width, height - 0.5f, width)).Box(stone * 1.1f, top - Vector3.Up * 0.5f, new(width + 0.4f, 0.5f, width + 0.4f));
        s.Windows(Paint.LitGlass, foot, width, width, height - 2, spacing: 1.4f);
        if (roof is { } tiles)
            return s.Hip(tiles, top, new(width + 0.8f, width * 0.85f, width + 0.8f));
        // The merlons end flush with the slab below: 0.36 + 0.14 of the width, plus 0.2, is half
        // of width + 0.4.
        foreach (Vector3 corner in Corners(width * 0.36f + 0.2f))
            s.Box(stone * 1.1f, top + corner, new(width * 0.28f, 0.55f, width * 0.28f));
        return s;
    }

    /// <summary>A house with a row of windows for each storey, a door, and a hipped roof.</summary>
    public static Sculptor Hall(this Sculptor s, Paint wall, Paint roof, Vector3 foot, Vector3 size)
    {
        s.Box(Paint.Stone, foot, new(size.X + 0.2f, 0.35f, size.Z + 0.2f)).Box(wall, foot, size);
        s.Box(Paint.White, foot + Vector3.Up * (size.Y - 0.2f), new(size.X + 0.35f, 0.25f, size.Z + 0.35f));
        // Rows start at 0.85 and come every 1.55, as long as 1.1 stays free above the sill for a
        // pane of 0.85. A height of 3.7 gives two rows and 5.2 gives three.
        for (float sill = 0.85f; sill < size.Y - 1.1f; sill += 1.55f)
            s.Windows(Paint.Glass, foot, size.X, size.Z, sill, spacing: 1.25f);
        s.Box(Paint.DarkWood, foot + new Vector3(0, 0, -size.Z / 2), new(1, 1.75f, 0.3f));
        // The roof is shaped with its long side along x and turned by 90 degrees for a hall that
        // is deeper than wide, so that the ridge follows the longer side.
        float span = MathF.Min(size.X, size.Z), length = MathF.Max(size.X, size.Z);
        return s.At(foot + Vector3.Up * (size.Y + 0.05f), size.X >= size.Z ? 0 : 90,
            s => s.Hip(roof, default, new(length + 0.8f, span * 0.5f, span + 0.8f), (length - span) + span * 0.2f));
    }

    public static Sculptor Windows(this Sculptor s, Paint glass, Vector3 foot, float width, float depth, float sill, float spacing)
    {
        Vector3 near = foot + new Vector3(-width / 2, 0, -depth / 2);
        var size = new Vector2(0.55f, 0.85f);
        // The count is cut to a whole number, but is at least 1: a width of 9.6 at a spacing of
        // 1.4 gives 6. The first row runs to the right and the second from the back to the front,
        // because the direction of a row decides which way its panes look.
        return s.Row(glass, near, near + Vector3.Right * width, Math.Max(1, (int)(width / spacing)), size, sill)
            .Row(glass, near + Vector3.Forward * depth, near, Math.Max(1, (int)(depth / spacing)), size, sill);
    }

    /// <summary>A block with an arch that looks along -z.</summary>
    public static Sculptor Gatehouse(this Sculptor s, Paint stone, Paint roof, Paint door, Vector3 foot, float width, float height)
    {
        // The arch is no opening but a solid in the door's colour. At 1.95 it is deeper than the
        // block's 1.8, so it stands out from the wall.
        float x = width * 0.26f, y = height * 0.68f;
        s.Box(stone * 1.05f, foot, new(width, height, 1.8f)).Hip(roof, foot + Vector3.Up * height, new(width + 0.6f, 1.2f, 2.4f), width * 0.6f);
        return s.Extrude(door, door, foot, 1.95f, new(-x, 0), new(-x, y * 0.7f), new(-x / 2, y), new(x / 2, y), new(x, y * 0.7f), new(x, 0));
    }

    /// <summary>A cloth that hangs on a wall that looks along -z.</summary>
    public static Sculptor Banner(this Sculptor s, Paint color, Vector3 top, float width, float length) =>
        s.Extrude(color, color, top, 0.14f, new(0, -length), new(-width / 2, -length * 0.8f), new(-width / 2, 0), new(width / 2, 0), new(width / 2, -length * 0.8f))
            .Box(Paint.Gold, top + Vector3.Up * (-length * 0.5f), new(width * 0.42f, width * 0.42f, 0.2f));

    /// <summary>A domed gun that points along -z.</summary>
    public static Sculptor Cannon(this Sculptor s, Paint armor, Vector3 foot, float size) => s.At(foot, Vector3.Zero, size, s => s
        .Dome(armor, default, 1, 8, 2, 0.95f)
        .Tube(Paint.Iron, new(0, 0.45f, -0.5f), new(0, 0.85f, -2.2f), 0.22f, 6));

    /// <summary>
    /// The turn comes from x, which varies the trees without chance: the same place gives the same
    /// tree on every run.
    /// </summary>
    public static Sculptor Tree(this Sculptor s, Paint leaves, float x, float z, float size = 1.3f) =>
        s.At(new(x, 0, z), new Vector3(0, x * 50, 0), size, s => City.Plant.Broad(s, leaves));

    public static Sculptor Crate(this Sculptor s, Vector3 foot, float size, float turn) =>
        s.At(foot, turn, s => s.Box(Paint.Wood, default, Vector3.One * size, 0, Paint.Wood * 1.2f));
}
