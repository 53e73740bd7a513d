using static Orvane.OrvGlobalLevelMsg.GameResoult;

namespace Orvane.Tests.Battle.Flow;

/// <summary>
/// Battles on the sample game's first level. Each comes out as it always did, in any build and on any machine: who changes
/// the rules or the sample tables on purpose takes over the new checksums here, who makes battles faster must not.
/// </summary>
public sealed class WholeBattleTests : IDisposable
{
    private const int MostTicks = 4000;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>It takes more than riflemen to stop the enemy's tank.</summary>
    [Theory]
    [InlineData(
        "GOERESULT_WIN after 126 s, a39fd746ed0a8d06",
        SampleTables.Rifleman, SampleTables.RocketSoldier, SampleTables.Tank, SampleTables.Medic)]
    [InlineData("GOERESULT_LOSE after 95 s, ac916a431ce2dbeb", SampleTables.Rifleman)]
    public void ThePlanDecides(string expected, params int[] armies)
    {
        LevelBattle battle = LevelBattle.Begin(Starts.With());
        var result = GOERESULT_LOSE;
        battle.Received = message => result = (message as OrvGlobalLevelMsg)?.mCommand.cmdGameOver ?? result;

        ulong checksum = Fight(battle, new ScriptedPlayer(battle, armies).Act)[^1];

        Assert.Equal(expected, $"{result} after {(int)battle.Root.Battle.ElapsedTime} s, {checksum:x}");
    }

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

    /// <summary>These are the battles that the benchmarks time.</summary>
    [Theory]
    [InlineData(60, "97d0174fc5ccb19")]
    [InlineData(200, "8f4d9fa5e318a01d")]
    [InlineData(500, "35f0ecd78507920f")]
    public void CrowdsFightAsEver(int units, string checksum)
    {
        var battle = new CrowdedBattle(units);
        for (int i = 0; i < CrowdedBattle.Ticks; i++)
        {
            battle.Tick();
            battle.EndTick();
        }

        Assert.Equal(checksum, $"{battle.Checksum:x}");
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
