using Engine.Desktop;
using Engine.Desktop.Tests;

namespace Client.Tests;

/// <summary>
/// A real window that takes its input from a headless device. It draws only the frames that are photographed, so long scenes
/// pass quickly without a graphics card.
/// </summary>
public sealed class ScriptedWindow(VirtualScreen screen, HeadlessDevice hands) : IDevice
{
    private readonly DesktopDevice window = Open(screen, hands.Width, hands.Height);

    public int Width => window.Width;
    public int Height => window.Height;
    public string Clipboard { get => hands.Clipboard; set => hands.Clipboard = value; }

    /// <summary>Runs one frame, and saves what it shows.</summary>
    public void Photograph(string file)
    {
        window.SkipsFrames = false;
        window.SaveNextFrame(file);
        Game.Frame(1 / 30f);
        window.SkipsFrames = true;
    }

    public void ReadInput(DeviceInput input) => hands.ReadInput(input);
    public void KeepScreenOn() => hands.KeepScreenOn();
    public bool Supports(Shader shader) => window.Supports(shader);
    public void Prepare(Texture texture) => window.Prepare(texture);
    public void Draw(DrawList frame) => window.Draw(frame);
    public int Play(Sound sound, bool loops) => hands.Play(sound, loops);
    public bool IsPlaying(int voiceId) => hands.IsPlaying(voiceId);
    public void SetVolume(int voiceId, float volume, float pan = 0) => hands.SetVolume(voiceId, volume, pan);
    public void Pause(int voiceId, bool paused) => hands.Pause(voiceId, paused);
    public void Stop(int voiceId) => hands.Stop(voiceId);
    public void Dispose() => window.Dispose();

    private static DesktopDevice Open(VirtualScreen screen, int width, int height)
    {
        screen.RemoveSoundCard();
        return new("Tarsk", width, height) { SkipsFrames = true };
    }
}
