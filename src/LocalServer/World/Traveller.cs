namespace LocalServer;

/// <summary>A player on the maps. Each has a copy of the world, with their home at the same place, until the server stops.</summary>
public sealed class Traveller(Player player, Zone zone)
{
    private Board? world;

    public Player Player => player;

    public Board World => world ??= SeededWorld.Create(player, zone.Seconds, zone.Options.HasCrowdedWorld);

    /// <summary>Recreated at each entry.</summary>
    public Board? Arena { get; private set; }

    /// <summary>The map that the client shows, whose changes are pushed.</summary>
    public MapKind? Watching { get; set; }

    public void EnterArena(MapKind kind) => Arena = LocalServer.Arena.Create(player, kind, zone.Seconds);

    public void LeaveArena() => Arena = null;

    /// <summary>Sends a march of the player's from home.</summary>
    public RequestCode SetOut(Board? board, Position? target, uint type, out SEntryPathInfoSave? started)
    {
        started = null;
        if (board is null || target is null || !board.Contains(Tile.Of(target)) || Tile.Of(target) == board.Home)
            return RequestCode.Code_SceneMap_TargetPosIllegal;
        var tile = Tile.Of(target);
        if (board != Arena && SeededWorld.IsObstacle(tile))
            return RequestCode.Code_SceneMap_TargetBlock;
        SEntryPathInfo march = board.Plan((TeamMoveType)type, board.Home, tile, zone.Seconds);
        SEntryData home = board.At(board.Home)!;
        (march.charid, march.charname, march.militaryRankId, march.ownerguild) =
            (player.Id, player.Account.Name, home.home!.militaryRankId, home.ownerguild);
        SEntryData? captured = type == (uint)TeamMoveType.TeamMoveType_MobaAtkBuild ? board.At(tile) : null;
        board.Send(new March(march) { OnArrival = captured is null ? null : () => LocalServer.Arena.Capture(board, captured, player) });
        started = new SEntryPathInfoSave { se = march };
        return RequestCode.Code_OK;
    }

    /// <summary>Moves the marches on all maps, and pushes what has changed on the one that is shown.</summary>
    public void Tick()
    {
        var worldChanges = Advance(world);
        var arenaChanges = Advance(Arena);
        var changes = Watching is null ? [] : Watching == MapKind.World ? worldChanges : arenaChanges;
        if (changes.Length == 0)
            return;
        uint all = changes.Aggregate(0u, static (bits, change) => bits | (uint)change.Value);
        player.Push(Watching switch
        {
            MapKind.Arena => new MsgMobaSceneMapEventPush { freshType = all },
            MapKind.GuildArena => new GuildMobaSceneMapEventPush { freshType = all },
            _ => Describe(changes),
        });
    }

    private KeyValuePair<uint, MapFreshType>[] Advance(Board? board)
    {
        board?.Advance(zone.Seconds);
        return board?.TakeChanges() ?? [];
    }

    private static SceneMapEventPush Describe(KeyValuePair<uint, MapFreshType>[] changes)
    {
        var push = new SceneMapEventPush();
        push.data.AddRange(changes.Select(static change =>
            new SceneMapEventPush.Data { posi = change.Key, freshtype = (uint)change.Value }));
        return push;
    }
}
