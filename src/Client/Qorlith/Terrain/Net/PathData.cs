using ProtoMsg;
using static ProtoMsg.TeamMoveType;

namespace Qorlith;

/// <summary>The marches that the map shows, by path id. It chooses which when there are too many, and the colour of each line.</summary>
public class PathData
{
    public const int MaxHeld = 101;

    public static readonly Color PathBlue = Color.FromBytes(0, 255, 255);
    public static readonly Color PathRed = Color.FromBytes(255, 0, 0);
    public static readonly Color PathGreen = Color.FromBytes(0, 255, 0);
    public static readonly Color PathWhite = Color.FromBytes(255, 255, 255);
    public static readonly Color PathYellow = Color.FromBytes(255, 235, 4);
    public static readonly Color PathViolet = Color.FromBytes(128, 0, 128);

    public readonly Dictionary<int, SEntryPathInfo> SEntryPathInfo = [];

    public void SetData(SEntryPathInfo march) => SEntryPathInfo[(int)march.pathId] = march;

    public SEntryPathInfo? GetData(int pathId) => SEntryPathInfo.GetValueOrDefault(pathId);

    public void ClearAllCache() => SEntryPathInfo.Clear();

    /// <summary>Queues the line of a march that is under way; the facade's next <c>DrawLine</c> shows it.</summary>
    public void SetPathData(SEntryPathInfo march)
    {
        if (WorldMapMgr.instance is { } map)
            QueueLine(march, new Viewer(map));
    }

    /// <summary>Checks a march that has just been decoded, and translates its name if that is a text key.</summary>
    internal static bool Accept(SEntryPathInfo march, int worldSize)
    {
        if (!IsInWorld(march.sourcePos) || !IsInWorld(march.targetPos))
        {
            MapLog.Skipped($"March {march.pathId}, which has an end that is not in the world,");
            return false;
        }
        if (Is(march, TeamMoveType_MonsterSiege))
            march.charname = TextManager.Instance.GetText("SiegeMonster_" + march.charname);
        return true;

        bool IsInWorld(Position? end) => end is not null && end.x < worldSize && end.y < worldSize;
    }

    /// <summary>Holds the player's own marches first, then those of and against the guild, then the rest.</summary>
    internal void HoldByPriority(IEnumerable<SEntryPathInfo> marches, WorldMapMgr map)
    {
        var viewer = new Viewer(map);
        Hold(marches.OrderBy(march => viewer.Owns(march) ? 0 : viewer.ConcernsGuild(march) ? 1 : 2), viewer);
    }

    internal void HoldInOrder(IEnumerable<SEntryPathInfo> marches, WorldMapMgr map) => Hold(marches, new Viewer(map));

    private static bool Is(SEntryPathInfo march, TeamMoveType type) => march.pathType == (uint)type;

    private static void QueueLine(SEntryPathInfo march, Viewer viewer)
    {
        bool isReturning = march.status == (int)PathMoveStatus.PathMoveStatus_Back;
        bool isMoving = isReturning || march.status == (int)PathMoveStatus.PathMoveStatus_Go;
        if (!isMoving || GameTime.GetSecTime() > (long)march.starttime + march.time)
            return;
        if ((isReturning ? (march.targetPos, march.sourcePos) : (march.sourcePos, march.targetPos)) is ({ } from, { } to))
            viewer.Map.AddLine(march, (int)from.x, (int)from.y, (int)to.x, (int)to.y, ColorOf(march, viewer));
    }

    private static Color ColorOf(SEntryPathInfo march, Viewer viewer) => (TeamMoveType)march.pathType switch
    {
        _ when IsLedByRuler(march) => PathYellow,
        TeamMoveType_MonsterSiege => PathWhite,
        TeamMoveType_Nemesis => PathRed,
        TeamMoveType_Prisoner => PathViolet,
        _ when march.charid == viewer.Id => PathGreen,
        _ when viewer.Guild != 0 && march.ownerguild?.guildid == viewer.Guild => PathBlue,
        _ => PathRed,
    };

    private static bool IsLedByRuler(SEntryPathInfo march)
    {
        OrvTableMgr tables = Main.Instance.TableMgr;
        return (march.govtOfficial != 0 && tables.GetOfficialByID((int)march.govtOfficial)?.grade == 1)
            || (march.guildOfficialId != 0 && tables.GetUnionOfficialByID((int)march.guildOfficialId)?.isLord == 1);
    }

    private void Hold(IEnumerable<SEntryPathInfo> marches, Viewer viewer)
    {
        foreach (SEntryPathInfo march in marches)
        {
            if (SEntryPathInfo.Count >= MaxHeld)
                return;
            // A nemesis is seen only by the player whom it hunts.
            bool isNemesis = Is(march, TeamMoveType_Nemesis);
            if ((isNemesis && !viewer.Owns(march)) || !SEntryPathInfo.TryAdd((int)march.pathId, march))
                continue;
            if (isNemesis)
                viewer.Map.RebelPathId = march.pathId;
            QueueLine(march, viewer);
        }
    }

    /// <summary>The player's ids, asked of the scripts once for a whole response.</summary>
    private readonly struct Viewer(WorldMapMgr map)
    {
        public WorldMapMgr Map { get; } = map;
        public uint Id { get; } = (uint)map.CharId;
        public uint Guild { get; } = (uint)map.GuildId;

        public bool Owns(SEntryPathInfo march) => march.charid == Id || march.tarcharid == Id;

        public bool ConcernsGuild(SEntryPathInfo march) => march.tarGuildId == Guild || march.ownerguild?.guildid == Guild;
    }
}
