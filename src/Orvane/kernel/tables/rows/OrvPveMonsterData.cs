namespace Orvane;

/// <summary>A monster on the world map that is fought in a campaign battle.</summary>
public class OrvPveMonsterData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? name;
    [OrvTaDataCfg(2, SPT_STR)] public string? picture;
    [OrvTaDataCfg(3, SPT_INT)] public int attCount;
    [OrvTaDataCfg(4, SPT_STR)] public string? freshTime;
    [OrvTaDataCfg(6, SPT_INT)] public int countDown;
    [OrvTaDataCfg(8, SPT_INT)] public int battleId;
    [OrvTaDataCfg(9, SPT_INT)] public int fight;
    [OrvTaDataCfg(11, SPT_INT)] public int dropShow;
}
