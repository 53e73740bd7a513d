namespace Orvane.SLGPVP;

/// <param name="Round">The number of the attack being shown, 0 before the first.</param>
/// <param name="CampHps">The fractions of their hit points that attackers and defenders have left.</param>
public sealed record OrvSLGPVPState(int Round, float[] CampHps);
