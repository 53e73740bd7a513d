namespace Gallery.Demos;

/// <summary>From as far away as the player can go.</summary>
public sealed class CityFar : City
{
    protected override Vector3 Eye => new(0, 66, -60);
}
