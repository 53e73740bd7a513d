using ContentTool.Pictures;
using Engine;
using static ContentTool.Map.ObstacleLayout;

namespace ContentTool.Map;

/// <summary>The ground: the flat mesh of a chunk, and the texture of the whole world that its shader samples.</summary>
internal static class GroundMap
{
    private const int PixelsPerTile = 3;
    private const int Side = WorldSize * PixelsPerTile;

    /// <summary>The range of the signed distance fields of shores and tracks, in tiles.</summary>
    private const float Farthest = 2;

    /// <summary>A vertex for each tile's corner lets it follow the world's bend.</summary>
    public static Mesh Chunk()
    {
        const int Lines = ChunkTiles + 1;
        var mesh = new Mesh();
        for (int i = 0; i < Lines * Lines; i++)
        {
            (int row, int column) = Math.DivRem(i, Lines);
            mesh.Positions.Add(new(column * MapGrid.Tile - MapGrid.Chunk / 2, MapGrid.GroundHeight, row * MapGrid.Tile - MapGrid.Chunk / 2));
            mesh.Normals.Add(Vector3.Up);
            mesh.Colors.Add(Color.White);
            if (row < Lines - 1 && column < Lines - 1)
                mesh.Indices.AddRange([i, i + Lines, i + Lines + 1, i, i + Lines + 1, i + 1]);
        }
        mesh.ComputeBounds();
        return mesh;
    }

    public static Canvas Draw()
    {
        const float Middle = WorldSize / 2f;
        float[,] water = new float[Side, Side], cover = new float[Side, Side];
        foreach (Lake lake in Lakes)
            Stamp(water, lake.X, lake.Y, lake.Reach + Farthest, (x, y) => MathF.Max(0, Farthest - lake.DistanceTo(x, y)));
        foreach (Obstacle obstacle in Obstacles)
        {
            foreach (Patch patch in PatchesOf(obstacle.Kind))
            {
                var at = new Vector2(obstacle.X + patch.X, obstacle.Y + patch.Y);
                Stamp(cover, at.X, at.Y, patch.Radius + 1, (x, y) => CoverOf(patch, float.Hypot(x - at.X, y - at.Y)));
            }
        }
        var canvas = new Canvas(Side, Side);
        Parallel.For(0, Side, row =>
        {
            for (int column = 0; column < Side; column++)
            {
                float x = TilesAt(column), y = TilesAt(row);
                float toSeam = WorldSize / 2f - MathF.Max(MathF.Abs(x - Middle), MathF.Abs(y - Middle));
                float covered = toSeam < 0.7f ? 1 : cover[column, row];
                canvas[column, row] = new(Encode(Farthest - water[column, row]), DrynessAt(x, y), 0.5f + covered / 2, Encode(ToTrack(x, y)));
            }
        });
        return canvas;
    }

    private static float TilesAt(int pixel) => (pixel + 0.5f) / PixelsPerTile;

    private static float Encode(float tiles) => 0.5f + tiles / Farthest / 2;

    /// <summary>Down to -1 under trees, up to 1 around rocks.</summary>
    private static float CoverOf(Patch patch, float away)
    {
        float depth = Math.Clamp((patch.Radius + 0.55f - away) / 1.2f, 0, 1);
        return patch.Cover switch
        {
            Cover.Mesas or Cover.Rocks => depth,
            Cover.Mountain => -0.6f * depth,
            _ => -depth,
        };
    }

    /// <summary>The arenas' ground is trodden bare.</summary>
    private static float DrynessAt(float x, float y)
    {
        const float Middle = MapGrid.ArenaStart + MapGrid.ArenaSize / 2f + 0.5f;
        float inArena = MapGrid.ArenaSize / 2f - MathF.Max(MathF.Abs(x - Middle), MathF.Abs(y - Middle));
        // The climate changes too slowly to be seen in one view: patches of a few tiles are laid over it.
        float patches = Wave(23 * x + 9 * y, 0.2f) * Wave(27 * y - 13 * x, 0.6f) + 0.5f * Wave(43 * x - 31 * y, 0.1f);
        return Maths.Lerp(0.47f + 0.3f * Dryness(x, y), 0.74f, inArena / 2) + 0.15f * patches;
    }

    /// <summary>Tracks wind along where a swell crosses zero. The sign tells the side, so they stay thinner than a texel.</summary>
    private static float ToTrack(float x, float y)
    {
        const float Step = 0.25f;
        float here = Swell(x, y), slope = float.Hypot(Swell(x + Step, y) - here, Swell(x, y + Step) - here) / Step;
        return here / MathF.Max(slope, 0.08f);
    }

    private static float Swell(float x, float y) =>
        Wave(11 * x + 3 * y, 0.13f) + Wave(12 * y - 4 * x, 0.71f) + 0.35f * Wave(23 * x - 19 * y, 0) + 0.14f * Wave(41 * x + 47 * y, 0.3f);

    /// <summary>Writes values around a point, where they are stronger than what is there.</summary>
    private static void Stamp(float[,] field, float x, float y, float reach, Func<float, float, float> valueAt)
    {
        for (int column = Pixel(x - reach); column <= Pixel(x + reach); column++)
        {
            for (int row = Pixel(y - reach); row <= Pixel(y + reach); row++)
                field[column, row] = MathF.MaxMagnitude(field[column, row], valueAt(TilesAt(column), TilesAt(row)));
        }

        static int Pixel(float tiles) => Math.Clamp((int)(tiles * PixelsPerTile), 0, Side - 1);
    }
}
