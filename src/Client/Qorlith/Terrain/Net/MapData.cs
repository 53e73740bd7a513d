using ProtoMsg;

namespace Qorlith;

/// <summary>
/// The map entries that the client knows, and their codes in the tile arrays, from which buildings and effects are drawn.
/// The codes don't follow the cache by themselves: whoever changes it has them written.
/// </summary>
public class MapData
{
    /// <summary>By block, then by tile. An entry with a footprint is found under each of its tiles.</summary>
    public readonly Dictionary<int, Dictionary<int, SEntryData>> SEntryData = [];

    private readonly EntryLooks looks = new();
    private World world = null!;

    private int WorldSize => world.WorldInfo.LogicServerSizeX;

    private LogicBlockWorldMap Tiles => world.WorldInfo.WBlockMap;

    /// <summary>The build code of one tile of a footprint: a digit each for its size and for the tile's place in it.</summary>
    public static int EncodeBuildLIndex(int w, int h, int px, int py, int picture) =>
        w * 10_000_000 + h * 1_000_000 + px * 100_000 + py * 10_000 + picture;

    public static int EncodeEffect(int effect, int count) => effect | 1 << count;

    public void Init(World w) => world = w;

    public void SetData(int x, int y, SEntryData entry)
    {
        int block = MapBlocks.BlockOf(x, y);
        if (!SEntryData.TryGetValue(block, out Dictionary<int, SEntryData>? entries))
            SEntryData[block] = entries = [];
        entries[x + y * WorldSize] = entry;
    }

    public SEntryData? GetData(int x, int y) => SEntryData.GetValueOrDefault(MapBlocks.BlockOf(x, y))?.GetValueOrDefault(x + y * WorldSize);

    /// <summary>
    /// Empties a block, which stays known. An entry belongs to the block of its own tile: it also leaves the tiles that it covers
    /// in other blocks, and what reaches in from those stays.
    /// </summary>
    public void ClearCache(int index)
    {
        if (!SEntryData.TryGetValue(index, out Dictionary<int, SEntryData>? entries))
            return;
        foreach ((int tile, SEntryData entry) in entries)
        {
            if (IsFromOtherBlock(entry, index))
                continue;
            entries.Remove(tile);
            foreach (Vec2Int covered in Footprint(entry))
            {
                if (GetData(covered.x, covered.y) == entry)
                    Remove(covered.x, covered.y);
            }
        }
    }

    public void ClearAllCache() => SEntryData.Clear();

    /// <summary>Writes an entry's build codes and effects. One that lacks a record or a table row stays undrawn.</summary>
    public void SetMapData(SEntryData entry)
    {
        if (entry.data?.pos is not { } position
            || looks.Find(entry, world.MobaMode) is not { } look
            || (look.Shape != 0 && ShapeOf(look.Shape) is null))
        {
            MapLog.Skipped($"Entry {entry.data?.uid} of kind {entry.data?.entryType}, which lacks a record, a table row or a picture,");
            return;
        }
        (int x, int y) = ((int)position.x, (int)position.y);
        SetPicture(look.Shape, look.Picture, position);
        FastStack<int> effects = Tiles.mEffectPool.Claim();
        foreach (int effect in looks.Effects)
            effects.Add(effect);
        OrvObjectShapeData? shape = look.EffectsAtCorner ? ShapeOf(look.Shape) : null;
        Tiles.SetEffect(Tiles.IndexOf(x + (shape?.xMin ?? 0), y + (shape?.yMin ?? 0)), effects);
        if (look.EffectsOnNextTile)
            Tiles.SetEffect(Tiles.IndexOf(x + 1, y), effects);
        if (look.Range is { } range && WorldMapMgr.instance?.RangeMgr is { } ranges)
            ranges.SetRange(x, y, range.width, range.height);
    }

    /// <param name="size">The id of an object shape; 0 is a single tile.</param>
    public void SetPicture(int size, int picture, Position position)
    {
        (int x, int y) = ((int)position.x, (int)position.y);
        if (size == 0)
            Tiles.SetBuild(Tiles.IndexOf(x, y), picture);
        if (ShapeOf(size) is not { } shape)
            return;
        int width = shape.xMax - shape.xMin + 1, height = shape.yMax - shape.yMin + 1;
        for (int i = 0; i < width; i++)
        {
            for (int j = 0; j < height; j++)
                Tiles.SetBuild(Tiles.IndexOf(x + shape.xMin + i, y + shape.yMin + j), EncodeBuildLIndex(width, height, i, j, picture));
        }
    }

    /// <summary>Stores an entry from a response under all its tiles.</summary>
    internal void Add(SEntryData entry)
    {
        if (entry.data?.pos is not { } position || position.x >= WorldSize || position.y >= WorldSize)
        {
            MapLog.Skipped($"Entry {entry.data?.uid}, which has no position in the world,");
            return;
        }
        (int x, int y) = ((int)position.x, (int)position.y);
        SetData(x, y, entry);
        foreach (Vec2Int covered in Footprint(entry))
            SetData(covered.x, covered.y, entry);
    }

    internal void Remove(int x, int y) => SEntryData.GetValueOrDefault(MapBlocks.BlockOf(x, y))?.Remove(x + y * WorldSize);

    /// <summary>Makes the build codes and effects show exactly what is cached.</summary>
    internal void WriteAllCodes()
    {
        Tiles.ClearBuild();
        Tiles.ClearEffect();
        foreach (Dictionary<int, SEntryData> block in SEntryData.Values)
        {
            foreach (SEntryData entry in block.Values)
                SetMapData(entry);
        }
    }

    /// <summary>Whether another block holds it too, on its own tile. Scripts may put an entry elsewhere.</summary>
    private bool IsFromOtherBlock(SEntryData entry, int block) =>
        entry.data?.pos is { } own && MapBlocks.BlockOf((int)own.x, (int)own.y) != block && GetData((int)own.x, (int)own.y) == entry;

    /// <summary>The tiles that it covers by its shape, wrapped into the world; none without one.</summary>
    private IEnumerable<Vec2Int> Footprint(SEntryData entry)
    {
        if (entry.data?.pos is not { } own || ShapeOf((int)entry.data.posblockid) is not { } shape)
            yield break;
        for (int i = shape.xMin; i <= shape.xMax; i++)
        {
            for (int j = shape.yMin; j <= shape.yMax; j++)
                yield return new(TileMath.Mod((int)own.x + i, WorldSize), TileMath.Mod((int)own.y + j, WorldSize));
        }
    }

    private static OrvObjectShapeData? ShapeOf(int id) => id == 0 ? null : Main.Instance.TableMgr.GetObjectShapeData(id);
}
