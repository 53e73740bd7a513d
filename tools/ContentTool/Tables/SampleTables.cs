using Orvane;
using Orvane.Unit;

namespace ContentTool.Tables;

/// <summary>
/// The rows of a small, balanced battle: riflemen, rockets, medics, tanks and buildings, and what they fire. Each call
/// makes new ones, so a test may change what it gets.
/// </summary>
public static class SampleTables
{
    public const int Rifleman = 1001;
    public const int RocketSoldier = 1201;
    public const int Medic = 1901;
    public const int Tank = 1301;
    public const int EnemyRifleman = 2001;
    public const int EnemyRocket = 2201;
    public const int EnemyTank = 2301;
    public const int Sandbags = 3001;
    public const int Turret = 3002;
    public const int EnemyBase = 3003;
    public const int PlayerBase = 3004;
    public const int Wall = 3005;

    /// <param name="own">Rows of the test's own. One with the id of a row here takes its place.</param>
    public static OrvTableMgr Load(params OrvData[] own) => Files(own).Load();

    /// <inheritdoc cref="Load"/>
    public static TableSet Files(params OrvData[] own)
    {
        var files = new TableSet();
        Add(Units());
        Add(Weapons());
        Add(Explosions());
        Add(Buffs());
        Add(Coefficients());
        Add(Buildings());
        Add(Behaviours());
        Add(Groups());
        Add(Productions());
        Add(GodSkills());
        Add([new OrvChapterData { id = 1, type = 1, stringId = "ch01" }]);
        Add(Battles());
        Add(Settings());
        return files;

        void Add<T>(T[] rows) where T : OrvData
        {
            T[] mine = [.. own.OfType<T>()];
            files.Add([.. rows.ExceptBy(mine.Select(row => row.id), row => row.id), .. mine]);
        }
    }

    private static OrvUnitData[] Units()
    {
        OrvUnitData rifleman = Unit(
            Rifleman, "rifleman", army: 1, type: 1, hp: 120, defense: 20, weapon: 1, speed: 3, ai: 2);
        rifleman._unitNeedBullet = 10;
        OrvUnitData rocket = Unit(RocketSoldier, "rocket soldier", 3, 3, 90, 15, 2, 2.6f, 1);
        (rocket._unitVisionRadius, rocket._unitPopulation, rocket._unitNeedBullet) = (7, 2, 20);
        OrvUnitData medic = Unit(Medic, "medic", 9, 6, 80, 10, 3, 3, 3);
        (medic._unitCreateFire, medic._unitBreakHp, medic._unitNeedBullet) = (false, "", 15);
        OrvUnitData tank = Vehicle(Tank, "tank", 100, 900, 60, 2);
        (tank._unitPopulation, tank._unitNeedBullet) = (5, 60);
        OrvUnitData enemyRifleman = Enemy(Unit(EnemyRifleman, "enemy rifleman", 1, 1, 90, 15, 1, 2.8f, 1));
        OrvUnitData enemyRocket = Enemy(Unit(EnemyRocket, "enemy rocket", 3, 3, 70, 10, 2, 2.4f, 1));
        (enemyRocket._unitVisionRadius, enemyRocket._unitBreakHp) = (7, "");
        OrvUnitData enemyTank = Enemy(Vehicle(EnemyTank, "enemy tank", 101, 1100, 70, 1.8f));
        enemyTank._unit_eliteParam = 2;

        // An army battle shows its units by the ids of their armies.
        return
        [
            rifleman, rocket, medic, tank, enemyRifleman, enemyRocket, enemyTank,
            Copy(rifleman, 1002), Copy(rifleman, 1101), Copy(rifleman, 1601), Copy(rifleman, 3001701),
            Copy(rocket, 1202), Copy(tank, 1302), Standing(Copy(rifleman, 1401)), Standing(Copy(rifleman, 1501)),
        ];
    }

