/*
 * Carries one building of the guilds' arena, tied to columns 1 to 7 and 17. Columns 8 to 16 have
 * no field.
 */
namespace Orvane;

/// <summary>A building on the guilds' arena map.</summary>
public class OrvGuildWarBuildingRule : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int sceneEntryType;
    [OrvTaDataCfg(2, SPT_INT)] public int size;
    [OrvTaDataCfg(3, SPT_INT)] public int x_coord;
    [OrvTaDataCfg(4, SPT_INT)] public int y_coord;
    [OrvTaDataCfg(5, SPT_STR)] public string? name;
    [OrvTaDataCfg(6, SPT_INT)] public int art;
    [OrvTaDataCfg(7, SPT_STR)] public string? icon;
    /// <summary>
    /// A string here, but a whole number in OrvMobaBuildingRule.
    /// </summary>
    [OrvTaDataCfg(17, SPT_STR)] public string? idle_art;
}
