namespace Qorlith;

/// <summary>
/// A pooled effect that follows a skill: a rocket, an explosion, a buff. It is inactive until the skill's first message, and
/// lingers for <see cref="DelayDestroy"/> after the skill has gone. On a bullet's template it only holds the settings.
/// </summary>
public class QorSkillIns : Component, IQorSkillInterface, IPooledEffect
{
    /// <summary>The same sound isn't started again within so many seconds.</summary>
    private const float SameSoundSeconds = 0.05f;

    /// <summary>Leaves a scorch mark of <see cref="BoomResidualSize"/> where it appears.</summary>
    public bool DisplayBoomResidual;

    public float BoomResidualSize = 1;

    /// <summary>False leaves it where it first appeared.</summary>
    public bool EnableSyncPos = true;

    /// <summary>Width and length of a bullet's particle.</summary>
    public Vector3 BulletSize = Vector3.One;

    public Color BulletColor = Color.White;

    /// <summary>Aims the shooter's flamethrower.</summary>
    public bool SupportFlamethrower;

    public bool IsParabola;
    public float ParabolaHight = 2;
    public bool EnableNormalOffset;
    public Vector3 NormalOffset;
    public NormalOffsetMode NOffMode = NormalOffsetMode.NOM_TOP;

    /// <summary>Stops growing when the skill ends.</summary>
    public Trail? trail;

    /// <summary>Seconds from the skill's end to the return to the pool.</summary>
    public float DelayDestroy;

    /// <summary>What is seen; it is copied below this object once.</summary>
    public QorSkillAsset? SkillAssetPerfab;

    // The camera's shake, once in each life.
    public bool IsShake;
    public float ShakeDelay;
    public Vector3 ShakeMagnitude = Vector3.One;
    public float ShakeTime = 0.5f;
    public float ShakeFreq = 0.05f;

    public AttackRangeTip RangeTip = new();

    /// <summary>Its row in the table of unit sounds: "run" is heard while it travels, "dead" at its end.</summary>
    public int SfxTableId;

    public SoundSource? mUnitAudio;

    private QorSyncontroller<OrvSKillMsg>? mUnitSyncer;
    private QorMissileController? missile;
    private bool mNeedInit = true, trailEmits;
    private bool mIsShake;
    private float mShakeTime, mDestroyTime;
    private string mLastSfxName = "";
    private float mLastSfxTime;

    /// <summary>Which share of the skill's height the view takes.</summary>
    public enum NormalOffsetMode
    {
        NOM_Bottom,
        NOM_Middle,
        NOM_TOP,
    }

    public QorSkillAsset? SkillAsset { get; private set; }
    public OrvUnitSfxData? SfxData { get; set; }
    public float Speed { get; set; }
    public int uid { get; set; }

    /// <summary>Seconds by which this skill is late among those of one cast.</summary>
    public float SubjoinTime { get; set; }

    public bool _isDestroy { get; private set; }

    public QorSyncontroller<OrvSKillMsg> Syncer
    {
        get
        {
            StructureSyncCon();
            return mUnitSyncer!;
        }
    }

    /// <summary>Runs whenever it is taken from its pool, and undoes what the last life has disabled.</summary>
    public void Init()
    {
        if (mNeedInit)
        {
            mNeedInit = false;
            trailEmits = trail is { Emits: true };
            if (SkillAssetPerfab != null)
                SkillAsset = QorSkillAsset.InstantiateAtOrigin(SkillAssetPerfab.Owner, Owner).Get<QorSkillAsset>();
        }
        trail?.Emits = trailEmits;
        SkillAsset?.Init();
    }

    public void StructureSyncCon()
    {
        if (mUnitSyncer is null)
        {
            if (Owner.GetInChildren<QorAttackRangeTip>(includeInactive: true) is { } marker)
                RangeTip.Init(marker.RangeRenderer);
            missile = Get<QorMissileController>();
            mUnitSyncer = new();
            mUnitSyncer.AddSyncer(missile is null ? new QorSkillPosSyncer(this) : new QorSkillMissileSync(this, missile));
        }
        missile?.SubjoinTime = SubjoinTime;
    }

