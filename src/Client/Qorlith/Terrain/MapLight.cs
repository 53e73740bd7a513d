namespace Qorlith;

/// <summary>
/// The sky's light while the map is open. It also takes away the city's fog, which is made for a far nearer camera; the map's
/// shaders have a haze of their own.
/// </summary>
public class MapLight : Component
{
    public Color ambientLight;

    private Surroundings? before, own;

    protected override void OnEnabled()
    {
        before = Surroundings.Current;
        own = before with { AmbientLight = ambientLight, AmbientIntensity = 1, Fog = false };
        own.Apply();
    }

    protected override void OnDisabled()
    {
        // The scene that follows may have set its own already.
        if (Surroundings.Current == own)
            before?.Apply();
    }
}
