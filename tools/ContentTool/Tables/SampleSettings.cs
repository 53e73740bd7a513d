using Orvane;

namespace ContentTool.Tables;

/// <summary>The game's settings, by who reads them.</summary>
internal static class SampleSettings
{
    public static OrvGlobalData[] ForBattles =>
    [
        Setting(OrvGlobalDataId.FireLineOffset, "3"), Setting(OrvGlobalDataId.FireLineRetractSpeed, "2"),
        Setting(OrvGlobalDataId.DefenseFactor, "100"), Setting(OrvGlobalDataId.GodSkillGroupCooldown, "3"),
        Setting(OrvGlobalDataId.FireLineRetractAcceleration, "0.1"),
    ];

    /// <summary>How hard kinds of troops hit one another when whole armies fight.</summary>
    public static OrvGlobalData[] ForArmies =>
    [
        Setting(OrvGlobalDataId.ExtralAttackForce, "0.5"), Setting(OrvGlobalDataId.AssistForce, "0.3"),
        Setting(OrvGlobalDataId.RestraintForce, "1.25"), Setting(OrvGlobalDataId.WeakForce, "0.8"),
        Setting(OrvGlobalDataId.DefenseForce, "100"), Setting(OrvGlobalDataId.ExtralAttack, "0.25"),
        Setting(OrvGlobalDataId.CriticalChance, "0.1"), Setting(OrvGlobalDataId.CriticalFactor, "1.5"),
        Setting(OrvGlobalDataId.BlockChance, "0.1"), Setting(OrvGlobalDataId.BlockFactor, "0.5"),
        Setting(OrvGlobalDataId.WinLoseRoundCount, "10,20,40,80,160,400"),
        Setting(OrvGlobalDataId.WinRevertPercent, "0.5,0.4,0.3,0.2,0.1,0.05"),
        Setting(OrvGlobalDataId.LoseRevertPercent, "0.3,0.25,0.2,0.15,0.1,0.05"),
        // For each kind of troops: 1 strong, -1 weak against the kind at that index.
        Setting(OrvGlobalDataId.RestraintRelation1, "0,0,1,-1,0,0"), Setting(OrvGlobalDataId.RestraintRelation2, "0,0,-1,1,0,0"),
        Setting(OrvGlobalDataId.RestraintRelation3, "-1,1,0,1,0,0"), Setting(OrvGlobalDataId.RestraintRelation4, "1,-1,-1,0,1,-1"),
        Setting(OrvGlobalDataId.RestraintRelation5, "1,1,0,-1,0,0"), Setting(OrvGlobalDataId.RestraintRelation6, "0,0,1,1,0,0"),
        Setting(OrvGlobalDataId.MagicHurtFactor6, "6"), Setting(OrvGlobalDataId.MagicHurtFactor14, "14"),
        Setting(OrvGlobalDataId.SLGPVPBattleEndWaitTime, "2"),
    ];

    public static OrvGlobalData[] ForTheClient =>
    [
        // The languages that players can choose, by their numbers: those for which there are texts.
        Setting(OrvGlobalDataId.OnLimitsLanguage, "0,1,6,11"),
        // The one to begin with, which the client knows only by the setting's number: English.
        Setting((OrvGlobalDataId)201, "1"),
        // Seconds; after a shorter pause the client goes on or reconnects.
        Setting(OrvGlobalDataId.ReloginOnBackground, "3600"),
        Setting(OrvGlobalDataId.EnableExceptionReturnLogin, "1"),
    ];

    private static OrvGlobalData Setting(OrvGlobalDataId id, string value) => new() { id = (int)id, value = value };
}
