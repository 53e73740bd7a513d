/*
 * Carries one level of an elite monster, tied to columns 1 to 11. Type and level are separate
 * columns, so the levels of one monster are separate rows.
 */
namespace Orvane;

/// <summary>A level of an elite monster on the world map.</summary>
public class OrvEliteMonsterRuleData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int tpye;
    [OrvTaDataCfg(2, SPT_INT)] public int level;
    [OrvTaDataCfg(3, SPT_STR)] public string? name;
    [OrvTaDataCfg(4, SPT_STR)] public string? soilder;
    [OrvTaDataCfg(5, SPT_INT)] public int size;
    [OrvTaDataCfg(6, SPT_INT)] public int picture;
    [OrvTaDataCfg(7, SPT_STR)] public string? formation;
    [OrvTaDataCfg(8, SPT_INT)] public int baselevel;
    /// <summary>
    /// This and damagedrop arrive as raw strings; their readers must split or parse them.
    /// </summary>
    [OrvTaDataCfg(9, SPT_STR)] public string? damagepercent;
    [OrvTaDataCfg(10, SPT_STR)] public string? damagedrop;
    [OrvTaDataCfg(11, SPT_INT)] public int uniquedrop;
}
