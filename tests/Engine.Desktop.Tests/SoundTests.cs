/*
 * Plays generated, embedded and deliberately damaged sounds through a DesktopDevice and checks
 * what becomes of their voices. The constructor starts the game with the device and Dispose stops
 * it; as xUnit makes a new instance for each test, no voice carries over to the next. Play returns
 * a voice number, or 0 when the sound is refused. Voices run in the sound card's time, so the
 * tests keep running frames until a voice ends or 20 real seconds have passed.
 */
using System.Diagnostics;

namespace Engine.Desktop.Tests;

public sealed class SoundTests : IDisposable
{
    /// <summary>A tone of 0.1 seconds.</summary>
    private static readonly byte[] Mp3 = Convert.FromBase64String(
        "//MUxAACeDroAUMAAXd3dziAYGBgbh6H//MUxAECgDsAAYsAAH+QQMKhJIGTzvzI//MUxAIC+DbMAdQAAXQYk0BpRQfUvBWu"
        + "//MUxAECMDK8AAA0AcDvQGcC224l+pAu//MUxAMDGDrYAVMAARQGbAB4K0IghOo8//MUxAECmD7sAY0QAFvjQCmq4vG+kzVM");

    private readonly DesktopDevice device = new("Sound test", 640, 360);

    public SoundTests() => Game.Start(device);

    public void Dispose() => Game.Stop();

    [Fact]
    public void SoundsEndByThemselvesUnlessTheyLoopOrPause()
    {
        using LogCapture log = Log.Capture();
        Sound beep = new(Beep(0.25f)), music = new(Beep(0.25f)) { Streams = true };
        device.Preload(beep);

        int once = device.Play(beep, loops: false), again = device.Play(beep, loops: false);
        int song = device.Play(music, loops: false), loop = device.Play(music, loops: true), paused = device.Play(beep, loops: false);
        device.Pause(paused, true);
        int[] all = [once, again, song, loop, paused];
        // Zero would mean that a sound got no voice, so this also shows that one sound can have
        // several voices at once.
        Assert.DoesNotContain(0, all);

        // The test's sound card has a time of its own.
        long start = Stopwatch.GetTimestamp();
        // Two voices are left in the end, the looping and the paused one. The time limit makes a
        // voice that never ends fail the next assertion instead of hanging the test.
        while (all.Count(device.IsPlaying) > 2 && Stopwatch.GetElapsedTime(start).TotalSeconds < 20)
            Game.Frame(1 / 30f);
        // A paused voice still counts as playing.
        Assert.Equal([loop, paused], all.Where(device.IsPlaying));

        device.Stop(loop);
        Assert.False(device.IsPlaying(loop));
        // The next effect takes over the paused one's voice.
        device.Stop(paused);
        int next = device.Play(beep, loops: false);
        PlayToTheEnd(next);
        Assert.Empty(log.Problems);
        var broken = new Sound([1, 2, 3]) { Name = "broken" };
        // Both attempts return 0, yet the log has one line: a broken sound is reported once, not
        // at each attempt.
        Assert.Equal([0, 0], [device.Play(broken, loops: false), device.Play(broken, loops: false)]);
        Assert.Equal(["The sound broken (Sound) can't be decoded: it stays silent. It must be Ogg Vorbis, MP3 or uncompressed WAV, in mono or stereo."], log.Problems);
    }

    [Fact]
    public void Mp3FilesPlayAsEffectsAndAsMusic()
    {
        using LogCapture log = Log.Capture();
        // A tag that is longer than what is decoded at once, as those with pictures are.
        byte[] tag = [.. "ID3\u0004\0\0\0\u0002\0\0"u8, .. new byte[2 << 14]];
        // An ID3 size has seven bits to a byte, so the tag's 0, 2, 0, 0 means 2 << 14 = 32,768,
        // the number of zeros that follow its ten bytes.
        int music = device.Play(new Sound([.. tag, .. Mp3]), loops: true);
        PlayToTheEnd(device.Play(new Sound([.. tag, .. Mp3]), loops: false));
        PlayToTheEnd(device.Play(new Sound(Mp3) { Streams = true }, loops: false));
        // A single zero replaces the first five bytes, so the file begins in the middle of its
        // data and must still play to its end without a problem in the log.
        PlayToTheEnd(device.Play(new Sound([0, .. Mp3[5..]]) { Name = "cut" }, loops: false));
        Assert.True(device.IsPlaying(music));
        Assert.Empty(log.Problems);
    }

