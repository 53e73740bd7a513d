using Orvane.Tests.Battle.Flow;

namespace Orvane.Tests.Battle;

/// <summary>
/// Two armies that fight over the first level without an end: bases stand whatever hits them, and who falls is replaced.
/// The benchmarks use it too.
/// </summary>
internal sealed class CrowdedBattle
{
    /// <summary>How many ticks a benchmark looks at.</summary>
    public const int Ticks = 2000;

    /// <summary>Until then both armies have met, and everything that the level brings by itself has come.</summary>
    private const int WarmUpTicks = 1300;

    /// <summary>Makes the records of draws so long that they have room for those of a benchmark.</summary>
    private const int Draws = 103_000;

    private const float Lasting = 1e9f;

    private static readonly int[] player =
    [
        SampleTables.Rifleman, SampleTables.RocketSoldier, SampleTables.Rifleman, SampleTables.Medic, SampleTables.Tank,
    ];

    private static readonly int[] enemy =
    [
        SampleTables.EnemyRifleman, SampleTables.EnemyRocket, SampleTables.EnemyRifleman, SampleTables.EnemyRifleman,
        SampleTables.EnemyTank,
    ];

    private readonly LevelBattle battle;
    private readonly BattleChecksum checksum;
    private readonly int unitsATeam;
    private int added;

    /// <param name="units">How many soldiers and vehicles there are at the beginning of each tick.</param>
    public CrowdedBattle(int units)
    {
        unitsATeam = units / 2;
        battle = LevelBattle.Begin(own:
        [
            Building(SampleTables.PlayerBase), Building(SampleTables.EnemyBase), Building(SampleTables.Turret),
        ]);
        checksum = new(battle.Root);
        for (int i = 0; i < Draws; i++)
        {
            battle.Root.Random.Range(0, 1);
            battle.Root.LevelData!.GetLastPathTarget(OrvUnitMgr.PlayerTeam, "", out _);
        }
        EndTick();
        for (int i = 0; i < WarmUpTicks; i++)
        {
            Tick();
            EndTick();
        }
    }

    /// <summary>Of all ticks so far.</summary>
    public ulong Checksum { get; private set; }

    public void Tick() => battle.Run();

    /// <summary>Brings new units for those who fell.</summary>
    public void EndTick()
    {
        Checksum = checksum.Add();
        int players = 0, enemies = 0;
        for (int i = 0; i < battle.Units.UnitCount; i++)
        {
            OrvUnit unit = battle.Units.GetUnit(i)!;
            if (unit.UnitType == OrvUnitType.SUT_BUILD || unit.IsGone)
                continue;
            if (unit.uTeamId == OrvUnitMgr.PlayerTeam)
                players++;
            else
                enemies++;
        }
        for (; players < unitsATeam; players++)
            Add(player, OrvUnitMgr.PlayerTeam, x: 12);
        for (; enemies < unitsATeam; enemies++)
            Add(enemy, OrvUnitMgr.EnemyTeam, x: 36);
    }

    private static OrvUnitDefenseData Building(int id) =>
        new() { id = id, _unitDefenseTableId = id, _unitDefenseMaxHp = Lasting, _unitDefenseAI = 6, _unitDefenseType = 210 };

    /// <summary>Places lie all over a team's half.</summary>
    private void Add(int[] rows, int team, float x)
    {
        added++;
        battle.Add(rows[added % rows.Length], team, x + added * 5 % 12, 4 + added * 7 % 32);
    }
}
