namespace Orvane;

/// <summary>A level of a resource point on the world map.</summary>
public class OrvResourceRuleData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int type;
    [OrvTaDataCfg(2, SPT_STR)] public string? name;
    [OrvTaDataCfg(3, SPT_INT)] public int level;
    [OrvTaDataCfg(4, SPT_INT)] public int capacity;
    [OrvTaDataCfg(5, SPT_INT)] public int speedIncrease;
    [OrvTaDataCfg(6, SPT_INT)] public int baseLevel;
    [OrvTaDataCfg(7, SPT_INT)] public int duration;
    [OrvTaDataCfg(8, SPT_INT)] public int picture;
}
