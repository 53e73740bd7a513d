namespace Orvane.Unit;

/// <summary>Knows the units' behaviours.</summary>
public class OrvULogicMgr : OrvManager
{
    public override bool EnableRootUpdate() => false;
}
