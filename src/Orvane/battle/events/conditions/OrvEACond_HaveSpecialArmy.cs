namespace Orvane;

/// <summary>The player has brought an army.</summary>
public class OrvEACond_HaveSpecialArmy : OrvEAConditionBase
{
    /// <summary>The army's unit row.</summary>
    public double mSpecialArmy;

    public override bool Execute(float _dt) =>
        Root.Battle.startInfo?.selectedArmyList.Exists(army => army == mSpecialArmy) == true;
}
