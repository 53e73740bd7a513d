/*
 * Carries one military rank, its fields tied to columns 1 to 8 and 10 to 12. Column 9 has no
 * field. The costs and effects of a rank stay raw strings, while its three conditions are whole
 * numbers.
 */
namespace Orvane;

/// <summary>A military rank.</summary>
public class OrvMilitaryRankData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int rankLevel;
    [OrvTaDataCfg(2, SPT_INT)] public int rankGrade;
    [OrvTaDataCfg(3, SPT_INT)] public int condition1;
    [OrvTaDataCfg(4, SPT_INT)] public int condition2;
    [OrvTaDataCfg(5, SPT_INT)] public int condition3;
    [OrvTaDataCfg(6, SPT_STR)] public string? levelupConsume;
    [OrvTaDataCfg(7, SPT_INT)] public int levelupRate;
    [OrvTaDataCfg(8, SPT_STR)] public string? rankEffect;
    [OrvTaDataCfg(10, SPT_INT)] public int rankPKvalue;
    [OrvTaDataCfg(11, SPT_STR)] public string? icon;
    [OrvTaDataCfg(12, SPT_STR)] public string? name;
}
