namespace Qorlith;

/// <summary>
/// Drives a unit's clips: one current clip that reports its progress, and one that is added on top. In each frame it also
/// lets the view read the muzzles and aim, and tells the projected shadow where the unit is.
/// </summary>
public class QorBakeObject : Component
{
    private const float LongFade = 0.25f, ShortFade = 0.1f;

    /// <summary>Only scripts read it.</summary>
    public bool AlwaysUpdateAnim = true;

    /// <summary>No further clip starts until <see cref="Reset"/>.</summary>
    public bool IsDead;

    /// <summary>One record for each clip, restarted with it: clips start at every shot.</summary>
    private readonly Dictionary<string, BakeAnimInfo> records = [];

    private ClipPlayer? mParentAnim;
    private SkinnedRenderer? mParentMesh;
    private SyncBonesHandle? mHandle, mMixingHandle;
    private ClipState? blendedClip;

    public delegate void SyncBonesHandle(QorBakeTagBones bones);

    /// <param name="progress">The clip's normalized time; -1 when the clip is cut off.</param>
    /// <returns>True when it needn't be called again.</returns>
    public delegate bool NoticeAnimProgressHandle(float progress);

    /// <inheritdoc cref="NoticeAnimProgressHandle"/>
    public delegate bool UnitSfxPlayHandle(float progress);

    /// <summary>The model in one still pose, for merging.</summary>
    [Serialized]
    public Mesh? BakeMesh { get; set; }

    public MeshRenderer? Renderer { get; private set; }
    public QorBakeTagBones? TagBones { get; private set; }
    public BakeAnimInfo? CurAnimInfo { get; private set; }
    public bool BecameVisbie { get; private set; } = true;

    public string CurAnimName => CurAnimInfo?.AnimName ?? "";

    /// <summary>-1 without a clip.</summary>
    public float CurAnimNormalizeTime => CurAnimInfo?.NormalizeTime ?? -1;

    /// <summary>What <see cref="BakeMesh"/> is drawn with: the material of a renderer beside the driver, else the model's.</summary>
    internal Material? BakeMaterial => Get<MeshRenderer>()?.SharedMaterial ?? mParentMesh?.SharedMaterial;

    /// <param name="handle">Called after each step of a clip.</param>
    /// <param name="mixing_handle">Called after the clips have posed the bones, while the unit lives.</param>
    /// <param name="dead_mixing_handle">Never called: the dead lie as their clip leaves them.</param>
    public void InitObject(
        SkinnedRenderer? renderer, ClipPlayer? anim, SyncBonesHandle? handle, SyncBonesHandle? mixing_handle, SyncBonesHandle? dead_mixing_handle)
    {
        if (anim != mParentAnim)
            records.Clear();
        IsDead = false;
        (mParentMesh, mParentAnim, mHandle, mMixingHandle) = (renderer, anim, handle, mixing_handle);
        TagBones = anim?.Get<QorBakeTagBones>();
        Renderer ??= Get<MeshRenderer>();
    }

    /// <summary>Cross-fades to a clip.</summary>
    /// <param name="enable_fade">A long fade, and a clip that plays already goes on without the new callback. Else it restarts.</param>
    /// <returns>Null when the unit is dead.</returns>
    public BakeAnimInfo? Play(string anim_name, bool enable_fade, NoticeAnimProgressHandle? handle = null)
    {
        if (IsDead)
            return null;
        if (enable_fade && IsPlaying(anim_name))
            return CurAnimInfo;
        BakeAnimInfo record = MakeCurrent(anim_name, handle);
        mParentAnim?.CrossFade(anim_name, enable_fade ? LongFade : ShortFade);
        return record;
    }

    /// <summary>Cuts to a clip. One that plays already goes on, without the new callback.</summary>
    /// <param name="Queued">It begins when the running clip has ended.</param>
    /// <returns>Null when the unit is dead.</returns>
    public BakeAnimInfo? ForcePlay(string anim_name, NoticeAnimProgressHandle? handle = null, bool Queued = false)
    {
        if (IsDead)
            return null;
        if (IsPlaying(anim_name))
            return CurAnimInfo;
        BakeAnimInfo record = MakeCurrent(anim_name, handle);
        if (Queued)
            mParentAnim?.Queue(anim_name);
        else
            mParentAnim?.Play(anim_name);
        return record;
    }

