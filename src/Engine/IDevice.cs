namespace Engine;

/// <summary>
/// All that the engine wants from the machine: a window, input, drawing and sound. Engine.Desktop has the real one; the
/// headless one answers with nothing. Only the main thread calls it.
/// </summary>
public interface IDevice : IDisposable
{
    /// <summary>The window's width in pixels.</summary>
    int Width { get; }

    int Height { get; }

    /// <summary>Replaces what is in there by what the player has done since the last call.</summary>
    void ReadInput(DeviceInput input);

    /// <summary>The text that the player has copied, here or in another program.</summary>
    string Clipboard { get; set; }

    /// <summary>From now on the screen neither dims nor goes dark by itself, as long as the program runs.</summary>
    void KeepScreenOn();

    /// <summary>Whether this shader can be used here; if not, the log has said why.</summary>
    bool Supports(Shader shader);

    /// <summary>A texture has come from a file and may soon be drawn: what takes long can begin.</summary>
    void Prepare(Texture texture);

    /// <summary>Draws a finished frame and shows it in the window.</summary>
    void Draw(DrawList frame);

    /// <summary>Begins to play a sound from its start.</summary>
    /// <returns>A number for this one playing; 0 when it can't be heard.</returns>
    int Play(Sound sound, bool loops);

    /// <summary>False as soon as the sound has ended by itself. A paused one still plays.</summary>
    bool IsPlaying(int voiceId);

    /// <param name="voiceId">What <see cref="Play"/> answered.</param>
    /// <param name="volume">0 to 1.</param>
    /// <param name="pan">-1 is left, 1 right.</param>
    void SetVolume(int voiceId, float volume, float pan = 0);

    void Pause(int voiceId, bool paused);

    void Stop(int voiceId);
}
