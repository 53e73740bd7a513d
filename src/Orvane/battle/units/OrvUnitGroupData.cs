namespace Orvane;

/// <summary>A group of units that a player deploys at once.</summary>
public class OrvUnitGroupData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? _UnitGroupName;
    [OrvTaDataCfg(2, SPT_INT)] public int _UnitGroupUnitId;
    [OrvTaDataCfg(3, SPT_INT)] public int _UnitGroupNum;
    [OrvTaDataCfg(4, SPT_INT)] public int _UnitGroupCD; // seconds
    [OrvTaDataCfg(5, SPT_BOOL)] public bool _UnitGroupCrossFire;
    [OrvTaDataCfg(6, SPT_FLOAT)] public float _UnitBornTime; // seconds
}
