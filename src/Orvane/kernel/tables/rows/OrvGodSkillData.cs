/*
 * Carries one level of a hero's skill, tied to columns 1 to 20. A row stands for a skillId
 * together with a level, so a search by skillId alone may meet several rows.
 */
namespace Orvane;

/// <summary>A level of a skill that heroes cast in campaign battles.</summary>
public class OrvGodSkillData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int skillId;
    [OrvTaDataCfg(2, SPT_INT)] public int level;
    [OrvTaDataCfg(3, SPT_STR)] public string? name;
    [OrvTaDataCfg(4, SPT_STR)] public string? description;
    [OrvTaDataCfg(5, SPT_STR)] public string? longDescription;
    [OrvTaDataCfg(6, SPT_STR)] public string? levelDescription;
    [OrvTaDataCfg(7, SPT_FLOAT)] public float delay;
    [OrvTaDataCfg(8, SPT_STR)] public string? growValue;
    [OrvTaDataCfg(9, SPT_INT)] public int cost;
    [OrvTaDataCfg(10, SPT_INT)] public int costIncrease;
    [OrvTaDataCfg(11, SPT_STR)] public string? iconId;
    /// <summary>
    /// RawTable.ParseIntList doesn't suit this: it splits at commas, so "3;4" would stay one part
    /// and throw FormatException.
    /// </summary>
    [OrvTaDataCfg(12, SPT_STR)] public string? explodeId; // ids of explosions, separated by ";"
    [OrvTaDataCfg(13, SPT_FLOAT)] public float radius;
    [OrvTaDataCfg(14, SPT_FLOAT)] public float duration;
    [OrvTaDataCfg(15, SPT_STR)] public string? prefab;
    [OrvTaDataCfg(16, SPT_FLOAT)] public float cooldown;
    [OrvTaDataCfg(17, SPT_FLOAT)] public float weapon1Coef;
    [OrvTaDataCfg(18, SPT_FLOAT)] public float antiDef;
    [OrvTaDataCfg(19, SPT_INT)] public int type;
    /// <summary>
    /// Starts as "" and not null, unlike the other strings here, so it can be used before a row is
    /// read.
    /// </summary>
    [OrvTaDataCfg(20, SPT_STR)] public string maskType = "";
}
