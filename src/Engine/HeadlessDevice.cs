namespace Engine;

/// <summary>A device without a window: what tests run on.</summary>
public sealed class HeadlessDevice(int width = 1280, int height = 720) : IDevice
{
    private int lastSound;

    public int Width { get; set; } = width;
    public int Height { get; set; } = height;

    public string Clipboard { get; set; } = "";

    /// <summary>Tests fill this: held keys and touches persist, events reach one frame only.</summary>
    public DeviceInput Input { get; } = new();

    /// <summary>The sounds that would be playing. They never finish by themselves: tests remove them to end them.</summary>
    public Dictionary<int, HeadlessSound> Sounds { get; } = [];

    /// <summary>Called with each finished draw list, whose memory is reused afterwards.</summary>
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

    public bool IsPlaying(int voiceId) => Sounds.ContainsKey(voiceId);

    public void SetVolume(int voiceId, float volume, float pan = 0)
    {
        if (Sounds.TryGetValue(voiceId, out HeadlessSound sound))
            Sounds[voiceId] = sound with { Volume = volume, Pan = pan };
    }

    public void Pause(int voiceId, bool paused)
    {
        if (Sounds.TryGetValue(voiceId, out HeadlessSound sound))
            Sounds[voiceId] = sound with { IsPaused = paused };
    }

    public void Stop(int voiceId) => Sounds.Remove(voiceId);

    public void Dispose() => Sounds.Clear();
}
