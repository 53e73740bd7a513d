namespace Orvane;

/// <summary>How much a type of damage does to a type of armour.</summary>
public class OrvUnitTypeCoefData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? _defenseType; // "damage type_armour type"
    [OrvTaDataCfg(2, SPT_FLOAT)] public float _damageCoef;
}
