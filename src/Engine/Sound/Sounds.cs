namespace Engine;

/// <summary>All that is being heard.</summary>
public sealed class Sounds
{
    private readonly List<Voice> voices = [];

    /// <summary>From 0 to 1, for everything together.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The working listener, or none.</summary>
    public SoundListener? Listener => Listeners.Count > 0 ? Listeners[0] : null;

    internal List<SoundListener> Listeners { get; } = [];

    /// <summary>Whether the game is in the background, where nothing is heard.</summary>
    internal bool IsPaused { get; private set; }

    /// <summary>Plays a sound once from a place.</summary>
    /// <param name="maxDistance">How far away it can just be heard; 0 is everywhere, equally loud.</param>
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

    /// <summary>Follows what moves and changes, and forgets what has ended.</summary>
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
