/*
 * Carries one tutorial step as plain fields, which the attributes tie to columns 1 to 17 and to
 * the type read there. When a column moves in the table, its number must change here too.
 */
namespace Orvane;

/// <summary>A step of a tutorial: how it starts, goes on and ends, and what it shows.</summary>
public class GuideInfoData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int _guide_type; // the tutorial
    [OrvTaDataCfg(2, SPT_INT)] public int _guide_step; // its number there
    [OrvTaDataCfg(3, SPT_INT)] public int _guide_restype;
    /// <summary>
    /// Kept as the raw string; null until a row has been read into the object.
    /// </summary>
    [OrvTaDataCfg(4, SPT_STR)] public string? _guide_resparam;
    [OrvTaDataCfg(5, SPT_INT)] public int _guide_start;
    [OrvTaDataCfg(6, SPT_STR)] public string? _guide_startparam1;
    [OrvTaDataCfg(7, SPT_INT)] public int _guide_update;
    [OrvTaDataCfg(8, SPT_FLOAT)] public float _guide_updateparam1;
    [OrvTaDataCfg(9, SPT_STR)] public string? _guide_updateobj;
    [OrvTaDataCfg(10, SPT_STR)] public string? _guide_prefab;
    [OrvTaDataCfg(11, SPT_STR)] public string? _guide_display;
    /// <summary>
    /// This and _guide_issave are whole numbers, not SPT_BOOL, so values besides 0 and 1 arrive
    /// unchanged.
    /// </summary>
    [OrvTaDataCfg(12, SPT_INT)] public int _guide_ispause;
    [OrvTaDataCfg(13, SPT_INT)] public int _guide_issave;
    [OrvTaDataCfg(14, SPT_STR)] public string? _guide_text;
    [OrvTaDataCfg(15, SPT_STR)] public string? _guide_paramstr;
    [OrvTaDataCfg(16, SPT_STR)] public string? _guide_fadeinout;
    [OrvTaDataCfg(17, SPT_INT)] public int _guide_chapter;
}
