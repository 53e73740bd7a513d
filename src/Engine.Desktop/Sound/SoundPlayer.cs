using System.Collections.Concurrent;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays sounds on the sound card; without one everything is silent.</summary>
internal sealed class SoundPlayer : IDisposable
{
    /// <summary>One second: levels load within one frame, and the music must keep playing meanwhile.</summary>
    private const int SamplesAhead = 48000;

    private readonly Dictionary<int, Voice> voices = [];
    private readonly Stack<Voice.Effect> freeEffects = [];
    private readonly List<int> over = [];
    private readonly HashSet<int> failed = [];
    private readonly ConcurrentQueue<Raylib_cs.Sound> abandoned = new();
    private readonly bool isSilent;
    private int lastVoice;

    public SoundPlayer()
    {
        AlsaLog.Mute();
        Raylib.SetAudioStreamBufferSizeDefault(SamplesAhead);
        Raylib.InitAudioDevice();
        isSilent = !Raylib.IsAudioDeviceReady();
        if (isSilent)
            Log.Info("There is no sound card: the game is silent.");
    }

    public void Preload(Sound sound)
    {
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
        while (abandoned.TryDequeue(out Raylib_cs.Sound sound))
            Raylib.UnloadSound(sound);
    }

    public void Dispose()
    {
        foreach (Voice voice in voices.Values)
            voice.Dispose();
        voices.Clear();
        Update();
        if (!isSilent)
            Raylib.CloseAudioDevice();
    }

    private Voice? Start(Sound sound, bool loops)
    {
        if (sound.Streams || loops)
        {
            var stream = new Voice.Stream(sound, loops);
            if (stream.IsUsable)
                return stream;
            stream.Dispose();
        }
        else
        {
            var decoded = (DecodedSound)(sound.DeviceResource ??= Decode(sound));
            if (decoded.IsUsable)
                return StartEffect(decoded);
        }
        if (failed.Add(sound.InstanceId))
            Log.Error($"The sound {sound} can't be decoded: it stays silent.");
        return null;
    }

    private Voice.Effect StartEffect(DecodedSound sound)
    {
        Voice.Effect effect = freeEffects.TryPop(out Voice.Effect? used) ? used : new();
        effect.Start(sound);
        return effect;
    }

    private DecodedSound Decode(Sound sound)
    {
        Wave wave = Raylib.LoadWaveFromMemory(sound.Extension, sound.Data);
        Raylib_cs.Sound decoded = Raylib.LoadSoundFromWave(wave);
        Raylib.UnloadWave(wave);
        return new(decoded, abandoned);
    }
}
