using Orvane;
using Orvane.Unit;
using static ContentTool.Tables.SampleTables;

namespace ContentTool.Tables;

/// <summary>What stands on a battlefield.</summary>
internal static class SampleBuildings
{
    public static OrvUnitDefenseData[] Buildings
    {
        get
        {
            OrvUnitDefenseData sandbags = Building(Sandbags, "sandbags", type: 201, hp: 400, height: 1);
            sandbags._unitDefenseBuffId = SampleWeapons.InCover;
            // Cover belongs to nobody, and a label would show it as the enemy's.
            sandbags._unitDefenseHpPath = "";
            OrvUnitDefenseData turret = Building(Turret, "turret", type: 200, hp: 600, height: 2);
            (turret._unitDefenseDefV, turret._unitDefenseVision, turret._unitDefenseLevelTag) = (30, 8, 1);
            (turret._unitDefenseAI, turret._unitDefenseSoltContent) = (SampleUnits.GuardsItsPlace, $"{SampleWeapons.TurretGun}");
            OrvUnitDefenseData wall = Building(Wall, "wall", type: 202, hp: 9999, height: 3);
            (wall._unitVisionBlind, wall._unitDefenseLevelTag) = (1, 1);
            // It has no model of its own: the level's scene shows it. Ways lead through it, since it is blown up before anybody is there;
            // around it there is only wire.
            OrvUnitDefenseData barricade = Building(Barricade, "barricade", type: 202, hp: 9999, height: 1);
            barricade._unitDefensePrefab = "SceneObstacle_barricade";
            return
            [
                sandbags, turret, Base(EnemyBase, "enemy base", hp: 5000), Base(PlayerBase, "player base", hp: 2000), wall, barricade,
                Base(Outpost, "enemy base", hp: 1500),
            ];
        }
    }

    /// <summary>The client loads this table, though no battle reads it.</summary>
    public static OrvUnitConstructionData[] Constructions =>
    [
        new()
        {
            id = PlayerBase, _unitConstrctionTableId = PlayerBase, _unitConstructionName = "player base", _unitConstructionMaxHp = 2000,
            _unitConstrucionLevel = 1, _unitConstuctionPrefab = "d_player_base",
        },
    ];

    private static OrvUnitDefenseData Base(int id, string name, float hp)
    {
        OrvUnitDefenseData building = Building(id, name, type: 210, hp, height: 3);
        (building._unitDefenseDefV, building._unitDefenseLevelTag, building._unitDefenseHpSize) = (20, 1, "130;12");
        return building;
    }

    private static OrvUnitDefenseData Building(int id, string name, int type, float hp, float height) => new()
    {
        id = id,
        _unitDefenseTableId = id,
        _unitDefenseName = name,
        _unitDefenseType = type,
        _unitDefenseMaxHp = hp,
        _unitDefenseArmType = SampleWeapons.Masonry,
        _unitDefenseAI = SampleUnits.DoesNothing,
        _unitDefenseWeaponCof1 = 1,
        _unitDefenseAttackAngle = 170,
        _unitDefenseHeight = height,
        _unitDefenseHpPath = "UnitHud",
        _unitDefenseHpSize = "70;9",
        _unitDefensePrefab = "d_" + name.Replace(' ', '_'),
        _unit_eliteParam = 1,
    };
}
