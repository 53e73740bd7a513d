/*
 * Turns calls to getters without a loaded table into errors that name the missing rows.
 * UnloadedGetters is built once from the text block: each line is split at ": " into a row type
 * and its getters, and each getter becomes a key with the row type as its value. So the line for
 * OrvItemData gives two entries, GetItemData and GetItemDataByType, and a row type may take
 * several lines. GetUnloaded looks the name up before it throws, so a name outside the list ends
 * in KeyNotFoundException instead of MissingTableException. GetPlayerLvupExp stands apart, since
 * some of its answers need no table.
 */
using System.Collections.Frozen;

namespace Orvane;

/// <summary>
/// Getters that scripts may still call although the game no longer loads the tables behind them. All they can do is say
/// which table is missing, so they are names in a list; the script registry sends each of them to
/// <see cref="GetUnloaded"/>.
/// </summary>
public partial class OrvTableMgr
{
    /// <summary>The name of each such getter, with the type of the rows that it asks for.</summary>
    public static readonly FrozenDictionary<string, string> UnloadedGetters = """
        OrvTeamSlotData: GetTeamSlotTable
        OrvStarConditionData: GetStarConditionData
        OrvDropShowData: GetDropShowData
        OrvItemData: GetItemData GetItemDataByType
        OrvBuildingData: GetBuildingData GetAllBuildingData
        OrvBuildingUpdateData: GetBuildUpdateData
        OrvLandListData: GetLandListData
        OrvBuildingReviewData: GetBuildReviewData
        OrvBuildingResourceData: GetBuildResourceData GetBuildingResourceData GetBuildingResourceInfo
        OrvBuildingResourceData: GetBuildingResourceYield
        OrvGmData: GetGmTable
        OrvBarrackData: GetBarrackTable GetBarrackData GetBarrackDataByUnitId
        OrvSlgBuffListData: GetBuffShowList
        OrvUnionLogData: GetUnionLogData
        OrvStaminaPriceData: GetStaminaPriceData GetStaminaPriceDataCount
        OrvWareData: GetWareDataTable GetWareData
        OrvWallData: GetWallDataTable GetWallData
        OrvCallUpData: GetCallUpTable GetCallUpData
        OrvClinicData: GetClinicTable GetClinicData
        OrvParadeGroundData: GetParadeGroundData GetParadeGroundTable
        OrvRadarData: GetRadarData GetRadarTable
        OrvSpeedUppriceData: GetSpeedUppriceTable
        OrvBarrackBuildData: GetBarrackBuildDataTable
        OrvPlayerExpData: GetPlayerExpData GetPlayerExp
        OrvHeroData: GetHeroData GetHeroTable
        OrvHeroExpData: GetHeroExpData GetMaxHeroLevel GetHeroLevelByExp
        OrvHeroStarUpData: GetHeroStarUpData GetHeroStarUpDataByHeroIdStarGrade
        OrvHeroGradeUpData: GetHeroGradeUpData GetHeroGradeUpDataByHeroIdGrade
        OrvBadgeData: GetBadgeData GetBadgeDataByIdQuality
        OrvRulesData: GetRulesData GetRulesDataByStarGrade
        OrvNeedTextData: GetNeedTextData GetNeedTextDataByAddition
        OrvFightData: GetFightData
        OrvCoefRuleData: GetCoefRuleList
        OrvResourcePriceData: GetResourcePriceData
        OrvTechnologyDetailData: GetTechDetailTable GetTechDetailDataByIdLevel
        OrvTechnologyCategoryData: GetTechCategoryTable
        OrvBuildLaboratoryData: GetBuildLaboratoryTable
        OrvSlgBuffData: GetSlgBuffData GetSlgBuffTable
        OrvItemExchangeData: GetItemExchangeData GetItemExchangeList
        OrvItemExchangeListData: GetItemExchangeListData
        OrvBonusFuncData: GetBonusFunction
        OrvSettingData: GetSettingTable
        OrvMissionData: GetMissionData
        OrvMilitarytActionData: GetMilitarytActionData
        OrvMissionTutorialData: GetMissionTutorialList
        OrvVipData: GetVipDataList
        OrvVipGiftData: GetVipGiftDataList
        OrvVipPrivilege: GetVipPrivilegeDataList
        OrvFunctionData: GetFunctionUnlockText GetFunctionUnlockLevel
        OrvActivityConditionData: GetActiveConditionData
        OrvMailCfgData: GetMailCfgData
        OrvArtSettingData: GetArtSettingData GetArtSettingList
        OrvNameData: GetRandomName
        OrvSpyPriceData: GetSpyPrice
        OrvLoginData: GetLoginData
        OrvShowRule: GetSoldierShowRule
        OrvUnionItemData: GetUnionItemData
        OrvUnionNumData: GetUnionNumByType
        OrvUnionLanguageData: GetUnionLanguageList GetUnionLanguageData
        OrvTradingPostData: GetTradingPostData GetTradingPostTable
        OrvUnionGiftExpData: GetUnionGiftExpData
        OrvEmbassyData: GetEmbassyTable GetEmbassyData
        OrvAssembledData: GetAssembledTable GetAssembledData
        OrvActMonster: GetActMonsterData
        OrvTalentData: GetTalentTable GetTalentDataByIdLevel
        OrvTalentCategoryData: GetTalentCategoryTable
        OrvUnionTechData: GetUnionTechDetailTable GetUnionTechDetailDataByIdLevel
        OrvActivityStaticsRuleData: GetActiveStaticsRule GetActiveStaticsRuleData
        OrvActivityStaticsListData: GetActiveStaticsList GetActivityStaticsListData
        OrvActivityStaticsRewardData: GetActivityStaticsRewardData GetActivityStaticsRewardDataById
        OrvEquipData: GetEquipTable
        OrvMaterialData: GetMaterialTable
        OrvArmouryData: GetArmouryData
        OrvEquipText: GetEquipTextDataByAddition
        OrvPVEAddcoef: GetPVEMoraleBonusFactor GetPVEPhysiqueBonusFactor
        OrvActivityNoticeData: GetActivityNoticeList
        OrvPassiveSkillData: GetPassiveSkillData
        OrvActivitySiegeMonsterNumberList: GetActivitySiegeMonsterReward
        OrvActivitySiegeMonsterRankReward: GetActivitySiegeMonsterRankRewardByType
        """.Split('\n', StringSplitOptions.TrimEntries)
        .Select(line => line.Split(": "))
        .SelectMany(line => line[1].Split(' '), (line, getter) => KeyValuePair.Create(getter, line[0]))
        .ToFrozenDictionary();

    /// <summary>Always fails, with an error that names the missing rows.</summary>
    public static object GetUnloaded(string getter) => throw new MissingTableException(UnloadedGetters[getter]);

    /// <summary>The experience won between two states of a player. Within one level it needs no table.</summary>
    public float GetPlayerLvupExp(int newlv, int newexp, int oldlv, int oldexp)
    {
        // An old level of 0 or less, or a new level below the old one, counts as nothing won. Both
        // cases are settled before the levels are compared for equality, so they return 0 and
        // never reach the throw: oldlv 0 with newlv 5 gives 0, and so does a fall from level 8 to
        // level 7. After this check oldlv is at least 1 and newlv is no lower, which leaves just
        // two cases, the same level or a higher one.
        if (oldlv <= 0 || newlv < oldlv)
            return 0;
        // Within one level the gain is the plain difference: from 120 to 200 at level 5 it is 80,
        // subtracted as integers and then widened to float. The result is signed, so a newexp
        // below oldexp comes out negative. A rise in level, such as from 5 to 6, can't be answered
        // without the rows of OrvPlayerExpData, so a caller that may cross a level has to expect
        // the exception.
        return newlv == oldlv ? newexp - oldexp : throw new MissingTableException("OrvPlayerExpData");
    }
}
