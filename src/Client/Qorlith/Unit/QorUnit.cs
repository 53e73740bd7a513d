namespace Qorlith;

/// <summary>
/// The view of one battle unit. Its syncers follow the unit's messages; after the unit has gone it waits for the death clip,
/// sinks into the ground and returns to its pool, keeping its model and sound source for the next life.
/// </summary>
public class QorUnit : Component
{
    /// <summary>How many weapon slots a view has.</summary>
    public static readonly int MaxCastSkillNum = 2;

    private const float SinkSpeed = 1;
    private const float ArmyBattleScale = 0.5f;

    // Identity, set by the manager.

    /// <summary>An <see cref="OrvUnitType"/>.</summary>
    public int unitType;

    public string unitTag = "";

    /// <summary>The tutorial points at it.</summary>
    public bool isBuideTarget;

    /// <summary>It belongs to a base: its death waits for the game-over sequence.</summary>
    public bool IsLevelImportTarget;

    // Model.

    /// <summary>The unit's model: screens show it alone.</summary>
    public SceneObject? _modelPrefab;

    /// <summary>The same with fewer triangles; battles prefer it.</summary>
    public SceneObject? _lowModelPrefab;

    public QorBakeObject? BakeObj;
    public SkinnedRenderer? SMRenderer;

    /// <summary>The blob shown where no real shadow falls; the child "shadow" unless set.</summary>
    public SceneObject? ShadowPanel;

    /// <summary>How many tag bones a building without <see cref="BakeObj"/> has.</summary>
    public int mUnitWeaponCount;

    // Weapon slots: where the muzzles are, and the shots that wait for the clip's fire moment.

    public Vector3[] WPPOS = new Vector3[MaxCastSkillNum];
    public Quaternion[] WPDIR = new Quaternion[MaxCastSkillNum];
    public QorSkillIns?[] BindSkillInses = new QorSkillIns?[MaxCastSkillNum];
    public QorBullteSkillIns?[] BindBullteSkillInses = new QorBullteSkillIns?[MaxCastSkillNum];
    public QorParticleController? RifleFire;

    /// <summary>Normalized time of the attack clip at which the shot leaves.</summary>
    public float ShowRifleFireTime;

    /// <summary>How far ahead of the muzzle a bullet starts.</summary>
    public float ButtleOffset;

    // Aiming.

    /// <summary>Degrees from the facing to the aim; negative to the right.</summary>
    public float TargetAngle;

    public AffectTargetAix TargetAix;
    public bool OppositeTargetAix;

    /// <summary>It aims only while it attacks or reloads.</summary>
    public bool OnlyAttack;

    // Movement and body.

    /// <summary>The speed at which the run clip plays as it was made.</summary>
    public float Step = 1;

    /// <summary>The run clip's current speed.</summary>
    public float MoveSpeed = 1;

    /// <summary>The height of hit effects.</summary>
    public float SoliderHight = 1;

    /// <summary>Seconds in the born state before the born effect.</summary>
    public float mBornStartTime;

    public QorUnitLandingInfo LandingInfo = new();

    // Death.

    public bool IsDead;

    /// <summary>Seconds before it begins to sink, and seconds of sinking.</summary>
    public float WaitDeadAnimTime = 1, DeadFadeTime = 2;

    /// <summary>False leaves the corpse where it is for good.</summary>
    public bool EnableDeadFade = true;

    public bool BuildUnitDestroyEnableFire = true;
    public UnitDeadFlyInfo DeadFlyInfo = new();

    /// <summary>How far a blast carries it in each frame.</summary>
    public Vector3 DeadFlyDir;

    /// <summary>By how much this death clip is faster than the template says, from 0 to 1.</summary>
    public float DeadFlyRandTime;

    /// <summary>Euler angles of the death pose, each drawn from <see cref="DeadKLimitAngle"/>.</summary>
    public Vector3 DeadMixAngle;

    public Vector2 DeadKLimitAngle = new(0, 10);

    // Only scripts read these three.
    public bool DispalyCorpse;
    public AffectTargetAix DeadAix;
    public bool OppositeDeadAix;

    // Effects by name; empty when the unit has none.
    public string Eff_BornEffectName = "";
    public string Eff_DeadEffectName = "";
    public string Eff_DiffacHurtName = "";
    public string EFf_FireHurtName = "";
    public string Eff_FlamethrowerName = "";
    public string Eff_PointHurtName = "";
    public string RifleFireName = "";

    public QorFlamethrower? Flamethrower;

    // Sound.

