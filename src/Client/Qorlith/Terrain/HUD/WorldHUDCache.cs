namespace Qorlith;

/// <summary>Recycles the labels of territory tiles: a set-associative cache by tile, which evicts the least recently used.</summary>
public class WorldHUDCache
{
    /// <param name="size">Tiles that agree modulo this on both axes share a set.</param>
    /// <param name="preloadCount">Labels made at once, so that the first views of territory make none.</param>
    public WorldHUDCache(int size, int associativity, int preloadCount)
    {
        this.size = size;
        memory = new WorldHUDCacheSet[size, size];
        for (int x = 0; x < size; x++)
        {
            for (int y = 0; y < size; y++)
                memory[x, y] = new(associativity, gc);
        }
        for (int i = 0; i < preloadCount && WorldMapMgr.instance?.world?.TerritoryHUD is { } holder; i++)
        {
            WorldHUD hud = holder.Instantiate(WorldHUDType.TERRITORY);
            hud.Hide();
            gc.Push(hud);
        }
    }

    public int size { get; }

    public WorldHUDCacheSet[,] memory { get; }

    /// <summary>Hidden labels, ready for reuse.</summary>
    public Stack<WorldHUD> gc { get; } = new();

    public void Push(int x, int y, WorldHUD hud)
    {
        hud.id = WorldHUDMgr.PositionToId(x, y, hud.type);
        memory[x % size, y % size].Push(hud);
    }

    public WorldHUD? Query(int x, int y, WorldHUDType type) => memory[x % size, y % size].Query(WorldHUDMgr.PositionToId(x, y, type));

    public WorldHUD? GetReusableHUD() => gc.TryPop(out WorldHUD? hud) ? hud : null;
}
