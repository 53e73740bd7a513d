namespace Engine;

/// <summary>Plays sounds at its object's position: one of its own, and any number of one-shots.</summary>
public sealed class SoundSource : Component
{
    public Sound? Sound;

    /// <summary>From 0 to 1; a change is heard in the same frame.</summary>
    public float Volume = 1;

    public bool Loops;

    /// <summary>Starts automatically whenever its object is activated.</summary>
    public bool PlaysOnEnable;

    /// <summary>The distance at which it becomes inaudible; 0 disables attenuation.</summary>
    public float MaxDistance;

    /// <summary>True until all that it plays has ended. A paused sound has not ended.</summary>
    public bool IsPlaying => Game.Sounds.IsPlaying(this);

    /// <summary>Plays its sound from the beginning; a paused one resumes.</summary>
    public void Play()
    {
        Voice? own = Game.Sounds.OwnVoiceOf(this);
        if (own is { IsPaused: true } && own.Playback.Sound == Sound)
        {
            own.IsPaused = false;
            return;
        }
        own?.Stop();
        Start(Sound, 1, isOwn: true);
    }

    /// <summary>Plays another sound over what is playing already.</summary>
    public void PlayOnce(Sound? sound, float volume = 1) => Start(sound, volume, isOwn: false);

    public void Pause() => Game.Sounds.Pause(this, true);

    public void Resume() => Game.Sounds.Pause(this, false);

    public void Stop() => Game.Sounds.Stop(this);

    protected internal override void OnEnabled()
    {
        if (PlaysOnEnable)
            Play();
    }

    protected internal override void OnDisabled() => Stop();

    private void Start(Sound? sound, float volume, bool isOwn)
    {
        if (sound != null && IsActive)
            Game.Sounds.Start(new(sound, volume) { Source = this, IsOwn = isOwn, Loops = isOwn && Loops });
    }
}
