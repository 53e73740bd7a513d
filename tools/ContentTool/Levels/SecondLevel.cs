using ContentTool.Tables;
using Engine;
using Orvane;
using Orvane.Unit;

namespace ContentTool.Levels;

/// <summary>
/// A long way to a fortified camp. A scout gathers supplies and paratroopers come to help; mines lie before a barricade, which is
/// blown up when the player gets there, and behind it wait flamethrowers, more turrets and a tank.
/// </summary>
public static class SecondLevel
{
    /// <summary>Objects of the scene: the first is switched off when the way is opened, the second on.</summary>
    public const string BarricadeRegion = "Barricade", RubbleRegion = "Rubble";

    /// <summary>The tag of deployed groups is that of the ground they may walk on.</summary>
    public const string DeployedTag = "0";

    private const int Player = OrvUnitMgr.PlayerTeam;
    private const int Enemy = OrvUnitMgr.EnemyTeam;
    private const int Nobody = 0;
    private const int Cover = 3;

    private const string Paratroopers = "paratroopers@E", Mines = "mines@E", Charges = "charges@E", Breach = "breach@E";
    private const string CampWaves = "camp waves@E", Boss = "boss@E";

    /// <summary>Where charges lie along the barricade.</summary>
    private static readonly float[] chargeRows = [15.5f, 18.5f, 21.5f, 24.5f];

    private static Vector3 ToEnemy => Vector3.Right;
    private static Vector3 ToPlayer => -Vector3.Right;

    public static LevelPlan Plan()
    {
        var level = new LevelPlan("lv02", 80, 40);
        level.Lines(start: new(4, 0, 20), end: new(76, 0, 20), first: new(14, 0, 20));
        level.Path(Player, Across(12), Across(32), Across(44), Across(56), Across(70));
        // Up to the base: flamethrowers don't reach far.
        level.Path(Enemy, Across(70), Across(56), Across(32), Group(8, 20, 18.5f, 21.5f));
        level.Build(SampleTables.PlayerBase, FirstLevel.PlayerBaseTag, Player, new(4, 0, 20), ToEnemy, new(3, 3, 6));
        level.Build(SampleTables.EnemyBase, FirstLevel.EnemyBaseTag, Enemy, new(76, 0, 20), ToPlayer, new(3, 3, 6)).isTargetBuild = true;
        level.Build(SampleTables.Turret, "turret", Enemy, new(66, 0, 25), ToPlayer, new(2, 2, 2));
        level.Build(SampleTables.Turret, "turret", Enemy, new(66, 0, 15), ToPlayer, new(2, 2, 2));
        level.Build(SampleTables.Barricade, "barricade north", Nobody, new(48, 0, 23), ToPlayer, new(2, 1, 6));
        level.Build(SampleTables.Barricade, "barricade south", Nobody, new(48, 0, 17), ToPlayer, new(2, 1, 6));
        level.Build(SampleTables.Turret, "turret", Enemy, new(45, 0, 25), ToPlayer, new(2, 2, 2));
        Sandbags(level, 33, 16);
        Sandbags(level, 58, 24);
        level.Events.AddRange([.. Help(), .. Defence(), .. Variants(), End()]);
        return level;
    }

    private static Vector3[] Group(float x, params float[] rows) => [.. rows.Select(z => new Vector3(x, 0, z))];

    /// <summary>Path points over the whole lane, so that armies spread out.</summary>
    private static Vector3[] Across(float x) => Group(x, 20, 15.5f, 18, 22, 24.5f);

    private static void Sandbags(LevelPlan level, float x, float z) =>
        level.Build(SampleTables.Sandbags, "cover", Cover, new(x, 0, z), ToEnemy, new(1, 1, 4), Group(x - 1, z - 1.5f, z, z + 1.5f));

    private static IEnumerable<OrvEData> Help() =>
    [
        Unit("scout", SampleTables.Scout, Player, 12, 26, enabled: true),
        When("the scout gathers supplies", [After(2)],
            [new OrvEA_UnitEvent_Collection { unitTag = "scout", durationTime = 6, EndHint = "hint_supplies" }]),
        new OrvAddPlayerInfoEvent { Name = "supplies", Time = 8, Bullet = 50, SecondBullet = 2 },
        .. Squad(Paratroopers, SampleTables.Paratrooper, Player, (26, 19), (28, 22), (25, 24)).Select(InTheAir),
        // Not by the clock: the camera follows the player's front, and they are to come down in sight.
        When("paratroopers", [Reached(24)], Start(Paratroopers, 3, "hint_paratroopers")),
    ];