    /// <summary>Its row in the table of unit sounds.</summary>
    public int mUnitSfxTableId;

    public SoundSource? mUnitAudio;
    public Sound? mLastSfx;
    public float mLastSfxTime;
    public string mLastSfxName = "";

    private QorSyncontroller<OrvUnitMsg>? mUnitSyncer;
    private SceneObject? mModel;
    private bool mIsDestroy;
    private float mDeadFadeTime;

    public enum DeadState
    {
        /// <summary>Alive, or its death is over.</summary>
        DS_NIL,
        DS_DEAD_ANIM,
        DS_DEAD_FADE,
    }

    public enum AffectTargetAix
    {
        ATA_X,
        ATA_Y,
        ATA_Z,
    }

    public int tableid { get; set; }

    /// <summary>The unit's index in the simulation, which changes when units before it go.</summary>
    public int uid { get; set; }

    public ClipPlayer? Anim { get; private set; }
    public DeadState UDeadState { get; private set; }
    public OrvUnitSfxData? SfxData { get; set; }
    public UnitHud? HUD { get; set; }
    public UnitStateEffect? StateEffect { get; set; }
    public QorUnitAttr UnitAttr { get; } = new();

    /// <summary>Built on first use in each life.</summary>
    public QorSyncontroller<OrvUnitMsg> Syncer => mUnitSyncer ??= StructureSyncCon();

    internal OrvUnitType Kind => (OrvUnitType)unitType;

    /// <summary>Its instance of the model; null for a building that the scene shows.</summary>
    internal SceneObject? Model => mModel;

    /// <summary>The model that battles show.</summary>
    internal SceneObject? BattleModelPrefab => _lowModelPrefab != null ? _lowModelPrefab : _modelPrefab;

    /// <summary>The driver's tag bones; null without a driver.</summary>
    internal QorBakeTagBones? DriverBones => BakeObj != null ? BakeObj.TagBones : null;

    private bool IsMobile => Kind is OrvUnitType.SUT_SOLDIER or OrvUnitType.SUT_CARRIER;

    /// <summary>Prepares a new or pooled view. The tag must be set before.</summary>
    public void InitUnit(int uType)
    {
        LandingInfo.Init(this);
        mIsDestroy = false;
        unitType = uType;
        if (ShadowPanel == null)
            ShadowPanel = Owner.FindChild("shadow");
        if (ShadowPanel != null)
            ShadowPanel.Active = !BattleScenery.CastsShadows(minQuality: 1);
        if (mModel == null && SMRenderer == null)
            BuildModel();
        if (Flamethrower == null)
            AttachFlamethrower();
        if (SMRenderer == null)
            return;
        // Muzzles must be where the clip has them, also outside the view.
        if (Anim != null)
            Anim.AnimatesOffscreen = true;
        QorUnitMBMgr.Instance.AddUnit(this);
    }

    /// <summary>The view's frame.</summary>
    /// <returns>False when the view is finished.</returns>
    public bool UpdateFromMgr()
    {
        if (!mIsDestroy)
        {
            Syncer.UpdateSync(GameTime.deltaTime);
            return true;
        }
        if (Kind != OrvUnitType.SUT_BUILD && EnableDeadFade && UDeadState != DeadState.DS_NIL)
            UpdateDeadEffect();
        return UDeadState != DeadState.DS_NIL;
    }

    /// <summary>The unit has left the simulation: its death plays out. A base stands until the game-over sequence fells it.</summary>
    public void DestroyUnit()
    {
        IsDead = true;
        if (ShadowPanel != null)
            ShadowPanel.Active = false;
        if (!IsLevelImportTarget)
            (mIsDestroy, UDeadState, mDeadFadeTime) = (true, DeadState.DS_DEAD_ANIM, 0);
        if (BakeObj != null)
            BakeObj.ClearBlendAnimInifo();
        if (HUD != null)
            Pooled.Return(HUD.Owner);
        HUD = null;
    }

    /// <summary>Destroys the view and its widgets; nothing goes back to a pool.</summary>
    public void DestroyUnitImmediate()
    {
        (mIsDestroy, UDeadState) = (true, DeadState.DS_NIL);
        LeaveBatch();
        Owner.Destroy();
        if (HUD != null)
            HUD.Owner.Destroy();
        DestroyStateEffect();
    }

