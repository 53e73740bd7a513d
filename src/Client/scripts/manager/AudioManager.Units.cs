/// <summary>
/// The sounds of units come from the units' own sources. Many units do the same at the same time, so the sound table says how
/// many instances of each sound may play at once.
/// </summary>
public partial class AudioManager
{
    /// <summary>The instance limit of a sound that isn't in the table.</summary>
    public int sfxNum = 1;

    /// <summary>Sounds that are kept at hand, by name.</summary>
    private readonly Dictionary<string, Sound?> mBattleAudio = [];

    /// <summary>How many instances of each are playing.</summary>
    private readonly Dictionary<string, int> mActiveAudio = [];

    private readonly Dictionary<string, List<SoundSource>> mActiveSource = [];
    private readonly List<SoundSource> mBattleSource = [];
    private readonly Dictionary<string, float> mAudioVolData = [];
    private OrvTableData<OrvUnitSfxCountData>? mUnitSfxCountData;
    private Dictionary<string, int>? activeCounts;
    private bool mIsGamePause;

    /// <summary>Null where screens are shown without the game's tables.</summary>
    public OrvTableData<OrvUnitSfxCountData>? UnitSfxCountData =>
        mUnitSfxCountData ??= Main.Instance?.TableMgr.GetTable<OrvUnitSfxCountData>();

    /// <summary>The volumes that the table gives.</summary>
    public Dictionary<string, float> AudioVolData
    {
        get
        {
            if (mAudioVolData.Count == 0)
            {
                foreach (OrvUnitSfxCountData row in Rows)
                    mAudioVolData.TryAdd(row._UnitSfxFile ?? "", row._UnitSfxVol);
            }
            return mAudioVolData;
        }
    }

    private IEnumerable<OrvUnitSfxCountData> Rows => UnitSfxCountData?.Data.Values ?? [];

    /// <summary>Plays a unit's sound at its position.</summary>
    /// <returns>False when it can't play: muted, paused, missing, or at its instance limit.</returns>
    public bool PlaySfx(SoundSource source, string sfxName)
    {
        if (!SfxSwith || mIsGamePause || GetSfx(sfxName) is not { } clip)
            return false;
        source.Sound = clip;
        source.PlayOnce(clip, AudioVolData.GetValueOrDefault(sfxName, 1));
        AddAudioSourceListner(sfxName, source);
        return true;
    }

    /// <summary>The sound, unless it is at its instance limit. Its first use is always allowed.</summary>
    public Sound? GetSfx(string name)
    {
        if (mBattleAudio.TryGetValue(name, out Sound? clip))
            return mActiveAudio.GetValueOrDefault(name) < GetSfxActiceCount(name) ? clip : null;
        mActiveAudio[name] = 0;
        mActiveSource[name] = [];
        return Kept(name, ResourceLibrary.PATH_SFX);
    }

    /// <summary>A sound's instance limit.</summary>
    public int GetSfxActiceCount(string name)
    {
        if (activeCounts is null)
        {
            activeCounts = [];
            foreach (OrvUnitSfxCountData row in Rows)
                activeCounts[row._UnitSfxFile ?? ""] = row._UnitSfxActiveCount;
        }
        return activeCounts.GetValueOrDefault(name, sfxNum);
    }

    /// <summary>Counts a source that plays a sound.</summary>
    public void AddAudioSourceListner(string name, SoundSource source)
    {
        mActiveAudio[name] = mActiveAudio.GetValueOrDefault(name) + 1;
        if (!mActiveSource.TryGetValue(name, out List<SoundSource>? sources))
            mActiveSource[name] = sources = [];
        sources.Add(source);
    }

    /// <summary>The source has ended: another may play the sound.</summary>
    public void UpdateAudioClip(string name, SoundSource source)
    {
        if (!mBattleAudio.ContainsKey(name) || !mActiveAudio.TryGetValue(name, out int count) ||
            !mActiveSource.TryGetValue(name, out List<SoundSource>? sources))
            return;
        mActiveAudio[name] = Math.Max(0, count - 1);
        sources.Remove(source);
    }

    public void PauseSfx()
    {
        mIsGamePause = true;
        ForEachSource(static source => source.Pause());
    }

    public void ResumeSfx()
    {
        mIsGamePause = false;
        ForEachSource(static source => source.Resume());
    }

    public void StopSfx() => ForEachSource(static source =>
    {
        source.Stop();
        source.Sound = null;
    });

    public void AddBattleAudio(SoundSource source) => mBattleSource.Add(source);

    /// <summary>Forgets all of a battle.</summary>
    public void ClearData()
    {
        mAudioVolData.Clear();
        mActiveSource.Clear();
        mBattleSource.Clear();
        mBattleAudio.Clear();
        mActiveAudio.Clear();
    }

    private void ForEachSource(Action<SoundSource> call)
    {
        foreach (List<SoundSource> sources in mActiveSource.Values)
            sources.ForEach(call);
    }

    private void FreeEnded()
    {
        foreach ((string name, List<SoundSource> sources) in mActiveSource)
        {
            for (int i = sources.Count - 1; i >= 0; i--)
            {
                // A unit that was removed isn't playing any more either.
                if (sources[i] == null || !sources[i].IsPlaying)
                    UpdateAudioClip(name, sources[i]);
            }
        }
    }
}
