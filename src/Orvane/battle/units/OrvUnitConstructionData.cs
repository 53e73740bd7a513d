/*
 * Maps the columns of a construction row to fields: each attribute gives a column's index, from 0
 * to 10 without gaps, and its type, so the index and not the order of declaration ties a field to
 * its column.
 */
namespace Orvane;

/// <summary>A kind of construction.</summary>
public class OrvUnitConstructionData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(0, SPT_INT)] public int _unitConstrctionTableId;
    [OrvTaDataCfg(1, SPT_STR)] public string? _unitConstructionName;
    [OrvTaDataCfg(2, SPT_INT)] public int _unitConstructionBattleId;
    [OrvTaDataCfg(3, SPT_INT)] public int _unitConstructionType;
    [OrvTaDataCfg(4, SPT_FLOAT)] public float _unitConstructionMaxHp;
    [OrvTaDataCfg(5, SPT_FLOAT)] public float _unitConstructionDefense;
    [OrvTaDataCfg(6, SPT_INT)] public int _unitConstructionDefenseType;
    [OrvTaDataCfg(7, SPT_INT)] public int _unitConstructionAI;
    [OrvTaDataCfg(8, SPT_INT)] public int _unitConstrucionLevel;
    [OrvTaDataCfg(9, SPT_INT)] public int _unitConstructionBouns;
    [OrvTaDataCfg(10, SPT_STR)] public string? _unitConstuctionPrefab;
}
