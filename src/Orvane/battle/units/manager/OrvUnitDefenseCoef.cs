namespace Orvane.Unit;

/// <summary>What a team's research adds to its damage and takes off the damage that it suffers, in percent.</summary>
public class OrvUnitDefenseCoef
{
    public float DamageBonuses1013;
    public float DamageBonuses1022;
    public float DamageReduction1021;
    public float DamageReduction1023;
}
