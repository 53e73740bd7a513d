using ProtoMsg;

namespace Orvane;

/// <summary>A kind of soldier or vehicle.</summary>
public class OrvUnitData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(0, SPT_INT)] public int _unitTableId;
    // The army of the player that it belongs to; also the key of its group row.
    [OrvTaDataCfg(1, SPT_INT)] public int _unitArmyType;
    [OrvTaDataCfg(2, SPT_INT)] public int _unitArmyLevel;
    [OrvTaDataCfg(3, SPT_STR)] public string? _unitName;
    [OrvTaDataCfg(4, SPT_STR)] public string? _unitNameLabel;
    [OrvTaDataCfg(5, SPT_STR)] public string? _unitDesLabel;
    [OrvTaDataCfg(6, SPT_INT)] public int _unitBattleId;
    [OrvTaDataCfg(7, SPT_INT)] public int _unitType; // 100 to 199 make a carrier, everything else a soldier
    [OrvTaDataCfg(8, SPT_BOOL)] public bool _unitCreateFire; // it pushes its team's fire line forward
    [OrvTaDataCfg(9, SPT_FLOAT)] public float _unitMaxHp;
    [OrvTaDataCfg(10, SPT_FLOAT)] public float _unitDefense;
    [OrvTaDataCfg(11, SPT_INT)] public int _unitDefenseType;
    [OrvTaDataCfg(12, SPT_STR)] public string? _unitWeapons; // weapon ids, separated by ";"
    [OrvTaDataCfg(13, SPT_FLOAT)] public float _unitWeaponCoef1;
    [OrvTaDataCfg(14, SPT_INT)] public int _unitWeapon2; // only reported
    [OrvTaDataCfg(15, SPT_FLOAT)] public float _unitWeaponCoef2; // only reported
    [OrvTaDataCfg(16, SPT_INT)] public int _unitSpecialSkill;
    [OrvTaDataCfg(17, SPT_FLOAT)] public float _unitSpeed;
    [OrvTaDataCfg(18, SPT_FLOAT)] public float _unitVisionRadius;
    [OrvTaDataCfg(19, SPT_INT)] public int _unitAIType; // id of its behaviour row
    // Collider boxes, "offset|size" or "size", separated by ";".
    [OrvTaDataCfg(20, SPT_STR)] public string _unitSize = "1";
    [OrvTaDataCfg(21, SPT_FLOAT)] public float _unitHeight;
    [OrvTaDataCfg(22, SPT_STR)] public string? _unitBreakHp; // shares of its hit points in percent, separated by ";"
    [OrvTaDataCfg(23, SPT_FLOAT)] public float _unitBreakTime = 1; // seconds
    [OrvTaDataCfg(24, SPT_INT)] public int _unitPopulation;
    [OrvTaDataCfg(25, SPT_INT)] public int _unitNeedBullet;
    [OrvTaDataCfg(26, SPT_INT)] public int _unitDrop;
    [OrvTaDataCfg(27, SPT_STR)] public string? _unitHpPath;
    [OrvTaDataCfg(28, SPT_STR)] public string? _unitHpSize;
    [OrvTaDataCfg(29, SPT_INT)] public int _unitAttackRotateType = 2;
    [OrvTaDataCfg(30, SPT_FLOAT)] public float _unitAttackAngle;
    [OrvTaDataCfg(31, SPT_FLOAT)] public float _unitAttackMinRange;
    [OrvTaDataCfg(32, SPT_STR)] public string? _unitPrefab;
    [OrvTaDataCfg(33, SPT_STR)] public string? _unitIcon;
    [OrvTaDataCfg(34, SPT_STR)] public string? _unitSoldierIcon;
    // Tags of the ground that it may walk on, separated by ";".
    [OrvTaDataCfg(35, SPT_STR)] public string? _unitTravelableTags;
    // Eight digits: the classes of targets, the most wanted first.
    [OrvTaDataCfg(36, SPT_INT)] public int _unit_attack_weight;
    [OrvTaDataCfg(37, SPT_INT)] public int _unit_eliteParam; // 1: an ordinary unit

    private int[]? mBreakHPpercent;
    private List<UnitSize>? mSizes;

    /// <summary>Shares of its hit points, in percent, at which the unit staggers; used up one by one.</summary>
    public int[] _unitBreakHPpercent => mBreakHPpercent ??= [.. OrvRowText.Integers(_unitBreakHp)];

    /// <summary>The boxes by which others find the unit.</summary>
    public List<UnitSize> Sizes => mSizes ??= ParseSizes();

    /// <summary>The side of the first box.</summary>
    public float FirstSize => Sizes.Count > 0 ? Sizes[0].Size : 0;

    /// <summary>Units that move get what moves them.</summary>
    public void FillAIForAIer(OrvAIer aier, object[] paras)
    {
        if (_unitSpeed > 0)
            aier.AddAI(new OrvUnitMove(aier, null));
    }

    /// <summary>A row of one's own to change.</summary>
    public OrvUnitData Clone()
    {
        var copy = (OrvUnitData)MemberwiseClone();
        (copy.mBreakHPpercent, copy.mSizes) = (null, null);
        return copy;
    }

    public PBUnitData ToProtoMsg() => new()
    {
        id = unchecked((uint)id),
        maxHp = _unitMaxHp,
        defense = _unitDefense,
        defenseType = (uint)_unitDefenseType,
        weapons = _unitWeapons ?? "",
        weaponCoef1 = _unitWeaponCoef1,
        weapon2 = (uint)_unitWeapon2,
        weaponCoef2 = _unitWeaponCoef2,
        specialSkill = (uint)_unitSpecialSkill,
        speed = _unitSpeed,
        visionRadius = _unitVisionRadius,
        population = (uint)_unitPopulation,
        needBullet = (uint)_unitNeedBullet,
        drop = (uint)_unitDrop,
        attackRotateType = (uint)_unitAttackRotateType,
        attackMinRange = _unitAttackMinRange,
        attackAngle = _unitAttackAngle,
    };

    private List<UnitSize> ParseSizes()
    {
        List<UnitSize> sizes = [];
        foreach (string piece in string.IsNullOrEmpty(_unitSize) ? [] : _unitSize.Split(';'))
        {
            string[] parts = piece.Split('|');
            float offset = 0, size = 0;
            if (parts.Length <= 2 && (parts.Length == 1 || OrvRowText.Read(parts[0], ref offset)) &&
                OrvRowText.Read(parts[^1], ref size))
                sizes.Add(new(offset, size));
        }
        return sizes;
    }

    /// <summary>A square box.</summary>
    /// <param name="Offset">How far its centre lies ahead of the unit.</param>
    /// <param name="Size">The length of its side.</param>
    public readonly record struct UnitSize(float Offset, float Size);
}
