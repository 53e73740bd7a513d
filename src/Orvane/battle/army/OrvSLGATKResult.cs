namespace Orvane.SLGPVP;

/// <summary>How many soldiers of one kind were hit.</summary>
public struct OrvSLGATKResult
{
    /// <summary>Army type × 100 + level.</summary>
    public int ArmyID;

    public long Num;
}
