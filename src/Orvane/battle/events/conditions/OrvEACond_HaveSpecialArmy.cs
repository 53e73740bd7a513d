using System.Runtime.InteropServices;

namespace Orvane;

/// <summary>The player has brought an army.</summary>
public class OrvEACond_HaveSpecialArmy : OrvEAConditionBase
{
    /// <summary>The army's unit row.</summary>
    public double mSpecialArmy;

    public override bool Execute(float _dt)
    {
        foreach (int army in CollectionsMarshal.AsSpan(Root.Battle.startInfo?.selectedArmyList))
        {
            if (army == mSpecialArmy)
                return true;
        }
        return false;
    }
}
