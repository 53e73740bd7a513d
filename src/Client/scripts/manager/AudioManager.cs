using Qorlith;

/// <summary>
/// Plays music on one channel and short sounds on another, as far as the player's options allow. This file holds both, the
/// other the sounds of units.
/// </summary>
public partial class AudioManager : QorSingletonBehaviour<AudioManager>
{
    /// <summary>The same sound requested twice within this time plays once.</summary>
    private const float SameSoundSeconds = 0.01f;

    /// <summary>The first one; never created on access.</summary>
    public static AudioManager? instance;

    /// <summary>Logs which sounds screens request.</summary>
    public bool enableLog;

    private SoundSource mMusicAudio = null!, mSfxAudio = null!;
    private SoundListener? mDefaultListener;
    private float mVol, mTimer, mFadeTime;
    private bool mBeginFadeIn;
    private Sound? mLastSfx;
    private float mLastSfxTime;
#pragma warning disable IDE0052 // Scripts set these switches, and nothing obeys them yet.
    private bool mMusicOff = true, mSfxOff = true;
#pragma warning restore IDE0052

    /// <summary>Whether music is enabled.</summary>
    public bool MusicSwith => GameSetting.instance.option.mMusicSetting;

    /// <summary>Whether sound effects are enabled.</summary>
    public bool SfxSwith => GameSetting.instance.option.mSoundSetting;

    public void MusicSwitch(bool off) => mMusicOff = off;

    public void SfxSwitch(bool off) => mSfxOff = off;

    /// <summary>Replaces the playing music; null stops it.</summary>
    /// <param name="fadeTime">Seconds until it has its full volume.</param>
    public void PlayMusic(Sound? clip, float fadeTime, bool loop, float vol)
    {
        if (!MusicSwith)
            return;
        mVol = vol;
        StopMusic();
        if (clip == null)
            return;
        mBeginFadeIn = fadeTime > 0;
        (mTimer, mFadeTime) = (0, fadeTime);
        clip.Streams = true;
        (mMusicAudio.Sound, mMusicAudio.Loops, mMusicAudio.Volume) = (clip, loop, mBeginFadeIn ? 0 : vol);
        mMusicAudio.Play();
    }

    /// <param name="vol">Not used: music by name is as loud as it can be.</param>
    public void PlayMusic(string musicName, float fadeTime, bool loop, float vol)
    {
        if (!MusicSwith)
            return;
        if (!mBattleAudio.TryGetValue(musicName, out Sound? clip))
            clip = ResourceLibrary.instance.GetMusic(musicName);
        if (clip != null)
            PlayMusic(clip, fadeTime, loop, 1);
    }

    /// <summary>Also releases all cached sounds: what follows will need others.</summary>
    public virtual void StopMusic()
    {
        mMusicAudio.Stop();
        mMusicAudio.Sound = null;
        mBeginFadeIn = false;
        mBattleAudio.Clear();
    }

    /// <summary>Pauses the music, or lets it go on.</summary>
    public void SetMusic(bool play)
    {
        if (!play)
        {
            mMusicAudio.Pause();
            return;
        }
        mMusicAudio.Volume = mVol;
        mMusicAudio.Play();
    }

    /// <param name="lowOthers">Not used, here and in all the others.</param>
    public void PlaySfx(Sound? clip, float vol, bool lowOthers)
    {
        if (clip == null || clip == mLastSfx && GameTime.realTime - mLastSfxTime < SameSoundSeconds)
            return;
        mSfxAudio.PlayOnce(clip, vol);
        (mLastSfx, mLastSfxTime) = (clip, GameTime.realTime);
    }

    /// <summary>Plays a unit's sound that comes from nowhere in particular.</summary>
    public void PlaySfx(string sfxName, float vol, bool lowOthers)
    {
        if (SfxSwith)
            PlaySfx(Kept(sfxName, ResourceLibrary.PATH_SFX), vol, lowOthers);
    }

    /// <param name="vol">For sounds without a volume in the sound table.</param>
    public void PlayCommonSfx(string sfxName, float vol, bool lowOthers)
    {
        if (SfxSwith)
            PlaySfx(Kept(sfxName, ResourceLibrary.PATH_COMMON_SFX), AudioVolData.GetValueOrDefault(sfxName, vol), lowOthers);
    }

    /// <inheritdoc cref="PlayCommonSfx"/>
    public void PlayUISfx(string sfxName, float vol, bool lowOthers)
    {
        if (!SfxSwith)
            return;
        if (ResourceLibrary.instance.GetUISfxSound(sfxName) is { } clip)
            Game.Sounds.PlayAt(clip, Owner.Position, AudioVolData.GetValueOrDefault(sfxName, vol));
        else
            Log.Error("Play UI Sfx Faild! " + sfxName);
    }

    /// <summary>Whether any sound is playing that belongs to no unit.</summary>
    public bool SfxIsPlaying() => mSfxAudio.IsPlaying;

    /// <summary>Scenes with a listener of their own switch the usual one off.</summary>
    public void EnableDefaultListener(bool enable)
    {
        if (mDefaultListener != null)
            mDefaultListener.Enabled = enable;
    }

    protected override void OnCreate()
    {
        if (instance == null)
        {
            instance = this;
            mDefaultListener = Game.SceneGraph.FindComponent<SoundListener>() ?? Add<SoundListener>();
        }
        mSfxAudio = Add<SoundSource>();
        mMusicAudio = Add<SoundSource>();
        Game.Sounds.Volume = 1;
    }

    protected override void OnUpdate()
    {
        if (mBeginFadeIn)
            FadeIn();
        FreeEnded();
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
        base.OnDestroyed();
    }

    private void FadeIn()
    {
        mTimer += GameTime.realDeltaTime;
        mBeginFadeIn = mTimer < mFadeTime;
        mMusicAudio.Volume = mBeginFadeIn ? mVol * mTimer / mFadeTime : mVol;
    }

    /// <summary>A sound that is cached from its first use on; a missing one is cached as null.</summary>
    private Sound? Kept(string name, string folder)
    {
        if (!mBattleAudio.TryGetValue(name, out Sound? clip))
            mBattleAudio.Add(name, clip = ResourceLibrary.instance.GetSound(folder, name));
        return clip;
    }
}
