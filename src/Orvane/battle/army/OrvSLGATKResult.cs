namespace Orvane.SLGPVP;

/// <summary>How many soldiers of one kind were hit.</summary>
public class OrvSLGATKResult
{
    /// <summary>Army type × 100 + level.</summary>
    public int ArmyID;

    public long Num;
}
