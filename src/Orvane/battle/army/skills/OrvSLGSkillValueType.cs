namespace Orvane.SLGPVP;

/// <summary>What a hero skill changes. Hit points above 0 are damage, below 0 a shield.</summary>
public enum OrvSLGSkillValueType
{
    /// <summary>A value that the targets share.</summary>
    SSSVT_HP_VALUE,

    /// <summary>A fraction of the target's current hit points.</summary>
    SSSVT_HP_PERCENT,

    SSSVT_ATTACK_VALUE,
    SSSVT_ATTACK_PERCENT,
    SSSVT_ARMOR_VALUE,
    SSSVT_ARMOR_PERCENT,

    /// <summary>A fraction of the target's full hit points.</summary>
    SSSVT_MAX_HP_PERCENT,
}
