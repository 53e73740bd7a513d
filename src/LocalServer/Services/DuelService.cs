/*
 * Pairs players for duels and routes their requests to the Duel they are in. Match puts a player
 * into a single waiting slot or starts a duel with whoever is there; Tick starts one without a
 * second player when the wait gets too long. The running list holds the duels that still need
 * ticks, while the dictionary finds a player's duel, even a finished one. Requests that don't fit
 * the duel's state get OutOfTurn. Withdraw is the common way out for a new match, a cancellation
 * and a lost connection.
 */
using static ProtoMsg.PvPBattleState;

namespace LocalServer;

/// <summary>Finds each player an opponent, and passes their requests on to their <see cref="Duel"/>.</summary>
public sealed class DuelService : Service
{
    private const uint BattleId = 6001;
    private const uint OutOfTurn = (uint)RequestCode.Code_System_PvPBattle_RuningError;

    private readonly Level level = new("duel01", isZipped: true);
    private readonly List<Duel> running = [];

    /// <summary>Each player's last duel. It stays when it is over, for a result that is fetched after a reconnect.</summary>
    private readonly Dictionary<Player, Duel> duels = [];

    /// <summary>
    /// One slot is enough, since Enqueue pairs the next player with this one at once. Null means
    /// that nobody waits.
    /// </summary>
    private (Player Player, DateTimeOffset Since)? waiting;
    /// <summary>
    /// Begin raises it before use, so the first duel gets 1.
    /// </summary>
    private uint lastUid;

    public DuelService(Zone zone) : base(zone)
    {
        Handle<MsgBattlePvPGetCurrentBattleRequest>(GetCurrent);
        Handle<MsgBattlePvPBattleMatchRequest>(Match);
        Handle<MsgBattlePvPBattleMatchCancelRequest>(Cancel);
        Handle<MsgBattlePvPBattleDataRequest>(GetData);
        Handle<MsgBattlePvPBattleReadyRequest>((player, _) =>
            new MsgBattlePvPBattleReadyReponse { code = Reach(player, PvPBattleState_AllReady) });
        Handle<MsgBattlePvPSetingBattleConfirmRequest>((player, _) =>
            new MsgBattlePvPSetingBattleConfirmReponse { code = Reach(player, PvPBattleState_HeroSet) });
        Handle<MsgBattlePvPStartRequest>(Start);
        // Nobody is shown how far the other has loaded.
        Handle<MsgBattlePvPClientLoadProgressRequest>(static (_, _) => null);
        Handle<MsgBattlePvPBattleClientLoadedRequest>((player, _) =>
            new MsgBattlePvPBattleClientLoadedReponse { code = Reach(player, PvPBattleState_ClientLoaded) });
        Handle<MsgBattlePvPUserOperationsRequest>(Submit);
        Handle<MsgBattlePvPCheckEndRequest>(CheckEnd);
        Handle<MsgBattlePvPEndRequest>(GetResult);
        Handle<MsgBattlePvPUserSurrenderRequest>(Surrender);
    }

    /// <summary>How long a player waits for another before the server plays.</summary>
    public static TimeSpan WaitForPlayer { get; } = TimeSpan.FromSeconds(10);

    public override void Tick(DateTimeOffset now)
    {
        // The pattern doesn't match null, so an empty slot is skipped. A player who has waited
        // since 12:00:00 gets a duel at the first tick from 12:00:10 on, and the loop below
        // already ticks that duel.
        if (waiting is var (alone, since) && now - since >= WaitForPlayer)
            Begin(alone, null);
        foreach (Duel duel in running)
            duel.Tick(now);
        // Done after the loop, because changing a list while foreach walks it throws. The entries
        // in the dictionary stay, so results can still be fetched.
        running.RemoveAll(static duel => duel.IsOver);
    }

    /// <summary>The turns that a player misses are lost, so there is no way back into a battle.</summary>
    public override void OnDisconnected(Player player) => Withdraw(player);

    /// <summary>The two names are the lines of the battle's name; the server has none.</summary>
    private static BattleDataInfo Describe(Duel duel)
    {
        // Join writes a null name as an empty string, so the line break is there even without a
        // second player.
        string names = string.Join('\n', duel.Sides.Select(static side => side.Player?.Account.Name));
        var users = new PvPUserInfoList();
        users.users.AddRange(duel.Sides.Select(static side => new PvPUserInfo { charid = side.CharId, team = side.Team }));
        return new() { battle = new() { battleUid = duel.Uid, battlename = names, mapid = BattleId }, users = users };
    }

    /// <summary>
    /// Having no duel is no error here: the response is then left at its defaults.
    /// </summary>
    private MsgBattlePvPGetCurrentBattleReponse GetCurrent(Player player, MsgBattlePvPGetCurrentBattleRequest request) =>
        duels.TryGetValue(player, out Duel? duel) ? new() { battleUid = duel.Uid, battleState = (uint)duel.State } : new();