    [Fact]
    public void PlayingMusicPinsNothingInTheHeap()
    {
        long before = Pinned();
        int voice = device.Play(new Sound(Beep(0.25f)) { Streams = true }, loops: true);
        // Tuple elements are evaluated from left to right, so the second count is taken after the
        // voice was seen playing.
        Assert.Equal((true, before), (device.IsPlaying(voice), Pinned()));

        static long Pinned()
        {
            // The info describes the latest blocking full collection, so one has to run first or
            // the count would be out of date.
            GC.Collect();
            return GC.GetGCMemoryInfo(GCKind.FullBlocking).PinnedObjectsCount;
        }
    }

    [Fact]
    public void ADestroyedEffectPlaysToItsEnd()
    {
        // Long enough that its samples are memory of their own, which the process may no longer touch once it is freed.
        var effect = new Sound(Beep(3));
        int voice = device.Play(effect, loops: false);
        // While it is paused, the voice can't reach its end before the effect is destroyed, so its
        // samples are still needed afterwards.
        device.Pause(voice, true);
        effect.Destroy();
        Game.Frame(1 / 30f);
        device.Pause(voice, false);
        PlayToTheEnd(voice);
    }

    [Fact]
    public void AnEffectOfHoursIsStreamed()
    {
        // 40 seconds of 22,050 two-byte samples are 1,764,000 bytes. That must be enough for the
        // engine to turn on Streams, which the test leaves alone.
        var effect = new Sound(Beep(40));
        Assert.NotEqual(0, device.Play(effect, loops: false));
        Assert.True(effect.Streams);
    }

    [Fact]
    public void DamagedFilesDoNoHarm()
    {
        using LogCapture log = Log.Capture();
        byte[][] files = [Click(), Beep(0.1f), Mp3];
        // The fixed seed gives the same damage in each run, so a failure can be repeated.
        var random = new Random(1);
        int played = 0;
        for (int i = 0; i < 600; i++)
        {
            // The spread copies the file, so damage doesn't add up from round to round. One to
            // three bytes are overwritten, about half of them among the first 60, so no file here
            // may be shorter than that.
            byte[] file = [.. files[random.Next(files.Length)]];
            // The headers, and anything.
            for (int changes = random.Next(1, 4); changes > 0; changes--)
                file[random.Next(random.Next(2) == 0 ? 60 : file.Length)] = (byte)random.Next(256);
            int voice = device.Play(new Sound(file) { Streams = i % 3 == 0 }, loops: i % 5 == 0);
            device.Stop(voice);
            played += voice == 0 ? 0 : 1;
        }
        // The bounds keep the damage meaningful: enough files must be refused and enough must
        // still get as far as a voice.
        Assert.InRange(played, 100, 500);
        Assert.Equal(600 - played, log.Problems.Count());
    }

    /// <summary>Each header is valid and as short as can be. One has a codebook of four million entries, the other one without dimensions.</summary>
    [Theory]
    [InlineData("0042435601000000402B00001000000020000080000000000000000000000000000000000000000000000000000002")]
    [InlineData("014243560100020000000042435600000200000010000000000000000000000000020000080000000000000000000000000000000000000000000000000020")]
    public void CodebooksThatTheLibraryCannotHandleAreRefused(string header)
    {
        using LogCapture log = Log.Capture();
        byte[] file = Click();
        // The marker is seven bytes long, so the given bytes land right behind it, where a Vorbis
        // setup packet has its codebooks.
        Convert.FromHexString(header).CopyTo(file, file.AsSpan().IndexOf("\u0005vorbis"u8) + 7);
        Assert.Equal(0, device.Play(new Sound(file), loops: false));
        Assert.Single(log.Problems);
    }

    private static byte[] Click() => File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content/sound/sfx2/click.ogg"));

    private void PlayToTheEnd(int voice)
    {
        long start = Stopwatch.GetTimestamp();
        while (device.IsPlaying(voice) && Stopwatch.GetElapsedTime(start).TotalSeconds < 20)
            Game.Frame(1 / 30f);
        Assert.False(device.IsPlaying(voice));
    }

    /// <summary>A WAV file of one tone.</summary>
    private static byte[] Beep(float seconds)
    {
        const int Rate = 22050;
        var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        int count = (int)(seconds * Rate);
        writer.Write("RIFF"u8);
        // The size leaves out the eight bytes up to and including itself: 44 bytes of header less
        // 8, plus the samples. A beep of 0.25 seconds has 5,512 samples, so 36 + 11,024 = 11,060.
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
