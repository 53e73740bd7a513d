namespace Orvane;

/// <summary>The battle's statistics.</summary>
public class OrvCollectorMgr : OrvManager
{
    public override bool EnableRootUpdate() => false;
}