    private MsgBattlePvPBattleMatchReponse Match(Player player, MsgBattlePvPBattleMatchRequest request)
    {
        // The order matters: Withdraw needs the dictionary entry to call off or forfeit an open
        // duel, and Remove then drops a duel that is over too. If calling off put the opponent
        // into an empty slot, Enqueue pairs the same two again in a new duel.
        Withdraw(player);
        duels.Remove(player);
        Enqueue(player);
        return new();
    }

    private MsgBattlePvPBattleMatchCancelReponse Cancel(Player player, MsgBattlePvPBattleMatchCancelRequest request)
    {
        Withdraw(player);
        return new();
    }

    private MsgBattlePvPBattleDataReponse GetData(Player player, MsgBattlePvPBattleDataRequest request) =>
        duels.TryGetValue(player, out Duel? duel) ? new() { battle = Describe(duel) } : new() { code = OutOfTurn };

    /// <summary>
    /// The level is handed out only in the HeroSet state and only for the duel the client names, so
    /// a request with an old id is refused.
    /// </summary>
    private MsgBattlePvPStartReponse Start(Player player, MsgBattlePvPStartRequest request) =>
        duels.GetValueOrDefault(player) is { State: PvPBattleState_HeroSet } duel && duel.Uid == request.battleUid
            ? new() { battle = Describe(duel), battleStartTime = duel.StartTime, monsterDrop = Drops.DescribeForDuels(), config = level.Config }
            : new() { code = OutOfTurn };

    private MsgBattlePvPUserOperationsReponse Submit(Player player, MsgBattlePvPUserOperationsRequest request) =>
        new() { code = duels.TryGetValue(player, out Duel? duel) ? (uint)duel.Submit(duel.SideOf(player), request.operation) : OutOfTurn };

    private MsgBattlePvPCheckEndReponse CheckEnd(Player player, MsgBattlePvPCheckEndRequest request) =>
        new() { code = duels.TryGetValue(player, out Duel? duel) && duel.Report(duel.SideOf(player), request.winTeam) ? 0 : OutOfTurn };

    /// <summary>
    /// Needs the Ending state and the matching id; a duel that ended in another state has no result
    /// to fetch here.
    /// </summary>
    private MsgBattlePvPEndReponse GetResult(Player player, MsgBattlePvPEndRequest request) =>
        duels.GetValueOrDefault(player) is { State: PvPBattleState_Ending } duel && duel.Uid == request.battleUid
            ? duel.DescribeResult(player)
            : new() { code = OutOfTurn };

    private MsgBattlePvPUserSurrenderReponse Surrender(Player player, MsgBattlePvPUserSurrenderRequest request)
    {
        // Refused without a duel, after its end, and once this side has reported a result.
        if (duels.GetValueOrDefault(player) is not { IsOver: false } duel || duel.SideOf(player).HasReported)
            return new() { code = OutOfTurn };
        // Pushed before Forfeit, so both clients hear who gave up before anything that the forfeit
        // itself may send.
        duel.PushToBoth(new MsgBattlePvPUserSurrenderPush { battleUid = duel.Uid, charid = player.Id });
        duel.Forfeit(duel.SideOf(player));
        return new() { agree = true };
    }

    /// <summary>
    /// Turns the duel's yes or no into a response code. A player without a duel is refused like one
    /// whose step the duel rejects.
    /// </summary>
    private uint Reach(Player player, PvPBattleState next) =>
        duels.TryGetValue(player, out Duel? duel) && duel.Reach(duel.SideOf(player), next) ? 0 : OutOfTurn;

    private void Enqueue(Player player)
    {
        if (waiting is var (first, _))
            Begin(first, player);
        else
            waiting = (player, Zone.Now);
    }

    private void Begin(Player first, Player? second)
    {
        // Tick would otherwise find the same player still waiting and begin another duel for them
        // each time.
        waiting = null;
        var duel = new Duel(Zone, ++lastUid, first, second);
        running.Add(duel);
        // Overwrites the player's previous duel, so each player has at most one entry.
        duels[first] = duel;
        if (second is not null)
            duels[second] = duel;
    }

    /// <summary>Until the level is handed out that costs nothing, and the opponent waits for another. Later it loses the duel.</summary>
    private void Withdraw(Player player)
    {
        if (waiting?.Player == player)
            waiting = null;
        if (duels.GetValueOrDefault(player) is not { IsOver: false } duel)
            return;
        // Compares the enum's numeric values, so it relies on the states being numbered in the
        // order a duel passes through them.
        if (duel.State >= PvPBattleState_HeroSet)
        {
            duel.Forfeit(duel.SideOf(player));
            return;
        }
        duel.CallOff();
        // OfType drops the null of a side without a player, so only real players are taken out or
        // queued again.
        foreach (Player matched in duel.Sides.Select(static side => side.Player).OfType<Player>())
        {
            // Must precede Enqueue, which may begin a new duel at once and store it under this
            // player; removing afterwards would delete that new entry.
            duels.Remove(matched);
            if (matched != player)
                Enqueue(matched);
        }
    }
}
