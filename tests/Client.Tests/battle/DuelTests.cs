/*
 * Fights duels against a second client process, a bare connection or the server itself, and checks
 * that both sides agree on the end and that the winner is paid. The server's clock stands still,
 * so its turns come when ReleaseTime moves it. A test starts the client, directly or behind a
 * relay, finds an opponent with one of the Meet methods, calls Begin unless that has done so, and
 * ends with GoHome. During a fight AfterFrame releases the time, steered by longestBunch and
 * isPatient, while released and framesHeldBack keep the account between server and battle.
 */
using LocalServer;
using LocalServer.Tests;
using Orvane.Unit;
using ProtoMsg;

namespace Client.Tests;

public class DuelTests : DuelTest
{
    private static readonly TimeSpan frame = TimeSpan.FromSeconds(1 / 30.0);

    /// <summary>
    /// The fixed seed gives the same sequence of bunch sizes in each run, so a failure that depends
    /// on them can be repeated.
    /// </summary>
    private readonly Random random = new(1);

    /// <summary>Turns leave in bunches of up to so many frames' time.</summary>
    private int longestBunch = 1;

    private int framesHeldBack;
    /// <summary>
    /// The server time given out since Begin, which sets it to zero so that it can be compared with
    /// the battle's ElapsedTime.
    /// </summary>
    private TimeSpan released;

    /// <summary>Waiting for another process, the battle's time passes no faster than the real one.</summary>
    private bool isPatient;

    [Fact]
    public void TwoProcessesSeeTheSameDuelsHoweverTheyEnd()
    {
        using var opponent = new DuelOpponent(Server.ListAddress);
        StartClient();

        Meet(opponent, team: 1);
        FightToTheEnd(opponent);

        longestBunch = 40;
        Meet(opponent, team: 2);
        // Makes the client catch up on five seconds at once. The checksums compared at the end
        // show whether that has changed its battle.
        StandStill(TimeSpan.FromSeconds(5));
        FightToTheEnd(opponent);

        longestBunch = 1;
        Meet(opponent, team: 1);
        GiveUp();
        Assert.Equal(new("Defeat", "You gave up.", null), GoHome());
        Assert.Equal(new("Victory", "Your opponent gave up.", null), opponent.ReadOutcome());

        Meet(opponent, team: 2);
        OnServer(static player => player.Disconnect());
        Assert.Equal(new("Defeat", "Your connection was interrupted.", null), GoHome());
        Assert.Equal(new("Victory", "Your opponent has left the battle.", null), opponent.ReadOutcome());
        opponent.Finish();
    }

    [Fact]
    public void APlayerAloneFightsTheServerAndPaysForEachGroup()
    {
        StartClient();
        MeetServer();
        // The title is still there.
        Step(10);
        float bullets = Supplies.currentBullet;
        Play("army1", new(10, 0, 20));
        // A range and not a number, because the bullets can also change in the frames that playing
        // the card takes.
        Assert.InRange(bullets - Supplies.currentBullet, 44, 50);
        // The troops count from the moment they are ordered, before a soldier stands on the field.
        // The same text is checked again after their arrival, so they must not be counted twice.
        Assert.Equal("5 / 30", TextOf(BattleMenu, "controls/tray/troops/number"));
        while (!SoldiersOf(1).Any() || !SoldiersOf(2).Any())
            Step(1);
        Step(5);
        Assert.Equal("5 / 30", TextOf(BattleMenu, "controls/tray/troops/number"));
        Assert.All(SoldiersOf(1), static own => Assert.DoesNotContain("enemy", ViewOf(own)));
        Assert.All(SoldiersOf(2), static enemy => Assert.Contains("enemy", ViewOf(enemy)));

        while (IsFighting)
            Step(30);
        Assert.Equal("0 / 30", TextOf(BattleMenu, "controls/tray/troops/number"));
        Assert.Equal(("Defeat", "Your base has fallen."), GoHome() is var outcome ? (outcome.Title, outcome.Reason) : default);

        // Nothing of it is left for the next battle.
        Enter();
        Assert.False(Host.IsLockStep);

        static string ViewOf(OrvUnit unit) => QorUnitMgr.Instance.GetUnit(unit.UID)!.Owner.Name;
    }

    [Fact]
    public void ASearchEndsWithItsMenuAndOutlivesAReconnect()
    {
        StartClient();
        Search();
        Tap(Key.Escape);
        FramesUntilAnswered();
        // Lets the time pass after which the server would step in as the opponent. A battleUid of
        // 0 then shows that closing the menu has also ended the search on the server.
        PassWaitForPlayer();
        Assert.Equal(0u, CurrentDuel().battleUid);

        Search();
        OnServer(static player => player.Disconnect());
        FramesUntil(static () => Menus.FindMenu("Global")!.Owner.FindChild("notes")!.Children.Count > 0);
        FramesUntilAnswered();
        PassWaitForPlayer();
        AwaitLoading();

        // Lost before its first turn, the duel ends in the city.
        OnServer(static player => player.Disconnect());
        Assert.Equal(new("Defeat", "Your connection was interrupted.", null), GoHome());
    }

