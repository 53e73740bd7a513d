using ProtoMsg;

namespace Qorlith;

/// <summary>
/// Which guild owns which tile, as far as the server has reported. A tile whose border block isn't loaded has no owner.
/// </summary>
public class BorderData
{
    /// <summary>By border block, then by tile; each record holds one position.</summary>
    public readonly Dictionary<int, Dictionary<int, MapGuildBlock>> MapGuildBlock = [];

    private OrvUnionBadgeColorData[] orvUnionBadgeColorData = [];
    private World world = null!;

    private int WorldSize => world.WorldInfo.LogicServerSizeX;

    public void Init(World w)
    {
        world = w;
        orvUnionBadgeColorData = Main.Instance.TableMgr.GetUnionBadgeColorList();
    }

    public void ClearCache(int index) => MapGuildBlock.GetValueOrDefault(index)?.Clear();

    public void ClearAllCache() => MapGuildBlock.Clear();

    /// <summary>Writes a tile's territory code: the guild's id above the low byte, its colour's place in the palette within.</summary>
    public void SetBorderData(int x, int y, MapGuildBlock block)
    {
        if (x < 0 || y < 0 || x >= WorldSize || y >= WorldSize)
            return;
        int badgeColor = (int)(block.guildbadge % 10_000 / 100);
        int color = badgeColor == 0 ? 1 : Math.Min(badgeColor, orvUnionBadgeColorData.Length);
        world.WorldInfo.WBlockMap.SetTerritory(new Vec2Int(x, y), color + (int)block.guildid * 256);
    }

    public MapGuildBlock? GetBorderDataByXY(int x, int y) =>
        MapGuildBlock.GetValueOrDefault(MapBlocks.BorderBlockOf(x, y))?.GetValueOrDefault(x + y * WorldSize);

    public uint GetGuildIdByXY(int x, int y) => GetBorderDataByXY(x, y)?.guildid ?? 0;

    public bool IsEnemyBorder(int x, int y, uint selfGuildId) => GetGuildIdByXY(x, y) is not 0 and var owner && owner != selfGuildId;

    public bool IsSelfBorder(int x, int y, uint selfGuildId) => selfGuildId != 0 && GetGuildIdByXY(x, y) == selfGuildId;

    /// <summary>Whether one of the four neighbours is the guild's. None lies across the world's edge.</summary>
    public bool IsSelfNeighboringBorder(int x, int y, uint selfGuildId) =>
        (x > 0 && IsSelfBorder(x - 1, y, selfGuildId))
        || (y > 0 && IsSelfBorder(x, y - 1, selfGuildId))
        || (x < WorldSize - 1 && IsSelfBorder(x + 1, y, selfGuildId))
        || (y < WorldSize - 1 && IsSelfBorder(x, y + 1, selfGuildId));

    /// <summary>Stores a guild's tiles from a response.</summary>
    internal void Add(MapGuildBlock field)
    {
        foreach (Position position in field.pos)
        {
            if (position.x >= WorldSize || position.y >= WorldSize)
            {
                MapLog.Skipped($"Territory of guild {field.guildid} outside the world");
                continue;
            }
            (int x, int y) = ((int)position.x, (int)position.y);
            int index = MapBlocks.BorderBlockOf(x, y);
            if (!MapGuildBlock.TryGetValue(index, out Dictionary<int, MapGuildBlock>? tiles))
                MapGuildBlock[index] = tiles = [];
            tiles[x + y * WorldSize] = new MapGuildBlock
            {
                guildid = field.guildid,
                guildname = field.guildname,
                guildbanner = field.guildbanner,
                guildbadge = field.guildbadge,
                pos = { position },
            };
        }
    }

    /// <summary>Makes the territory codes show exactly what is cached.</summary>
    internal void WriteAllCodes()
    {
        world.WorldInfo.WBlockMap.ClearTerritory();
        foreach (MapGuildBlock tile in MapGuildBlock.Values.SelectMany(static tiles => tiles.Values))
        {
            foreach (Position position in tile.pos)
                SetBorderData((int)position.x, (int)position.y, tile);
        }
    }
}
