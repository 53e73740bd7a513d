/*
 * Builds the unit, group and behaviour rows that SampleTables puts into its table set. Unit fills
 * a row with common defaults, Vehicle and Enemy change such a row, and Copy gives it another id;
 * Units then adjusts single fields and adds the rows of SampleArmies and Specialists. Rows refer
 * to one another by number: a unit to its behaviour, weapon and army, a group to its unit and
 * army. The rows are built anew at each read, so a change to one doesn't turn up in the next.
 */
using Orvane;
using static ContentTool.Tables.SampleTables;

namespace ContentTool.Tables;

/// <summary>Soldiers and vehicles: what they are like, how they behave, and how many come when the player calls them.</summary>
internal static class SampleUnits
{
    // Behaviours. Tests name some by these numbers.
    public const int Fights = 1, FightsFromCover = 2, Heals = 3, GuardsItsPlace = 5, DoesNothing = 6;
    /// <summary>
    /// Both begin by giving themselves a buff, so their Param names a buff id and needs that row in
    /// SampleWeapons.Buffs. Landing is followed by attacking and walking, arming by attacking
    /// alone: a mine has speed 0 and no path to walk.
    /// </summary>
    private const int LandsAndFights = 21, ArmsAndBlowsUp = 22;

    // Armies: the player's kinds of troops, each with its own group.
    private const int Rifles = 1, Rockets = 3, Tanks = 4, Medics = 9;

    /// <summary>
    /// Ids have to differ, those from SampleArmies.Figures included: SampleTables.Files passes the
    /// rows through ExceptBy, which keeps the first row with an id and drops later ones without an
    /// error.
    /// </summary>
    public static OrvUnitData[] Units
    {
        get
        {
            // Copies are taken from this row further down, so whatever they should share has to be
            // set before the list is built, as _unitNeedBullet is.
            OrvUnitData rifleman = Unit(Rifleman, "rifleman", Rifles, type: 1, hp: 120, defense: 20, SampleWeapons.Rifle, speed: 3, FightsFromCover);
            rifleman._unitNeedBullet = 10;
            OrvUnitData rocket = Unit(RocketSoldier, "rocket soldier", Rockets, type: 3, hp: 90, defense: 15, SampleWeapons.RocketLauncher, speed: 2.6f, Fights);
            (rocket._unitVisionRadius, rocket._unitPopulation, rocket._unitNeedBullet) = (7, 2, 20);
            // Heals and walks but has no attack in its behaviour; its weapon, the injector, does
            // negative damage.
            OrvUnitData medic = Unit(Medic, "medic", Medics, type: 6, hp: 80, defense: 10, SampleWeapons.Injector, speed: 3, Heals);
            (medic._unitCreateFire, medic._unitBreakHp, medic._unitNeedBullet) = (false, "", 15);
            OrvUnitData tank = Vehicle(Tank, "tank", type: 100, hp: 900, defense: 60, speed: 2);
            (tank._unitPopulation, tank._unitNeedBullet) = (5, 60);

            // Enemies keep the army numbers of the player's troops, here Rifles. What Enemy
            // changes is _unitCreateFire, so the rest of the difference has to come from the
            // arguments.
            OrvUnitData enemyRifleman = Enemy(Unit(EnemyRifleman, "enemy rifleman", Rifles, type: 1, hp: 90, defense: 15, SampleWeapons.Rifle, speed: 2.8f, Fights));
            OrvUnitData enemyRocket = Enemy(Unit(EnemyRocket, "enemy rocket", Rockets, type: 3, hp: 70, defense: 10, SampleWeapons.RocketLauncher, speed: 2.4f, Fights));
            (enemyRocket._unitVisionRadius, enemyRocket._unitBreakHp) = (7, "");
            OrvUnitData enemyTank = Enemy(Vehicle(EnemyTank, "enemy tank", type: 101, hp: 1100, defense: 70, speed: 1.8f));
            // Replaces the 1 that Unit gives to each row it makes.
            enemyTank._unit_eliteParam = 2;

            // An army battle shows its units by the ids of their armies.
            return
            [
                rifleman, rocket, medic, tank, enemyRifleman, enemyRocket, enemyTank,
                Copy(rifleman, 1002), Copy(rifleman, 1101), Copy(rifleman, 1601), Copy(rifleman, 3001701),
                Copy(rocket, 1202), Copy(tank, 1302), .. SampleArmies.Figures(rifleman, tank),
                .. Specialists(rifleman),
            ];
        }
    }

    /// <summary>
    /// A group's id is the army number that its units carry in _unitArmyType, so there can be one
    /// group for an army. The rifles, for example, are group 1: five of unit 1001, with a cooldown
    /// of 6.
    /// </summary>
    public static OrvUnitGroupData[] Groups =>
    [
        Group(Rifles, "rifles", Rifleman, count: 5, cooldown: 6, born: 0.8f),
        Group(Rockets, "rockets", RocketSoldier, count: 3, cooldown: 9, born: 0.8f),
        Group(Tanks, "tank", Tank, count: 1, cooldown: 20, born: 1),
        Group(Medics, "medics", Medic, count: 2, cooldown: 12, born: 0.8f),
    ];

