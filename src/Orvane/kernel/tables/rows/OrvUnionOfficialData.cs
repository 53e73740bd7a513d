namespace Orvane;

/// <summary>An office that a guild holds in a city.</summary>
public class OrvUnionOfficialData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int cityid;
    [OrvTaDataCfg(2, SPT_STR)] public string? name;
    [OrvTaDataCfg(3, SPT_INT)] public int type;
    [OrvTaDataCfg(4, SPT_INT)] public int isLord;
    [OrvTaDataCfg(5, SPT_INT)] public int buffid;
    [OrvTaDataCfg(6, SPT_STR)] public string? icon;
    [OrvTaDataCfg(7, SPT_INT)] public int CdTime;
}