    public void SyncMsg(OrvSKillMsg msg) => Syncer.SyncMsg(msg);

    /// <summary>Ends this life. <see cref="Component.Destroy()"/> would end the component itself.</summary>
    public void RemoveDestroy()
    {
        Owner.Active = true;
        trail?.Emits = false;
        (_isDestroy, mDestroyTime) = (true, 0);
        SkillAsset?.HideImmediateParts();
        if (DelayDestroy <= 0)
            Reclaim();
    }

    public void ReclaimReset()
    {
        Syncer.OnReset();
        RangeTip.Reset();
        (_isDestroy, mDestroyTime, mShakeTime) = (false, 0, 0);
        SkillAsset?.RestoreImmediateParts();
    }

    public void PlayDeadSfx()
    {
        if (SfxData is not null)
            PlaySfx(SfxData.GetStateSfx(OrvUnitAnimState.SUAS_DEAD));
    }

    /// <summary>Plays a text of the sound table.</summary>
    public void PlaySfx(string sfxFile)
    {
        if (mUnitAudio == null || !SoundCue.TryRead(sfxFile, Owner, out SoundCue cue))
            return;
        bool hasJustBegun = mLastSfxName == cue.Name && GameTime.realTime - mLastSfxTime < SameSoundSeconds;
        if (hasJustBegun && mUnitAudio.Sound != null && mUnitAudio.IsPlaying)
            return;
        if (AudioManager.Instance.PlaySfx(mUnitAudio, cue.Name))
            (mLastSfxName, mLastSfxTime) = (cue.Name, GameTime.realTime);
    }

    internal void ShowResidue()
    {
        if (DisplayBoomResidual)
            QorSkillMgr.Instance.BoomResidualEmitter?.ShowBoom(Owner.Position, BoomResidualSize);
    }

    protected override void OnEnabled() => (_isDestroy, mDestroyTime, mIsShake) = (false, 0, IsShake);

    protected override void OnUpdate()
    {
        float dt = GameTime.deltaTime;
        RangeTip.Update(dt);
        if (mIsShake)
            UpdateShake(dt);
        if (_isDestroy)
            mDestroyTime += dt;
        if (_isDestroy && mDestroyTime >= DelayDestroy + SubjoinTime)
            Reclaim();
        else
            Syncer.UpdateSync(dt);
    }

    private void UpdateShake(float dt)
    {
        mShakeTime += dt;
        if (mShakeTime < ShakeDelay)
            return;
        ShakeUtil.Shake(Camera.Main?.Owner, ShakeTime, ShakeMagnitude, Vector3.Zero, ShakeFreq);
        (mIsShake, mShakeTime) = (false, 0);
    }

    private void Reclaim()
    {
        Owner.Active = false;
        Syncer.OnDestroy();
        ReclaimReset();
        Pooled.Return(Owner);
    }

    /// <summary>The marker on the ground that warns of a strike.</summary>
    [Serialized]
    public class AttackRangeTip
    {
        /// <summary>Seconds for which it is shown.</summary>
        public float ShowTime;

        public Color RangeColor;

        /// <summary>From the skill's radius to the marker's scale.</summary>
        public float RangeFactor = 2;

        public MeshRenderer? RangeRenderer;

        private float mShowTime;

        public void Init(MeshRenderer? renderer)
        {
            RangeRenderer = renderer;
            renderer?.Material?.Color = RangeColor;
        }

        public void Update(float dt)
        {
            mShowTime += dt;
            if (mShowTime >= ShowTime)
                RangeRenderer?.Owner.Active = false;
        }

        public void Reset()
        {
            mShowTime = 0;
            RangeRenderer?.Owner.Active = true;
        }

        public void SetSize(float size) => RangeRenderer?.Owner.Parent?.LocalScale = Vector3.One * (RangeFactor * size);
    }
}
