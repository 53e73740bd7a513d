namespace Orvane;

/// <summary>The player has brought an army.</summary>
public class OrvEACond_HaveSpecialArmy : OrvEAConditionBase
{
    /// <summary>The army's unit row.</summary>
    public double mSpecialArmy;

    private bool isBrought;

    public override void Start() =>
        isBrought = Root.Battle.startInfo?.selectedArmyList.Exists(army => army == mSpecialArmy) == true;

    public override bool Execute(float _dt) => isBrought;
}
