namespace Orvane.SLGPVP;

/// <summary>What the heroes' skills did in one skill round, for those who show it.</summary>
public class OrvSLGSkillRound
{
    public readonly List<OrvSLGSkillActive> actives = [];
    public readonly List<OrvSLGSkillRelease> releases = [];

    /// <summary>The attack with which the round is shown.</summary>
    public int attack_round;

    /// <summary>Fraction of full hit points by camp and slot; null when no skill hit anything.</summary>
    public float[][]? phalanx_hps;

    /// <summary>Fraction of its hit points at the start that each camp has left.</summary>
    public float[]? total_hps;
}
