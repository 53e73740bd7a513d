using static Orvane.OrvUnitAnimState;

namespace Qorlith;

/// <summary>
/// Turns a soldier's or a vehicle's states into clips, effects and sounds. The basic state lasts (idle, run); an advanced one
/// (attack, death) plays its clip once, and holds the basic state back until that has ended.
/// </summary>
public class QorUnitAnimSyncer : QorSynchronizer<OrvUnitMsg>
{
    /// <summary>The share of a blast's push that moves the unit in one frame.</summary>
    private const float DeadFlyStep = 0.02f;

    private readonly QorBakeObject? mBakeObj;
    private readonly QorUnit mUnit;
    private readonly MuzzleFire mRifleFire;
    private readonly BornEffect mBornEffect;

    // Made once: clips start all the time.
    private readonly QorBakeObject.NoticeAnimProgressHandle onAttackProgress;
    private readonly QorBakeObject.UnitSfxPlayHandle onBasicSound, onAdvancedSound;

    private OrvUnitAnimState mCurAnimState = SUAS_None;

    /// <summary>The state whose clip was started last, basic or advanced.</summary>
    private OrvUnitAnimState mPreAnimState;

    /// <summary>What the unit did while it still dropped in; shown once it has landed.</summary>
    private OrvUnitAnimState heldAction = SUAS_None;

    private QorBakeObject.BakeAnimInfo? mAnimInfo, mRunAnimInfo, mAdvancedAnimInfo;
    private bool mIsDead;

    // The state sound that waits for its moment in the clip.
    private OrvUnitAnimState sfxLastState = SUAS_None;
    private string sfxFile = "";
    private float sfxStart = -1;

    // The death of a base's unit, which waits for the command.
    private OrvUnitAnimState heldDeath = SUAS_None;
    private Vector3 heldDeathDir;

    public QorUnitAnimSyncer(QorBakeObject? obj, QorUnit unit)
    {
        (mBakeObj, mUnit) = (obj, unit);
        mRifleFire = new(unit);
        mBornEffect = new(unit, Pooled.AttachAsset(unit.Eff_BornEffectName, unit.Owner) ?? Pooled.AttachAsset("Bornsmoke", unit.Owner));
        (onAttackProgress, onBasicSound, onAdvancedSound) = (AttackAnimProgress, PlayUnitSfx, PlayUnitAdvanceSfx);
    }

    /// <summary>Vehicles cut from clip to clip; soldiers fade.</summary>
    private bool IsCarrier => mUnit.Kind == OrvUnitType.SUT_CARRIER;

    public override void Sync(OrvUnitMsg msg)
    {
        var (basic, advanced) = ((OrvUnitAnimState)msg.AnimState, (OrvUnitAnimState)msg.AdvancedAnimState);
        if (mUnit.IsLevelImportTarget && advanced is (SUAS_DEAD or SUAS_DEAD_FLY))
        {
            (heldDeath, heldDeathDir) = (advanced, msg.Dir);
            return;
        }
        bool isLanding = mUnit.LandingInfo.Enabled;
        if (!isLanding && DisAdvanceAnimState(HoldWhileBorn(advanced), msg.Dir) || mIsDead)
            return;
        if (basic == mCurAnimState)
            KeepBasicState();
        else if (!isLanding)
            StartBasicState(basic);
    }

    public override void Update(float _dt)
    {
        mRunAnimInfo?.Speed = mUnit.MoveSpeed;
        if (mCurAnimState == SUAS_BORN)
            mBornEffect.Update(_dt);
    }

    public override void Command(string cmd)
    {
        if (cmd == DeadCommand)
            DisAdvanceAnimState(heldDeath, heldDeathDir);
    }

    public override void OnDestroy()
    {
        mBornEffect.Release();
        mRifleFire.Release();
    }

    /// <summary>Fires at the clip's fire moment, or when the clip is cut off before it (-1).</summary>
    public bool AttackAnimProgress(float progress)
    {
        if (progress >= 0 && progress < mUnit.ShowRifleFireTime)
            return false;
        mRifleFire.Fire(QorUnit.MaxCastSkillNum);
        return true;
    }

    /// <summary>A silent state also ends the sound before it; standing by between shots lets them ring out.</summary>
    public bool PlayUnitSfx(float progress) => PlayStateSound(mCurAnimState, progress, silenceStops: mCurAnimState != SUAS_STANDBY);

    public bool PlayUnitAdvanceSfx(float progress) => PlayStateSound(mPreAnimState, progress, silenceStops: false);

    /// <summary>The born clip would be cut off in the air, and start again afterwards. Only death may do that.</summary>
    private OrvUnitAnimState HoldWhileBorn(OrvUnitAnimState advanced)
    {
        if (advanced is SUAS_DEAD or SUAS_DEAD_FLY)
            return advanced;
        if (advanced != SUAS_None)
            heldAction = advanced;
        if (mCurAnimState == SUAS_BORN && mAnimInfo is { isValid: true })
            return SUAS_None;
        (advanced, heldAction) = (heldAction, SUAS_None);
        return advanced;
    }

    private void KeepBasicState()
    {
        if (mAnimInfo is { isValid: false })
            mAnimInfo = null;
        else if (IsCarrier && mUnit.mUnitAudio != null && !AudioManager.Instance.SfxIsPlaying())
            PlayUnitSfx(1);
    }

