namespace Engine;

/// <summary>
/// The platform interface: window, input, rendering and sound. Engine.Desktop has the real one; the headless one does nothing.
/// Only the main thread calls it.
/// </summary>
public interface IDevice : IDisposable
{
    /// <summary>The window's width in pixels.</summary>
    int Width { get; }

    int Height { get; }

    /// <summary>Overwrites its argument with the input since the last call.</summary>
    void ReadInput(DeviceInput input);

    /// <summary>The text that the player has copied, here or in another program.</summary>
    string Clipboard { get; set; }

    /// <summary>Keeps the display from dimming or sleeping for as long as the program runs.</summary>
    void KeepScreenOn();

    /// <summary>Whether this shader works on this device; if not, the reason has been logged.</summary>
    bool Supports(Shader shader);

    /// <summary>A texture was loaded from a file and may soon be drawn: decoding can begin.</summary>
    void Prepare(Texture texture);

    /// <summary>Renders a draw list and presents it in the window.</summary>
    void Draw(DrawList frame);

    /// <summary>Decodes a sound now, so that its first <see cref="Play"/> needn't.</summary>
    void Preload(Sound sound)
    {
    }

    /// <summary>Plays a sound from its start.</summary>
    /// <returns>The voice's id; 0 when it can't be played.</returns>
    int Play(Sound sound, bool loops);

    /// <summary>False as soon as the sound has finished. A paused one counts as playing.</summary>
    bool IsPlaying(int voiceId);

    /// <param name="voiceId">What <see cref="Play"/> returned.</param>
    /// <param name="volume">0 to 1.</param>
    /// <param name="pan">-1 is left, 1 right.</param>
    void SetVolume(int voiceId, float volume, float pan = 0);

    void Pause(int voiceId, bool paused);

    void Stop(int voiceId);
}
