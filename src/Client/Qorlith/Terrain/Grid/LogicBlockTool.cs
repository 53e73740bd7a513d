namespace Qorlith;

/// <summary>Authoring: tells from a height map which tiles of the pattern are under water or too steep.</summary>
internal static class LogicBlockTool
{
    public const int LowTag = 1;
    public const int SteepTag = 2;

    /// <param name="size">Of the terrain; y is the height of a pixel that is fully red.</param>
    public static float GetTerrainHeight(Vector3 wpos, Vector3 size, HeightMap hm)
    {
        int column = Math.Min((int)((1 - wpos.X / size.X) * hm.Width), hm.Width - 1);
        int row = Math.Min((int)((1 - wpos.Z / size.Z) * hm.Height), hm.Height - 1);
        return hm.Pixels[row + hm.Height * (hm.Width - 1 - column)].R * size.Y;
    }

    /// <param name="obstacle_range">The height up to which a tile is low, and the difference above which it is steep.</param>
    /// <returns>A tag for each pattern index.</returns>
    public static int[] GenerateTerrainTags(Vector3 size, TerrainPattern pattern, HeightMap hm, Vector2 obstacle_range)
    {
        int[] tags = new int[pattern.Width * pattern.Height];
        float tile = pattern.TileSize;
        for (int i = 0; i < pattern.Width; i++)
        {
            for (int j = 0; j < pattern.Height; j++)
                tags[TileMath.Index(i, j, pattern.Width, pattern.Height)] = TagAt(i * tile, j * tile);
        }
        return tags;

        int TagAt(float x, float z)
        {
            if (HeightAt(x + tile / 2, z + tile / 2) <= obstacle_range.X)
                return LowTag;
            float[] corners = [HeightAt(x, z), HeightAt(x, z + tile - 1), HeightAt(x + tile - 1, z + tile - 1), HeightAt(x + tile - 1, z)];
            return corners.Max() - corners.Min() > obstacle_range.Y ? SteepTag : 0;
        }

        float HeightAt(float x, float z) => GetTerrainHeight(new(x, 0, z), size, hm);
    }
}
