using Raylib_cs;

namespace Engine.Desktop;

/// <summary>One playing instance of a sound.</summary>
internal abstract class Voice : IDisposable
{
    /// <summary>Paused ones count as playing.</summary>
    public bool IsPaused { get; private protected set; }

    public abstract bool IsDone { get; }

    public virtual void Update()
    {
    }

    public void Pause(bool paused)
    {
        if (paused == IsPaused)
            return;
        IsPaused = paused;
        SetPaused(paused);
    }

    /// <param name="volume">0 to 1.</param>
    /// <param name="pan">1 is left, 0 right, as the sound library has it.</param>
    public abstract void SetVolume(float volume, float pan);

    public abstract void Dispose();

    protected abstract void SetPaused(bool paused);

    /// <summary>An effect: decoded once, and played from there by any number of voices. It can start anew once it is disposed.</summary>
    public sealed class Effect : Voice
    {
        private Raylib_cs.Sound alias;

        /// <summary>The alias has no samples of its own.</summary>
        private DecodedSound? source;

        public override bool IsDone => !IsPaused && !Raylib.IsSoundPlaying(alias);

        public void Start(DecodedSound sound)
        {
            (source, IsPaused) = (sound, false);
            alias = Raylib.LoadSoundAlias(source.Use());
            Raylib.PlaySound(alias);
        }

        public override void SetVolume(float volume, float pan)
        {
            Raylib.SetSoundVolume(alias, volume);
            Raylib.SetSoundPan(alias, pan);
        }

        public override void Dispose()
        {
            Raylib.StopSound(alias);
            Raylib.UnloadSoundAlias(alias);
            source?.Release();
            source = null;
        }

        protected override void SetPaused(bool paused)
        {
            if (paused)
                Raylib.PauseSound(alias);
            else
                Raylib.ResumeSound(alias);
        }
    }

    /// <summary>Music, or anything that loops: decoded while it plays.</summary>
    public sealed unsafe class Stream : Voice
    {
        private const int Buffers = 2;

        /// <summary>In a second. A file of a few samples, decoded over and over, would take all of the game's time.</summary>
        private const int MostLoops = 100;

        /// <summary>What is decoded is handed on at once, so all streams share this.</summary>
        private static short[] samples = [];

        private readonly SoundDecoder decoder;
        private readonly bool loops;
        private readonly AudioStream output;

        /// <summary>Those filled since the end of the sound.</summary>
        private int emptyBuffers;

        public Stream(SoundDecoder decoder, bool loops)
        {
            (this.decoder, this.loops) = (decoder, loops);
            // Each buffer has a whole second: levels load within one frame, and the music must keep playing meanwhile.
            Raylib.SetAudioStreamBufferSizeDefault(decoder.Rate);
            output = Raylib.LoadAudioStream((uint)decoder.Rate, 8 * sizeof(short), (uint)decoder.Channels);
            Raylib.PlayAudioStream(output);
        }

        /// <summary>Once a second buffer is empty, the last that wasn't has been played.</summary>
        public override bool IsDone => !IsPaused && emptyBuffers >= Buffers;

        /// <summary>Refills the buffers that have been played.</summary>
        public override void Update()
        {
            // Not "while": a sound card of the tests takes samples faster than they can be decoded.
            for (int i = 0; i < Buffers && emptyBuffers < Buffers && Raylib.IsAudioStreamProcessed(output); i++)
                Refill();
        }

        public override void SetVolume(float volume, float pan)
        {
            Raylib.SetAudioStreamVolume(output, volume);
            Raylib.SetAudioStreamPan(output, pan);
        }

        public override void Dispose()
        {
            Raylib.UnloadAudioStream(output);
            decoder.Dispose();
        }

        protected override void SetPaused(bool paused)
        {
            if (paused)
                Raylib.PauseAudioStream(output);
            else
                Raylib.ResumeAudioStream(output);
        }

        private void Refill()
        {
            int length = decoder.Rate * decoder.Channels;
            if (samples.Length < length)
                samples = new short[length];
            Span<short> buffer = samples.AsSpan(0, length);
            int count = decoder.Read(buffer);
            for (int i = 0; i < MostLoops && loops && count < length; i++)
            {
                decoder.Rewind();
                count += decoder.Read(buffer[count..]);
            }
            if (count == 0)
                emptyBuffers++;
            buffer[count..].Clear();
            fixed (short* start = buffer)
                Raylib.UpdateAudioStream(output, start, decoder.Rate);
        }
    }
}
