using Orvane;
using static ContentTool.Tables.SampleWeapons;

namespace ContentTool.Tables;

/// <summary>What players, and the heroes of their armies, can do besides sending units.</summary>
internal static class SampleSkills
{
    public static OrvGodSkillData[] ForBattles =>
    [
        new()
        {
            id = 7001, skillId = 701, level = 1, name = "barrage", delay = 0.4f, growValue = "0.5;2;60", cost = 20,
            explodeId = $"{Napalm};{Napalm};{Napalm}", radius = 3, cooldown = 12, weapon1Coef = 1, antiDef = 10, type = 1,
        },
    ];

    public static OrvSLGSkillData[] ForArmies =>
    [
        // Hits every enemy once, before the first attack.
        new()
        {
            id = 1, slg_skill_Id = 101, level = 1, active_value = -1, search_type = 5, skill_type = 6, skill_value = "0,0,0.1,0,0,0",
            count = 1, spurting_value = "0,0,0", crit_value = 1, resistance = "1,1,1,1,1,1", is_explode = 1,
            explodeld = SampleArmies.Barrage,
        },
        // Shields the hero's own camp when that is down to 60 %.
        new()
        {
            id = 2, slg_skill_Id = 102, level = 1, active_type = 1, active_value = 0.6f, search_type = 5, skill_type = 6,
            skill_value = "0,0,-0.08,0,0,0", count = 1, spurting_value = "0,0,0", crit_value = 1, resistance = "1,1,1,1,1,1", explodeld = Rallied,
        },
    ];
}
