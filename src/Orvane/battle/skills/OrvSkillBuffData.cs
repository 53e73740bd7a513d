namespace Orvane;

/// <summary>A timed effect on one unit.</summary>
public class OrvSkillBuffData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int _wBuffType; // a unit has one place for each type
    [OrvTaDataCfg(2, SPT_FLOAT)] public float _wDuration; // seconds; below 0: until it is ended
    [OrvTaDataCfg(3, SPT_FLOAT)] public float _wFrequency; // seconds between two applications; 0: applied once
    [OrvTaDataCfg(4, SPT_INT)] public int _wSuperimposedMode;
    [OrvTaDataCfg(5, SPT_STR)] public string? _wModifyParams;
    [OrvTaDataCfg(6, SPT_INT)] public int _wMaxPlurality; // how many of its type a unit may carry; 0: any number
    [OrvTaDataCfg(7, SPT_STR)] public string? _wPrefabName;
    [OrvTaDataCfg(8, SPT_STR)] public string? _wLevelFuncParam; // three numbers, separated by ";"
}
