namespace Orvane.SLGPVP;

/// <param name="type">A value of <see cref="OrvSLGPVPHpType"/>.</param>
/// <param name="CurHp">The fraction of its full hit points that the phalanx has.</param>
public sealed record OrvSLGPVPHpInfo(int type, bool IsDefend, bool IsTank, float CurHp);
