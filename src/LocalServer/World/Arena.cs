/*
 * Builds the board of an arena and changes who rules its buildings. Create sets out the homes, the
 * buildings and one repeating enemy march, and returns a board with no pending changes. Capture
 * later works on an entry of such a board and marks it as changed, so that the next TakeChanges
 * reports it. Sides are written into the same ownerguild field that holds guilds on the world map.
 */
using static ProtoMsg.SceneEntryType;

namespace LocalServer;

/// <summary>The small map of either arena, in its own coordinates. Where the world has guilds, it has sides.</summary>
internal static class Arena
{
    public const uint PlayerSide = 1;

    private const int Size = 30;
    private const uint EnemySide = 2, EnemyId = 12;
    private const uint ShieldSeconds = 600;

    // Rows of both of the client's tables of arena buildings.
    private const uint Center = 1, Gate = 2, BrokenGate = 3, Fort = 7, Depot = 8;

    /// <summary>
    /// Each read makes a new object, so entries do not share one that could be altered through
    /// another.
    /// </summary>
    public static OwnerGuildInfo PlayerGuild => new() { guildid = PlayerSide };

    public static Board Create(Player player, MapKind map, uint now)
    {
        var board = new Board(Size, home: new Tile(11, 11));
        var enemyHome = new Tile(21, 20);
        var depot = new Tile(15, 19);
        var enemyGuild = new OwnerGuildInfo { guildid = EnemySide };
        Account account = player.Account;
        var own = new SEntryHome { charid = player.Id, name = account.Name, homelvl = account.Level, nationality = 1 };
        board.Place(SceneEntryType_Home, board.Home, new() { home = own, ownerguild = PlayerGuild });
        var enemy = new SEntryHome { charid = EnemyId, name = "Ragnar", homelvl = 21, nationality = 3 };
        board.Place(SceneEntryType_Home, enemyHome, new() { home = enemy, ownerguild = enemyGuild });
        // Only the guild arena gets further homes; in the other one the player and Ragnar stand
        // alone.
        if (map == MapKind.GuildArena)
            PlaceGuildMembers(board);

        Place(SceneEntryType_MobaCenter, new(15, 15), new() { buidingid = Center }, Shape.ThreeByThree);
        Place(SceneEntryType_MobaGate, new(14, 10), new() { buidingid = Gate, hasShield = true, shieldEndTime = now + ShieldSeconds });
        Place(SceneEntryType_MobaGate, new(10, 14), new() { buidingid = BrokenGate, broken = true });
        Place(SceneEntryType_MobaFort, new(19, 14), new() { buidingid = Fort, ownerTeam = EnemySide, rulingTeam = EnemySide });
        Place(SceneEntryType_MobaSmallBuild, depot, new() { buidingid = Depot });

        // Plan looks up what stands on the target tile and copies its id, type and shape into the
        // march, so the center must already be placed. It leaves the sender's fields unset, and
        // they are filled in next.
        SEntryPathInfo march = board.Plan(TeamMoveType.TeamMoveType_MobaGarrisonBuild, enemyHome, new Tile(15, 15), now);
        (march.charid, march.charname, march.ownerguild) = (EnemyId, enemy.name, enemyGuild);
        board.Send(new March(march) { Repeats = true });
        // Placing and sending have marked blocks as changed. Discarding those marks lets the first
        // real TakeChanges report only what happens after the creation.
        board.TakeChanges();
        return board;

        void Place(SceneEntryType kind, Tile tile, SEntryMobaBuild building, Shape shape = Shape.TwoByTwo) =>
            board.Place(kind, tile, new() { mobaBuild = building }, shape);
    }

    /// <summary>There are no fights: who arrives, rules.</summary>
    public static void Capture(Board board, SEntryData entry, Player player)
    {
        if (entry.mobaBuild is not { } building)
            return;
        // The former garrison is replaced, not joined: whatever it held, one entry with the
        // player's id remains. The owner team stays as it was.
        building.rulingTeam = PlayerSide;
        building.garrisons.Clear();
        building.garrisons.Add(new GarrisonData { charid = player.Id });
        board.MarkChanged(entry);
    }

    /// <summary>
    /// Isolde and Morwen have the same ids, names and levels as in HomeRegion, so a change to
    /// either belongs in both places. Ids must also differ from Ragnar's 12.
    /// </summary>
    private static void PlaceGuildMembers(Board board)
    {
        Place(new(8, 11), PlayerSide, new() { charid = 11, name = "Isolde", homelvl = 24, nationality = 2 });
        Place(new(11, 8), PlayerSide, new() { charid = 17, name = "Aldric", homelvl = 9, nationality = 4 });
        Place(new(19, 22), EnemySide, new() { charid = 13, name = "Morwen", homelvl = 6, nationality = 3 });
        Place(new(23, 18), EnemySide, new() { charid = 18, name = "Sigrun", homelvl = 17, nationality = 3 });

        void Place(Tile tile, uint side, SEntryHome home) =>
            board.Place(SceneEntryType_Home, tile, new() { home = home, ownerguild = new() { guildid = side } });
    }
}