    private static OrvUnitData Unit(
        int id, string name, int army, int type, float hp, float defense, int weapon, float speed, int ai) => new()
    {
        id = id,
        _unitTableId = id,
        _unitArmyType = army,
        _unitArmyLevel = 1,
        _unitName = name,
        _unitType = type,
        _unitCreateFire = true,
        _unitMaxHp = hp,
        _unitDefense = defense,
        _unitDefenseType = 1,
        _unitWeapons = $"{weapon}",
        _unitWeaponCoef1 = 1,
        _unitSpeed = speed,
        _unitVisionRadius = 6,
        _unitAIType = ai,
        _unitSize = "0.8",
        _unitHeight = 1.5f,
        _unitBreakHp = "50",
        _unitBreakTime = 0.6f,
        _unitPopulation = 1,
        _unitAttackRotateType = 2,
        _unitPrefab = "u_" + name.Replace(' ', '_'),
        _unitTravelableTags = "0",
        _unit_eliteParam = 1,
    };

    private static OrvUnitData Vehicle(int id, string name, int type, float hp, float defense, float speed)
    {
        OrvUnitData vehicle = Unit(id, name, 4, type, hp, defense, 4, speed, 1);
        (vehicle._unitDefenseType, vehicle._unitVisionRadius, vehicle._unitAttackAngle) = (2, 7, 3);
        (vehicle._unitSize, vehicle._unitBreakHp) = ("1.6", "");
        return vehicle;
    }

    private static OrvUnitData Enemy(OrvUnitData unit)
    {
        unit._unitCreateFire = false;
        return unit;
    }

    private static OrvUnitData Standing(OrvUnitData unit)
    {
        unit._unitSpeed = 0;
        return unit;
    }

    private static OrvUnitData Copy(OrvUnitData unit, int id)
    {
        OrvUnitData copy = unit.Clone();
        copy.id = copy._unitTableId = id;
        return copy;
    }

    private static OrvSkillWeaponData[] Weapons() =>
    [
        new()
        {
            id = 1, _wName = "rifle", _wClip = 10, _wShootModel = 1, _wAntiDefense = 5, _wOffsetY = 1, _wOffsetZ = 0.4f,
            _wLaunchPercent = 0.3f, _wBulletPrefab = "bullet", _wShootCD = 0.8f, _wReload = 1.6f, _wAttackRange = 9.7f,
            _wMaxDistance = 10, _wSpeed = 1000, _wCollideRadius = 0.3f, _wBulletType = 1, _wHitRange = 200,
            _wHitRate = 70, _wDeviationRange = 1.5f, _wHitEffect = 1, _wDamage = 12, _wDamageType = 1, _wShowType = 1,
        },
        new()
        {
            id = 2, _wName = "rocket", _wClip = 1, _wShootModel = 1, _wAntiDefense = 10, _wOffsetY = 1.2f,
            _wOffsetZ = 0.5f, _wLaunchPercent = 0.4f, _wBulletPrefab = "rpg", _wShootCD = 1, _wReload = 2,
            _wAttackRange = 11.1f, _wMaxDistance = 12, _wSpeed = 600, _wCollideRadius = 0.4f, _wBulletType = 2,
            _wHitEffect = 1, _wDamage = 45, _wDamageType = 2, _wShowType = 2, _wExplodeId = 502,
        },
        new()
        {
            id = 3, _wName = "injector", _wClip = 5, _wShootModel = 1, _wOffsetY = 1, _wOffsetZ = 0.3f,
            _wLaunchPercent = 0.5f, _wBulletPrefab = "heal", _wShootCD = 1.2f, _wReload = 2, _wAttackRange = 9.7f,
            _wMaxDistance = 10, _wSpeed = 1000, _wCollideRadius = 0.3f, _wBulletType = 1, _wHitEffect = 1,
            _wDamage = -15, _wDamageType = 1,
        },
        new()
        {
            id = 4, _wName = "tank gun", _wClip = 1, _wShootModel = 1, _wAntiDefense = 20, _wOffsetY = 1.4f,
            _wOffsetZ = 1.2f, _wLaunchPercent = 0.2f, _wBulletPrefab = "shell", _wShootCD = 1, _wReload = 2.5f,
            _wAttackRange = 11.1f, _wMaxDistance = 12, _wSpeed = 700, _wCollideRadius = 0.5f, _wBulletType = 2,
            _wHitEffect = 1, _wDamage = 70, _wDamageType = 2, _wShowType = 2, _wExplodeId = 503,
        },
        new()
        {
            id = 5, _wName = "turret gun", _wClip = 40, _wShootModel = 1, _wAntiDefense = 5, _wOffsetY = 1.5f,
            _wOffsetZ = 1, _wLaunchPercent = 0.3f, _wBulletPrefab = "bullet", _wShootCD = 0.25f, _wReload = 3,
            _wAttackRange = 12.5f, _wMaxDistance = 13, _wSpeed = 1000, _wCollideRadius = 0.3f, _wBulletType = 1,
            _wHitEffect = 1, _wDamage = 9, _wDamageType = 1, _wShowType = 1,
        },
    ];

