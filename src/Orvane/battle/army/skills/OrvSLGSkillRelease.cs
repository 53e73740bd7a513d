namespace Orvane.SLGPVP;

/// <summary>A hero skill hits phalanxes of one side.</summary>
public class OrvSLGSkillRelease
{
    public bool is_defend;

    /// <summary>They are neighbours of the skill's targets.</summary>
    public bool is_spurting;

    public int[] phalanx_type = [];
    public OrvSLGSearchType search_type;

    /// <summary>From 1 on the effect is an explosion, below a buff.</summary>
    public int is_explode;

    public int explode_id;
}
