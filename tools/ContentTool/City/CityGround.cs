using ContentTool.Models;
using ContentTool.Pictures;
using Engine;

namespace ContentTool.City;

/// <summary>
/// The land around and below the city, the sea, and the ground shader's texture: distance fields of roads and
/// yards, which keep their edges sharp up close, and baked ambient occlusion and shadows.
/// </summary>
public static class CityGround
{
    private const int PixelsPerUnit = 7;

    /// <summary>How far the land is level, and finely tessellated.</summary>
    private const float CityReach = 64;

    /// <summary>The area that the texture covers, in x and z.</summary>
    public static readonly Rect MapArea = new(-104, -46, 208, 146);

    /// <summary>The range of the texture's distance fields.</summary>
    private const float FarthestEdge = 2;

    /// <summary>A grid whose cells grow towards the horizon.</summary>
    public static Mesh Land()
    {
        var mesh = new Mesh { Name = "land" };
        float[] lines = Lines(3, 12);
        foreach (float z in lines)
        {
            foreach (float x in lines)
            {
                float y = CityPlan.HeightAt(x, z);
                var slope = new Vector3(CityPlan.HeightAt(x - 1, z) - CityPlan.HeightAt(x + 1, z), 2, CityPlan.HeightAt(x, z - 1) - CityPlan.HeightAt(x, z + 1));
                mesh.Positions.Add(new(x, y, z));
                mesh.Normals.Add(slope.Normalized);
                mesh.Colors.Add(PaintAt(x, y, z, slope.Normalized.Y));
            }
        }
        AddCells(mesh, lines.Length);
        return mesh;
    }

    /// <summary>A flat mesh whose vertex alpha is the water's depth.</summary>
    public static Mesh Sea()
    {
        var mesh = new Mesh { Name = "sea" };
        float[] lines = Lines(3, 12);
        float[] near = [.. lines.Where(static z => z < -24)];
        foreach (float z in near)
        {
            foreach (float x in lines)
            {
                mesh.Positions.Add(new(x, CityPlan.Sea, z));
                mesh.Normals.Add(Vector3.Up);
                mesh.Colors.Add(Color.White.WithAlpha(Math.Clamp((CityPlan.Sea - CityPlan.HeightAt(x, z)) / 4, 0, 1)));
            }
        }
        AddCells(mesh, lines.Length);
        return mesh;
    }

    public static Canvas Map(LightBaker light)
    {
        var map = new Canvas((int)MapArea.Width * PixelsPerUnit, (int)MapArea.Height * PixelsPerUnit);
        Parallel.For(0, map.Height, row =>
        {
            for (int column = 0; column < map.Width; column++)
            {
                var at = new Vector2(MapArea.X + (column + 0.5f) / PixelsPerUnit, MapArea.Y + (row + 0.5f) / PixelsPerUnit);
                float yard = CityPlan.Buildings.Min(building => building.Building.HasYard ? building.DistanceTo(at) : FarthestEdge);
                var point = new Vector3(at.X, CityPlan.HeightAt(at.X, at.Y), at.Y);
                // The texture is clamped, so its edge must be open land.
                float toEdge = MathF.Min(MathF.Min(at.X - MapArea.X, MapArea.Right - at.X), MathF.Min(at.Y - MapArea.Y, MapArea.Top - at.Y));
                float open = Math.Clamp(1.2f - toEdge / 4, 0, 1);
                var ground = new Color(Edge(CityPlan.DistanceToRoad(at)), Edge(yard), light.Sky(point, Vector3.Up), light.Sun(point));
                map[column, row] = Color.Lerp(ground, Color.White, open);
            }
        });
        return map;

        static float Edge(float distance) => 0.5f + distance / FarthestEdge / 2;
    }

    private static Color PaintAt(float x, float y, float z, float steep)
    {
        float patch = MathF.Sin(x * 0.31f + MathF.Sin(z * 0.23f)) * MathF.Sin(z * 0.27f + 1) * 0.5f + 0.5f;
        Color grass = Color.Lerp(Paint.Grass, Paint.DryGrass, patch * 0.55f);
        Color land = Color.Lerp(grass, Paint.Rock, Math.Clamp((0.93f - steep) * 9, 0, 1));
        land = Color.Lerp(land, Paint.Snow, Math.Clamp((y - 27) / 6, 0, 1));
        return Color.Lerp(land, Paint.Sand, Math.Clamp((0.12f - y) * 3, 0, 1) * Math.Clamp(-z - 30, 0, 1));
    }

    private static float[] Lines(float step, int wider)
    {
        List<float> half = [0];
        while (half[^1] < CityReach)
            half.Add(half[^1] + step);
        for (int i = 0; i < wider; i++)
            half.Add(half[^1] + step * (1.4f + i * 0.45f));
        return [.. half.Skip(1).Reverse().Select(static x => -x), .. half];
    }

    private static void AddCells(Mesh mesh, int columns)
    {
        for (int i = 0; i < mesh.Positions.Count - columns; i++)
        {
            if (i % columns == columns - 1)
                continue;
            int above = i + columns;
            // Splitting along the shorter diagonal keeps ridges sharp.
            if ((i + i / columns) % 2 == 0)
                mesh.Indices.AddRange([i, above, above + 1, i, above + 1, i + 1]);
            else
                mesh.Indices.AddRange([i, above, i + 1, above, above + 1, i + 1]);
        }
        mesh.ComputeBounds();
    }
}
