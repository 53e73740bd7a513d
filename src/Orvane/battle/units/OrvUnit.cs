namespace Orvane.Unit;

/// <summary>A soldier, vehicle or building of a battle.</summary>
public class OrvUnit : OrvEntity
{
}
