/*
 * Fills the part of the world board around the player's home with fixed sample entries. Build runs
 * the steps in order: land first, then homes, fields, monsters and buildings, and the marches
 * last, because Patrol and Plan read the entries at both ends of a march. Positions are absolute
 * tiles, and times count in seconds from the now given to the constructor. Board.Place throws when
 * two footprints share a tile, so a new entry needs free ground and Build can run only once on a
 * board.
 */
using static ProtoMsg.SceneEntryType;
using static ProtoMsg.TeamMoveType;

namespace LocalServer;

/// <summary>The land around the player's home, placed by hand: one of everything that the map can show.</summary>
internal sealed class HomeRegion(Board board, Player player, uint now)
{
    /// <summary>
    /// Also the one building id that MapService accepts when a player builds.
    /// </summary>
    public const uint GuildHall = 1;

    private const uint Hour = 3600;

    /// <summary>The row of the client's settings that names a title.</summary>
    private const uint GuildTitle = 900_001;

    /// <summary>
    /// These tiles are shared between the placing methods and, but for ironField, SendMarches, so
    /// moving one here moves both the entry and the marches that start or end there.
    /// </summary>
    private static readonly Tile mate = new(109, 201), loner = new(108, 207), rival = new(114, 202);
    private static readonly Tile ironField = new(107, 199), siegeCamp = new(108, 211), fort = new(114, 217);
    private static readonly Tile government = new(116, 212), worldCity = new(119, 221);

    /// <summary>
    /// Only the player's home and the guild's land follow this tile. The other positions and the
    /// bounds in Contains are fixed numbers and would have to be moved by hand.
    /// </summary>
    public static Tile Home { get; } = new(106, 202);

    /// <summary>Nothing is scattered here.</summary>
    public static bool Contains(Tile tile) => tile is { X: >= 98 and <= 127, Y: >= 194 and <= 224 };

    /// <summary>
    /// Makes a new entry on each call, which matters because Place writes the id and position into
    /// the object it is given. MapService uses it as well, so a player's building is complete at
    /// once.
    /// </summary>
    public static SEntryData NewGuildBuilding(Guild guild) =>
        new() { guildbuild = new SEntryGuildBuild { baseid = GuildHall, isCompleted = true }, ownerguild = guild.Describe() };

    public void Build()
    {
        ClaimTerritory();
        PlaceHomes();
        PlaceFields();
        PlaceMonsters();
        PlaceGuildBuildings();
        PlaceContestedBuildings();
        SendMarches();
    }

    private void ClaimTerritory()
    {
        // The two squares overlap, and Claim skips tiles that already have an owner. The first
        // covers columns 103 to 109 and rows 199 to 205, and the second adds only column 110 in
        // rows 200 to 204.
        board.Claim(Guild.OfPlayer, Home.Square(-3, 3).Concat(Home.Offset(2, 0).Square(-2, 2)));
        // This land starts at column 112, which leaves column 111 between the guilds without an
        // owner.
        board.Claim(Guild.Rival, new Tile(115, 203).Square(-3, 3).Concat(new Tile(118, 205).Square(-2, 2)));
    }

    private void PlaceHomes()
    {
        PlaceHome(Home, Guild.OfPlayer,
            new() { charid = player.Id, name = player.Account.Name, homelvl = player.Account.Level, militaryRankId = 2, nationality = 1 });
        PlaceHome(mate, Guild.OfPlayer,
            new() { charid = 11, name = "Isolde", homelvl = 24, officialId = 1, hasShield = true, nationality = 2 });
        PlaceHome(rival, Guild.Rival,
            new() { charid = 12, name = "Ragnar", homelvl = 21, guildOfficialId = 1, guildtitle = GuildTitle, nationality = 3 });
        PlaceHome(new(117, 205), Guild.Rival,
            new() { charid = 13, name = "Morwen", homelvl = 6, status = 1, statusTime = now + 24 * Hour, nationality = 3 });
        // The captive has the id and name of Morwen, whose home is placed just above, and is held
        // in Tobin's home. Keep the two in step.
        var captive = new SEntryPrisoner.PrisonerInfo { id = 13, name = "Morwen", offerReward = { new Param { id = 1, value = 500 } } };
        PlaceHome(loner, null,
            new() { charid = 14, name = "Tobin", homelvl = 9, skin = 1, prisoner = new() { info = { captive } }, nationality = 4 });
        // On both sides of the line where the world begins again.
        PlaceHome(new(3, 200), null, new() { charid = 15, name = "Westmark", homelvl = 15, nationality = 2 });
        PlaceHome(new(348, 200), null, new() { charid = 16, name = "Eastmark", homelvl = 22, nationality = 4 });
    }

