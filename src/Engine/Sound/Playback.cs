namespace Engine;

/// <summary>What a <see cref="Voice"/> plays, and from where.</summary>
internal readonly record struct Playback(Sound Sound, float Volume)
{
    public bool Loops { get; init; }

    /// <summary>Its source; without one it stays at <see cref="Position"/>.</summary>
    public SoundSource? Source { get; init; }

    /// <summary>It is the source's own sound, not one that plays over it.</summary>
    public bool IsOwn { get; init; }

    public Vector3 Position { get; init; }
    public float MaxDistance { get; init; }
}