    private void StartBasicState(OrvUnitAnimState state)
    {
        mCurAnimState = state;
        if (mBakeObj is null || QorConst.ClipOf(state) is not { } clip)
            return;
        mUnit.Flamethrower?.StopEmit();
        switch (state)
        {
            case SUAS_LANDING:
                mUnit.LandingInfo.Enabled = true;
                break;
            case SUAS_CELLECTION:
                ShowCooldown();
                mAnimInfo = mBakeObj.ForcePlay(clip);
                break;
            default:
                mAnimInfo = IsCarrier ? mBakeObj.ForcePlay(clip) : mBakeObj.Play(clip, enable_fade: true);
                mRunAnimInfo = state == SUAS_RUN ? mAnimInfo : null;
                break;
        }
        mAnimInfo?.setUnitSfxHandle(onBasicSound);
        mPreAnimState = state;
    }

    private void ShowCooldown()
    {
        if (mUnit.StateEffect == null)
        {
            if (ResourceLibrary.GetUnitHudInstance("UnitCD") is not { } widget)
                return;
            widget.Name = $"{widget.Name}_{mUnit.Name}";
            mUnit.StateEffect = widget.Get<UnitStateEffect>() ?? widget.Add<UnitStateEffect>();
            QorUnitMgr.ShowOnScreen(widget);
        }
        mUnit.StateEffect.SetTarget(Camera.Main, mUnit.Owner);
        mUnit.StateEffect.Show();
    }

    /// <returns>Whether an advanced clip has been started or still plays.</returns>
    private bool DisAdvanceAnimState(OrvUnitAnimState state, Vector3 dir)
    {
        if (mIsDead || mBakeObj is null)
            return false;
        if (QorConst.ClipOf(state) is not { } clip)
            return IsAdvancedClipPlaying();
        QorBakeObject.NoticeAnimProgressHandle? onProgress = state switch
        {
            SUAS_ATTACK => onAttackProgress,
            SUAS_DEAD or SUAS_DEAD_FLY => Die(isThrown: state == SUAS_DEAD_FLY, dir),
            _ => null,
        };
        mAdvancedAnimInfo = IsCarrier || mIsDead || state == SUAS_BORN
            ? mBakeObj.ForcePlay(clip, onProgress)
            : mBakeObj.Play(clip, enable_fade: state != SUAS_ATTACK, onProgress);
        mBakeObj.IsDead |= mIsDead;
        mAdvancedAnimInfo?.setUnitSfxHandle(onAdvancedSound);
        mPreAnimState = state;
        return true;
    }

    private bool IsAdvancedClipPlaying()
    {
        // Once it has ended the basic state must start again, though it hasn't changed. But a unit arrives only once.
        if (mAdvancedAnimInfo is { isValid: false })
            (mAdvancedAnimInfo, mCurAnimState) = (null, mCurAnimState == SUAS_BORN ? SUAS_BORN : SUAS_None);
        return mAdvancedAnimInfo is not null;
    }

    /// <returns>What follows the death clip's progress, if anything.</returns>
    private QorBakeObject.NoticeAnimProgressHandle? Die(bool isThrown, Vector3 dir)
    {
        mIsDead = true;
        ShowDeathEffect();
        mUnit.Flamethrower?.StopEmit();
        mUnit.DeadMixAngle = new(DeathPoseAngle(), DeathPoseAngle(), DeathPoseAngle());
        QorUnit.UnitDeadFlyInfo flight = mUnit.DeadFlyInfo;
        if (!isThrown || !flight.Enable)
            return null;
        // The limits also count squared as lengths; templates are tuned for that.
        dir.Y = 0;
        if (dir.LengthSquared < flight.SqrMinFlySpeed)
            dir = dir.Normalized * flight.SqrMinFlySpeed;
        else if (dir.LengthSquared > flight.SqrMaxFlySpeed)
            dir = dir.Normalized * flight.SqrMaxFlySpeed;
        mUnit.DeadFlyDir = dir * DeadFlyStep;
        mUnit.DeadFlyRandTime = GameRandom.Range(0f, 1f);
        return mUnit.OnDeadFly;
    }

    private float DeathPoseAngle() =>
        GameRandom.Range(mUnit.DeadKLimitAngle.X, mUnit.DeadKLimitAngle.Y) * (GameRandom.Range(0, 10) % 2 == 0 ? 1 : -1);

    /// <summary>It doesn't sink with the view, and returns to its pool by itself.</summary>
    private void ShowDeathEffect()
    {
        if (ResourceLibrary.instance.GetEffectInstanceFromPool(mUnit.Eff_DeadEffectName) is not { } effect)
            return;
        effect.Parent = QorSkillMgr.Instance.Owner;
        effect.Position = mUnit.Owner.Position;
        effect.Active = false;
        if (effect.Get<QorSkillAsset>()?.Particle is { } particles)
            particles.Active();
        else
            Pooled.Return(effect);
    }

    /// <returns>True when there is nothing more to wait for.</returns>
    private bool PlayStateSound(OrvUnitAnimState state, float progress, bool silenceStops)
    {
        if (mUnit.mUnitAudio == null || mUnit.SfxData is null)
            return true;
        if (state != sfxLastState)
        {
            (sfxLastState, sfxFile) = (state, mUnit.SfxData.GetStateSfx(state));
            SoundCue cue = SoundCue.Of(sfxFile);
            if (cue.IsSilent && silenceStops)
                mUnit.mUnitAudio.Stop();
            sfxStart = cue is { IsValid: true, IsSilent: false } ? cue.Start : -1;
            if (sfxStart < 0)
                return true;
        }
        if (!(sfxStart >= 0 && progress >= sfxStart))
            return false;
        mUnit.PlaySfx(sfxFile);
        (sfxStart, sfxLastState) = (-1, SUAS_None);
        return true;
    }
}
