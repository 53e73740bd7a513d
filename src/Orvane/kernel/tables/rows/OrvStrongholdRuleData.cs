/*
 * Carries one stronghold; columns 1, 4 and 5 match those of OrvFortressData.
 */
namespace Orvane;

/// <summary>A stronghold.</summary>
public class OrvStrongholdRuleData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int BuildId;
    [OrvTaDataCfg(4, SPT_INT)] public int SurfaceType;
    [OrvTaDataCfg(5, SPT_STR)] public string? name;
}
