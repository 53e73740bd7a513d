using System.Runtime.InteropServices;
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

        /// <summary>The alias has no samples of its own: these must live while it plays.</summary>
        private DecodedSound? source;

        public override bool IsDone => !IsPaused && !Raylib.IsSoundPlaying(alias);

        public void Start(DecodedSound sound)
        {
            (source, IsPaused) = (sound, false);
            alias = Raylib.LoadSoundAlias(source.Handle);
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

    /// <summary>Music, or anything that loops: streamed from the file's bytes, which must not move in memory.</summary>
    public sealed unsafe class Stream : Voice
    {
        private readonly Music music;

        /// <summary>A copy: pinned for minutes, the file would keep the collector from giving back the free space before it.</summary>
        private readonly byte* data;

        public Stream(Sound sound, bool loops)
        {
            data = (byte*)NativeMemory.Alloc((nuint)sound.Data.Length);
            sound.Data.CopyTo(new Span<byte>(data, sound.Data.Length));
            nint extension = Marshal.StringToCoTaskMemUTF8(sound.Extension);
            music = Raylib.LoadMusicStreamFromMemory((sbyte*)extension, data, sound.Data.Length);
            Marshal.FreeCoTaskMem(extension);
            music.Looping = loops;
            if (IsUsable)
                Raylib.PlayMusicStream(music);
        }

        public bool IsUsable => music.CtxData != null;

        public override bool IsDone => !IsPaused && !Raylib.IsMusicStreamPlaying(music);

        public override void Update() => Raylib.UpdateMusicStream(music);

        public override void SetVolume(float volume, float pan)
        {
            Raylib.SetMusicVolume(music, volume);
            Raylib.SetMusicPan(music, pan);
        }

        public override void Dispose()
        {
            if (IsUsable)
                Raylib.UnloadMusicStream(music);
            NativeMemory.Free(data);
        }

        protected override void SetPaused(bool paused)
        {
            if (paused)
                Raylib.PauseMusicStream(music);
            else
                Raylib.ResumeMusicStream(music);
        }
    }
}
