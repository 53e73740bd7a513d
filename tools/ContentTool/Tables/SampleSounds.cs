using Orvane;

namespace ContentTool.Tables;

/// <summary>What units, buildings and explosions sound like. Their templates name these rows.</summary>
internal static class SampleSounds
{
    public const int Rifleman = 1, Launcher = 2, Medic = 3, Tank = 4, Flamer = 5;
    public const int Turret = 11, Cannon = 12, Building = 13;
    public const int RocketBlast = 21, ShellBlast = 22, Barrage = 23, Charge = 24;

    private const string Silence = "NA";

    /// <summary>After a name, the fraction of the clip at which the sound begins.</summary>
    public static OrvUnitSfxData[] Rows =>
    [
        Row(Rifleman, attack: "rifle;0.45", death: "fall;0.4", reload: "reload;0.3", born: "drop;0.35"),
        Row(Launcher, attack: "rocket;0.45", death: "fall;0.4", born: "drop;0.35"),
        Row(Medic, attack: "heal;0.45", death: "fall;0.4", born: "drop;0.35"),
        Row(Flamer, attack: "flame", death: "fall;0.4", born: "drop;0.35"),
        Row(Tank, attack: "cannon;0.3", death: "blast_big", run: "engine", born: "drop_heavy;0.35"),
        Row(Turret, attack: "machine_gun", death: "collapse", hurt: "ricochet"),
        Row(Cannon, attack: "cannon;0.3", death: "collapse"),
        Row(Building, death: "collapse", hurt: "ricochet"),
        // An effect plays what is called its run for as long as it is there.
        Row(RocketBlast, run: "blast"),
        Row(ShellBlast, run: "blast"),
        Row(Barrage, run: "barrage"),
        Row(Charge, death: "blast_big"),
    ];

    /// <summary>Sixty rifles at once would be one roar: each sound has a limit, and the frequent ones are quiet.</summary>
    public static OrvUnitSfxCountData[] Limits
    {
        get
        {
            (string Name, int AtOnce, float Volume)[] sounds =
            [
                ("rifle", 5, 0.35f), ("machine_gun", 2, 0.35f), ("rocket", 3, 0.5f), ("cannon", 3, 0.7f), ("flame", 2, 0.5f),
                ("heal", 2, 0.3f), ("reload", 2, 0.25f), ("fall", 3, 0.45f), ("drop", 2, 0.5f), ("drop_heavy", 2, 0.7f),
                ("engine", 2, 0.3f), ("ricochet", 2, 0.2f), ("blast", 4, 0.6f), ("blast_big", 2, 0.85f), ("collapse", 2, 0.9f),
                ("barrage", 2, 0.9f),
            ];
            return
            [
                .. sounds.Select(static (sound, index) => new OrvUnitSfxCountData
                {
                    id = index + 1, _UnitSfxFile = sound.Name, _UnitSfxActiveCount = sound.AtOnce, _UnitSfxVol = sound.Volume,
                }),
            ];
        }
    }

    private static OrvUnitSfxData Row(
        int id, string attack = Silence, string death = Silence, string run = Silence, string reload = Silence, string hurt = Silence,
        string born = Silence) => new()
        {
            id = id,
            _UnitSfxIdle = Silence,
            _UnitSfxRun = run,
            _UnitSfxAttack = attack,
            _UnitSfxStandby = Silence,
            _UnitSfxDie01 = death,
            _UnitSfxReload = reload,
            _UnitSfxHurt = hurt,
            _UnitSfxStun = Silence,
            _UnitSfxBorn = born,
            _UnitSfxCollection = Silence,
        };
}
