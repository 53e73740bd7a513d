/*
 * Carries one kind of guild building, its fields tied to columns 1 to 14, 16 to 20 and 25. The
 * columns between have no field, so new fields must take their number from the table, not from the
 * line above.
 */
namespace Orvane;

/// <summary>A kind of guild building.</summary>
public class OrvUnionBuildingData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int type;
    /// <summary>
    /// What counts as true depends on the column: RawTable.GetBool takes a 2 as true in a Bool
    /// column, but as false in a number column.
    /// </summary>
    [OrvTaDataCfg(2, SPT_BOOL)] public bool needBuild;
    [OrvTaDataCfg(3, SPT_STR)] public string? typeIcon;
    [OrvTaDataCfg(4, SPT_INT)] public int unlockTime;
    [OrvTaDataCfg(5, SPT_INT)] public int maxNumber;
    [OrvTaDataCfg(6, SPT_STR)] public string? typeName;
    [OrvTaDataCfg(7, SPT_STR)] public string? name;
    [OrvTaDataCfg(8, SPT_INT)] public int size;
    [OrvTaDataCfg(9, SPT_STR)] public string? picture;
    [OrvTaDataCfg(10, SPT_STR)] public string? resource;
    [OrvTaDataCfg(11, SPT_INT)] public int buildType;
    [OrvTaDataCfg(12, SPT_INT)] public int progressBar;
    [OrvTaDataCfg(13, SPT_INT)] public int maxEnergyPerSec;
    [OrvTaDataCfg(14, SPT_INT)] public int energyPerPlayer;
    [OrvTaDataCfg(16, SPT_INT)] public int lastTime;
    [OrvTaDataCfg(17, SPT_BOOL)] public bool canMove;
    [OrvTaDataCfg(18, SPT_STR)] public string? tip;
    [OrvTaDataCfg(19, SPT_INT)] public int enableEnergyPerSec;
    [OrvTaDataCfg(20, SPT_INT)] public int resourceType;
    [OrvTaDataCfg(25, SPT_STR)] public string? icon;
}