    /// <summary>
    /// Kinds as <see cref="OrvDefineLogicAITypes.SUAType"/> numbers them, in the order in which they run: 0 walks the level's
    /// path, 1 attacks, 2 takes cover, 4 gives itself a buff, 5 heals. Their values are those of the classes named like
    /// "ULA_MoveToPoint_Data".
    /// </summary>
    public static OrvLogicData[] Behaviours =>
    [
        new() { id = Fights, AITypes = "1;0", Param = "1?;0;1|0?0;0;0;0;-1" },
        new() { id = FightsFromCover, AITypes = "1;2;0", Param = "1?;0;1|2?1;4;0|0?0;0;0;0;-1" },
        new() { id = Heals, AITypes = "5;0", Param = "0?2;0;0;4;-1" },
        new() { id = GuardsItsPlace, AITypes = "1", Param = "1?;0;1" },
        new() { id = DoesNothing },
        new() { id = LandsAndFights, AITypes = "4;1;0", Param = $"4?-1;{SampleWeapons.Landing}|1?;0;1|0?0;0;0;0;-1" },
        new() { id = ArmsAndBlowsUp, AITypes = "4;1", Param = $"4?1.5;{SampleWeapons.Armed}|1?;0;1" },
    ];

    /// <summary>Those whom only levels send.</summary>
    private static OrvUnitData[] Specialists(OrvUnitData rifleman)
    {
        // Keeps the rifleman's health, rifle and speed; what differs is the id, the behaviour,
        // _unitCreateFire and the prefab.
        OrvUnitData paratrooper = Copy(rifleman, Paratrooper);
        (paratrooper._unitAIType, paratrooper._unitCreateFire) = (LandsAndFights, false);
        // The prefab is derived from the name only in Unit, so a copy would otherwise go on using
        // "u_rifleman".
        paratrooper._unitPrefab = "u_paratrooper";
        // Standing changes the row it is given, so it must get a copy: given the rifleman itself,
        // it would also stop the one already in the list of Units.
        OrvUnitData scout = Standing(Copy(rifleman, Scout));
        (scout._unitAIType, scout._unitCreateFire) = (GuardsItsPlace, false);
        scout._unitPrefab = "u_engineer";
        // Made by Unit rather than copied, as health, defense and weapon all differ. Its weapon
        // reaches 5.5, less than the default vision radius of 6, whereas a rifle reaches 9.7.
        OrvUnitData flamer = Enemy(Unit(
            EnemyFlamer, "enemy flamer", Rifles, type: 1, hp: 220, defense: 30, SampleWeapons.Flamethrower, speed: 2.8f, Fights));
        flamer._unitBreakHp = "";
        // It sees nobody until it is armed.
        OrvUnitData mine = Enemy(Unit(Mine, "mine", Rifles, type: 300, hp: 300, defense: 60, SampleWeapons.Fuse, speed: 0, ArmsAndBlowsUp));
        (mine._unitVisionRadius, mine._unitBreakHp, mine._unitHeight, mine._unitAttackAngle) = (0, "", 0.4f, 180);
        return [paratrooper, scout, flamer, mine];
    }

    /// <summary>
    /// Gives a row the values of an ordinary foot soldier; callers overwrite what differs. The
    /// prefab comes from the name, with underscores for spaces: "rocket soldier" becomes
    /// "u_rocket_soldier", so renaming a unit also changes which prefab it asks for.
    /// </summary>
    private static OrvUnitData Unit(
        int id, string name, int army, int type, float hp, float defense, int weapon, float speed, int behaviour) => new()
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
            _unitDefenseType = SampleWeapons.Cloth,
            _unitWeapons = $"{weapon}",
            _unitWeaponCoef1 = 1,
            _unitSpeed = speed,
            _unitVisionRadius = 6,
            _unitAIType = behaviour,
            _unitSize = "0.8",
            _unitHeight = 1.5f,
            _unitBreakHp = "50",
            _unitBreakTime = 0.6f,
            _unitPopulation = 1,
            _unitAttackRotateType = 2,
            _unitHpPath = "UnitHud",
            _unitHpSize = "36;8",
            _unitPrefab = "u_" + name.Replace(' ', '_'),
            _unitTravelableTags = "0",
            _unit_eliteParam = 1,
        };

    private static OrvUnitData Vehicle(int id, string name, int type, float hp, float defense, float speed)
    {
        // Unit has to come first, since it writes Cloth, radius 6 and size "0.8", which the lines
        // below replace with a vehicle's values.
        OrvUnitData vehicle = Unit(id, name, Tanks, type, hp, defense, SampleWeapons.TankGun, speed, Fights);
        (vehicle._unitDefenseType, vehicle._unitVisionRadius, vehicle._unitAttackAngle) = (SampleWeapons.Steel, 7, 3);
        (vehicle._unitSize, vehicle._unitBreakHp, vehicle._unitHpSize) = ("1.6", "", "64;9");
        return vehicle;
    }

    /// <summary>
    /// Changes the row it is given and returns the same one, so that it can be wrapped around Unit
    /// or Vehicle.
    /// </summary>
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
        // The id is held in two fields, which Unit also fills alike; setting only one would leave
        // the copy with the number of its model in the other.
        copy.id = copy._unitTableId = id;
        return copy;
    }

    private static OrvUnitGroupData Group(int army, string name, int unit, int count, int cooldown, float born) => new()
    {
        id = army,
        _UnitGroupName = name,
        _UnitGroupUnitId = unit,
        _UnitGroupNum = count,
        _UnitGroupCD = cooldown,
        _UnitGroupCrossFire = true,
        _UnitBornTime = born,
    };
}
