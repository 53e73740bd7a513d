namespace Orvane;

/// <summary>The level's events.</summary>
public class OrvEventMgr : OrvManager
{
}
