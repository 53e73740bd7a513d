/*
 * Answers map requests from the Board that belongs to the asking player's Traveller. The
 * constructor registers one method for each request type, and the methods reach the board through
 * TravellerOf, which creates the traveller on first use. Asking for entries marks the world as
 * watched, closing the map or losing the connection clears that, and Tick drives the travellers
 * between requests. Build calls the board's writing methods directly: it checks the site, places
 * the entry, then claims the land around it.
 */
namespace LocalServer;

/// <summary>The world map: its blocks, marches and guild buildings. There are no armies, costs or fights.</summary>
public sealed class MapService : Service
{
    /// <summary>Tiles around a new guild building that become the guild's.</summary>
    private const int TerritoryReach = 2;

    /// <summary>
    /// Filled on demand by TravellerOf and not emptied here, so a traveller outlives a disconnect
    /// and a returning player finds the same one.
    /// </summary>
    private readonly Dictionary<Player, Traveller> travellers = [];

    public MapService(Zone zone) : base(zone)
    {
        Handle<SceneBaseInfoRequest>(GetBaseInfo);
        Handle<PosISceneEntrysInfoRequest>(GetEntries);
        Handle<SceneMapPathInfoV2Request>(GetMarches);
        Handle<SceneMapGuildFieldRequest>(GetTerritory);
        Handle<SceneMapWorldFieldRequest>(GetOverview);
        Handle<MsgArmySetoutStarRequest>(SetOut);
        Handle<MsgCreateGuildBuildingRequest>(Build);
        Handle<SceneMapCloseRequest>(Close);
    }

    public Traveller TravellerOf(Player player)
    {
        if (!travellers.TryGetValue(player, out Traveller? traveller))
            travellers[player] = traveller = new Traveller(player, Zone);
        return traveller;
    }

    public override void Tick(DateTimeOffset now)
    {
        // The time is not handed on. A traveller's Tick must not lead to TravellerOf for a player
        // who has none yet, because adding to the dictionary during this loop makes the
        // enumeration throw.
        foreach (Traveller traveller in travellers.Values)
            traveller.Tick();
    }

    public override void OnSignedIn(Player player, bool isReconnect) => SeededWorld.Prepare();

    /// <summary>A client that comes back opens its map again.</summary>
    public override void OnDisconnected(Player player) => travellers.GetValueOrDefault(player)?.Watching = null;

    private static RequestCode CheckSite(Board world, Tile[] site)
    {
        // Contains is tested for the whole site first, so the obstacle and entry lookups only see
        // tiles on the board. One bad tile refuses the site, whoever owns the land.
        if (!site.All(world.Contains) || site.Any(tile => SeededWorld.IsObstacle(tile) || world.At(tile) is not null))
            return RequestCode.Code_SceneMap_GuildBuildPosIllegal;
        // A tile without an owner yields null and fails just as a rival's does: three tiles on the
        // guild's land and one outside give Code_SceneMap_GuildBuildOutBuildField.
        return site.All(tile => world.Territory.GetValueOrDefault(tile) == Guild.OfPlayer)
            ? RequestCode.Code_OK
            : RequestCode.Code_SceneMap_GuildBuildOutBuildField;
    }

    private Board WorldOf(Player player) => TravellerOf(player).World;

    private SceneBaseInfoResponse GetBaseInfo(Player player, SceneBaseInfoRequest request) => new()
    {
        mapinfo = new MapInfo { mapId = Zone.Id, mapName = Zone.Name, mapWide = Tile.WorldSize, mapLength = Tile.WorldSize },
        mypos = WorldOf(player).Home.Position,
    };

    private PosISceneEntrysInfoResponse GetEntries(Player player, PosISceneEntrysInfoRequest request)
    {
        // This request is what starts the watching; the requests for marches and territory leave
        // it as it is.
        TravellerOf(player).Watching = MapKind.World;
        var response = new PosISceneEntrysInfoResponse();
        // A block named twice is answered once, and a block with nothing in it still gets its
        // item, with an empty list.
        foreach (uint block in request.posi.Distinct())
        {
            var listed = new PosIEntrysInfo { posI = block };
            listed.entrys.AddRange(WorldOf(player).EntriesIn(block));
            response.entry.Add(listed);
        }
        return response;
    }

