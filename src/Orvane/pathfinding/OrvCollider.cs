namespace Orvane;

/// <summary>What a unit occupies in the battle's spaces.</summary>
public class OrvCollider
{
}