    private void PlaceHome(Tile tile, Guild? guild, SEntryHome home)
    {
        // The guild is stored twice, as an id in the home and as a full record on the entry.
        // Setting both here keeps them equal; without a guild they are 0 and null.
        home.guildId = guild?.Id ?? 0;
        board.Place(SceneEntryType_Home, tile, new() { home = home, ownerguild = guild?.Describe() });
    }

    private void PlaceFields()
    {
        // The same object goes to three of the entries below, so it should not be altered for one
        // of them.
        OwnerGuildInfo guild = Guild.OfPlayer.Describe();
        var gathered = new SEntryResource
        {
            level = 3,
            owner = player.Id,
            ownername = player.Account.Name,
            takestarttime = now,
            taketime = 8 * Hour,
        };
        board.Place(SceneEntryType_ResFood, new(104, 203), new() { res = gathered, ownerguild = guild });
        board.Place(SceneEntryType_ResIron, ironField, new() { res = new() { level = 2 } });
        board.Place(SceneEntryType_ResOil, new(103, 200), new() { res = new() { level = 4 } });
        board.Place(SceneEntryType_ResElec, new(104, 207), new() { res = new() { level = 1 } });
        board.Place(SceneEntryType_Barrack, new(100, 202), new() { barrack = new() { owner = 11, name = "Isolde" }, ownerguild = guild });
        var occupied = new SEntryOccupy { owner = player.Id, ownername = player.Account.Name, starttime = now, totaltime = 4 * Hour };
        board.Place(SceneEntryType_Occupy, new(102, 197), new() { occupy = occupied, ownerguild = guild });
    }

    private void PlaceMonsters()
    {
        // The one monster here with losses: 300 of 800 are dead.
        board.Place(SceneEntryType_Monster, new(112, 207), new() { monster = new() { level = 5, numMax = 800, numDead = 300 } });
        board.Place(SceneEntryType_EliteMonster, new(111, 210), new() { elite = new() { type = 1, level = 1 } });
        board.Place(SceneEntryType_WorldMonster, new(103, 213), new() { monster = new() { level = 1000, numMax = 5000 } });
        // The three entries of this type differ by what their monster record contains: nothing
        // more, a digMon or a guildMon.
        board.Place(SceneEntryType_ActMonster, new(99, 205), new() { monster = new() { level = 1, numMax = 400 } });
        board.Place(SceneEntryType_ActMonster, new(106, 196),
            new() { monster = new() { level = 1, numMax = 400, digMon = new() { monsterBaseId = 1 } } });
        var ofGuild = new SEntryMonster { level = 1, numMax = 9000, guildMon = new() { guildMonster = true, guildMonsterState = 1 } };
        board.Place(SceneEntryType_ActMonster, new(104, 210), new() { monster = ofGuild }, Shape.TwoByTwo);
        // The entry has no details of its own, yet it must exist: the siege march starts here, and
        // Patrol needs an entry on its first tile.
        board.Place(SceneEntryType_SiegeMonster, siegeCamp, new(), Shape.TwoByTwo);
    }

