using static ProtoMsg.MapFreshType;

namespace LocalServer;

/// <summary>What stands and moves on one map, the world or an arena, and in which blocks that has changed.</summary>
/// <param name="size">Tiles a side.</param>
/// <param name="home">Where the player's marches start.</param>
public sealed class Board(int size, Tile home)
{
    private const double SecondsPerTile = 1.5;
    private const uint ShortestMarch = 4;

    private readonly Dictionary<Tile, SEntryData> tiles = [];
    private readonly Dictionary<uint, List<SEntryData>> blocks = [];
    private readonly Dictionary<Tile, Guild> territory = [];
    private readonly List<March> marches = [];
    private readonly Dictionary<uint, MapFreshType> changes = [];
    private uint lastId;

    public Tile Home => home;

    public IEnumerable<SEntryData> Entries => tiles.Values.Distinct();

    public IReadOnlyList<March> Marches => marches;

    public IReadOnlyDictionary<Tile, Guild> Territory => territory;

    public static IEnumerable<Tile> Footprint(Tile tile, Shape shape) => shape switch
    {
        Shape.TwoByTwo => tile.Square(0, 1),
        Shape.ThreeByThree => tile.Square(-1, 1),
        _ => [tile],
    };

    public bool Contains(Tile tile) => (uint)tile.X < size && (uint)tile.Y < size;

    public SEntryData? At(Tile tile) => tiles.GetValueOrDefault(tile);

    /// <summary>Every entry whose footprint touches the block.</summary>
    public IReadOnlyList<SEntryData> EntriesIn(uint block) => blocks.GetValueOrDefault(block) ?? [];

    /// <summary>Gives an entry its id and place.</summary>
    /// <exception cref="ArgumentException">A tile is taken.</exception>
    public SEntryData Place(SceneEntryType kind, Tile tile, SEntryData entry, Shape shape = Shape.OneTile)
    {
        entry.data = new SEntryBaseData { uid = ++lastId, entryType = (uint)kind, pos = tile.Position, posblockid = (uint)shape };
        foreach (Tile covered in Footprint(tile, shape))
            tiles.Add(covered, entry);
        foreach (uint block in BlocksOf(entry))
        {
            blocks.TryAdd(block, []);
            blocks[block].Add(entry);
        }
        MarkChanged(entry);
        return entry;
    }

    public void MarkChanged(SEntryData entry) => MarkChanged(BlocksOf(entry), MapFreshType_Se);

    /// <summary>Gives a guild those of the tiles that have no owner.</summary>
    public void Claim(Guild guild, IEnumerable<Tile> claimed)
    {
        foreach (Tile tile in claimed)
        {
            if (Contains(tile) && territory.TryAdd(tile, guild))
                MarkChanged([tile.Block], MapFreshType_GuildField);
        }
    }

    /// <summary>Completes a march's record, for its way from one tile to whatever stands on another.</summary>
    public SEntryPathInfo Plan(TeamMoveType type, Tile from, Tile to, uint now)
    {
        SEntryData? target = At(to);
        return new SEntryPathInfo
        {
            pathId = ++lastId,
            pathType = (uint)type,
            status = (int)PathMoveStatus.PathMoveStatus_Go,
            starttime = now,
            time = Math.Max(ShortestMarch, (uint)(from.DistanceTo(to) * SecondsPerTile)),
            sourcePos = from.Position,
            targetPos = target?.data!.pos ?? to.Position,
            targetuid = (uint)(target?.data!.uid ?? 0),
            tarEntryType = target?.data!.entryType ?? 0,
            posblockid = target?.data!.posblockid ?? 0,
            tarcharid = target?.home?.charid ?? 0,
            tarGuildId = target?.ownerguild?.guildid ?? 0,
        };
    }

    public void Send(March march)
    {
        marches.Add(march);
        MarkChanged(march.Blocks, MapFreshType_Path);
    }

    /// <summary>Brings the marches to where they are by now, and removes those that are home.</summary>
    public void Advance(uint now)
    {
        for (int i = marches.Count - 1; i >= 0; i--)
        {
            March march = marches[i];
            if (!march.Advance(now))
                continue;
            if (march.IsOver)
                marches.RemoveAt(i);
            MarkChanged(march.Blocks, MapFreshType_Path);
        }
    }

    /// <summary>What has changed in each block since the last call.</summary>
    public KeyValuePair<uint, MapFreshType>[] TakeChanges()
    {
        KeyValuePair<uint, MapFreshType>[] taken = [.. changes];
        changes.Clear();
        return taken;
    }

    private static IEnumerable<uint> BlocksOf(SEntryData entry) =>
        Footprint(Tile.Of(entry.data!.pos!), (Shape)entry.data.posblockid).Select(static tile => tile.Block).Distinct();

    private void MarkChanged(IEnumerable<uint> changed, MapFreshType what)
    {
        foreach (uint block in changed)
            changes[block] = changes.GetValueOrDefault(block) | what;
    }
}