    [Fact]
    public void AnOpponentsDamagedCommandsAreLoggedAndCostNothingElse()
    {
        StartClient();
        using SocketClient opponent = MeetSocket();
        Begin();
        (uint Type, string Text)[] operations =
        [
            (1, "nonsense"), (1, "1:7;(30, 0, 20)"), (1, "1:1001;(NaN, 0, 20)"), (2, "1:1001;(30, 0, 20)"),
            (1, "1:1301;(-50, 900, -50);(0, 0, 0);1;;-5;True;77"), (2, "2:551;(30000, 0, -30000);(0, 0, 0);1;-9;-9;999;-9;-9;99"),
            (1, "1:1201;(49, 0, 20);(-1, 0, 0);1;0;0.8;False;9"),
        ];
        foreach ((uint type, string text) in operations)
        {
            var operation = new PvPUserOperation { type = type, cmd = $"{opponent.PlayerId}|-1|{text}" };
            opponent.Request<MsgBattlePvPUserOperationsReponse>(new MsgBattlePvPUserOperationsRequest { operation = operation });
        }
        // This unit comes from the last operation, so its arrival shows that the damaged ones
        // before it haven't stopped the turns. Should the duel end instead, the loop stops too,
        // and the check of IsFighting reports it.
        while (IsFighting && !SoldiersOf(2).Any(static unit => unit.Data is OrvUnitData { id: 1201 }))
            Step(1);
        Step(90);

        Assert.True(IsFighting);
        Assert.Empty(SoldiersOf(1));
        Assert.Collection(
            TakeProblems(),
            static line => Assert.StartsWith("These are no commands", line), static line => Assert.StartsWith("The tables lack", line),
            static line => Assert.StartsWith("These are no commands", line), static line => Assert.Contains("no cast", line),
            static line => Assert.Contains("no Branch", line));
    }

    /// <summary>
    /// In the first case the client doesn't hear of the opponent's surrender, so the player gives
    /// up a duel that is already won. In the second the push arrives, but the request for the
    /// result is answered with an error. The winnings must come in both.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADuelWhoseEndDoesNotArriveLetsThePlayerGoWithTheWinnings(bool isPushDamaged)
    {
        using Relay relay = StartBehindRelay();
        using SocketClient opponent = MeetSocket();
        Begin();
        Step(30);
        if (isPushDamaged)
            relay.Tamper = DamageEnding;
        else
            relay.Change<MsgBattlePvPEndReponse>(static response => response.code = (uint)RequestCode.Code_System_PvPBattle_RuningError);
        opponent.Request<MsgBattlePvPUserSurrenderReponse>(new MsgBattlePvPUserSurrenderRequest());
        if (isPushDamaged)
            GiveUp();
        AssertHomeWithWinnings();
    }

    /// <summary>
    /// The give-up box is opened before the base falls and confirmed after it, when it must have no
    /// effect. The opponent's report then names the player's team as the winner, and arrives before
    /// the way home if the push is damaged, otherwise after it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoGoesHomeBeforeTheResultIsPaidAllTheSame(bool isPushDamaged)
    {
        using Relay relay = StartBehindRelay();
        using SocketClient opponent = MeetSocket();
        Begin();
        Step(30);
        Tap(Key.Escape);
        Kill("BaseEnemy");
        while (!IsOpen(ResultMenu))
            Step(1);
        FramesUntilAnswered();
        // Too late to give up.
        Click("MessageBox", "window/ok");
        FramesUntilAnswered();
        Assert.Equal(TextManager.Instance.GetText("Duel_Awaiting"), TextOf(ResultMenu, "window/status"));

        var report = new MsgBattlePvPCheckEndRequest { winTeam = GameStateBattle.Instance.PvpTeam };
        if (isPushDamaged)
        {
            relay.Tamper = DamageEnding;
            opponent.Request<MsgBattlePvPCheckEndReponse>(report);
        }
        Click(ResultMenu, "window/home");
        if (!isPushDamaged)
            opponent.Request<MsgBattlePvPCheckEndReponse>(report);
        AssertHomeWithWinnings();
    }