    private void PlaceGuildBuildings()
    {
        SEntryData own = NewGuildBuilding(Guild.OfPlayer);
        (own.guildbuild!.hasSelfArmy, own.guildbuild.selfSpeed, own.guildbuild.nowTime, own.guildbuild.selfTakeTime) =
            (true, 10, now, 6 * Hour);
        // Placed without the site check of MapService, but still on the guild's own land: it
        // covers columns 108 and 109 and rows 204 and 205, up to the corner of the first claimed
        // square.
        board.Place(SceneEntryType_GuildBuild, new(108, 204), own, Shape.TwoByTwo);
        board.Place(SceneEntryType_GuildBuild, new(116, 201), NewGuildBuilding(Guild.Rival), Shape.TwoByTwo);
        board.Place(SceneEntryType_GuildTrainField, new(105, 205), new() { ownerguild = Guild.OfPlayer.Describe() });
    }

    private void PlaceContestedBuildings()
    {
        // The contest opens three hours from now and lasts six.
        var seat = new GovernmentData { contendStartTime = now + 3 * Hour, contendEndTime = now + 9 * Hour };
        PlaceCenter(SceneEntryType_Govt, government, new() { government = seat, nationality = 1 });
        PlaceCenter(SceneEntryType_Turret, new(119, 209), new() { turret = new() { subType = 1, strategy = 1 }, hasShield = true },
            Shape.TwoByTwo);
        PlaceCenter(SceneEntryType_Stronghold, new(121, 216),
            new() { stronghold = new() { subtype = 1, available = true }, nationality = 3 });
        PlaceCenter(SceneEntryType_Stronghold, new(109, 219), new() { stronghold = new() { subtype = 1 } });
        PlaceCenter(SceneEntryType_Fortress, new(125, 210), new() { fortress = new() { subtype = 1, available = true }, nationality = 2 });
        // The fort and the world city have records of their own instead of a centerBuild, so they
        // do not go through PlaceCenter.
        board.Place(SceneEntryType_Fort, fort, new() { fort = new() { subType = 1 } }, Shape.ThreeByThree);
        board.Place(SceneEntryType_WorldCity, worldCity, new() { worldCity = new() { cityId = 1 } }, Shape.ThreeByThree);
    }

    /// <summary>
    /// The tile is the middle of a 3 by 3 building, but the lowest corner of a 2 by 2 one such as
    /// the turret.
    /// </summary>
    private void PlaceCenter(SceneEntryType kind, Tile tile, SEntryCenterBuild building, Shape shape = Shape.ThreeByThree) =>
        board.Place(kind, tile, new() { centerBuild = building }, shape);

    private void SendMarches()
    {
        // The plain coordinates repeat those of other methods: (104, 207) is the ResElec field and
        // (117, 205) is Morwen's home. If only the field moved, the march would go to a bare tile
        // with target id 0; if only the home moved, Patrol would fail on a null origin.
        Patrol(TeamMoveType_ResTake, mate, new(104, 207));
        Patrol(TeamMoveType_GatherCall, rival, government).fortTitle = 1;
        Patrol(TeamMoveType_AttackPlayer, new(117, 205), loner);
        Patrol(TeamMoveType_ReconPlayer, loner, fort);
        Patrol(TeamMoveType_ClimbPvP, rival, worldCity);
        // The camp has no home, so Patrol leaves the name empty and it is set here. Plan took the
        // shape from the target, a home of one tile, and the camp's own 2 by 2 replaces it.
        SEntryPathInfo siege = Patrol(TeamMoveType_MonsterSiege, siegeCamp, rival);
        (siege.charname, siege.planeType, siege.posblockid) = ("1", (uint)PathPlaneType.PathPlaneType_SiegeNomal, (uint)Shape.TwoByTwo);
    }

    /// <summary>A march of whoever lives on the first tile, which goes and returns for ever, at half of a player's speed.</summary>
    private SEntryPathInfo Patrol(TeamMoveType type, Tile from, Tile to)
    {
        // There must be an entry on the first tile, though it need not be a home: without one, the
        // id is 0 and the name is empty.
        SEntryData origin = board.At(from)!;
        SEntryPathInfo march = board.Plan(type, from, to, now);
        (march.charid, march.charname, march.govtOfficial) =
            (origin.home?.charid ?? 0, origin.home?.name ?? "", origin.home?.officialId ?? 0);
        (march.ownerguild, march.time) = (origin.ownerguild, march.time * 2);
        board.Send(new March(march) { Repeats = true });
        return march;
    }
}
