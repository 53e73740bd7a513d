using System.Globalization;
using ContentTool;
using Engine;
using static Orvane.OrvGlobalLevelMsg.GameResoult;

namespace Orvane.Tests.Battle.Flow;

/// <summary>
/// Whole battles of two random players, as the two clients of a duel compute them: on the duel's level, and on the first one
/// with its waves, mine and buff. TARSK_DUELS=500 fights that many on each.
/// </summary>
public class MirroredBattleTests
{
    /// <summary>Both levels end after three minutes.</summary>
    private const int MostTicks = 3700;

    private static readonly TableSet files = SampleGame.Make();
    private static readonly Vector3[] formation = [new(0, 0, 0), new(1, 0, 1), new(1, 0, -1), new(-1, 0, 1), new(-1, 0, -1)];

    public static IEnumerable<TheoryDataRow<string, int, int>> Duels
    {
        get
        {
            int count = int.Parse(Environment.GetEnvironmentVariable("TARSK_DUELS") ?? "3", CultureInfo.InvariantCulture);
            return Enumerable.Range(1, count).SelectMany(static seed => new TheoryDataRow<string, int, int>[]
            {
                new("duel01", 6001, seed), new("lv01", 1001, seed),
            });
        }
    }

    [Theory]
    [MemberData(nameof(Duels))]
    public void BothSidesSeeTheSameBattleAndOneWins(string level, int battle, int seed)
    {
        var random = new Random(seed);
        using Client first = new(level, battle, 1), second = new(level, battle, 2);
        (Client Client, int TicksAnAction)[] players = [(first, random.Next(50, 200)), (second, random.Next(50, 200))];

        for (int tick = 0; tick < MostTicks && first.Won is null && second.Won is null; tick++)
        {
            Action<OrvRoot>?[] turn = [.. players.Select(player => random.Next(player.TicksAnAction) == 0 ? player.Client.Act(random) : null)];
            Assert.True(first.Tick(turn) == second.Tick(turn), $"The clients differ in tick {tick}");
        }

        Assert.Contains((first.Won, second.Won), new (bool?, bool?)[] { (true, false), (false, true) });
        Assert.Equal(first.Root.UnitMgr.GetCurrentFirePoint(1), second.Root.UnitMgr.GetCurrentFirePoint(0));
    }

    private sealed class Client : IDisposable
    {
        private readonly LevelBattle battle;
        private readonly BattleChecksum checksum;

        public Client(string level, int battleId, int side)
        {
            OrvBattleStartInfo start = Starts.With(701);
            (start.battleId, start.charaUid, start.pvpTeamID, start.isPvpBattle) = (battleId, side, side, true);
            battle = LevelBattle.Begin(files, start, level);
            battle.Received = message => Won = message is OrvGlobalLevelMsg end ? end.mCommand.cmdGameOver == GOERESULT_WIN : Won;
            checksum = new(Root);
        }

        public OrvRoot Root => battle.Root;

        public bool? Won { get; private set; }

        /// <summary>Builds a command, also at crowded and blocked points, where a group's places are drawn unseeded.</summary>
        /// <returns>What plays it on either client.</returns>
        public Action<OrvRoot>? Act(Random random)
        {
            Vector3 front = battle.Units.GetCurrentFirePoint(0) + new Vector3(0, 0, random.Next(-7, 8));
            if (random.Next(5) == 0)
            {
                string cast = Root.Battle.RequestCast2RedCmd(0, front)!;
                return root => root.Battle.RequestCast4RedCmd(cast);
            }
            List<int> armies = Root.Battle.startInfo!.selectedArmyList;
            int army = armies[random.Next(armies.Count)], group = Root.TableMgr.GetUnitData(army)!._unitArmyType;
            Vector3 position = front - battle.Units.GetAttackDirection(0).To3D(0) * (random.NextSingle() * 11);
            if (battle.Units.CreateGroupUnit2RedCmd(army, group, position, formation, null) is not { } commands)
                return null;
            string deployment = Root.RecordMgr.RedCmd2Str(commands);
            return root => root.UnitMgr.CreateGroupUnit4RedCmd(root.RecordMgr.Str2RedCmd(deployment));
        }

        /// <returns>The checksum of all ticks so far.</returns>
        public ulong Tick(Action<OrvRoot>?[] turn)
        {
            foreach (Action<OrvRoot>? play in turn)
                play?.Invoke(Root);
            battle.Run();
            return checksum.Add();
        }

        public void Dispose() => Root.Restart();
    }
}
