namespace Orvane;

/// <summary>A border of guild badges.</summary>
public class OrvUnionBadgeBorderData : OrvData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? icon;
}
