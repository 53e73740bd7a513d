/*
 * Answers two families of arena messages from one state, the Arena of the player's Traveller in
 * MapService. Entering and quitting change that state; the other requests read it. The handlers of
 * a pair differ only in their message types and share ListEntries, ListMarches and the private
 * SetOut with an out parameter. A player has to enter before the main data, entries or marches are
 * given out; until then the code is NotInArena.
 */
namespace LocalServer;

/// <summary>The arena and the guild arena: the same small map under two sets of messages. Each is always sent whole.</summary>
public sealed class ArenaService : Service
{
    /// <summary>
    /// Main data, entries and marches all answer with this when Traveller.Arena is null. Success is
    /// code 0.
    /// </summary>
    private const uint NotInArena = (uint)RequestCode.Code_SceneMap_HomeNotCreate;

    public ArenaService(Zone zone) : base(zone)
    {
        // The lambda only picks the kind of map and the type of the response; Enter hands the same
        // response object back.
        Handle<MsgMobaEnterRequest>((player, _) => Enter(player, MapKind.Arena, new MsgMobaEnterResponse()));
        Handle<MsgMobaClientMainDataRequest>(GetMainData);
        Handle<MsgMobaSceneEntrysInfoRequest>(GetEntries);
        Handle<MsgMobaSceneMapPathsInfoRequest>(GetMarches);
        Handle<MsgMobaArmySetoutStarRequest>(SetOut);

        Handle<GuildMobaEnterMapRequest>((player, _) => Enter(player, MapKind.GuildArena, new GuildMobaEnterMapResponse()));
        Handle<GuildMobaClientMainDataRequest>(GetMainData);
        Handle<GuildMobaSceneEntrysInfoRequest>(GetEntries);
        Handle<GuildMobaSceneMapPathsInfoRequest>(GetMarches);
        Handle<GuildMobaArmySetoutStarRequest>(SetOut);
        // Only the guild messages have a quit request here. LeaveArena takes no kind, since a
        // traveller has a single Arena.
        Handle<GuildMobaQuitMapRequest>(Quit);
    }

    /// <summary>
    /// Looked up at each call and not in the constructor, so this service can be built without
    /// MapService being there yet.
    /// </summary>
    private Traveller TravellerOf(Player player) => Zone.Get<MapService>().TravellerOf(player);

    private Contract Enter(Player player, MapKind kind, Contract response)
    {
        TravellerOf(player).EnterArena(kind);
        return response;
    }

    private GuildMobaQuitMapResponse Quit(Player player, GuildMobaQuitMapRequest request)
    {
        TravellerOf(player).LeaveArena();
        return new();
    }

    private MsgMobaClientMainDataResponse GetMainData(Player player, MsgMobaClientMainDataRequest request) =>
        TravellerOf(player).Arena is { } arena
            ? new() { charId = player.Id, charName = player.Account.Name, pos = arena.Home.Position, team = Arena.PlayerSide }
            : new() { code = NotInArena };

    private GuildMobaClientMainDataResponse GetMainData(Player player, GuildMobaClientMainDataRequest request) =>
        TravellerOf(player).Arena is { } arena
            ? new() { charId = player.Id, charName = player.Account.Name, pos = arena.Home.Position, team = Arena.PlayerSide }
            : new() { code = NotInArena };

    private MsgMobaSceneEntrysInfoResponse GetEntries(Player player, MsgMobaSceneEntrysInfoRequest request)
    {
        // The response is made first because ListEntries fills its list in place and returns just
        // the code. On a refusal the list stays empty.
        var response = new MsgMobaSceneEntrysInfoResponse();
        response.code = ListEntries(player, MapKind.Arena, response.entrys);
        return response;
    }

    private GuildMobaSceneEntrysInfoResponse GetEntries(Player player, GuildMobaSceneEntrysInfoRequest request)
    {
        var response = new GuildMobaSceneEntrysInfoResponse();
        response.code = ListEntries(player, MapKind.GuildArena, response.entrys);
        return response;
    }

    private MsgMobaSceneMapPathsInfoResponse GetMarches(Player player, MsgMobaSceneMapPathsInfoRequest request)
    {
        var response = new MsgMobaSceneMapPathsInfoResponse();
        response.code = ListMarches(player, response.paths);
        return response;
    }

    private GuildMobaSceneMapPathsInfoResponse GetMarches(Player player, GuildMobaSceneMapPathsInfoRequest request)
    {
        var response = new GuildMobaSceneMapPathsInfoResponse();
        response.code = ListMarches(player, response.paths);
        return response;
    }

    /// <summary>
    /// Initialisers run in the order they are written: the call for the code sets march, and only
    /// then can path take it.
    /// </summary>
    private MsgMobaArmySetoutStarResponse SetOut(Player player, MsgMobaArmySetoutStarRequest request) =>
        new() { code = SetOut(player, request.pos, request.pathType, out SEntryPathInfoSave? march), path = march };

    private GuildMobaArmySetoutStarResponse SetOut(Player player, GuildMobaArmySetoutStarRequest request) =>
        new() { code = SetOut(player, request.pos, request.pathType, out SEntryPathInfoSave? march), path = march };

    /// <summary>
    /// Turns the traveller's result into the number that goes into the response. The arena is
    /// passed on even when it is null, so the answer for a player outside an arena is left to
    /// Traveller.SetOut.
    /// </summary>
    private uint SetOut(Player player, Position? target, uint type, out SEntryPathInfoSave? march) =>
        (uint)TravellerOf(player).SetOut(TravellerOf(player).Arena, target, type, out march);

    /// <summary>Who asks for the entries is shown this arena, and gets its pushes from now on.</summary>
    private uint ListEntries(Player player, MapKind kind, List<SEntryData> entries)
    {
        if (TravellerOf(player) is not { Arena: { } arena } traveller)
            return NotInArena;
        // Set only after the arena is found, so a refused request leaves what the player was
        // watching unchanged.
        traveller.Watching = kind;
        entries.AddRange(arena.Entries);
        return 0;
    }

    /// <summary>
    /// Takes no kind and leaves Watching alone, unlike ListEntries: asking for the marches alone
    /// doesn't subscribe a player to pushes.
    /// </summary>
    private uint ListMarches(Player player, List<SEntryPathInfo> marches)
    {
        if (TravellerOf(player).Arena is not { } arena)
            return NotInArena;
        marches.AddRange(arena.Marches.Select(static march => march.Info));
        return 0;
    }
}
