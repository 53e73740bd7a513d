namespace Orvane.SLGPVP;

/// <summary>On what occasion a phalanx's hit points are shown. Views know the numbers.</summary>
public static class OrvSLGPVPHpType
{
    public const int SourceBefore = 1;
    public const int TargetBefore = 2;
    public const int AssistBefore = 3;

    /// <summary>The attacker, hit by the counter-attack.</summary>
    public const int BeatenBack = 4;

    /// <summary>The target, hit by the attacker or its assist.</summary>
    public const int Hit = 5;

    public const int SourceAfter = 7;
    public const int TargetAfter = 8;
    public const int AssistAfter = 9;
}
