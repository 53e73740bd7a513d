namespace Engine;

/// <summary>The listener: positional sounds are heard from its object's position.</summary>
public sealed class SoundListener : Component
{
    internal override void Register() => Game.Sounds.Listeners.Add(this);
    internal override void Unregister() => Game.Sounds.Listeners.Remove(this);
}
