/*
 * Carries one arena building, tied to columns 1 to 7 and 18. Camp takes column 2, so size to art
 * sit one column later than in OrvGuildWarBuildingRule.
 */
namespace Orvane;

/// <summary>A building on the arena map.</summary>
public class OrvMobaBuildingRule : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int sceneEntryType;
    [OrvTaDataCfg(2, SPT_INT)] public int camp;
    [OrvTaDataCfg(3, SPT_INT)] public int size;
    [OrvTaDataCfg(4, SPT_INT)] public int x_coord;
    [OrvTaDataCfg(5, SPT_INT)] public int y_coord;
    [OrvTaDataCfg(6, SPT_STR)] public string? name;
    [OrvTaDataCfg(7, SPT_INT)] public int art;
    [OrvTaDataCfg(18, SPT_INT)] public int idle_art;
}
