namespace Orvane;

/// <summary>A totem of guild badges.</summary>
public class OrvUnionBadgeTotemData : OrvData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? icon;
}
