using System.Globalization;
using ContentTool;
using Engine;
using static Orvane.OrvGlobalLevelMsg.GameResoult;

namespace Orvane.Tests.Battle.Flow;

/// <summary>
/// Whole battles of two random players, as the two clients of a duel compute them: on the duel's level, and on the first one
/// with its waves, mine and buff. Third teams and allies stand in their way, and skills bring units or turn them. What a player
/// has researched or unlocked, the opponent doesn't know. TARSK_DUELS=500 fights that many on each.
/// </summary>
public class MirroredBattleTests
{
    /// <summary>Both levels end after three minutes.</summary>
    private const int MostTicks = 3700;

    private const int Marker = 900;
    private const int Called = 901;
    private const int Turned = 902;
    private const int Enraged = 903;

    /// <summary>
    /// The teams, as the first player sees them, of those who stand in a row between the two: the first in the middle, with a
    /// unit of each player equally near.
    /// </summary>
    private static readonly int[] others = [3, 1, 2, 13, 11, 12, 21, 22, OrvUnit.CommonEnemyTeamTag];

    private static readonly TableSet files = SampleGame.Make(
    [
        MarkerRow(),
        new OrvLogicData { id = Marker, AITypes = "6;1;0", Param = "6?1;12|1?;0;1|0?0;0;0;0;-1" },
        Buff(4105, "9;0.5;2"),
        Buff(4106, "5;40;0"),
        Buff(4107, "5;90;0"),
        .. Skill(Called, OrvSpeciallyExplodeType.SET_CreateUnit, $"{SampleTables.Rifleman}|{SampleTables.Medic}"),
        .. Skill(Turned, OrvSpeciallyExplodeType.SET_TeamBetray, $"{Turned};4"),
        Buff(Turned, "11;1;0"),
        .. Skill(Enraged, OrvSpeciallyExplodeType.SET_TeamBetray, $"{Enraged};4"),
        Buff(Enraged, "11;12;0"),
    ]);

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

    private static OrvUnitData MarkerRow()
    {
        OrvUnitData row = SampleTables.Load().GetUnitData(SampleTables.Rifleman)!.Clone();
        (row.id, row._unitTableId, row._unitAIType) = (Marker, Marker, Marker);
        return row;
    }

    private static OrvSkillBuffData Buff(int id, string changes) =>
        new() { id = id, _wBuffType = id, _wModifyParams = changes, _wDuration = 5, _wPrefabName = "none" };

    private static OrvData[] Skill(int id, OrvSpeciallyExplodeType effect, string values) =>
    [
        new OrvGodSkillData { id = id, skillId = id, level = 1, growValue = "NA", explodeId = $"{id}", type = 1 },
        new OrvSkillExplodeData
        {
            id = id, _wDamageRadius = 6, _wTotalTime = 0.1f, _wExplodePrefab = "none", _wSpecialType = (int)effect, _wSpecialParam = values,
        },
    ];

    private sealed class Client : IDisposable
    {
        private readonly LevelBattle battle;
        private readonly BattleChecksum checksum;

        public Client(string level, int battleId, int side)
        {
            OrvBattleStartInfo start = Starts.With(701, Called, Turned, Enraged);
            (start.battleBonus!.hpAddjust, start.battleBonus.defenceAddjust, start.battleBonus.attackCoefAddjust) = (side, side, side);
            (start.battleId, start.charaUid, start.pvpTeamID, start.isPvpBattle) = (battleId, side, side, true);
            battle = LevelBattle.Begin(files, start, level);
            battle.Received = message => Won = message is OrvGlobalLevelMsg end ? end.mCommand.cmdGameOver == GOERESULT_WIN : Won;
            checksum = new(Root);
            (Root.UnitMgr.GetCoef(side).DamageBonuses1013, Root.UnitMgr.GetCoef(3 - side).DamageReduction1021) = (30, 20);
            if (side == 1)
                Root.Battle.SetAmryMaxID(SampleTables.Rifleman, SampleTables.Tank);
            for (int i = 0; i < others.Length; i++)
                battle.Add(Marker, Root.Battle.GetPVPTeam(others[i]), 30, 20 + (i % 2 == 0 ? i : -i - 1));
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
                string cast = Root.Battle.RequestCast2RedCmd(random.Next(4), front)!;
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
