/*
 * Carries one city, its fields tied to columns 1 to 14 without a gap. The neighbouring cities and
 * the position are whole numbers.
 */
namespace Orvane;

/// <summary>A city that guilds fight for.</summary>
public class OrvWorldCityData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? name;
    [OrvTaDataCfg(2, SPT_INT)] public int militaryRank;
    [OrvTaDataCfg(3, SPT_INT)] public int frontCity;
    [OrvTaDataCfg(4, SPT_INT)] public int backCity;
    [OrvTaDataCfg(5, SPT_INT)] public int size;
    [OrvTaDataCfg(6, SPT_INT)] public int posx;
    [OrvTaDataCfg(7, SPT_INT)] public int posy;
    [OrvTaDataCfg(8, SPT_INT)] public int art;
    [OrvTaDataCfg(9, SPT_STR)] public string? icon;
    /// <summary>
    /// A string, unlike the whole number battleId in OrvPveMonsterData; reward and buff below are
    /// raw strings too.
    /// </summary>
    [OrvTaDataCfg(10, SPT_STR)] public string? battleid;
    [OrvTaDataCfg(11, SPT_STR)] public string? reward;
    [OrvTaDataCfg(12, SPT_STR)] public string? buff;
    [OrvTaDataCfg(13, SPT_INT)] public int horYield;
    [OrvTaDataCfg(14, SPT_INT)] public int capacity;
}
