namespace Orvane.SLGPVP;

/// <summary>
/// One attack, for those who show it. Fractions are of a phalanx's full hit points, shield included, or of a camp's
/// hit points at the start.
/// </summary>
public class OrvSLGAttackRound
{
    public required OrvSLGCamp source;
    public required OrvSLGCamp target;
    public required OrvSLGPhalanx sphalanx;
    public OrvSLGPhalanx? sAssistPhalanx;
    public required OrvSLGPhalanx tphalanx;

    public long hurt;

    /// <summary>The target's rest after <see cref="hurt"/>.</summary>
    public float tCHPer4hurt;

    /// <summary>The target before the attack.</summary>
    public float tCurHP;

    /// <summary>The counter-attack's hurt; 0 when there was none.</summary>
    public long bbhurt;

    /// <summary>The attacker's rest after <see cref="bbhurt"/>.</summary>
    public float sCHPer4bbhurt;

    /// <summary>The attacker before the attack.</summary>
    public float sCurHP;

    public long assistHurt;

    /// <summary>The target's rest after <see cref="hurt"/> and <see cref="assistHurt"/>.</summary>
    public float tCHPer4assistHurt;

    public float asCurHP;

    /// <summary>The attacking camp after everything.</summary>
    public float sCampHp;

    /// <summary>The attacked camp after <see cref="hurt"/>.</summary>
    public float tCampHp;

    /// <summary>The attacked camp after <see cref="assistHurt"/>.</summary>
    public float atCampHp;

    /// <summary>The attacker earned a second attack.</summary>
    public bool ActiveExtra;
}
