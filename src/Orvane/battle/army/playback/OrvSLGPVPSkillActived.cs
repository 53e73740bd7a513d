namespace Orvane.SLGPVP;

/// <param name="hero_base_ids">The heroes in order, those of the attackers negative.</param>
/// <param name="max_count">The larger of the two sides' numbers of skills.</param>
public sealed record OrvSLGPVPSkillActived(int[] hero_base_ids, int max_count);
