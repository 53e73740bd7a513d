namespace Engine;

/// <summary>All playing sounds.</summary>
public sealed class Sounds
{
    private readonly List<Voice> voices = [];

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
        Start(new Voice(sound, volume) { Position = position, MaxDistance = maxDistance }, loops: false);

    internal Voice? Start(Voice voice, bool loops)
    {
        if (!voice.Start(loops))
            return null;
        voices.Add(voice);
        voice.Update(Listener);
        return voice;
    }

    internal bool IsPlaying(SoundSource source)
    {
        foreach (Voice voice in voices)
        {
            if (ReferenceEquals(voice.Source, source) && !voice.IsDone)
                return true;
        }
        return false;
    }

    internal void Pause(SoundSource source, bool paused)
    {
        foreach (Voice voice in voices)
        {
            if (ReferenceEquals(voice.Source, source))
                voice.IsPaused = paused;
        }
    }

    internal void Stop(SoundSource source)
    {
        foreach (Voice voice in voices)
        {
            if (ReferenceEquals(voice.Source, source))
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
            if (voices[i].IsDone)
                voices.RemoveAt(i);
            else
                voices[i].Update(listener);
        }
    }
}
