/*
 * Answers lookups of configuration rows by key, by other columns or as a whole table. Row, Rows
 * and the direct calls of Loaded find the table by its row class and throw MissingTableException
 * when it isn't loaded, so Init has to run before them. Within a loaded table, a lookup that finds
 * nothing gives null. Lookups by key use the table's dictionary, while those by other columns scan
 * the rows in file order and take the first match. GetSetting and GetSLGSkillTable go through
 * GetTable instead and so get by without their table.
 */
using System.Globalization;

namespace Orvane;

/// <summary>What the tables are asked for by name, by scripts above all.</summary>
public partial class OrvTableMgr
{
    /// <summary>The type of guild buildings that are mines.</summary>
    private const int MineType = 3;

    public OrvGlobalData? GetGlobalData(OrvGlobalDataId id) => GetGlobalData((int)id);

    public OrvGlobalData? GetGlobalData(int id) => Row<OrvGlobalData>(id);

    /// <summary>A setting that is a number; 0, with an error line, when it is missing.</summary>
    public float GetSetting(OrvGlobalDataId id)
    {
        // A missing table, a missing row and an empty cell all end in the error line below, not in
        // an exception: the null-conditional chain passes null on, and TryParse answers null with
        // false.
        string? text = GetTable<OrvGlobalData>()?.GetData((int)id)?.value;
        // The invariant culture makes "0.5" one half whatever the machine's language. "NaN" and
        // "Infinity" parse too, so IsFinite is needed to keep them out of later arithmetic.
        if (float.TryParse(text, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value))
            return value;
        DebugUtils.LogError($"The setting {id} is missing or no number");
        return 0;
    }

    public OrvChapterData? GetChapterData(int id) => Row<OrvChapterData>(id);

    /// <summary>
    /// This is the table's own dictionary behind a read-only type, not a copy. InitTable puts a new
    /// dictionary in its place, so a reference kept across a reload still shows the old rows.
    /// </summary>
    public IReadOnlyDictionary<int, OrvChapterData> GetChapterTable() => Loaded<OrvChapterData>().Data;

    public OrvBattleData? GetBattleData(int id) => Row<OrvBattleData>(id);

    public OrvUnitGroupData? GetGroupData(int id) => Row<OrvUnitGroupData>(id);

    public OrvUnitData? GetUnitData(int id) => Row<OrvUnitData>(id);

    public OrvSkillWeaponData? GetWeaponData(int id) => Row<OrvSkillWeaponData>(id);

    public OrvUnitDefenseData? GetUnitDefenseData(int defenseId) => Row<OrvUnitDefenseData>(defenseId);

    public OrvGodSkillData? GetGodSkillData(int id) => Row<OrvGodSkillData>(id);

    /// <summary>
    /// The pairs are compared as value tuples, so both parts must match: a search for (7, 2) passes
    /// over a row with (7, 1). The cost grows with the number of rows.
    /// </summary>
    public OrvGodSkillData? GetGodSkillDataByIdLevel(int skillId, int level) =>
        Loaded<OrvGodSkillData>().First((skillId, level), row => (row.skillId, row.level));

    public OrvDropData? GetDropData(int id) => Row<OrvDropData>(id);

    public IReadOnlyDictionary<int, OrvDropData> GetDropTable() => Loaded<OrvDropData>().Data;

    /// <summary>By skill_id. Null when the table isn't loaded: an army battle can do without it.</summary>
    public IReadOnlyDictionary<int, OrvSLGSkillData>? GetSLGSkillTable() => GetTable<OrvSLGSkillData>()?.Data;

    public GuideInfoData? GetGuideInfoData(int id) => Row<GuideInfoData>(id);

    public OrvBuildingCoreData? GetBuildCoreData(int id) => Row<OrvBuildingCoreData>(id);

    /// <summary>
    /// Searches by the buildLevel column, whereas GetBuildCoreData takes the row's key. Where
    /// several rows share a level, the first in the file is returned.
    /// </summary>
    public OrvBuildingCoreData? GetBuildCoreDataByLevel(int level) =>
        Loaded<OrvBuildingCoreData>().First(level, row => row.buildLevel);

    public OrvBuildingCoreData[] GetAllBuildCoreData() => Rows<OrvBuildingCoreData>();

    public OrvResourceRuleData? GetResourceRuleData(int id) => Row<OrvResourceRuleData>(id);

