namespace Engine;

/// <summary>The directional light, along its object's forward direction. The first active one is used.</summary>
public sealed class Sun : Component
{
    public Color Color = Color.White;
    public float Intensity = 1;

    internal override void Register() => Game.Rendering.Suns.Add(this);
    internal override void Unregister() => Game.Rendering.Suns.Remove(this);
}
