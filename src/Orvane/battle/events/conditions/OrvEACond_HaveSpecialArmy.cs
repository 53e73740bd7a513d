using System.Runtime.InteropServices;

namespace Orvane;

/// <summary>The player has brought an army. Never met in a duel, whose players don't know each other's.</summary>
public class OrvEACond_HaveSpecialArmy : OrvEAConditionBase
{
    /// <summary>The army's unit row.</summary>
    public double mSpecialArmy;

    public override bool Execute(float _dt)
    {
        if (Root.Battle.IsLockStep)
            return false;
        foreach (int army in CollectionsMarshal.AsSpan(Root.Battle.startInfo?.selectedArmyList))
        {
            if (army == mSpecialArmy)
                return true;
        }
        return false;
    }
}
