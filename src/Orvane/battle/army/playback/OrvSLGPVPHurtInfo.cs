namespace Orvane.SLGPVP;

/// <param name="restraint">Above 0 when the attacker's class counters the target's, below when it is countered.</param>
public sealed record OrvSLGPVPHurtInfo(long hurt, int restraint);
