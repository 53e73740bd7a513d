namespace Orvane.Battle;

/// <summary>What the player's side brings into a whole battle.</summary>
public class OrvBattleBonus
{
    public int bulletAddition;
    public int energyAddition;
    public int bulletRecover;

    /// <summary>Factor on the hit points of all who are not of team 1.</summary>
    public float hpAddjust = 1;

    public float defenceAddjust;
    public float attackCoefAddjust = 1;

    /// <summary>Factor on hit points and weapons of elite units.</summary>
    public float eliteCoefAddjust = 1;
}