    /// <summary>Plays an entry of the sound table, unless that sound is still playing here.</summary>
    public void PlaySfx(string sfxFile)
    {
        if (mUnitAudio == null || !SoundCue.TryRead(sfxFile, Owner, out SoundCue cue))
            return;
        if (mUnitAudio.Sound != null && mLastSfxName == cue.Name && mUnitAudio.IsPlaying)
            return;
        if (AudioManager.Instance.PlaySfx(mUnitAudio, cue.Name))
            (mLastSfxName, mLastSfxTime, mLastSfx) = (cue.Name, GameTime.realTime, mUnitAudio.Sound);
    }

    /// <summary>Where a weapon's tag bone is on the model template; zero when there is none.</summary>
    public Vector3 GetFirePosForBuilding(int weaponid) =>
        _modelPrefab != null && _modelPrefab.Get<QorBakeTagBones>() is { } bones ? bones.GetBonesPos(weaponid) : Vector3.Zero;

    /// <summary>Carries the view along while the death-fly clip plays: take-off, flight, then sliding to a halt.</summary>
    /// <returns>False: it follows the clip to its end.</returns>
    public bool OnDeadFly(float normal_time)
    {
        float speed = DeadFlyInfo.FirstStageAnimSpeed;
        if (normal_time >= DeadFlyInfo.FirstStageNormalTime)
        {
            bool isFlying = normal_time < DeadFlyInfo.SecondStageNormalTime;
            speed = isFlying ? DeadFlyInfo.SecondStageAnimSpeed : DeadFlyInfo.ThirdStageAnimSpeed;
            Owner.Position += DeadFlyDir * (isFlying ? 1 : 1 - Math.Clamp(normal_time, 0, 1));
        }
        if (BakeObj != null && BakeObj.CurAnimInfo is { } clip)
            clip.Speed = speed * (DeadFlyRandTime + 1);
        return false;
    }

    /// <summary>Notes where the muzzles are.</summary>
    public void SyncBones(QorBakeTagBones bones)
    {
        for (int i = 0; i < Math.Min(bones.TagBoneLength, MaxCastSkillNum); i++)
            (WPPOS[i], WPDIR[i]) = (bones.GetBonesPos(i), bones.GetBonesRotate(i));
    }

    /// <summary>Rotates the aiming bones from their rest pose by <see cref="TargetAngle"/>.</summary>
    public void SyncMixBones(QorBakeTagBones? bones)
    {
        if (bones == null || bones.MixingTagBoneQua is not { } rest)
            return;
        if (OnlyAttack && BakeObj?.CurAnimName is not ("attack_loop" or "reload"))
            return;
        float angle = OppositeTargetAix ? -TargetAngle : TargetAngle;
        Quaternion turn = TargetAix switch
        {
            AffectTargetAix.ATA_X => Quaternion.FromAxisAngle(Vector3.Right, angle),
            AffectTargetAix.ATA_Y => Quaternion.FromAxisAngle(Vector3.Up, angle),
            AffectTargetAix.ATA_Z => Quaternion.FromAxisAngle(Vector3.Forward, angle),
            _ => Quaternion.Identity,
        };
        for (int i = 0; i < rest.Length; i++)
            bones.MixingTagBones[i]?.LocalRotation = rest[i] * turn;
    }

    public void SyncDeadMixBones(QorBakeTagBones bones)
    {
        foreach (SceneObject? bone in bones.DeadMixingTagBones)
            bone?.LocalEuler = DeadMixAngle;
    }

    private void BuildModel()
    {
        if (!IsMobile && (Kind != OrvUnitType.SUT_BUILD || _modelPrefab == null))
            return;
        mModel = initModel();
        if (IsMobile || BakeObj != null)
            TakeAnimatedModel();
        else
            mUnitWeaponCount = mModel!.Get<QorBakeTagBones>()?.TagBoneLength ?? 0;
        if (IsMobile || mModel!.Get<QorBuild>() is not { } build)
            return;
        if (BattleScenery.CastsShadows(minQuality: 2))
            build.Active();
        else
            build.Unactive();
    }

    private SceneObject? initModel()
    {
        SceneObject? model = BattleModelPrefab?.Instantiate(Owner);
        if (unitTag == "SLGPVP_BIG" || unitTag == "SLGPVP" && IsMobile)
        {
            model?.LocalScale = Vector3.One * ArmyBattleScale;
            SoliderHight *= ArmyBattleScale;
        }
        return model;
    }

    private void TakeAnimatedModel()
    {
        mModel?.Active = true;
        Anim = mModel?.Get<ClipPlayer>();
        SMRenderer = mModel?.GetInChildren<SkinnedRenderer>(includeInactive: true);
        if (Anim == null)
            DebugUtils.LogError("unit without Animation!");
        if (SMRenderer == null)
            DebugUtils.LogError("unit without SkinnedMeshRenderer!");
    }

