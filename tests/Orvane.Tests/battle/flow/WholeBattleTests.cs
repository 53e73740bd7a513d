namespace Orvane.Tests.Battle.Flow;

/// <summary>The sample game's first level, fought from its start to its end.</summary>
public sealed class WholeBattleTests : IDisposable
{
    private const int MostTicks = 4000;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>The cast explosions scatter anew in each run, so each records another battle.</summary>
    [Fact]
    public async Task ARecordIsTheSameBattleOnEveryThread()
    {
        LevelBattle battle = Begin(RecordState.RS_RECORD);
        var player = new ScriptedPlayer(
            battle, SampleTables.Rifleman, SampleTables.RocketSoldier, SampleTables.Tank, SampleTables.Medic);
        List<ulong> recorded = Fight(battle, player.Act);
        Assert.InRange(recorded.Count, 500, MostTicks - 1);

        Task<List<ulong>>[] replays =
        [
            .. Enumerable.Range(0, 2).Select(_ => Task.Factory.StartNew(
                () => Fight(Begin(RecordState.RS_PLAY), static () => { }), TaskCreationOptions.LongRunning)),
        ];

        foreach (List<ulong> replay in await Task.WhenAll(replays))
            Assert.Equal(recorded, replay);
    }

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>The checksums of all ticks until the battle is over.</summary>
    private static List<ulong> Fight(LevelBattle battle, Action betweenTicks)
    {
        var checksum = new BattleChecksum(battle.Root);
        List<ulong> sums = [];
        while (battle.Root.Battle.Status == OrvBattleStatus.InProgress && sums.Count < MostTicks)
        {
            betweenTicks();
            battle.Run();
            sums.Add(checksum.Add());
        }
        return sums;
    }

    private LevelBattle Begin(RecordState state)
    {
        LevelBattle battle = LevelBattle.Begin(Starts.With(701));
        battle.Root.RecordMgr.Folder = folder;
        battle.Root.RecordMgr.Setup(state);
        battle.Root.RecordMgr.Initialize(battle.Root);
        return battle;
    }
}
