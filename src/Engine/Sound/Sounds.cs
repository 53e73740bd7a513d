namespace Engine;

/// <summary>All playing sounds.</summary>
public sealed class Sounds
{
    private readonly List<Voice> voices = [];
    private readonly Stack<Voice> free = [];

    /// <summary>The master volume, from 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The active listener, or null.</summary>
    public SoundListener? Listener => Listeners.Count > 0 ? Listeners[0] : null;

    internal List<SoundListener> Listeners { get; } = [];

    /// <summary>Whether the game is in the background, where nothing is heard.</summary>
    internal bool IsPaused { get; private set; }

    /// <summary>Plays a one-shot at a position.</summary>
    /// <param name="maxDistance">The distance at which it becomes inaudible; 0 disables attenuation.</param>
    public void PlayAt(Sound sound, Vector3 position, float volume = 1, float maxDistance = 0) =>
        Start(new(sound, volume) { Position = position, MaxDistance = maxDistance });

    internal void Start(in Playback playback)
    {
        int id = Game.Device.Play(playback.Sound, playback.Loops);
        if (id == 0)
            return;
        Voice voice = free.TryPop(out Voice? used) ? used : new();
        voice.Begin(id, playback);
        voices.Add(voice);
        voice.Update(Listener);
    }

    /// <summary>The voice of a source's own sound; null when that isn't playing.</summary>
    internal Voice? OwnVoiceOf(SoundSource source)
    {
        foreach (Voice voice in voices)
        {
            if (voice.ComesFrom(source) && voice.Playback.IsOwn && !voice.IsDone)
                return voice;
        }
        return null;
    }

    internal bool IsPlaying(SoundSource source)
    {
        foreach (Voice voice in voices)
        {
            if (voice.ComesFrom(source) && !voice.IsDone)
                return true;
        }
        return false;
    }

    internal void Pause(SoundSource source, bool paused)
    {
        foreach (Voice voice in voices)
        {
            if (voice.ComesFrom(source))
                voice.IsPaused = paused;
        }
    }

    internal void Stop(SoundSource source)
    {
        foreach (Voice voice in voices)
        {
            if (voice.ComesFrom(source))
                voice.Stop();
        }
    }

    internal void PauseAll(bool paused)
    {
        IsPaused = paused;
        // Those that were paused before stay so.
        foreach (Voice voice in voices)
            voice.IsPaused = voice.IsPaused;
    }

    /// <summary>Updates the voices' volume and pan, and removes finished ones.</summary>
    internal void Update()
    {
        SoundListener? listener = Listener;
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            Voice voice = voices[i];
            if (!voice.IsDone)
            {
                voice.Update(listener);
                continue;
            }
            voices.RemoveAt(i);
            voice.End();
            free.Push(voice);
        }
    }
}
