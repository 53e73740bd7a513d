namespace Orvane.SLGPVP;

/// <summary>A hero activates a skill.</summary>
public readonly record struct OrvSLGSkillActive(bool is_defend, int skill_id, uint hero_base_id);