    [Fact]
    public void AnOpponentWhoHangsUpDuringTheLoadingLoses()
    {
        StartClient();
        using (MeetSocket())
            WaitUntil(static () => Host.gOrvRoots is not null);
        Assert.Equal(new("Victory", "Your opponent has left the battle.", null), GoHome());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheLateEndOfADuelThatCouldNotBeLoadedLeavesTheNextBattleAlone(bool isRefused)
    {
        using Relay relay = StartBehindRelay();
        // Leaving this block hangs up the opponent, and so ends the duel while the player is
        // already in a campaign battle. The relay's change has to be in place before that.
        using (MeetSocket())
        {
            WaitUntil(static () => Host.gOrvRoots is not null);
            Main.Instance.ChangeGameState(GameStateMain.Instance, "", null);
            FramesUntilAnswered();
            Frames(30);
            Enter();
            if (isRefused)
                relay.Change<MsgBattlePvPEndReponse>(static response => response.code = (uint)RequestCode.Code_System_PvPBattle_RuningError);
        }
        WaitUntil(static () => CurrentDuel().battleState == (uint)PvPBattleState.PvPBattleState_Ending);
        CatchUp();
        Step(10);
        Assert.True(IsFighting && !Host.IsLockStep);
    }

    [Fact]
    public void TheWaitingWheelShowsOnlyWhereNoLoadingScreenDoes()
    {
        StartClient();
        Menus.LockScreen();
        RotationTween wheel = Menus.FindMenu("Waiting")!.Owner.GetInChildren<RotationTween>(includeInactive: true)!;
        Assert.False(wheel.IsActive);
        Frames(30);
        Assert.True(wheel.IsActive);
        Menus.CreateMenu("loading", true);
        Frames();
        Assert.False(wheel.IsActive);
        Menus.CloseMenu("loading");
        Frames();
        Assert.True(wheel.IsActive);
    }

    [Fact]
    public void AgainstAnOpponentWhoFallsSilentTheTimeLimitDecides()
    {
        StartClient();
        using SocketClient opponent = MeetSocket();
        Begin();
        while (IsFighting)
        {
            // Gives out five seconds whenever the server is less than five ahead of the battle.
            // With the battle at 12 and 16 released, it goes to 21, and then on by single
            // milliseconds until the battle has passed 16.
            ReleaseTime(released.TotalSeconds < Root.Battle.ElapsedTime + 5 ? TimeSpan.FromSeconds(5) : TimeSpan.FromMilliseconds(1));
            Game.Frame(IsWaitingForServer ? 0.002f : 1 / 3f);
            // Calls the base's version on purpose: it keeps the deadline and the pause for
            // answers, while the override here would release time on top of the loop's own.
            base.AfterFrame();
        }
        WaitUntil(static () => IsOpen(ResultMenu));
        FramesUntilAnswered();
        Assert.Equal(TextManager.Instance.GetText("Duel_Awaiting"), TextOf(ResultMenu, "window/status"));

        for (int i = 0; i < 6; i++)
            ReleaseTime(TimeSpan.FromSeconds(10));
        Outcome outcome = GoHome();
        Assert.Equal(("Defeat", TextManager.Instance.GetText("Duel_TimeLost")), (outcome.Title, outcome.Reason));
    }

    /// <summary>The server's time follows the frames, but doesn't run away from a client that its turns haven't reached.</summary>
    protected override void AfterFrame()
    {
        base.AfterFrame();
        if (!IsFighting || !Host.IsLockStep)
            return;
        // Three seconds ahead is the limit. Beyond it no time is released and the frame isn't
        // counted as held back, so the server waits until the battle has caught up.
        bool isFarAhead = released.TotalSeconds > Root.Battle.ElapsedTime + 3;
        if (isFarAhead || isPatient)
            Thread.Sleep(isPatient ? frame : TimeSpan.FromMilliseconds(1));
        // A new limit is drawn in each frame. With a longestBunch of 1 it is 0, so each frame's
        // time leaves at once. With 40, eight frames held back and a draw of 5, 8/30 of a second
        // leaves in one piece.
        if (isFarAhead || ++framesHeldBack < random.Next(longestBunch))
            return;
        ReleaseTime(frame * framesHeldBack);
        framesHeldBack = 0;
    }

    private static MsgBattlePvPGetCurrentBattleReponse CurrentDuel()
    {
        MsgBattlePvPGetCurrentBattleReponse? current = null;
        NetworkManager.instance.Request(
            new MsgBattlePvPGetCurrentBattleRequest(),
            bytes => current = Protocol.Codec.Decode<MsgBattlePvPGetCurrentBattleReponse>(bytes));
        FramesUntil(() => current is not null);
        return current!;
    }

    private Relay StartBehindRelay()
    {
        var relay = new Relay(Server);
        // Must be set before the client starts, so that it finds the relay's list and not the
        // server's. The caller disposes of the relay.
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, relay.ListAddress);
        StartClient();
        return relay;
    }

