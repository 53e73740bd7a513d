using ProtoMsg;

namespace Orvane.Unit;

/// <summary>A kind of defence building.</summary>
public class OrvUnitDefenseData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(0, SPT_INT)] public int _unitDefenseTableId;
    [OrvTaDataCfg(1, SPT_STR)] public string? _unitCfgName;
    [OrvTaDataCfg(2, SPT_STR)] public string? _unitDefenseName;
    [OrvTaDataCfg(3, SPT_INT)] public int _unitDefenseBattleId;
    [OrvTaDataCfg(4, SPT_INT)] public int _unitDefenseType;
    [OrvTaDataCfg(5, SPT_INT)] public int _unitVisionBlind; // 1: it blocks sight
    [OrvTaDataCfg(6, SPT_FLOAT)] public float _unitDefenseMaxHp;
    [OrvTaDataCfg(7, SPT_FLOAT)] public float _unitDefenseDefV;
    [OrvTaDataCfg(8, SPT_INT)] public int _unitDefenseArmType;
    [OrvTaDataCfg(9, SPT_INT)] public int _unitDefenseAI; // id of its behaviour row
    [OrvTaDataCfg(10, SPT_INT)] public int _unitDefenseSpecialSkill;
    [OrvTaDataCfg(11, SPT_INT)] public int _unitDefenseSoltNum; // cover slots; only reported
    [OrvTaDataCfg(12, SPT_STR)] public string? _unitDefenseSoltContent; // weapon ids, separated by ";"
    [OrvTaDataCfg(13, SPT_FLOAT)] public float _unitDefenseWeaponCof1;
    [OrvTaDataCfg(14, SPT_FLOAT)] public float _unitDefenseAttackAngle;
    [OrvTaDataCfg(15, SPT_FLOAT)] public float _unitDefenseVision;
    [OrvTaDataCfg(16, SPT_FLOAT)] public float _unitDefenseHeight;
    [OrvTaDataCfg(17, SPT_INT)] public int _unitDefenseBuffId; // what soldiers in its cover slots get
    [OrvTaDataCfg(18, SPT_STR)] public string? _unitDefenseHpPath;
    [OrvTaDataCfg(19, SPT_STR)] public string? _unitDefenseHpSize;
    [OrvTaDataCfg(20, SPT_STR)] public string? _unitDefensePrefab;
    [OrvTaDataCfg(22, SPT_INT)] public int _unitDefenseLevelTag; // tag of the ground under it
    [OrvTaDataCfg(23, SPT_FLOAT)] public float _unitDefenseBorn; // seconds
    [OrvTaDataCfg(24, SPT_INT)] public int _unit_attack_weight;
    [OrvTaDataCfg(25, SPT_INT)] public int _unit_eliteParam; // 1: an ordinary building

    public PBDefenseData ToProtoMsg() => new()
    {
        id = unchecked((uint)id),
        maxHp = _unitDefenseMaxHp,
        defV = _unitDefenseDefV,
        specialSkill = (uint)_unitDefenseSpecialSkill,
        soltNum = (uint)_unitDefenseSoltNum,
        attackAngle = _unitDefenseAttackAngle,
        buffId = (uint)_unitDefenseBuffId,
        weaponCof = _unitDefenseWeaponCof1,
        vision = _unitDefenseVision,
        visionBlind = (uint)_unitVisionBlind,
    };

    /// <summary>The row adds no behaviours. Declared here because scripts don't see an interface's default method.</summary>
    public void FillAIForAIer(OrvAIer aier, object[] paras)
    {
    }
}
