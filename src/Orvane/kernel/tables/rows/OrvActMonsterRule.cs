/*
 * Carries one event monster, its fields tied to columns 1 to 7: three strings, then four whole
 * numbers. Nothing here parses or checks them.
 */
namespace Orvane;

/// <summary>A monster of an event on the world map.</summary>
public class OrvActMonsterRule : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? name;
    [OrvTaDataCfg(2, SPT_STR)] public string? soilder;
    [OrvTaDataCfg(3, SPT_STR)] public string? formation;
    [OrvTaDataCfg(4, SPT_INT)] public int findAward;
    [OrvTaDataCfg(5, SPT_INT)] public int joinAward;
    [OrvTaDataCfg(6, SPT_INT)] public int killAward;
    [OrvTaDataCfg(7, SPT_INT)] public int picture;
}
