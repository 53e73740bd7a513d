/*
 * Fills the tables for the world map and the arenas with names, pictures and sizes. AddMap passes
 * one TableSet through four private steps: places, monsters, contested buildings and arenas. Rows
 * refer to one another by number, a size to a shape's id and a BuildId to a building's, so the
 * shared constants keep both ends equal. Settings stands apart from this chain, and DataRecipe
 * hands it over with the other settings before it calls AddMap.
 */
using Orvane;

namespace ContentTool.Tables;

/// <summary>What stands on the world map and in the arenas: for each kind and level its name, picture and footprint.</summary>
internal static class SampleMap
{
    // Shapes, and kinds of ground that are framed as a range. The local server knows the shapes by the same ids.
    private const int TwoByTwo = 1, ThreeByThree = 2;
    /// <summary>
    /// Stored as the type of a surface row, which SurfaceType of the stronghold and fortress rules
    /// repeats.
    /// </summary>
    private const int FortGround = 1, StrongholdGround = 2, FortressGround = 3;
    /// <summary>
    /// Each is used twice, as the id of a building row and as the BuildId of the rule that refers
    /// to it.
    /// </summary>
    private const int StrongholdBuilding = 1701, FortressBuilding = 1801;

    /// <summary>
    /// The position is the resource number in Field, so reordering changes types, ids and pictures.
    /// Map_Food at 0 gets type 3, picture 200 and ids 1 to 5; Map_Power at 3 gets type 6, picture
    /// 203 and ids 301 to 305.
    /// </summary>
    private static readonly string[] fieldNames = ["Map_Food", "Map_Iron", "Map_Oil", "Map_Power"];

    /// <summary>
    /// Source of both arena tables, so a row added here appears in each; the ids needn't be
    /// consecutive.
    /// </summary>
    private static readonly (int Id, string Name, int Size, int Art)[] arenaBuildings =
    [
        (1, "Arena_Center", ThreeByThree, 502),
        (2, "Arena_EastGate", TwoByTwo, 500),
        (3, "Arena_WestGate", TwoByTwo, 500),
        (7, "Arena_Fort", TwoByTwo, 503),
        (8, "Arena_Depot", TwoByTwo, 503),
    ];

    public static OrvGlobalData[] Settings =>
    [
        new() { id = (int)OrvGlobalDataId.WorldMapBarrackPicture, value = "105" },
        new() { id = (int)OrvGlobalDataId.DefaultHomeSkin, value = "0" },
    ];

    public static TableSet AddMap(this TableSet tables) => tables.AddPlaces().AddMonsters().AddContestedBuildings().AddArenas();

    /// <summary>
    /// A shape's bounds include both ends: -1 to 1 is three cells. Pairing the four resources with
    /// levels 1 to 5 gives twenty field rows, beside thirty homes.
    /// </summary>
    private static TableSet AddPlaces(this TableSet tables) => tables
        .Add(
            new OrvObjectShapeData { id = TwoByTwo, xMax = 1, yMax = 1 },
            new OrvObjectShapeData { id = ThreeByThree, xMin = -1, xMax = 1, yMin = -1, yMax = 1 })
        .Add([.. Enumerable.Range(1, 30).Select(Home)])
        .Add([.. Enumerable.Range(0, fieldNames.Length).SelectMany(static _ => Enumerable.Range(1, 5), Field)])
        .Add(new OrvUnionBuildingData { id = 1, type = 3, name = "Map_GuildHall", size = TwoByTwo, picture = "400" })
        .Add(new OrvWorldCityData { id = 1, name = "Map_WorldCity", size = ThreeByThree, art = 408 });

    /// <summary>
    /// Eleven monster rows, for levels 1 to 10 and 1000, which differ only in id.
    /// </summary>
    private static TableSet AddMonsters(this TableSet tables) => tables
        .Add([.. Enumerable.Range(1, 10).Append(1000).Select(static level =>
            new OrvMonsterRuleData { id = level, name = "Map_Monster", picture = 300 })])
        .Add(new OrvEliteMonsterRuleData { id = 1, tpye = 1, level = 1, name = "Map_Elite", picture = 302 })
        .Add(new OrvActMonsterRule { id = 1, name = "Map_Monster", picture = 300 })
        .Add(new OrvUnionMonster { id = 1, name = "Map_GuildMonster", mapSize = TwoByTwo, picture2 = "301" })
        .Add(new OrvPveMonsterData { id = 1, name = "Map_Treasure", picture = "304" });

    /// <summary>
    /// Only the fort's ground has coordinates; the other two surfaces set just their type and their
    /// 5 by 5 extent.
    /// </summary>
    private static TableSet AddContestedBuildings(this TableSet tables) => tables
        .Add(
            Building(12, TwoByTwo, "303"), Building(14, ThreeByThree, "402"), Building(1301, ThreeByThree, "401"),
            Building(1501, TwoByTwo, "403"),
            Building(StrongholdBuilding, ThreeByThree, "404"), Building(FortressBuilding, ThreeByThree, "406"))
        .Add(new OrvStrongholdRuleData { id = 1, BuildId = StrongholdBuilding, SurfaceType = StrongholdGround, name = "Map_Stronghold" })
        .Add(new OrvFortressData { id = 1, BuildId = FortressBuilding, SurfaceType = FortressGround, name = "Map_Fortress" })
        .Add(
            new OrvBasicSurfaceData { id = 1, type = FortGround, coordX = 114, coordY = 217, width = 5, height = 5 },
            new OrvBasicSurfaceData { id = 2, type = StrongholdGround, width = 5, height = 5 },
            new OrvBasicSurfaceData { id = 3, type = FortressGround, width = 5, height = 5 });

    /// <summary>
    /// Both tables take id, name, size and art from the same list; only the first also gets
    /// idle_art.
    /// </summary>
    private static TableSet AddArenas(this TableSet tables) => tables
        .Add([.. arenaBuildings.Select(static row =>
            new OrvMobaBuildingRule { id = row.Id, name = row.Name, size = row.Size, art = row.Art, idle_art = 501 })])
        .Add([.. arenaBuildings.Select(static row =>
            new OrvGuildWarBuildingRule { id = row.Id, name = row.Name, size = row.Size, art = row.Art })]);

    /// <summary>
    /// Integer division changes the picture every ten levels, and Min stops it at the third: levels
    /// 1 to 9 give 100, 10 to 19 give 101, and 20 to 30 give 102.
    /// </summary>
    private static OrvBuildingCoreData Home(int level) =>
        new() { id = level, buildLevel = level, picture = 100 + Math.Min(level / 10, 2), consulPicture = 103 };

    /// <param name="resource">From 0; the entry kinds of fields begin at 3.</param>
    private static OrvResourceRuleData Field(int resource, int level) =>
        new() { id = resource * 100 + level, type = 3 + resource, level = level, name = fieldNames[resource], picture = 200 + resource };

    /// <summary>
    /// The size is the id of a shape row, not a number of cells.
    /// </summary>
    private static OrvMapBuildingData Building(int id, int size, string picture) => new() { id = id, size = size, picture = picture };
}