    public OrvResourceRuleData? GetResourceRuleDataByTypeLevel(int type, int level) =>
        Loaded<OrvResourceRuleData>().First((type, level), row => (row.type, row.level));

    public OrvMonsterRuleData? GetMonsterRuleData(int id) => Row<OrvMonsterRuleData>(id);

    public OrvMonsterRuleData[] GetMonsterRuleList() => Rows<OrvMonsterRuleData>();

    public OrvEliteMonsterRuleData? GetEliteMonsterRuleData(int type, int level) =>
        Loaded<OrvEliteMonsterRuleData>().First((type, level), row => (row.tpye, row.level));

    public OrvBasicSurfaceData? GetBasicSurfaceDataByType(int type) =>
        Loaded<OrvBasicSurfaceData>().First(type, row => row.type);

    public OrvObjectShapeData? GetObjectShapeData(int id) => Row<OrvObjectShapeData>(id);

    public OrvObjectShapeData[] GetObjectShapeList() => Rows<OrvObjectShapeData>();

    public OrvUnionBadgeColorData? GetUnionBadgeColorData(int id) => Row<OrvUnionBadgeColorData>(id);

    public OrvUnionBadgeColorData[] GetUnionBadgeColorList() => Rows<OrvUnionBadgeColorData>();

    public OrvUnionBadgeBorderData? GetUnionBadgeBorderData(int id) => Row<OrvUnionBadgeBorderData>(id);

    public OrvUnionBadgeBorderData[] GetUnionBadgeBorderList() => Rows<OrvUnionBadgeBorderData>();

    public OrvUnionBadgeTotemData? GetUnionBadgeTotemData(int id) => Row<OrvUnionBadgeTotemData>(id);

    public OrvUnionBadgeTotemData[] GetUnionBadgeTotemList() => Rows<OrvUnionBadgeTotemData>();

    public OrvUnionBuildingData? GetUnionBuildingData(int id) => Row<OrvUnionBuildingData>(id);

    public OrvUnionBuildingData[] GetUnionBuildingList() => Rows<OrvUnionBuildingData>();

    /// <summary>
    /// Both columns must match: for resourceType 2, a row of another building type with the same
    /// resource is passed over, and only one with type 3 is returned.
    /// </summary>
    public OrvUnionBuildingData? GetUnionMineByResourceType(int resourceType) =>
        Loaded<OrvUnionBuildingData>().First((MineType, resourceType), row => (row.type, row.resourceType));

    public OrvActMonsterRule? GetActMonsterRuleData(int id) => Row<OrvActMonsterRule>(id);

    public OrvUnionMonster? GetUnionMonsterData(int id) => Row<OrvUnionMonster>(id);

    public IReadOnlyDictionary<int, OrvUnionMonster> GetUnionMonsterTable() => Loaded<OrvUnionMonster>().Data;

    public OrvPveMonsterData? GetPveMonsterData(int id) => Row<OrvPveMonsterData>(id);

    public OrvMapBuildingData? GetMapBuildingDataByID(int id) => Row<OrvMapBuildingData>(id);

    public OrvStrongholdRuleData? GetStrongholdRuleByID(int id) => Row<OrvStrongholdRuleData>(id);

    public OrvFortressData? GetFortressRuleByID(int id) => Row<OrvFortressData>(id);

    public OrvUnionOfficialData? GetUnionOfficialByID(int id) => Row<OrvUnionOfficialData>(id);

    public OrvOfficialData? GetOfficialByID(int id) => Row<OrvOfficialData>(id);

    public OrvMilitaryRankData? GetMilitaryRankData(int id) => Row<OrvMilitaryRankData>(id);

    public OrvMobaBuildingRule? GetMobaBuildingRuleData(int id) => Row<OrvMobaBuildingRule>(id);

    public OrvGuildWarBuildingRule? GetGuildWarBuildingRuleData(int id) => Row<OrvGuildWarBuildingRule>(id);

    public OrvWorldCityData? GetWorldCityData(int id) => Row<OrvWorldCityData>(id);

    /// <summary>
    /// The two kinds of failure stay apart: a table that isn't loaded throws, while an unknown or
    /// negative id gives null.
    /// </summary>
    private T? Row<T>(int id) where T : OrvData, new() => Loaded<T>().GetData(id);

    /// <summary>
    /// Copies the references in file order. Reordering the array leaves the table as it is, but a
    /// change to a row is seen by everyone who reads that table.
    /// </summary>
    private T[] Rows<T>() where T : OrvData, new() => [.. Loaded<T>().Data.Values];
}
