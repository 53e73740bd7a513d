/*
 * Starts, steers and ends voices, which callers know only by number. Play has a short sound
 * decoded once and shared by its voices, while looping or long ones each get a decoder of their
 * own that Update keeps feeding. Update must run regularly: it also ends finished voices and
 * unloads samples from the queue that each DecodedSound adds its handle to, possibly on the
 * finaliser's thread.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays sounds on the sound card; without one everything is silent.</summary>
internal sealed class SoundPlayer : IDisposable
{
    /// <summary>In seconds. Longer ones are streamed: a small file can unpack to hours of silence.</summary>
    private const int LongestEffect = 30;

    private readonly Dictionary<int, Voice> voices = [];
    private readonly Stack<Voice.Effect> freeEffects = [];
    /// <summary>
    /// Filled and emptied within Update; a field, so that no list is allocated each frame.
    /// </summary>
    private readonly List<int> over = [];
    private readonly HashSet<int> failed = [];
    private readonly ConcurrentQueue<Raylib_cs.Sound> abandoned = new();
    private readonly bool isSilent;
    /// <summary>
    /// The first voice gets 1, so 0 can mean that nothing plays. The methods that take a number
    /// ignore one that isn't in the dictionary.
    /// </summary>
    private int lastVoice;

    public SoundPlayer()
    {
        // Must come before the device is opened, as the search for a sound card writes the
        // messages.
        AlsaLog.Mute();
        Raylib.InitAudioDevice();
        isSilent = !Raylib.IsAudioDeviceReady() || !Vorbis.IsInstalled;
        if (!Raylib.IsAudioDeviceReady())
            Log.Info("There is no sound card: the game is silent.");
        else if (isSilent)
            Log.Warning("The game is silent: it needs the library libvorbis. On Debian and Ubuntu, install the package libvorbis0a.");
    }

    public void Preload(Sound sound)
    {
        // Decode sets Streams for a long sound, and a failed decoding is kept as an unusable
        // resource, so neither is decoded here again.
        if (!isSilent && sound is { IsDestroyed: false, Streams: false })
            sound.DeviceResource ??= Decode(sound);
    }

    public int Play(Sound sound, bool loops)
    {
        if (isSilent || sound.IsDestroyed || Start(sound, loops) is not { } voice)
            return 0;
        voices[++lastVoice] = voice;
        return lastVoice;
    }

    public bool IsPlaying(int voiceId) => voices.TryGetValue(voiceId, out Voice? voice) && !voice.IsDone;

    public void SetVolume(int voiceId, float volume, float side)
    {
        // Turns side, from -1 at the left to 1 at the right, into the library's pan: -1 gives 1, 0
        // gives 0.5 and 1 gives 0.
        if (voices.TryGetValue(voiceId, out Voice? voice))
            voice.SetVolume(Math.Clamp(volume, 0, 1), Math.Clamp((1 - side) / 2, 0, 1));
    }

    public void Pause(int voiceId, bool paused)
    {
        if (voices.TryGetValue(voiceId, out Voice? voice))
            voice.Pause(paused);
    }

    public void Stop(int voiceId)
    {
        if (!voices.Remove(voiceId, out Voice? voice))
            return;
        voice.Dispose();
        // A disposed effect can start again, but a stream's decoder is gone.
        if (voice is Voice.Effect effect)
            freeEffects.Push(effect);
    }

    /// <summary>Refills the music's buffer and removes finished voices; called once a frame.</summary>
    public void Update()
    {
        foreach ((int voiceId, Voice voice) in voices)
        {
            voice.Update();
            if (voice.IsDone)
                over.Add(voiceId);
        }
        foreach (int voiceId in over)
            Stop(voiceId);
        over.Clear();
        // Comes after the stops, which may have released the last use of a disposed sound.
        while (abandoned.TryDequeue(out Raylib_cs.Sound sound))
            Raylib.UnloadSound(sound);
    }

    public void Dispose()
    {
        foreach (Voice voice in voices.Values)
            voice.Dispose();
        voices.Clear();
        // With no voices left this only empties the queue, which must happen while the device is
        // still open.
        Update();
        if (Raylib.IsAudioDeviceReady())
            Raylib.CloseAudioDevice();
    }

    private Voice? Start(Sound sound, bool loops)
    {
        if (!loops)
            Preload(sound);
        // Streams is read after Preload, which may have just set it.
        if (!loops && !sound.Streams && sound.DeviceResource is DecodedSound { IsUsable: true } decoded)
            return StartEffect(decoded);
        if (SoundDecoder.Open(sound.Data) is { } stream)
            return new Voice.Stream(stream, loops);
        if (failed.Add(sound.InstanceId))
            Log.Error($"The sound {sound} can't be decoded: it stays silent. " + (Mp3Decoder.IsFor(sound.Data) && !Mpg123.IsInstalled
                ? "MP3 files need the library libmpg123. On Debian and Ubuntu, install the package libmpg123-0."
                : "It must be Ogg Vorbis, MP3 or uncompressed WAV, in mono or stereo."));
        return null;
    }

    private Voice.Effect StartEffect(DecodedSound sound)
    {
        Voice.Effect effect = freeEffects.TryPop(out Voice.Effect? used) ? used : new();
        effect.Start(sound);
        return effect;
    }

    private unsafe DecodedSound Decode(Sound sound)
    {
        Raylib_cs.Sound decoded = default;
        if (SoundDecoder.Open(sound.Data) is { } decoder)
        {
            int room = LongestEffect * decoder.Rate * decoder.Channels;
            // The system provides this memory only as far as it is written to.
            short* samples = (short*)NativeMemory.Alloc((nuint)room, sizeof(short));
            int count = decoder.Read(new(samples, room));
            // A full buffer means 30 seconds or more: at 44100 Hz in stereo, 2646000 samples. The
            // handle then stays empty, so IsUsable is false and Start opens a stream.
            sound.Streams = count == room;
            if (!sound.Streams)
                decoded = Raylib.LoadSoundFromWave(new Wave
                {
                    Data = samples,
                    SampleCount = (uint)(count / decoder.Channels),
                    SampleRate = (uint)decoder.Rate,
                    SampleSize = 8 * sizeof(short),
                    Channels = (uint)decoder.Channels,
                });
            // The loaded sound has its own copy of the samples.
            NativeMemory.Free(samples);
            decoder.Dispose();
        }
        return new(decoded, abandoned);
    }
}