    /// <summary>Adds a clip's movement to the current clip's, or rewinds it if it is being added already.</summary>
    public void Blend(string anim_name, float weight)
    {
        // A clip can't be added to itself.
        if (weight == 0 || IsDead || IsPlaying(anim_name) || mParentAnim?.State(anim_name) is not { } clip)
            return;
        if (clip != blendedClip || !clip.Enabled)
        {
            ClearBlendAnimInifo();
            blendedClip = clip;
            (clip.Mode, clip.Speed, clip.Weight, clip.Enabled) = (MixMode.Additive, 1, weight, true);
        }
        clip.Time = 0;
    }

    /// <summary>Ends the added clip; it can be played on its own again.</summary>
    public void ClearBlendAnimInifo()
    {
        if (blendedClip is not { } clip)
            return;
        (clip.Enabled, clip.Mode, clip.Weight) = (false, MixMode.Blend, 1);
        blendedClip = null;
    }

    /// <summary>For the view's next life.</summary>
    public void Reset()
    {
        IsDead = false;
        CurAnimInfo?.Destroy();
        CurAnimInfo = null;
        ClearBlendAnimInifo();
    }

    public void ForceUpdateAnim() => BecameVisbie = true;

    /// <summary>One step: reports the current clip's progress, then the bones.</summary>
    /// <param name="sample">Not used.</param>
    public void UpdateBakeObj(bool sample)
    {
        if (blendedClip is { Enabled: false })
            ClearBlendAnimInifo();
        if (CurAnimInfo is not { isValid: true } record)
            return;
        record.Update();
        if (IsDead && !record.isValid)
            mParentAnim!.StopAll();
        if (TagBones != null)
            mHandle?.Invoke(TagBones);
    }

    public void UpdateShadow() => BattleScenery.ReportCaster(mParentMesh, Owner.Position);

    protected override void OnUpdate()
    {
        UpdateBakeObj(true);
        UpdateShadow();
    }

    protected override void OnLateUpdate()
    {
        if (!IsDead && TagBones is { MixingTagBones.Length: > 0 } bones)
            mMixingHandle?.Invoke(bones);
    }

    protected override void OnVisible() => BecameVisbie = true;

    protected override void OnInvisible() => BecameVisbie = false;

    protected override void OnDestroyed()
    {
        BakeMesh = null;
        Renderer?.Mesh = null;
    }

    private bool IsPlaying(string clip) => CurAnimInfo is { isValid: true } record && record.AnimName == clip;

    private BakeAnimInfo MakeCurrent(string clip, NoticeAnimProgressHandle? handle)
    {
        CurAnimInfo?.Destroy();
        if (blendedClip?.Name == clip)
            ClearBlendAnimInifo();
        if (!records.TryGetValue(clip, out BakeAnimInfo? record))
            records.Add(clip, record = new(mParentAnim?.State(clip)));
        record.Restart();
        record.setAnimProgressHandle1(handle);
        return CurAnimInfo = record;
    }

    /// <summary>One run of a clip, and who waits for its progress.</summary>
    /// <param name="state">Null when the model has no such clip.</param>
    public class BakeAnimInfo(ClipState? state)
    {
        /// <summary>Reaches the clip with the next step.</summary>
        public float Speed = 1;

        private NoticeAnimProgressHandle? mHandle;
        private UnitSfxPlayHandle? mSfxHandle;

        public ClipState? AnimState => state;
        public string AnimName => state?.Name ?? "";

        /// <summary>The clip exists, and has neither ended nor been replaced.</summary>
        public bool isValid { get; private set; }

        /// <summary>As of the last step; beyond 1 in a loop's later rounds.</summary>
        public float NormalizeTime { get; private set; }

        public void setAnimProgressHandle1(NoticeAnimProgressHandle? handle) => mHandle += handle;

        public void setUnitSfxHandle(UnitSfxPlayHandle? sfxHanle) => mSfxHandle = sfxHanle;

        public void BlendTimeRest() => state?.Time = 0;

        /// <summary>Tells those who still wait that the clip was cut off.</summary>
        public void Destroy()
        {
            isValid = false;
            mHandle?.Invoke(-1);
            mSfxHandle?.Invoke(-1);
            (mHandle, mSfxHandle) = (null, null);
        }

        internal void Restart()
        {
            (isValid, Speed, NormalizeTime) = (state is not null, 1, 0);
            (mHandle, mSfxHandle) = (null, null);
            state?.Speed = 1;
        }

        internal void Update()
        {
            if (!state!.Enabled)
            {
                isValid = false;
                state.Layer = 1;
                return;
            }
            state.Speed = Speed;
            NormalizeTime = state.NormalizedTime;
            if (mHandle is not null && mHandle(NormalizeTime))
                mHandle = null;
            if (mSfxHandle is not null && mSfxHandle(NormalizeTime))
                mSfxHandle = null;
        }
    }
}
