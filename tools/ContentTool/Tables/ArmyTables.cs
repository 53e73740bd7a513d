/*
 * Builds the global settings and one hero skill for battles between whole armies as plain table
 * rows. Settings holds numbers and comma-separated lists as text, and its helper Setting turns an
 * OrvGlobalDataId into a row's id. Both public properties build new objects at each read, so
 * changing a returned row doesn't alter what the next read gives.
 */
using Orvane;

namespace ContentTool.Tables;

/// <summary>What battles between whole armies need: how hard kinds of troops hit one another, and a hero's skill.</summary>
public static class ArmyTables
{
    /// <summary>
    /// The three lists from WinLoseRoundCount to LoseRevertPercent have six entries each, as do the
    /// RestraintRelation rows. In RestraintRelation1, "0,0,1,-1,0,0" means strong against the third
    /// kind and weak against the fourth.
    /// </summary>
    public static IEnumerable<OrvGlobalData> Settings =>
    [
        Setting(OrvGlobalDataId.ExtralAttackForce, "0.5"), Setting(OrvGlobalDataId.AssistForce, "0.3"),
        Setting(OrvGlobalDataId.RestraintForce, "1.25"), Setting(OrvGlobalDataId.WeakForce, "0.8"),
        Setting(OrvGlobalDataId.DefenseForce, "100"), Setting(OrvGlobalDataId.ExtralAttack, "0.25"),
        Setting(OrvGlobalDataId.CriticalChance, "0.1"), Setting(OrvGlobalDataId.CriticalFactor, "1.5"),
        Setting(OrvGlobalDataId.BlockChance, "0.1"), Setting(OrvGlobalDataId.BlockFactor, "0.5"),
        Setting(OrvGlobalDataId.WinLoseRoundCount, "10,20,40,80,160,400"),
        Setting(OrvGlobalDataId.WinRevertPercent, "0.5,0.4,0.3,0.2,0.1,0.05"),
        Setting(OrvGlobalDataId.LoseRevertPercent, "0.3,0.25,0.2,0.15,0.1,0.05"),
        // For each kind of troops: 1 strong, -1 weak against the kind at that place.
        Setting(OrvGlobalDataId.RestraintRelation1, "0,0,1,-1,0,0"), Setting(OrvGlobalDataId.RestraintRelation2, "0,0,-1,1,0,0"),
        Setting(OrvGlobalDataId.RestraintRelation3, "-1,1,0,1,0,0"), Setting(OrvGlobalDataId.RestraintRelation4, "1,-1,-1,0,1,-1"),
        Setting(OrvGlobalDataId.RestraintRelation5, "1,1,0,-1,0,0"), Setting(OrvGlobalDataId.RestraintRelation6, "0,0,1,1,0,0"),
        Setting(OrvGlobalDataId.MagicHurtFactor6, "6"), Setting(OrvGlobalDataId.MagicHurtFactor14, "14"),
        Setting(OrvGlobalDataId.SLGPVPBattleEndWaitTime, "2"),
    ];

    /// <summary>Hits every enemy once, before the first attack.</summary>
    public static OrvSLGSkillData Barrage => new()
    {
        id = 1, slg_skill_Id = 101, level = 1, active_value = -1, search_type = 5, skill_type = 6, skill_value = "0,0,0.1,0,0,0",
        count = 1, spurting_value = "0,0,0", crit_value = 1, resistance = "1,1,1,1,1,1", is_explode = 1, explodeld = 501,
    };

    /// <summary>
    /// The id is the enum's number, so renumbering OrvGlobalDataId would move a value to another
    /// setting.
    /// </summary>
    private static OrvGlobalData Setting(OrvGlobalDataId id, string value) => new() { id = (int)id, value = value };
}
