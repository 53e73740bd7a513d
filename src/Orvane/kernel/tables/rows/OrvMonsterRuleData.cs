namespace Orvane;

/// <summary>A monster on the world map.</summary>
public class OrvMonsterRuleData : OrvData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? name;
    [OrvTaDataCfg(2, SPT_STR)] public string? soilder;
    [OrvTaDataCfg(3, SPT_STR)] public string? formation;
    [OrvTaDataCfg(4, SPT_INT)] public int firstKill;
    [OrvTaDataCfg(5, SPT_INT)] public int joinAward;
    [OrvTaDataCfg(6, SPT_INT)] public int killAward;
    [OrvTaDataCfg(7, SPT_INT)] public int picture;
    [OrvTaDataCfg(9, SPT_INT)] public int referenceFight;
    [OrvTaDataCfg(10, SPT_INT)] public int generalExp; // the same column as firstKillShow, as the scripts expect
    [OrvTaDataCfg(10, SPT_INT)] public int firstKillShow;
    [OrvTaDataCfg(11, SPT_INT)] public int killAwardShow;
}
