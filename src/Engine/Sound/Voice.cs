namespace Engine;

/// <summary>One sound that is being played. <see cref="Sounds"/> reuses it once that has ended, so nobody else may keep it.</summary>
internal sealed class Voice
{
    /// <summary>Music that is stopped fades out over so many frames: cut off, it would tick.</summary>
    private const int FadeFrames = 8;

    private (float Volume, float Pan) mix;
    private int voiceId, fadeFramesLeft;
    private bool isPaused;

    public Playback Playback { get; private set; }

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

    /// <param name="id">The device's id of the playback, which has started.</param>
    public void Begin(int id, in Playback playback) => (voiceId, Playback, mix, isPaused, fadeFramesLeft) = (id, playback, (1, 0), false, 0);

    /// <summary>Releases the sound and its source.</summary>
    public void End() => Playback = default;

    public bool ComesFrom(SoundSource source) => ReferenceEquals(Playback.Source, source);

    /// <summary>Music then fades out by itself: its source is free for other sounds at once.</summary>
    public void Stop()
    {
        if (Playback.Sound.Streams && !isPaused)
            (Playback, fadeFramesLeft) = (Playback with { Source = null }, FadeFrames);
        else
            Game.Device.Stop(voiceId);
    }

    /// <summary>Sends the device its volume and pan for the listener's current position.</summary>
    public void Update(SoundListener? listener)
    {
        if (fadeFramesLeft > 0)
        {
            FadeOut();
            return;
        }
        SoundSource? source = Playback.Source;
        float loudness = Playback.Volume * Game.Sounds.Volume * (source?.Volume ?? 1), side = 0;
        float maxDistance = source?.MaxDistance ?? Playback.MaxDistance;
        if (maxDistance > 0 && listener is not null)
        {
            Vector3 offset = (source?.Owner.Position ?? Playback.Position) - listener.Owner.Position;
            loudness *= Math.Clamp(1 - offset.Length / maxDistance, 0, 1);
            side = Vector3.Dot(offset.Normalized, listener.Owner.Right);
        }
        if (mix == (loudness, side))
            return;
        mix = (loudness, side);
        Game.Device.SetVolume(voiceId, loudness, side);
    }

    private void FadeOut()
    {
        if (--fadeFramesLeft > 0)
            Game.Device.SetVolume(voiceId, mix.Volume * Easing.EaseInOut.At((float)fadeFramesLeft / FadeFrames), mix.Pan);
        else
            Game.Device.Stop(voiceId);
    }
}
