using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine.Desktop.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly DesktopDevice device = new("Sound test", 640, 360);

    public SoundTests() => Game.Start(device);

    public void Dispose() => Game.Stop();

    [Fact]
    public void SoundsEndByThemselvesUnlessTheyLoopOrPause()
    {
        using LogCapture log = Log.Capture();
        Sound beep = new(Beep(0.25f), ".wav"), music = new(Beep(0.25f), ".wav") { Streams = true };
        device.Preload(beep);

        int once = device.Play(beep, loops: false), again = device.Play(beep, loops: false);
        int song = device.Play(music, loops: false), loop = device.Play(music, loops: true), paused = device.Play(beep, loops: false);
        device.Pause(paused, true);
        int[] all = [once, again, song, loop, paused];
        Assert.DoesNotContain(0, all);

        // The test's sound card has a time of its own.
        long start = Stopwatch.GetTimestamp();
        while (all.Count(device.IsPlaying) > 2 && Stopwatch.GetElapsedTime(start).TotalSeconds < 20)
            Game.Frame(1 / 30f);
        Assert.Equal([loop, paused], all.Where(device.IsPlaying));

        device.Stop(loop);
        Assert.False(device.IsPlaying(loop));
        // The next effect takes over the paused one's voice.
        device.Stop(paused);
        int next = device.Play(beep, loops: false);
        for (start = Stopwatch.GetTimestamp(); device.IsPlaying(next) && Stopwatch.GetElapsedTime(start).TotalSeconds < 20;)
            Game.Frame(1 / 30f);
        Assert.False(device.IsPlaying(next));
        Assert.Empty(log.Problems);
        var broken = new Sound([1, 2, 3], ".ogg") { Name = "broken" };
        Assert.Equal([0, 0], [device.Play(broken, loops: false), device.Play(broken, loops: false)]);
        Assert.Equal(["The sound broken (Sound) can't be decoded: it stays silent."], log.Problems);
    }

    [Fact]
    public void PlayingMusicPinsNothingInTheHeap()
    {
        (int voice, WeakReference file) = PlayMusic();
        GC.Collect();
        Game.Frame(1 / 30f);
        Assert.Equal((true, false), (device.IsPlaying(voice), file.IsAlive));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private (int Voice, WeakReference File) PlayMusic()
    {
        byte[] file = Beep(0.25f);
        return (device.Play(new Sound(file, ".wav") { Streams = true }, loops: true), new(file));
    }

    /// <summary>A WAV file of one tone.</summary>
    private static byte[] Beep(float seconds)
    {
        const int Rate = 22050;
        var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        int count = (int)(seconds * Rate);
        writer.Write("RIFF"u8);
        writer.Write(36 + count * 2);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate);
        writer.Write(Rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(count * 2);
        for (int i = 0; i < count; i++)
            writer.Write((short)(Maths.Sin(i * 440 * 2 * MathF.PI / Rate) * 12000));
        return stream.ToArray();
    }
}
