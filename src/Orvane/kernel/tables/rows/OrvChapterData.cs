/*
 * Carries one campaign chapter, its fields tied to columns 1 to 13 without a gap. The neighbouring
 * chapters are given as whole numbers, but openLevelId and stringId are strings, so the two kinds
 * can't be compared without converting.
 */
namespace Orvane;

/// <summary>A chapter of the campaign.</summary>
public class OrvChapterData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int type;
    [OrvTaDataCfg(2, SPT_INT)] public int frontChapterId;
    [OrvTaDataCfg(3, SPT_INT)] public int backwardChapterId;
    [OrvTaDataCfg(4, SPT_STR)] public string? openLevelId;
    [OrvTaDataCfg(5, SPT_STR)] public string? stringId;
    [OrvTaDataCfg(6, SPT_INT)] public int number;
    [OrvTaDataCfg(7, SPT_STR)] public string? icon;
    [OrvTaDataCfg(8, SPT_STR)] public string? nameLabel;
    [OrvTaDataCfg(9, SPT_STR)] public string? description;
    [OrvTaDataCfg(10, SPT_STR)] public string? content;
    [OrvTaDataCfg(11, SPT_STR)] public string? bg;
    [OrvTaDataCfg(12, SPT_STR)] public string? uiPrefab;
    [OrvTaDataCfg(13, SPT_STR)] public string? reward;
}
