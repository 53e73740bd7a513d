namespace Orvane.SLGPVP;

/// <summary>What a hero skill counts; every kind counts alike so far.</summary>
public enum OrvSLGSKillCountType
{
    SSSCT_ROUND,
    SSSCT_ATTACK_TIME,
    SSSCT_DEFENSE_TIME,
}
