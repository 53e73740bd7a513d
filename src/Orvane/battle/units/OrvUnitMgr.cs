namespace Orvane.Unit;

/// <summary>The battle's units.</summary>
public class OrvUnitMgr : OrvManager
{

}