    private static OrvSkillExplodeData[] Explosions() =>
    [
        new()
        {
            id = 501, _wDamage = 60, _wDamageType = 3, _wShowType = 2, _wDamageRadius = 3, _wDebuff = 4002,
            _wExplodePrefab = "boom_big", _wIntervalTime = 0.5f, _wTotalTime = 1.2f, _wDelayTime = 0.8f,
        },
        new()
        {
            id = 502, _wDamage = 45, _wDamageType = 2, _wShowType = 2, _wDamageRadius = 1.5f,
            _wExplodePrefab = "boom_rpg", _wTotalTime = 0.1f,
        },
        new()
        {
            id = 503, _wDamage = 70, _wDamageType = 2, _wShowType = 2, _wDamageRadius = 2,
            _wExplodePrefab = "boom_shell", _wTotalTime = 0.1f,
        },
    ];

    private static OrvSkillBuffData[] Buffs() =>
    [
        Buff(4001, 1, duration: -1, frequency: 0, "4;0.5;0", "buff_cover"),
        Buff(4002, 2, duration: 4, frequency: 1, "0;6;4", "buff_burn"),
        Buff(4003, 3, duration: 3, frequency: 0, "9;0.5;0", "buff_slow"),
    ];

    private static OrvSkillBuffData Buff(
        int id, int type, float duration, float frequency, string parameters, string prefab) => new()
    {
        id = id,
        _wBuffType = type,
        _wDuration = duration,
        _wFrequency = frequency,
        _wSuperimposedMode = 1,
        _wModifyParams = parameters,
        _wPrefabName = prefab,
    };

    private static OrvUnitTypeCoefData[] Coefficients()
    {
        (string, float)[] pairs =
        [
            ("1_1", 1), ("1_2", 0.5f), ("1_3", 0.4f), ("2_1", 1.2f), ("2_2", 1.5f), ("2_3", 1.5f), ("3_1", 1), ("3_2", 1),
            ("3_3", 0.6f),
        ];
        return
        [
            .. pairs.Select((pair, index) =>
                new OrvUnitTypeCoefData { id = index + 1, _defenseType = pair.Item1, _damageCoef = pair.Item2 }),
        ];
    }

    private static OrvUnitDefenseData[] Buildings()
    {
        OrvUnitDefenseData sandbags = Building(Sandbags, "sandbags", 201, 400, height: 1);
        sandbags._unitDefenseBuffId = 4001;
        OrvUnitDefenseData turret = Building(Turret, "turret", 200, 600, height: 2);
        (turret._unitDefenseDefV, turret._unitDefenseVision, turret._unitDefenseLevelTag) = (30, 8, 1);
        (turret._unitDefenseAI, turret._unitDefenseSoltContent) = (5, "5");
        OrvUnitDefenseData wall = Building(Wall, "wall", 202, 9999, height: 3);
        (wall._unitVisionBlind, wall._unitDefenseLevelTag) = (1, 1);
        return [sandbags, turret, Base(EnemyBase, "enemy base", 5000), Base(PlayerBase, "player base", 2000), wall];
    }

    private static OrvUnitDefenseData Base(int id, string name, float hp)
    {
        OrvUnitDefenseData building = Building(id, name, 210, hp, height: 3);
        (building._unitDefenseDefV, building._unitDefenseLevelTag) = (20, 1);
        return building;
    }

