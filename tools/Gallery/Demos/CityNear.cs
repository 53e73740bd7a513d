namespace Gallery.Demos;

/// <summary>As near as the player can come.</summary>
public sealed class CityNear : City
{
    protected override Vector3 Eye => new(4, 24, -24);
}
