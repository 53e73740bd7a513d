/*
 * Plays duels between two signed-in clients against a server in this process, from matching
 * through loading and turns to the result. Prepare leads the players through the states before the
 * battle, Load lets the turns begin once both have called it, and Report and Winner bring the end.
 * Time moves only in Pass, which advances the clock and ticks the server, so a turn of 50 ms comes
 * exactly when a test wants it. Warnings are collected, and Dispose fails a test that leaves one
 * behind.
 */
using System.Collections.Concurrent;
using ProtoMsg;
using static ProtoMsg.PvPBattleState;

namespace LocalServer.Tests;

public sealed class DuelTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    private readonly ConcurrentQueue<string> warnings = [];
    private readonly TestClock clock = new();
    private readonly Server server;
    private readonly SocketClient anna, ben;
    /// <summary>
    /// Await sets it from the state push it was waiting for, so it is 0 until then and follows the
    /// latest battle. Requests that name a battle take it from here.
    /// </summary>
    private uint uid;

    public DuelTests()
    {
        clock.Stop();
        server = new Server(new ServerOptions(folder) { Clock = clock, Warning = warnings.Enqueue });
        (anna, ben) = (SocketClient.SignIn(server, "anna"), SocketClient.SignIn(server, "ben"));
    }

    [Fact]
    public void BothGetTheSameOperationsInAdjoiningTurnsOnceBothHaveLoaded()
    {
        MsgBattlePvPStartReponse[] starts = Prepare(anna, ben);
        Assert.Equal([(anna.PlayerId, 1u), (ben.PlayerId, 2u)], starts[1].battle!.users!.users.Select(static user => (user.charid, user.team)));
        Assert.Equal(starts[0].config!.config, starts[1].config!.config);
        Load(anna);
        Pass(5);
        // While one side is still loading, a command is refused and five seconds bring no turn.
        Assert.NotEqual(0u, Send(anna, "1001|too early"));
        Assert.Null(anna.TakePush<MsgBattlePvPTickPush>());

        Load(ben);
        Pass(0.05);
        // The first turn is already out, so both requests fall into the second. Ben's commands
        // come first there because he sends first, although his team is the second.
        Assert.Equal((0u, 0u), (Send(ben, "1002|a$1002|b"), Send(anna, "1001|c")));
        Pass(0.1);

        // battleStartTime is in seconds, the times of turns are in milliseconds. The turns count
        // from it even though five seconds went by before Ben had loaded.
        ulong start = starts[0].battleStartTime * 1000ul;
        Assert.All([anna, ben], player => Assert.Equal(
            [(start, start + 50, ""), (start + 50, start + 100, "1002|a$1002|b 1001|c"), (start + 100, start + 150, "")],
            Turns(player, 3).Select(static turn => (turn.serverTimeStart, turn.serverTimeEnd, string.Join(' ', turn.operation.Select(static op => op.cmd))))));
    }

    /// <summary>
    /// Anna signs in first and has the id 1001, Ben has 1002. One command in his name spoils the
    /// whole list, 10011 must not pass for 1001 because it begins alike, and an empty command is
    /// refused, also the one after a last "$".
    /// </summary>
    [Theory]
    [InlineData("1002|-1|1:1001")]
    [InlineData("1001|-1|1:1001$1002|-1|1:1001")]
    [InlineData("10011|-1|1:1001")]
    [InlineData("1001|-1|1:1001$")]
    [InlineData("")]
    public void ACommandInAnothersNameReachesNobody(string command)
    {
        Begin();
        Assert.Equal((uint)RequestCode.Code_System_ClientDataIneligible, Send(anna, command));
        Pass(0.05);
        // The refused commands are missing from the turn too, not merely answered with an error.
        Assert.Empty(ben.AwaitPush<MsgBattlePvPTickPush>().operation);
    }

    [Fact]
    public void AFloodOfUnitsIsRefusedUntilTimeHasPassed()
    {
        Begin();
        string crowd = string.Join('$', Enumerable.Repeat("1001|-1|1:1001", 60));
        // The first 60 units are accepted, and 60 more at the same moment are too many.
        Assert.Equal((0u, (uint)RequestCode.Code_System_ClientDataIneligible), (Send(anna, crowd), Send(anna, crowd)));
        // Ben's allowance is his own, so Anna's crowd takes nothing from it.
        Assert.Equal(0u, Send(ben, crowd.Replace("1001|", "1002|")));
        Pass(10);
        Assert.Equal(0u, Send(anna, crowd));
    }

    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(2, 2, 2)]
    [InlineData(1, 2, 0)]
    public void EqualReportsDecideAndOnlyTheWinnerIsPaid(uint annas, uint bens, uint winner)
    {
        Begin();
        Pass(1);
        ulong gold = Gold(anna);
        Report(anna, annas);
        // With one report in, the battle can't be ended yet.
        Assert.NotEqual(0u, anna.Request<MsgBattlePvPEndReponse>(new MsgBattlePvPEndRequest { battleUid = uid }).code);
        Report(ben, bens);

        Assert.Equal((winner, winner), (Winner(anna), Winner(ben)));
        Assert.Equal(winner == 1 ? gold + 300 : gold, Gold(anna));
        // A draw by contradiction (1 against 2) is warned of. Dequeuing also removes the warning,
        // which would otherwise fail the test in Dispose.
        Assert.Equal(winner == 0, warnings.TryDequeue(out string? warning) && warning.Contains("disagree"));
    }

    [Fact]
    public void AWinnerWhoseAccountCannotBeSavedIsPaidOnce()
    {
        string file = Path.Combine(folder, "Server", "Accounts", $"{anna.PlayerId}.json");
        File.Delete(file);
        // A directory under the file's name makes saving the account fail.
        Directory.CreateDirectory(file);
        ulong gold = Gold(anna);
        Begin();
        Report(anna, 1);
        // Ben's client never ends the battle, so a tick does. Until then he reads his turns, as not all fit into his queue.
        for (int i = 0; i < 2; i++)
        {
            Pass(100);
            // 100 seconds hold 2000 turns of 50 ms.
            Turns(ben, 2000);
        }
        Pass(50);

        Assert.Equal((1u, gold + 300), (Winner(anna), Gold(anna)));
        Assert.Contains(file, Assert.Single(warnings));
        warnings.Clear();
    }

    [Fact]
    public void AClaimOfVictoryStopsNoTurnsAndCountsOnlyWhenTheOtherNeverReports()
    {
        Begin();
        Report(ben, 2);
        // Hanging up without a report loses the duel, as WhoLeavesLoses shows. After his claim it
        // doesn't.
        ben.Dispose();
        Pass(100);
        Assert.Equal(2000, Turns(anna, 2000).Length);
        Pass(140);
        Assert.Equal(2u, Winner(anna));
    }

    [Theory]
    [InlineData("gives up")]
    [InlineData("hangs up")]
    [InlineData("reconnects")]
    [InlineData("never loads")]
    public void WhoLeavesLoses(string how)
    {
        Prepare(anna, ben);
        // Anna hasn't loaded yet, so except for "gives up" she leaves before the first turn.
        Load(ben);
        switch (how)
        {
            case "gives up":
                Load(anna);
                anna.Request<MsgBattlePvPUserSurrenderReponse>(new MsgBattlePvPUserSurrenderRequest { battleUid = uid });
                Assert.Equal(anna.PlayerId, ben.AwaitPush<MsgBattlePvPUserSurrenderPush>().charid);
                break;
            case "hangs up":
                anna.Dispose();
                break;
            case "reconnects":
                anna.Reconnect().Dispose();
                break;
            default:
                Pass(60);
                break;
        }
        Assert.Equal(2u, Winner(ben));
    }

    [Fact]
    public void WhoseOpponentCancelsWaitsOnAndGetsTheServer()
    {
        Match(anna);
        Match(ben);
        anna.Request<MsgBattlePvPBattleMatchCancelReponse>(new MsgBattlePvPBattleMatchCancelRequest());
        // This also reads past the Matched push of the cancelled duel, so that Start waits for the
        // one of the new duel.
        Await(ben, PvPBattleState_None);
        Pass(DuelService.WaitForPlayer.TotalSeconds);

        // Ben is now the first user and team 1, and the opponent from the server comes second.
        PvPUserInfo opponent = Start(ben)[0].battle!.users!.users[1];
        Load(ben);
        Pass(5);
        // Five seconds are 100 turns, and the opponent sends a single unit in them.
        Assert.StartsWith($"{opponent.charid}|-1|1:1001;", Assert.Single(Turns(ben, 100).SelectMany(static turn => turn.operation)).cmd);
        Report(ben, 1);
        Assert.Equal(1u, Winner(ben));
        Assert.Equal(0u, anna.Request<MsgBattlePvPGetCurrentBattleReponse>(new MsgBattlePvPGetCurrentBattleRequest()).battleUid);
    }

    public void Dispose()
    {
        anna.Dispose();
        ben.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
        // Comes last, so that a forgotten warning doesn't keep the folder from being deleted.
        Assert.Empty(warnings);
    }

    private static void Match(SocketClient player) => player.Request<MsgBattlePvPBattleMatchReponse>(new MsgBattlePvPBattleMatchRequest());

    private static void Load(SocketClient player) =>
        Assert.Equal(0u, player.Request<MsgBattlePvPBattleClientLoadedReponse>(new MsgBattlePvPBattleClientLoadedRequest()).code);

    private static uint Send(SocketClient player, string command) => player.Request<MsgBattlePvPUserOperationsReponse>(
        new MsgBattlePvPUserOperationsRequest { operation = new() { type = 1, cmd = command } }).code;

    private static void Report(SocketClient player, uint winner) =>
        Assert.Equal(0u, player.Request<MsgBattlePvPCheckEndReponse>(new MsgBattlePvPCheckEndRequest { winTeam = winner }).code);

    private static MsgBattlePvPTickPush[] Turns(SocketClient player, int count) =>
        [.. Enumerable.Range(0, count).Select(_ => player.AwaitPush<MsgBattlePvPTickPush>())];

    /// <summary>
    /// Drops the state pushes before the wanted one, so states have to be awaited in the order in
    /// which the server sends them.
    /// </summary>
    private void Await(SocketClient player, PvPBattleState state)
    {
        MsgBattlePvPBattleStatePush push;
        do
            push = player.AwaitPush<MsgBattlePvPBattleStatePush>();
        while (push.state != (uint)state);
        uid = push.battleUid;
    }

    private MsgBattlePvPStartReponse[] Prepare(params SocketClient[] players)
    {
        Array.ForEach(players, Match);
        return Start(players);
    }

    /// <summary>
    /// Takes the players through three states. In each step they all have to see the state before
    /// the first of them answers it, and the responses come back in the order of the players.
    /// </summary>
    private MsgBattlePvPStartReponse[] Start(params SocketClient[] players)
    {
        Step<MsgBattlePvPBattleReadyReponse>(PvPBattleState_Matched, static () => new MsgBattlePvPBattleReadyRequest());
        Step<MsgBattlePvPSetingBattleConfirmReponse>(PvPBattleState_AllReady, static () => new MsgBattlePvPSetingBattleConfirmRequest());
        // The lambda reads uid when the request is built, after Await has set it.
        return Step<MsgBattlePvPStartReponse>(PvPBattleState_HeroSet, () => new MsgBattlePvPStartRequest { battleUid = uid });

        T[] Step<T>(PvPBattleState state, Func<Protocol.Contract> request) where T : Protocol.Contract, new()
        {
            Array.ForEach(players, player => Await(player, state));
            return [.. players.Select(player => player.Request<T>(request()))];
        }
    }

    private void Begin()
    {
        Prepare(anna, ben);
        Load(anna);
        Load(ben);
    }

    /// <summary>
    /// Splits the time into ticks of at most ten seconds: Pass(25) ticks after 10, 10 and 5
    /// seconds, Pass(0.05) once.
    /// </summary>
    private void Pass(double seconds)
    {
        // One tick releases only so many turns.
        for (; seconds > 0; seconds -= 10)
        {
            clock.Advance(TimeSpan.FromSeconds(Math.Min(seconds, 10)));
            server.Tick();
        }
    }

    /// <summary>
    /// Uses up the Ending push, so it can be asked once per player and battle.
    /// </summary>
    private uint Winner(SocketClient player)
    {
        Await(player, PvPBattleState_Ending);
        return player.Request<MsgBattlePvPEndReponse>(new MsgBattlePvPEndRequest { battleUid = uid }).winTeam;
    }

    /// <summary>
    /// Looks into the account on the server itself, so no request of the client is involved.
    /// </summary>
    private ulong Gold(SocketClient player) => server.Run(zone => zone.FindPlayer(player.PlayerId)!.Account.Money[MoneyType.MoneyType_Elec]);
}
