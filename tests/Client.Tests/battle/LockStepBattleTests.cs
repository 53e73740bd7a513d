/*
 * Plays a lock-step battle of level 1001 against the local server. Begin starts the client, puts
 * recorders in the place of two server handlers and gives the battle state the level's config.
 * From then on the battle gets its time from the SyncTime calls that a test makes. The tests step
 * frames and compare the battle with the turns it was told of and the requests that reached the
 * server.
 */
using LocalServer;
using Protocol;
using ProtoMsg;

namespace Client.Tests;

/// <summary>The state's and the host's side of a lock-step battle, with the test in the place of the scripts that hand turns in.</summary>
public class LockStepBattleTests : BattleTest
{
    /// <summary>
    /// Turn times are in milliseconds: the turn from Start + 100 to Start + 600 moves the battle on
    /// by 0.5 seconds.
    /// </summary>
    private const ulong Start = 1_000_000;

    private readonly List<ulong> turns = [];
    private readonly List<Contract> received = [];

    private static GameStateBattle State => GameStateBattle.Instance;

    [Theory]
    [InlineData(1, "BaseEnemy", 1, true)]
    [InlineData(1, "BaseUs", 2, false)]
    [InlineData(2, "BaseUs", 2, true)]
    [InlineData(2, "BaseEnemy", 1, false)]
    public void TheServerHearsOfLoadingAndWinnerAndTheFallenBaseIsShown(int team, string fallen, uint winner, bool wins)
    {
        Begin(team);
        State.SyncTime(Start, Start + 60_000);
        Step(10);
        float baseX = Units.First(unit => unit.Tag == fallen).CurPosV3.X;
        Kill(fallen);
        FramesUntil(static () => Host.gameOverState == SceneManager.GameOverStateType.GOST_ANIM);
        Step(30);

        Assert.Equal(wins, Host.GameWin);
        Assert.InRange(Camera.Main!.ToViewport(new(baseX, 0, 20)).X, 0.1f, 0.9f);
        FramesUntilAnswered();
        // The handlers fill this list on the server's side, so it is copied there, after the last
        // request has been answered.
        Contract[] requests = Server.Run(_ => received.ToArray());
        Assert.Equal([11u, 22, 33, 44, 55, 66, 77, 88, 100, 99], requests.OfType<MsgBattlePvPClientLoadProgressRequest>().Select(static report => report.rate));
        Assert.Equal(winner, Assert.Single(requests.OfType<MsgBattlePvPCheckEndRequest>()).winTeam);
    }

    [Fact]
    public void TicksWaitForTurnsAndCommandsActOnlyWhenPlayed()
    {
        Begin(1);
        Step(30);
        // The turn that Begin gave runs from Start to Start and holds no time, so thirty frames do
        // not finish the loading.
        Assert.True(IsOpen("loading"));

        State.SyncTime(Start, Start + 100);
        Step(30);
        string group = Host.CreateUnit2RedCmd(1001, 1, new(10, 0, 20), null)!;
        string cast = QorBattle.Instance.RequestCast2RedCmd(0, new(30, 0, 20))!;
        int units = Root.UnitMgr.UnitCount;
        Assert.Null(Host.CreateUnit2RedCmd(1001, 1, new(30, 0, 20), null));
        Assert.Null(Host.CreateUnit2RedCmd(1001, 1, new(10, 0.02f, 20), null));
        // Asking for a command costs nothing; the energy drops to 40 only after both commands have
        // been played below.
        Assert.Equal(60, Supplies.currentEnergy);

        QorBattle.Instance.NotifyTitleFinished();
        Host.CreateUnit4RedCmd(group);
        QorBattle.Instance.RequestCast4RedCmd(cast);
        State.SyncTime(Start + 100, Start + 600);
        Step(60);
        Assert.Equal([Start, Start + 100], turns);
        // Just the second turn's 500 ms count, because the first 100 ms passed before the title
        // was finished.
        Assert.Equal(0.5f, Root.Battle.ElapsedTime, 0.001f);
        Assert.Equal((units + 5, 40), (Root.UnitMgr.UnitCount, Supplies.currentEnergy));
        // A path found on another thread could arrive at a different tick on each client.
        Assert.False(Host.Astar.IsUsingMultithreading);
    }

    private void Begin(int team)
    {
        StartClient();
        BattleSceneConfig config = Server.Run(zone =>
        {
            Record<MsgBattlePvPClientLoadProgressRequest>(zone);
            Record<MsgBattlePvPCheckEndRequest>(zone);
            return zone.Get<BattleService>().Levels[1001].Config;
        });
        State.SetPVPBattleStartResponse(0, 1001, turns.Add, null, Codec.Encode(config));
        State.SyncTime(Start, Start);
        ScriptHost.Scripts.Run($"require('battle/session').enter(1001, {{ team = {team}, islockstep = true, onready = function() end }})");
        FramesUntil(static () => IsOpen(BattleMenu));
    }

    /// <summary>
    /// Takes over the handler at T's address, so T must have one. The null it returns means that
    /// the request gets no contract in reply.
    /// </summary>
    private void Record<T>(Zone zone) where T : Contract, new() => zone.Handlers[new T().Address!.Value] = (_, bytes) =>
    {
        received.Add(Codec.Decode<T>(bytes));
        return null;
    };
}
