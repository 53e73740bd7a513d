/// <summary>What stands on the tiles of the world.</summary>
public partial class Main
{
    private const string DefaultBlockName = "WorldBlockInfo";
    /// <summary>
    /// The low seven bits of a tile's value hold the terrain, the seven above them the biome: 0x85
    /// has terrain 5 and, with 0x80 left under BiomeMask, a biome too.
    /// </summary>
    private const int TerrainMask = 0x7F;
    private const int BiomeMask = 0x3F80;

    private WorldBlockInfo? worldBlockInfo;
    private string mCurBlockName = "", mTargetBlockName = "";

    public WorldBlockInfo? WorldBlockInfo
    {
        get
        {
            // ChangeWorldBlockInfo only stores a name; the grid is swapped here, at the next read.
            ReloadWorldBlockInfo();
            return worldBlockInfo;
        }
    }

    public void ReloadWorldBlockInfo()
    {
        if (mTargetBlockName.Length > 0)
        {
            if (mTargetBlockName == mCurBlockName)
                return;
            worldBlockInfo = Game.Content.Load<WorldBlockInfo>(mTargetBlockName);
            // The name is taken over only after a successful load. After a failed one the grid is
            // null, and the next read tries again.
            if (worldBlockInfo is not null)
                mCurBlockName = mTargetBlockName;
        }
        else if (mCurBlockName != DefaultBlockName)
        {
            // On the first read without a chosen name, the default is adopted and loaded once;
            // later reads then skip this branch.
            if (mCurBlockName.Length == 0)
                mCurBlockName = DefaultBlockName;
            worldBlockInfo = Game.Content.Load<WorldBlockInfo>(mCurBlockName);
        }
    }

    /// <summary>Names the grid that the next question is answered from.</summary>
    public void ChangeWorldBlockInfo(string file_name) => mTargetBlockName = file_name;

    /// <summary>The terrain of a tile.</summary>
    public int GetBlockInfo(int x, int y) => TileValue(x, y) & TerrainMask;

    public bool isOccupied(int type, int x, int y)
    {
        int value = TileValue(x, y);
        return (WorldObjectType)type switch
        {
            WorldObjectType.ALL => value > 0,
            WorldObjectType.TERRAIN => (value & TerrainMask) != 0,
            WorldObjectType.BIOME => (value & BiomeMask) != 0,
            _ => false,
        };
    }

    /// <summary>
    /// Without a grid each tile counts as 0, so isOccupied answers false for all types.
    /// </summary>
    private int TileValue(int x, int y) => WorldBlockInfo?[x, y] ?? 0;
}
