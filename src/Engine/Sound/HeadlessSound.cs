namespace Engine;

/// <summary>A sound that <see cref="HeadlessDevice"/> would play.</summary>
public readonly record struct HeadlessSound(Sound Sound, bool Loops, float Volume = 1, float Pan = 0, bool IsPaused = false);
