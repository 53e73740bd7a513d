namespace Orvane;

/// <summary>A colour of guild badges.</summary>
public class OrvUnionBadgeColorData : OrvData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? color;
    [OrvTaDataCfg(2, SPT_STR)] public string? color2;
}
