namespace Orvane;

/// <summary>The loaded configuration tables.</summary>
public class OrvTableMgr
{
}
