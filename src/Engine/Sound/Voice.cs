namespace Engine;

/// <summary>One sound that is being played.</summary>
internal sealed class Voice(Sound sound, float volume)
{
    private (float Volume, float Pan) mix = (1, 0);
    private int voiceId;
    private bool isPaused;

    public Sound Sound => sound;

    /// <summary>Its source; without one it stays at <see cref="Position"/>.</summary>
    public SoundSource? Source { get; init; }

    public Vector3 Position { get; init; }
    public float MaxDistance { get; init; }

    public bool IsDone => !Game.Device.IsPlaying(voiceId);

    public bool IsPaused
    {
        get => isPaused;
        set
        {
            isPaused = value;
            Game.Device.Pause(voiceId, value || Game.Sounds.IsPaused);
        }
    }

    /// <returns>False when the device can't play it.</returns>
    public bool Start(bool loops) => (voiceId = Game.Device.Play(sound, loops)) != 0;

    public void Stop() => Game.Device.Stop(voiceId);

    /// <summary>Sends the device its volume and pan for the listener's current position.</summary>
    public void Update(SoundListener? listener)
    {
        float loudness = volume * Game.Sounds.Volume * (Source?.Volume ?? 1), side = 0;
        float maxDistance = Source?.MaxDistance ?? MaxDistance;
        if (maxDistance > 0 && listener is not null)
        {
            Vector3 offset = (Source?.Owner.Position ?? Position) - listener.Owner.Position;
            loudness *= Math.Clamp(1 - offset.Length / maxDistance, 0, 1);
            side = Vector3.Dot(offset.Normalized, listener.Owner.Right);
        }
        if (mix == (loudness, side))
            return;
        mix = (loudness, side);
        Game.Device.SetVolume(voiceId, loudness, side);
    }
}
