namespace Orvane.SLGPVP;

/// <summary>What the heroes' skills did in one skill round, for those who show it.</summary>
public class OrvSLGSkillRound
{
    public readonly List<OrvSLGSkillActive> actives = [];
    public readonly List<OrvSLGSkillRelease> releases = [];

    /// <summary>The attack with which the round is shown.</summary>
    public int attack_round;

    /// <summary>Part of full hit points by camp and slot; none when no skill hit anybody.</summary>
    public float[][]? phalanx_hps;

    /// <summary>Part of its hit points at the start that each camp has left.</summary>
    public float[]? total_hps;
}