    private void AttachFlamethrower()
    {
        if (Pooled.Attach(Eff_FlamethrowerName, Owner) is not { } effect)
            return;
        effect.Active = true;
        Flamethrower = effect.GetInChildren<QorFlamethrower>(includeInactive: true);
        if (Flamethrower != null)
            Flamethrower.init();
        else
            Pooled.Return(effect);
    }

    private QorSyncontroller<OrvUnitMsg> StructureSyncCon()
    {
        var syncers = new QorSyncontroller<OrvUnitMsg>();
        if (BakeObj != null && SMRenderer != null && Anim != null)
            BakeObj.InitObject(SMRenderer, Anim, SyncBones, SyncMixBones, SyncDeadMixBones);
        if (IsMobile)
        {
            syncers.AddSyncer(new QorUnitAnimSyncer(BakeObj, this));
            syncers.AddSyncer(new QorHurtSyncer(this));
            syncers.AddSyncer(new QorUnitPosSyncer(Owner, this, need_update: true));
            syncers.AddSyncer(new QorUnitAttrSyncer(UnitAttr));
            syncers.AddSyncer(new QorStateEffectSyncer(this));
        }
        else if (Kind == OrvUnitType.SUT_BUILD)
        {
            syncers.AddSyncer(new QorHurtSyncer(this));
            syncers.AddSyncer(new QorUnitBuidAnimSyner(this));
            syncers.AddSyncer(new QorUnitPosSyncer(Owner, this, need_update: false));
            syncers.AddSyncer(new QorUnitAttrSyncer(UnitAttr));
        }
        return syncers;
    }

    private void UpdateDeadEffect()
    {
        bool isSinking = UDeadState == DeadState.DS_DEAD_FADE;
        mDeadFadeTime += GameTime.deltaTime;
        if (mDeadFadeTime <= (isSinking ? DeadFadeTime : WaitDeadAnimTime))
        {
            if (isSinking)
                Owner.Position -= Vector3.Up * (SinkSpeed * GameTime.deltaTime);
        }
        else if (isSinking)
        {
            ReclaimSelf();
        }
        else
        {
            (UDeadState, mDeadFadeTime) = (DeadState.DS_DEAD_FADE, 0);
        }
    }

    private void ReclaimSelf()
    {
        LeaveBatch();
        mUnitSyncer?.OnDestroy();
        mUnitSyncer?.Clear();
        mUnitSyncer = null;
        if (Flamethrower != null)
        {
            Flamethrower.StopEmit();
            Pooled.Return(Flamethrower.Owner.GetInParents<QorPoolTag>()?.Owner);
        }
        Pooled.Return(Owner);
        ReclaimReset();
    }

    private void ReclaimReset()
    {
        Owner.Active = false;
        if (Anim != null)
            Anim.StopAll();
        if (BakeObj != null)
            BakeObj.Reset();
        LandingInfo.Reset();
        DestroyStateEffect();
        (IsDead, mIsDestroy, UDeadState, mDeadFadeTime) = (false, false, DeadState.DS_NIL, 0);
        (MoveSpeed, TargetAngle, DeadFlyRandTime, DeadFlyDir) = (1, 0, 0, Vector3.Zero);
        (SfxData, mLastSfx, mLastSfxName, mLastSfxTime) = (null, null, "", 0);
        (RifleFire, HUD, Flamethrower) = (null, null, null);
        Array.Clear(BindSkillInses);
        Array.Clear(BindBullteSkillInses);
    }

    private void LeaveBatch()
    {
        if (SMRenderer is not null && QorUnitMBMgr.Existing is { } batches)
            batches.DeleteUnit(this);
    }

    private void DestroyStateEffect()
    {
        if (StateEffect != null)
            StateEffect.Owner.Destroy();
        StateEffect = null;
    }

    /// <summary>How the clip "die02" plays in its three stages, and how far it carries the unit.</summary>
    [Serialized]
    public class UnitDeadFlyInfo
    {
        public bool Enable;
        public float FirstStageNormalTime, FirstStageAnimSpeed;
        public float SecondStageNormalTime, SecondStageAnimSpeed;
        public float ThirdStageAnimSpeed;
        public float MinFlySpeed, MaxFlySpeed;

        public float SqrMinFlySpeed => MinFlySpeed * MinFlySpeed;
        public float SqrMaxFlySpeed => MaxFlySpeed * MaxFlySpeed;
    }
}