    private SceneMapPathInfoV2Response GetMarches(Player player, SceneMapPathInfoV2Request request)
    {
        var response = new SceneMapPathInfoV2Response();
        // A march that crosses several of the asked blocks is listed once in path, and its data
        // item names those blocks. If it crosses blocks 4, 5 and 6 and the client asks for 5, 6
        // and 9, the item holds 5 and 6.
        foreach (March march in WorldOf(player).Marches.Where(march => march.Blocks.Overlaps(request.posi)))
        {
            var crossing = new SceneMapPathInfoV2Response.Data { pathid = march.Info.pathId };
            crossing.posi.AddRange(request.posi.Intersect(march.Blocks));
            response.data.Add(crossing);
            response.path.Add(march.Info);
        }
        return response;
    }

    private SceneMapGuildFieldResponse GetTerritory(Player player, SceneMapGuildFieldRequest request)
    {
        HashSet<uint> asked = [.. request.posi];
        var response = new SceneMapGuildFieldResponse();
        // The client asks by half-block but is answered by guild, with single tiles. Land without
        // an owner is not in Territory, so a half-block of such land adds nothing.
        foreach (var tiles in WorldOf(player).Territory.Where(tile => asked.Contains(tile.Key.HalfBlock)).GroupBy(static tile => tile.Value))
        {
            Guild guild = tiles.Key;
            var field =
                new MapGuildBlock { guildid = guild.Id, guildname = guild.Name, guildbanner = guild.Banner, guildbadge = guild.Badge };
            field.pos.AddRange(tiles.Select(static tile => tile.Key.Position));
            response.fields.Add(field);
        }
        return response;
    }

    /// <summary>Each half-block goes to the guild that has most of it.</summary>
    private SceneMapWorldFieldResponse GetOverview(Player player, SceneMapWorldFieldRequest request)
    {
        var response = new SceneMapWorldFieldResponse();
        // The inner grouping collects the owners of each half-block's tiles, and the outer one
        // gathers the half-blocks under the guild with the highest count. With five tiles of one
        // guild and three of another, the half-block is listed for the first only. The request's
        // content is not read.
        var rulers = WorldOf(player).Territory
            .GroupBy(static tile => tile.Key.HalfBlock, static tile => tile.Value)
            .GroupBy(static owners => owners.CountBy(static guild => guild).MaxBy(static share => share.Value).Key,
                static owners => owners.Key);
        foreach (IGrouping<Guild, uint> halfBlocks in rulers)
        {
            Guild guild = halfBlocks.Key;
            var field =
                new MapWorldField { guildid = guild.Id, guildname = guild.Name, guildbanner = guild.Banner, guildbadge = guild.Badge };
            field.posi.AddRange(halfBlocks);
            response.fields.Add(field);
        }
        return response;
    }

    /// <summary>
    /// The initializers run in order: the call that yields the code also fills march, which path
    /// then reads.
    /// </summary>
    private MsgArmySetoutStarResponse SetOut(Player player, MsgArmySetoutStarRequest request) => new()
    {
        code = (uint)TravellerOf(player).SetOut(WorldOf(player), request.pos, request.pathType, out SEntryPathInfoSave? march),
        path = march,
    };

    private MsgCreateGuildBuildingResponse Build(Player player, MsgCreateGuildBuildingRequest request)
    {
        if (request.buildId != HomeRegion.GuildHall || request.pos is null)
            return new() { code = (uint)RequestCode.Code_SceneMap_GuildBuildCannotBuild };
        Board world = WorldOf(player);
        var tile = Tile.Of(request.pos);
        // This has to come before Place, which throws on a taken tile. The footprint is the asked
        // tile and its neighbours at +1 on either axis, four tiles in all.
        if (CheckSite(world, [.. Board.Footprint(tile, Shape.TwoByTwo)]) is var code and not RequestCode.Code_OK)
            return new() { code = (uint)code };
        SEntryData entry =
            world.Place(SceneEntryType.SceneEntryType_GuildBuild, tile, HomeRegion.NewGuildBuilding(Guild.OfPlayer), Shape.TwoByTwo);
        // The building covers offsets 0 and 1, so a reach of 2 on both sides gives -2 to 3, a
        // square of 6 by 6 tiles. Claim passes over tiles that are off the board or already owned,
        // so no rival loses land.
        world.Claim(Guild.OfPlayer, tile.Square(-TerritoryReach, 1 + TerritoryReach));
        return new()
        {
            build = new GuildBuildingInfo
            {
                uid = (uint)entry.data!.uid,
                baseid = request.buildId,
                pos = request.pos,
                isCompleted = true,
            },
        };
    }

    private SceneMapCloseResponse Close(Player player, SceneMapCloseRequest request)
    {
        TravellerOf(player).Watching = null;
        return new();
    }
}
