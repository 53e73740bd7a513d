namespace Qorlith;

/// <summary>How the server divides the world: entries and marches come by block, territory by border block, a quarter of one.</summary>
internal static class MapBlocks
{
    public const int BorderSize = WorldMapNet.ServerBlockSize / 2;
    public const int BordersPerRow = WorldMapNet.ServerBlockTotalCount * 2;

    /// <summary>Tiles outside the world are not wrapped.</summary>
    public static int BlockOf(int x, int y) =>
        x / WorldMapNet.ServerBlockSize + y / WorldMapNet.ServerBlockSize * WorldMapNet.ServerBlockTotalCount;

    /// <inheritdoc cref="BlockOf"/>
    public static int BorderBlockOf(int x, int y) => x / BorderSize + y / BorderSize * BordersPerRow;

    /// <summary>The four border blocks of a block, column by column.</summary>
    public static int[] BorderBlocksOf(int block)
    {
        int first = 2 * (block % WorldMapNet.ServerBlockTotalCount) + 2 * (block / WorldMapNet.ServerBlockTotalCount) * BordersPerRow;
        return [first, first + BordersPerRow, first + 1, first + 1 + BordersPerRow];
    }

    /// <summary>The indices of a square of blocks, column by column.</summary>
    /// <param name="wraps">Whether it continues on the other side of the world; else it ends at the edge.</param>
    public static List<int> Ring(int firstColumn, int firstRow, int side, int perRow, bool wraps)
    {
        List<int> ring = new(side * side);
        for (int column = firstColumn; column < firstColumn + side; column++)
        {
            for (int row = firstRow; row < firstRow + side; row++)
            {
                if (wraps || (column >= 0 && column < perRow && row >= 0 && row < perRow))
                    ring.Add(TileMath.Mod(column, perRow) + TileMath.Mod(row, perRow) * perRow);
            }
        }
        return ring;
    }
}
