/// <summary>What stands on each tile of a world: 0 is free, bits 0 to 6 are its terrain, 7 to 13 its biome.</summary>
public class WorldBlockInfo : DataAsset
{
    private const int PlaceBits = 9;
    private const int PlaceMask = (1 << PlaceBits) - 1;
    private const int Edge = 1;

    [Serialized] private int worldSize = 512;

    /// <summary>A number for each tile that isn't free: bits 0 to 8 are y and 9 to 17 x, counted from the far end, then what stands there.</summary>
    [Serialized] private int[] isOccupied_rawData = [];

    private int[,] isOccupied = new int[0, 0];

    public int width => worldSize;
    public int height => worldSize;

    /// <summary>The world goes round: behind its last tile comes the first.</summary>
    public int this[int x, int y] => isOccupied[x % worldSize, y % worldSize];

    public void Build(int worldSize, int[] isOccupied_rawData)
    {
        this.worldSize = worldSize;
        this.isOccupied_rawData = isOccupied_rawData;
        OnLoaded();
    }

    protected override void OnLoaded()
    {
        int last = worldSize - 1;
        isOccupied = new int[worldSize, worldSize];
        foreach (int entry in isOccupied_rawData)
            isOccupied[last - (entry >> PlaceBits & PlaceMask), last - (entry & PlaceMask)] = entry >> 2 * PlaceBits;
        for (int i = 0; i < worldSize; i++)
            isOccupied[i, 0] = isOccupied[i, last] = isOccupied[0, i] = isOccupied[last, i] = Edge;
    }
}
