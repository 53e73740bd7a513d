namespace ContentTool.Map;

/// <summary>The map's measures, as worldterrain/worlddata.json has them.</summary>
public static class MapGrid
{
    /// <summary>In world units.</summary>
    public const int Tile = 16;

    public const int Chunk = Tile * ObstacleLayout.ChunkTiles;

    /// <summary>Below 0, where marks and decoration lie.</summary>
    public const float GroundHeight = -0.2f;

    /// <summary>The first tile of an arena on both axes, and its side.</summary>
    public const int ArenaStart = 32, ArenaSize = 30;

    public static bool IsArenaWall(int x, int y) =>
        Math.Max(Math.Abs(x - ArenaStart - ArenaSize / 2), Math.Abs(y - ArenaStart - ArenaSize / 2)) == ArenaSize / 2;
}
