/*
 * Carries one level of the core building, its fields tied to columns 2 to 5 and 7 to 14. Columns 1
 * and 6 have no field here, so a field's position in the class doesn't tell its column.
 */
namespace Orvane;

/// <summary>A level of the core building.</summary>
public class OrvBuildingCoreData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(2, SPT_INT)] public int buildLevel;
    [OrvTaDataCfg(3, SPT_INT)] public int addPower;
    [OrvTaDataCfg(4, SPT_FLOAT)] public float accelerateMarch;
    [OrvTaDataCfg(5, SPT_STR)] public string? unlockInfo;
    [OrvTaDataCfg(7, SPT_INT)] public int resShowNumber1;
    [OrvTaDataCfg(8, SPT_INT)] public int resShowNumber2;
    [OrvTaDataCfg(9, SPT_INT)] public int resShowNumber3;
    [OrvTaDataCfg(10, SPT_INT)] public int resShowNumber4;
    [OrvTaDataCfg(11, SPT_INT)] public int armyNumber;
    [OrvTaDataCfg(12, SPT_INT)] public int picture;
    [OrvTaDataCfg(13, SPT_INT)] public int consulPicture;
    [OrvTaDataCfg(14, SPT_INT)] public int helpTime;
}
