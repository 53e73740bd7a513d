using LocalServer;
using Orvane.Unit;

namespace Client.Tests;

public class DuelTests : DuelTest
{
    private static readonly TimeSpan frame = TimeSpan.FromSeconds(1 / 30.0);

    private readonly Random random = new(1);

    /// <summary>Turns leave in bunches of up to so many frames' time.</summary>
    private int longestBunch = 1;

    private int framesHeldBack;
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
        Step(90);
        float bullets = Supplies.currentBullet;
        Play("army1", new(10, 0, 20));
        Assert.InRange(bullets - Supplies.currentBullet, 44, 50);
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
        PassWaitForPlayer();
        Assert.Equal(0u, CurrentDuel());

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

    /// <summary>The server's time follows the frames, but doesn't run away from a client that its turns haven't reached.</summary>
    protected override void AfterFrame()
    {
        base.AfterFrame();
        if (!IsFighting || !Host.IsLockStep)
            return;
        bool isFarAhead = released.TotalSeconds > Root.Battle.ElapsedTime + 3;
        if (isFarAhead || isPatient)
            Thread.Sleep(isPatient ? frame : TimeSpan.FromMilliseconds(1));
        if (isFarAhead || ++framesHeldBack < random.Next(longestBunch))
            return;
        ReleaseTime(frame * framesHeldBack);
        framesHeldBack = 0;
    }

    private static uint CurrentDuel()
    {
        uint? uid = null;
        NetworkManager.instance.Request(
            new ProtoMsg.MsgBattlePvPGetCurrentBattleRequest(),
            bytes => uid = Protocol.Codec.Decode<ProtoMsg.MsgBattlePvPGetCurrentBattleReponse>(bytes).battleUid);
        FramesUntil(() => uid is not null);
        return uid!.Value;
    }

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
            NetworkManager.instance.Request(new ProtoMsg.MsgBattlePvPGetCurrentBattleRequest(), _ => isAnswered = true);
            for (; !isAnswered; Thread.Sleep(1))
            {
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
        Outcome own = GoHome(), other = opponent.ReadOutcome();
        Assert.NotNull(own.Checksum);
        Assert.Equal(own.Checksum, other.Checksum);
        Assert.Equal(["Defeat", "Victory"], new[] { own.Title, other.Title }.Order());
    }
}
