namespace Orvane;

/// <summary>An effect on an area.</summary>
public class OrvSkillExplodeData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int _wFriendDamage; // whom it hits: 0 enemies, 1 friends, 2 all
    [OrvTaDataCfg(2, SPT_STR)] public string? _SelectedTargetType; // classes of units that it hits; empty: all
    [OrvTaDataCfg(3, SPT_INT)] public int _wDamage;
    [OrvTaDataCfg(4, SPT_INT)] public int _wDamageType;
    [OrvTaDataCfg(5, SPT_INT)] public int _wShowType;
    [OrvTaDataCfg(6, SPT_FLOAT)] public float _wDamageRadius; // half the side of the square
    [OrvTaDataCfg(7, SPT_INT)] public int _wDebuff; // 0: none
    [OrvTaDataCfg(8, SPT_INT)] public int _wAreaAura; // only reported
    [OrvTaDataCfg(9, SPT_STR)] public string? _wExplodePrefab;
    [OrvTaDataCfg(10, SPT_FLOAT)] public float _wIntervalTime; // seconds between hits; 0: hits once
    [OrvTaDataCfg(11, SPT_FLOAT)] public float _wTotalTime; // seconds
    [OrvTaDataCfg(12, SPT_FLOAT)] public float _wDelayTime; // seconds
    [OrvTaDataCfg(13, SPT_INT)] public int _wSpecialType; // 0: none
    [OrvTaDataCfg(14, SPT_STR)] public string? _wSpecialParam; // values, separated by ";"
}