    private static OrvUnitDefenseData Building(int id, string name, int type, float hp, float height) => new()
    {
        id = id,
        _unitDefenseTableId = id,
        _unitDefenseName = name,
        _unitDefenseType = type,
        _unitDefenseMaxHp = hp,
        _unitDefenseArmType = 3,
        _unitDefenseAI = 6,
        _unitDefenseWeaponCof1 = 1,
        _unitDefenseAttackAngle = 170,
        _unitDefenseHeight = height,
        _unitDefensePrefab = "d_" + name.Replace(' ', '_'),
        _unit_eliteParam = 1,
    };

    private static OrvLogicData[] Behaviours() =>
    [
        new() { id = 1, AITypes = "1;0", Param = "1?;0;1|0?0;0;0;0;-1" },
        new() { id = 2, AITypes = "1;2;0", Param = "1?;0;1|2?1;4;0|0?0;0;0;0;-1" },
        new() { id = 3, AITypes = "5;0", Param = "0?2;0;0;4;-1" },
        new() { id = 5, AITypes = "1", Param = "1?;0;1" },
        new() { id = 6 },
    ];

    private static OrvUnitGroupData[] Groups() =>
    [
        Group(1, "rifles", Rifleman, 5, cooldown: 6, born: 0.8f),
        Group(3, "rockets", RocketSoldier, 3, 9, 0.8f),
        Group(4, "tank", Tank, 1, 20, 1),
        Group(9, "medics", Medic, 2, 12, 0.8f),
    ];

    private static OrvUnitGroupData Group(int id, string name, int unit, int count, int cooldown, float born) => new()
    {
        id = id,
        _UnitGroupName = name,
        _UnitGroupUnitId = unit,
        _UnitGroupNum = count,
        _UnitGroupCD = cooldown,
        _UnitGroupCrossFire = true,
        _UnitBornTime = born,
    };

    private static OrvDSProduction[] Productions() =>
    [
        Production(1, point: 1, wave: 1, pause: 6, loops: 1, EnemyRifleman, count: 4, interval: 0.8f),
        Production(2, 1, 2, 4, 1, EnemyRifleman, 3, 0.8f),
        Production(3, 1, 2, 4, 1, EnemyRocket, 2, 0.8f),
        Production(4, 2, 1, 8, 2, EnemyRocket, 2, 1),
        Production(5, 2, 2, 8, 2, EnemyRifleman, 5, 0.6f),
    ];

    private static OrvDSProduction Production(
        int id, int point, int wave, float pause, int loops, int unit, int count, float interval) => new()
    {
        id = id,
        ProductionId = point,
        Wave = wave,
        NatureTime = pause,
        LoopTime = loops,
        UnitID = unit,
        UnitNumber = count,
        Interval = interval,
    };

    private static OrvGodSkillData[] GodSkills() =>
    [
        new()
        {
            id = 7001, skillId = 701, level = 1, name = "barrage", delay = 0.4f, growValue = "0.5;2;60", cost = 20,
            explodeId = "501;501;501", radius = 3, cooldown = 12, weapon1Coef = 1, antiDef = 10, type = 1,
        },
    ];

    private static OrvBattleData[] Battles() =>
    [
        new()
        {
            id = 1001, chapterId = 1, stringId = "b1001", scene = "lv01_scene", sceneData = "lv01", bulletCoef = 1,
            energyCoef = 1, time = 180, population = 30, cameraX = 10, cameraZ = 20, bgm = "battle1",
        },
    ];

    private static OrvGlobalData[] Settings() =>
    [
        Setting(OrvGlobalDataId.FireLineOffset, "3"),
        Setting(OrvGlobalDataId.FireLineRetractSpeed, "2"),
        Setting(OrvGlobalDataId.DefenseFactor, "100"),
        Setting(OrvGlobalDataId.GodSkillGroupCooldown, "3"),
        Setting(OrvGlobalDataId.FireLineRetractAcceleration, "0.1"),
    ];

    private static OrvGlobalData Setting(OrvGlobalDataId id, string value) => new() { id = (int)id, value = value };
}
