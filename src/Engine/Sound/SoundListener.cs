namespace Engine;

/// <summary>The ears of the game: sounds with a reach are heard from its object's place.</summary>
public sealed class SoundListener : Component
{
    internal override void Register() => Game.Sounds.Listeners.Add(this);
    internal override void Unregister() => Game.Sounds.Listeners.Remove(this);
}