    /// <summary>The client never learns that the duel has ended.</summary>
    private static void DamageEnding(Relay.Frame frame)
    {
        // Other messages pass untouched. A state beyond BattleCheckEnd is lowered to it, while
        // earlier ones keep their value, so the duel runs normally up to its end.
        if (Envelopes.AddressOf(frame.Message) == new MsgBattlePvPBattleStatePush().Address)
            frame.Change<MsgBattlePvPBattleStatePush>(static push => push.state = Math.Min(push.state, (uint)PvPBattleState.PvPBattleState_BattleCheckEnd));
    }

    private void AssertHomeWithWinnings()
    {
        WaitUntil(static () => Main.Instance.IsInMainState() && TextOf("MainCityUI", "gold/number") == "12,800");
        Assert.Equal(12_800ul, OnServer(static player => player.Account.Money[MoneyType.MoneyType_Elec]));
    }

    /// <summary>
    /// The clock alone doesn't make the server act; the tick after it lets the server work with the
    /// new time.
    /// </summary>
    private void ReleaseTime(TimeSpan time)
    {
        released += time;
        ServerClock.Advance(time);
        Server.Tick();
    }

    private void PassWaitForPlayer() => ReleaseTime(DuelService.WaitForPlayer);

    private void MeetServer()
    {
        Search();
        PassWaitForPlayer();
        Begin();
    }

    /// <summary>Team 2 is a bare connection, which does only what the test sends. Returns when that has reported its loading.</summary>
    private SocketClient MeetSocket()
    {
        var opponent = SocketClient.SignIn(Server, "opponent");
        // The player searches before the opponent and so becomes team 1. The opponent's requests
        // follow the server's states, and each wait keeps the client's frames running, as the
        // client has to do its part too.
        Search();
        opponent.Request<MsgBattlePvPBattleMatchReponse>(new MsgBattlePvPBattleMatchRequest());
        opponent.Request<MsgBattlePvPBattleReadyReponse>(new MsgBattlePvPBattleReadyRequest());
        Await(PvPBattleState.PvPBattleState_AllReady);
        opponent.Request<MsgBattlePvPSetingBattleConfirmReponse>(new MsgBattlePvPSetingBattleConfirmRequest());
        Await(PvPBattleState.PvPBattleState_HeroSet);
        opponent.Request<MsgBattlePvPBattleClientLoadedReponse>(new MsgBattlePvPBattleClientLoadedRequest());
        return opponent;

        void Await(PvPBattleState state) => WaitUntil(() => opponent.TakePush<MsgBattlePvPBattleStatePush>()?.state == (uint)state);
    }

    /// <summary>Returns when the opponent has troops on the field. Who searches first is team 1.</summary>
    private void Meet(DuelOpponent opponent, int team)
    {
        if (team == 2)
            opponent.Search();
        Search();
        if (team == 1)
            opponent.Search();
        Begin();
        Assert.Equal(team, (int)GameStateBattle.Instance.PvpTeam);
        for (isPatient = true; IsFighting && !SoldiersOf(2).Any();)
            Step(1);
        isPatient = false;
    }

    private void Begin()
    {
        AwaitLoading();
        // Until both have loaded, the server has no turns to release.
        WaitUntil(() =>
        {
            ReleaseTime(TimeSpan.FromMilliseconds(0.5));
            return IsFighting;
        });
        // Drops the small steps that were needed to get the battle going; otherwise the server
        // would count as further ahead than it is.
        released = default;
    }

    /// <summary>As a window that is minimised: more turns pile up than the clock usually holds.</summary>
    private void StandStill(TimeSpan time)
    {
        ReleaseTime(time);
        ReceiveWithoutFrames();
        Game.Frame((float)time.TotalSeconds);

        // The response comes after the turns.
        static void ReceiveWithoutFrames()
        {
            bool isAnswered = false;
            NetworkManager.instance.Request(new MsgBattlePvPGetCurrentBattleRequest(), _ => isAnswered = true);
            for (; !isAnswered; Thread.Sleep(1))
            {
                // Drives the network by hand, because a frame would already work off the turns
                // that have come. This way they pile up, and the single frame afterwards finds
                // them together.
                NetworkManager.instance.sendRequestPackage();
                NetworkManager.instance.MainSocket!.Update();
                NetworkManager.instance.checkRecvPackage();
            }
        }
    }

    private void GiveUp()
    {
        Tap(Key.Escape);
        Click("MessageBox", "window/ok");
    }

    private void FightToTheEnd(DuelOpponent opponent)
    {
        while (IsFighting)
            Fight(1);
        // Both must have fought to the last tick, as a checksum is null otherwise. Sorting the
        // titles accepts either winner, but demands one victory and one defeat.
        Outcome own = GoHome(), other = opponent.ReadOutcome();
        Assert.NotNull(own.Checksum);
        Assert.Equal(own.Checksum, other.Checksum);
        Assert.Equal(["Defeat", "Victory"], new[] { own.Title, other.Title }.Order());
    }
}