    private static IEnumerable<OrvEData> Defence() =>
    [
        // From behind the barricade.
        Waves("outpost waves", point: 21, after: 3, new(47.9, 0, 20), enabled: true),
        .. Squad(Mines, SampleTables.Mine, Enemy, (39, 18), (40, 23)),
        When("mines", [Reached(33)], Start(Mines, 2, "hint_mines")),
        .. chargeRows.Select(static (z, i) => new OrvCreatExplodeEvent
        {
            Name = Charges + i, Enabled = false, ExplodeId = SampleWeapons.ChargeBlast, Count = 1, TeamId = Player, Pos = new(48, 0, z),
        }),
        // So early that it is open when the fastest get there.
        When("the charges are lit", [Reached(40), Reached(40, Paratroopers), After(60)],
            [.. Start(Charges, chargeRows.Length, ""), new OrvEA_ActiveOrInactiveEvent { EventName = Breach }]),
        // It acts a second after it was switched on: the fuses have burnt down, and the blasts hide the change.
        new OrvEConAcData
        {
            Name = Breach,
            Enabled = false,
            Succeed =
            [
                new OrvEA_UpdateBattleSceneRegion
                {
                    mTargetTag = "barricade north", UpdateLayerTag = BarricadeRegion, StartHint = "hint_breach",
                },
                new OrvEA_UpdateBattleSceneRegion { mTargetTag = "barricade south", UpdateLayerTag = RubbleRegion, UpdateFlag = true },
                new OrvEA_ActiveOrInactiveEvent { EventName = CampWaves },
            ],
        },
        Waves(CampWaves, point: 22, after: 2, new(76 - FirstLevel.Door, 0, 20), enabled: false),
        Born(Unit(Boss, SampleTables.EnemyTank, Enemy, 71, 20, enabled: false), OrvUnitAnimState.SUAS_BORN, 1.5),
        When("boss", [Reached(54), After(70)], [new OrvEA_ActiveOrInactiveEvent { EventName = Boss, StartHint = "hint_boss" }]),
    ];

    /// <summary>The server switches these on for the special kinds of battle, and finds them by the start of their names.</summary>
    private static IEnumerable<OrvEData> Variants() =>
    [
        Unit("random: ambush", SampleTables.EnemyFlamer, Enemy, 36, 27, enabled: false),
        Unit("random: sniper", SampleTables.EnemyRocket, Enemy, 38, 13, enabled: false),
        Unit("guild: warlord", SampleTables.EnemyTank, Enemy, 45, 20, enabled: false),
    ];

    private static OrvGameOverEvent End() => new()
    {
        Name = "end",
        winEvents = [new OrvGOEKIll { GoeTag = FirstLevel.EnemyBaseTag, GoeCount = 1 }],
        loseEvents = [new OrvGOEKIll { GoeTag = FirstLevel.PlayerBaseTag, GoeCount = 1 }, new OrvGOETime { TimeCount = 240 }],
    };

    private static OrvEDCreateUnit Unit(string name, int row, int team, float x, float z, bool enabled) => new()
    {
        Name = name,
        Enabled = enabled,
        UnitTableID = row,
        TeamID = team,
        UnitTag = name,
        Pos = new(x, 0, z),
        Dir = new(team == Player ? ToEnemy : ToPlayer),
    };

    /// <param name="state">What it shows at first.</param>
    private static OrvEDCreateUnit Born(OrvEDCreateUnit unit, OrvUnitAnimState state, double seconds)
    {
        (unit.BornState, unit.BornTime) = (OrvUAnimStateValue.State2Value(state), seconds);
        return unit;
    }

    /// <summary>In the tick before its landing begins, it would stand on the ground.</summary>
    private static OrvEDCreateUnit InTheAir(OrvEDCreateUnit unit)
    {
        unit.UnitTag = Paratroopers;
        return Born(unit, OrvUnitAnimState.SUAS_LANDING, 0.05);
    }

    /// <summary>Units that wait for <see cref="Start"/>.</summary>
    private static IEnumerable<OrvEDCreateUnit> Squad(string name, int row, int team, params (float X, float Z)[] places) =>
        places.Select((place, i) => Unit(name + i, row, team, place.X, place.Z, enabled: false));

    private static List<OrvEActionBase?> Start(string squad, int count, string hint) =>
    [
        .. Enumerable.Range(0, count).Select(i => new OrvEA_ActiveOrInactiveEvent { EventName = squad + i, StartHint = i == 0 ? hint : "" }),
    ];

    private static OrvEDNatureProduction Waves(string name, int point, int after, OrvVector3 place, bool enabled) => new()
    {
        Name = name,
        Enabled = enabled,
        Pos = place,
        Dir = new(ToPlayer),
        TeamID = Enemy,
        UnitTag = "mob",
        Productions = [point],
        TimeSpans = [after],
        StartHint = enabled ? "hint_wave" : "",
        EndHint = enabled ? "" : "hint_last_wave",
    };

    /// <param name="conditions">One of them is enough.</param>
    private static OrvEConAcData When(string name, List<OrvEAConditionBase?> conditions, List<OrvEActionBase?> actions) =>
        new() { Name = name, Conditions = conditions, Succeed = actions };

    private static OrvEACond_Time After(double seconds) => new() { TargetTime = seconds };

    /// <summary>One of the player's groups has come so far, or whoever else has the tag.</summary>
    private static OrvEACond_UnitIsArrived Reached(double x, string tag = DeployedTag) =>
        new() { TargetUnitTag = tag, TagetPoint_x = x + 10, TagetPoint_z = 20, Radius = 10 };
}
