using System.Runtime.CompilerServices;
using ContentTool.Map;
using static ProtoMsg.SceneEntryType;

namespace LocalServer;

/// <summary>Makes the world, the same each time: the home region, and guilds, homes, fields and monsters scattered over the rest.</summary>
internal sealed class SeededWorld
{
    private const int Seed = 13;
    private const int Entries = 5500, CrowdedEntries = 6500, CrowdedMarches = 150;
    private const uint FirstStrangerId = 100_000;

    // The client's tables have a row for each level up to these.
    private const int TopHomeLevel = 30, TopFieldLevel = 5, TopMonsterLevel = 10;

    private static readonly string[] names =
    [
        "Alwin", "Bertil", "Cora", "Doran", "Elsbeth", "Falk", "Greta", "Hakon",
        "Ilse", "Jorund", "Katla", "Lorcan", "Maren", "Nils", "Oda", "Piet",
    ];

    private static readonly (Guild Guild, Tile Middle, int Radius)[] farGuilds =
    [
        (new(3, "Sun Riders", "SUN", 30504), new(180, 170), 24),
        (new(4, "Night Owls", "OWL", 10404), new(72, 272), 19),
        (new(5, "Blue Herons", "HRN", 20301), new(220, 70), 22),
        (new(6, "Sea Wolves", "SEA", 30602), new(262, 276), 26),
    ];

    private static bool isPrepared;

    private readonly Board board = new(Tile.WorldSize, HomeRegion.Home);
    private readonly Random random = new(Seed);

    private SeededWorld()
    {
    }

    /// <summary>Lays out the obstacles in the background, once: the first look at the map would wait half a second for that.</summary>
    public static void Prepare()
    {
        // On a thread of its own, since the pool's threads serve the sockets.
        if (!Interlocked.Exchange(ref isPrepared, true))
            new Thread(static () => RuntimeHelpers.RunClassConstructor(typeof(ObstacleLayout).TypeHandle)) { IsBackground = true }.Start();
    }

    public static Board Create(Player player, uint now, bool isCrowded)
    {
        var world = new SeededWorld();
        new HomeRegion(world.board, player, now).Build();
        foreach ((Guild guild, Tile middle, int radius) in farGuilds)
            world.ClaimAround(guild, middle, radius);
        world.Scatter(isCrowded ? CrowdedEntries : Entries);
        if (isCrowded)
            world.SendCrowd(now);
        world.board.TakeChanges();
        return world.board;
    }

    public static bool IsObstacle(Tile tile) => ObstacleLayout.Blocks(tile.X, tile.Y);

    /// <summary>Territory grows in squares around buildings, so a large one is many of those.</summary>
    private void ClaimAround(Guild guild, Tile middle, int radius)
    {
        board.Claim(guild, middle.Square(-radius / 2, radius / 2));
        for (int i = 0; i < radius; i++)
            board.Claim(guild, Near(middle, radius * 2 / 3).Square(-radius / 3, radius / 3));
    }

    private Tile Near(Tile middle, int reach) => middle.Offset(random.Next(-reach, reach + 1), random.Next(-reach, reach + 1));

    private void Scatter(int total)
    {
        for (int count = board.Entries.Count(); count < total;)
        {
            var tile = new Tile(random.Next(Tile.WorldSize), random.Next(Tile.WorldSize));
            // A free tile between neighbours keeps their labels apart.
            if (HomeRegion.Contains(tile) || IsObstacle(tile) || tile.Square(-1, 1).Any(near => board.At(near) is not null))
                continue;
            PlaceAny(tile, (uint)count++);
        }
    }

    private void PlaceAny(Tile tile, uint number)
    {
        Guild? guild = board.Territory.GetValueOrDefault(tile);
        int roll = random.Next(100);
        if (roll < (guild is null ? 15 : 55))
            board.Place(SceneEntryType_Home, tile, new() { home = NewStranger(number, guild), ownerguild = guild?.Describe() });
        else if (roll < 75)
            board.Place(SceneEntryType_ResFood + random.Next(4), tile, new() { res = new() { level = Level(TopFieldLevel) } });
        else
            board.Place(SceneEntryType_Monster, tile, new() { monster = new() { level = Level(TopMonsterLevel), numMax = 500 } });
    }

    private SEntryHome NewStranger(uint number, Guild? guild) => new()
    {
        charid = FirstStrangerId + number,
        name = names[random.Next(names.Length)],
        homelvl = Level(TopHomeLevel),
        guildId = guild?.Id ?? 0,
        hasShield = random.Next(8) == 0,
        nationality = Level(4),
    };

    private uint Level(int top) => (uint)random.Next(1, top + 1);

    private void SendCrowd(uint now)
    {
        while (board.Marches.Count < CrowdedMarches)
        {
            SEntryPathInfo march = board.Plan(TeamMoveType.TeamMoveType_Camp, Near(board.Home, 20), Near(board.Home, 20), now);
            (march.charid, march.charname) = (FirstStrangerId + march.pathId, names[random.Next(names.Length)]);
            board.Send(new March(march) { Repeats = true });
        }
    }
}
