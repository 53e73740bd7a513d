using ContentTool.Tables;
using Engine;
using Orvane;
using Orvane.Unit;

namespace ContentTool.Levels;

/// <summary>
/// A valley with a base on either end. Enemies come down the middle in waves, and a tank after a minute; sandbags half way
/// give cover, a turret guards the enemy's base, and a mine lies where both sides meet.
/// </summary>
public static class FirstLevel
{
    public const string EnemyBaseTag = "BaseEnemy";
    public const string PlayerBaseTag = "BaseUs";

    /// <summary>How far before the middle of a base its soldiers begin: behind its door, out of sight.</summary>
    public const float Door = 0.8f;

    private const int Player = OrvUnitMgr.PlayerTeam;
    private const int Enemy = OrvUnitMgr.EnemyTeam;

    /// <summary>Everybody may take cover, and nobody attacks it.</summary>
    private const int Cover = 3;

    private const string Waves = "waves@E";
    private const string Boss = "boss@E";

    private static Vector3 ToEnemy => Vector3.Right;
    private static Vector3 ToPlayer => -Vector3.Right;

    public static LevelPlan Plan()
    {
        var level = new LevelPlan("lv01", 60, 40);
        level.Lines(start: new(4, 0, 20), end: new(56, 0, 20), first: new(14, 0, 20));
        level.Path(Player, Group(12, 20, 18, 22), Group(30, 20, 23), Group(50, 20, 18, 22));
        level.Path(Enemy, Group(50, 20, 18, 22), Group(30, 20, 23), Group(10, 20, 18, 22));
        level.Build(
            SampleTables.Sandbags, "cover", Cover, new(39, 0, 18), ToEnemy, new(1, 1, 4),
            new(38, 0, 16.5f), new(38, 0, 18), new(38, 0, 19.5f));
        level.Build(SampleTables.Turret, "turret", Enemy, new(44, 0, 24), ToPlayer, new(2, 2, 2));
        level.Build(SampleTables.EnemyBase, EnemyBaseTag, Enemy, new(56, 0, 20), ToPlayer, new(3, 3, 6))
            .isTargetBuild = true;
        level.Build(SampleTables.PlayerBase, PlayerBaseTag, Player, new(4, 0, 20), ToEnemy, new(3, 3, 6));
        level.Build(SampleTables.Wall, "wall", 0, new(36, 0, 30), ToEnemy, new(1, 3, 8));
        level.Events.AddRange(Happenings());
        return level;
    }

    /// <summary>Points at the same distance from both bases.</summary>
    private static Vector3[] Group(float x, params float[] rows) => [.. rows.Select(z => new Vector3(x, 0, z))];

    private static IEnumerable<OrvEData> Happenings() =>
    [
        new OrvEDNatureProduction
        {
            Name = Waves, Pos = new(56 - Door, 0, 20), Dir = new(ToPlayer), TeamID = Enemy, UnitTag = "mob", Productions = [1, 2],
            TimeSpans = [5, 8], StartHint = "hint_wave", EndHint = "hint_last_wave",
        },
        new OrvGameOverEvent
        {
            Name = "end",
            winEvents = [new OrvGOEKIll { GoeTag = EnemyBaseTag, GoeCount = 1 }],
            loseEvents = [new OrvGOEKIll { GoeTag = PlayerBaseTag, GoeCount = 1 }, new OrvGOETime { TimeCount = 180 }],
        },
        new OrvEConAcData
        {
            Name = "boss after a minute, or after the waves",
            Conditions =
            [
                new OrvEACond_Time { TargetTime = 60 }, new OrvEACond_CheckEventDone { TargetTagEventName = Waves },
            ],
            Succeed = [new OrvEA_ActiveOrInactiveEvent { EventName = Boss, StartHint = "hint_boss" }],
        },
        new OrvEDCreateUnit
        {
            Name = Boss, Enabled = false, UnitTableID = SampleTables.EnemyTank, TeamID = Enemy, UnitTag = "boss",
            BornState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_BORN), BornTime = 1.5, Pos = new(50, 0, 20),
            Dir = new(ToPlayer),
        },
        new OrvAddPlayerInfoEvent { Name = "grant", Time = 30, Bullet = 60, Population = 5, SecondBullet = 1 },
        new OrvEDCreateUnit
        {
            Name = "mine", UnitTableID = SampleTables.Mine, TeamID = Enemy, UnitTag = "mine", Pos = new(30, 0, 20), Dir = new(ToPlayer),
        },
        new OrvAddBuffEvent { Name = "slow", Time = 40, TeamId = Enemy, BuffId = SampleWeapons.Slowed },
        new OrvScreenLockEvent { Name = "unlock", State = (long)OrvLockStatus.UnLock },
    ];
}
