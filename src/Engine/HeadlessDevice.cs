namespace Engine;

/// <summary>A machine without a window: what tests run on.</summary>
public sealed class HeadlessDevice(int width = 1280, int height = 720) : IDevice
{
    private int lastSound;

    public int Width { get; set; } = width;
    public int Height { get; set; } = height;

    public string Clipboard { get; set; } = "";

    /// <summary>Tests fill this: keys and fingers stay as they are, what happened is told to one frame.</summary>
    public DeviceInput Input { get; } = new();

    /// <summary>What would be heard. Nothing ends by itself: tests take out what is to have ended.</summary>
    public Dictionary<int, HeadlessSound> Sounds { get; } = [];

    /// <summary>Called with each finished frame, whose memory is used again afterwards.</summary>
    public Action<DrawList>? OnDraw { get; set; }

    public bool KeepsScreenOn { get; private set; }

    public void KeepScreenOn() => KeepsScreenOn = true;

    public void ReadInput(DeviceInput input)
    {
        input.CopyFrom(Input);
        Input.ClearEvents();
    }

    public bool Supports(Shader shader) => true;

    public void Prepare(Texture texture)
    {
    }

    public void Draw(DrawList frame) => OnDraw?.Invoke(frame);

    public int Play(Sound sound, bool loops)
    {
        Sounds[++lastSound] = new HeadlessSound(sound, loops);
        return lastSound;
    }

    public bool IsPlaying(int playing) => Sounds.ContainsKey(playing);

    public void SetVolume(int playing, float volume, float side = 0)
    {
        if (Sounds.TryGetValue(playing, out HeadlessSound? sound))
            (sound.Volume, sound.Side) = (volume, side);
    }

    public void Pause(int playing, bool paused)
    {
        if (Sounds.TryGetValue(playing, out HeadlessSound? sound))
            sound.IsPaused = paused;
    }

    public void Stop(int playing) => Sounds.Remove(playing);

    public void Dispose()
    {
    }
}
