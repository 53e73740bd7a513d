/*
 * Lists the configuration tables, giving for each its closed table class, its row class and the
 * name it is read by. OrvTableMgr.Init goes through the list from top to bottom, creates each
 * table by reflection, has it read its data and files it under the row class. Getters later find a
 * table by the row class alone, so a row class without an entry here makes Loaded throw
 * MissingTableException.
 */
namespace Orvane;

/// <summary>The tables of the game, in the order in which they are loaded.</summary>
public static class OrvDefineTableDataType
{
    /// <summary>
    /// A row class may stand here only once: Init adds each table to a dictionary under it, and a
    /// second entry would make that Add throw.
    /// </summary>
    public static readonly OrvDCfg[] TypesCfg =
    [
        Table<OrvUnitData>("tUnitInfo"),
        Table<OrvUnitConstructionData>("tConstruct"),
        Table<OrvUnitDefenseData>("tDefense"),
        Table<OrvUnitTypeCoefData>("tTypeCoef"),
        Table<OrvSkillWeaponData>("tWeapons"),
        Table<OrvDSProduction>("tProduction"),
        Table<OrvLogicData>("tAIParamCfg"),
        Table<OrvUnitGroupData>("tGroupInfo"),
        Table<OrvGlobalData>("tGlobal"),
        Table<OrvChapterData>("tChapters"),
        Table<OrvBattleData>("tBattles"),
        Table<OrvGodSkillData>("tGodSkill"),
        Table<OrvSkillExplodeData>("tExplode"),
        Table<OrvSkillBuffData>("tBuff"),
        Table<OrvDropData>("tDrop"),
        Table<OrvUnitSfxData>("tAudio"),
        Table<OrvUnitSfxCountData>("tAudioCount"),
        Table<GuideInfoData>("tGuide"),
        Table<GuideIngameUiData>("tGuideIngameUi"),
        Table<OrvBuildingCoreData>("tCore"),
        Table<OrvResourceRuleData>("tResourceRule"),
        Table<OrvMonsterRuleData>("tMonsterRule"),
        Table<OrvEliteMonsterRuleData>("tEliteMonsterRule"),
        Table<OrvBasicSurfaceData>("tBasicSurface"),
        Table<OrvObjectShapeData>("tObjectSharp"),
        Table<OrvUnionBadgeColorData>("tUnionBadgeColor"),
        Table<OrvUnionBadgeBorderData>("tUnionBadgeBorder"),
        Table<OrvUnionBadgeTotemData>("tUnionBadgeTotem"),
        Table<OrvUnionBuildingData>("tUnionBuilding"),
        Table<OrvActMonsterRule>("tActMonsterRule"),
        Table<OrvUnionMonster>("tUnionMonster"),
        Table<OrvPveMonsterData>("tPVEMonster"),
        Table<OrvMapBuildingData>("tMapBuilding"),
        Table<OrvStrongholdRuleData>("tStrongholdRule"),
        Table<OrvFortressData>("tFortressRule"),
        Table<OrvSLGSkillData>("tSLGSkill"),
        Table<OrvUnionOfficialData>("tUnionOfficial"),
        Table<OrvOfficialData>("tOfficial"),
        Table<OrvMilitaryRankData>("tMilitaryRank"),
        Table<OrvMobaBuildingRule>("tMobaBuildingRule"),
        Table<OrvGuildWarBuildingRule>("tGuildMobaBuilding"),
        Table<OrvWorldCityData>("tWorldCity"),
    ];

    /// <summary>
    /// Deriving both types from T keeps them in step: GetTable casts the table found under T to the
    /// table class of T.
    /// </summary>
    private static OrvDCfg Table<T>(string path) where T : OrvData, new() =>
        new(typeof(OrvTableData<T>), typeof(T), path);
}
