namespace Engine;

/// <summary>A sound that <see cref="HeadlessDevice"/> would play.</summary>
public sealed class HeadlessSound(Sound sound, bool loops)
{
    public Sound Sound => sound;
    public bool Loops => loops;
    public float Volume { get; set; } = 1;
    public float Pan { get; set; }
    public bool IsPaused { get; set; }
}
