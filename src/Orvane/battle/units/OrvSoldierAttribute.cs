/*
 * Runs one soldier or carrier through the fight tick by tick, together with the cover and standby
 * methods of the same class. OrvUnit.Update calls Update and then UpdateQuadSpace. Update lets
 * skills and behaviours act unless the unit is stunned or staggers; UpdateUnitAttribute then
 * settles target, forced movement, ordinary movement, bracing and cover, in an order that lets
 * cover override what ordinary movement set on the mover. Hits and death leave their mark in
 * AdvancedAnimState, which CollectMsg copies into the message and ResetMsg clears. The colliders
 * are filed by team and follow the unit only after a noticeable move.
 */
using Engine;

namespace Orvane.Unit;

/// <summary>
/// The attribute of soldiers and carriers: they march, brace themselves, stagger, take cover and are driven off.
/// </summary>
public partial class OrvSoldierAttribute : OrvUnitAttribute
{
    private static readonly fInt NormalStateDelay = 0.1f;

    /// <summary>Squared distance from which on the colliders follow the unit.</summary>
    private static readonly fInt ColliderSlack = 0.5f;

    /// <summary>Shown over the other animation; -1 for none.</summary>
    public int AdvancedAnimState = -1;

    /// <summary>The unit has a target in reach.</summary>
    public bool AttackState;

    /// <summary>Marching, not fighting.</summary>
    public bool mNormalState = true;

    /// <summary>The group of points that the soldier walks to; -1 for none.</summary>
    public int mTargetPathIndex = -1;

    public fVector3 mTargetPathPosition;

    private readonly OrvUnitBonus? mBonus;

    /// <summary>Far away, so that the first update files the colliders where the unit is.</summary>
    private fVector3 mPrePos = new(2000, 2000, 2000);

    /// <summary>The colliders in the order of the row's sizes; those who aim sort the other list.</summary>
    private OrvCollider[] mBoxes = [];

    private OrvUnitMove? mMover;
    /// <summary>
    /// True from the first update with a target until its loss has been handled, so that the loss
    /// is handled once.
    /// </summary>
    private bool mBattleState;
    private fInt mToNormalStateTime;
    /// <summary>
    /// What UpdateForceMove saw last; a difference from mForceMoveState marks the start or the end
    /// of a push.
    /// </summary>
    private bool mSoldierForceMoveState;
    /// <summary>
    /// Kept from the latest hit, because OnDead gets no arguments and chooses direction and
    /// animation by it.
    /// </summary>
    private OrvHitType mHitType;
    private Vector3 mHitDir;

    public OrvSoldierAttribute(OrvUnit? unit, UnitParam param) : base(unit, param)
    {
        if (unit is null)
            return;
        // The row must be set first: the logic, the hit points and the weapons below are read from
        // it.
        UnitData = (OrvUnitData)unit.Data!;
        mBonus = param.bonus;
        mLogicAI = mRoot.ULogicMgr.CreateEntity(UnitData._unitAIType, [unit]) as OrvULogic;
        InitHp(UnitAttributeMaxHp);
        AddWeaponSkill(UnitData._unitWeapons, mBonus);
        if (mBonus is not null)
            (DodgeProbability, CriticalProbability) = (mBonus.UnitDodgeBonus, mBonus.UnitCriticalBonus);
        InitBuffAffectAtt();
    }

    public OrvUnitData UnitData { get; } = null!;

    /// <summary>Null for units that can't move.</summary>
    public OrvUnitMove? Mover
    {
        get
        {
            // Looked up on demand, because InitUnit creates this attribute before Begin fills the
            // unit's AIs. Until a mover is found each call tries again; once found it is kept, and
            // its speed is set that one time.
            if (mMover is null && UnitData?._unitSpeed > 0)
            {
                mMover = mUnit.AIer.GetAI(0) as OrvUnitMove;
                if (mMover is not null)
                    mMover.MoveSpeed = UnitData._unitSpeed;
            }
            return mMover;
        }
    }

    public float UnitAttributeMaxHp => Adjust(UnitData._unitMaxHp, BattleBonus?.hpAddjust);

    /// <summary>
    /// The battle's bonus is added here, not multiplied as in Adjust, and the elite factor plays no
    /// part.
    /// </summary>
    public float UnitAttributeDefense => BattleBonus is { } bonus && TeamID != OrvUnitMgr.PlayerTeam
        ? bonus.defenceAddjust + UnitData._unitDefense
        : UnitData._unitDefense;

    public float UnitAttributeWeaponCoef => Adjust(UnitData._unitWeaponCoef1, BattleBonus?.attackCoefAddjust);

    public bool NormalState => mNormalState;

    public int TargetPath
    {
        get => mTargetPathIndex;
        set => mTargetPathIndex = value;
    }

    public fVector3 TargetPathPosition
    {
        get => mTargetPathPosition;
        set => mTargetPathPosition = value;
    }

    public override void InitBuffAffectAtt()
    {
        base.InitBuffAffectAtt();
        AddVision(UnitData?._unitVisionRadius ?? 0);
    }

    public override int GetAttType() => UnitData._unitType;

    public override int GetAttackWeight() => UnitData._unit_attack_weight;

    /// <summary>
    /// Also drops the path point, so that the march starts with a new choice. A unit without a
    /// mover keeps its index.
    /// </summary>
    public void StopMove()
    {
        if (Mover is null)
            return;
        mMover!.StopMove();
        mTargetPathIndex = -1;
    }

    public void Move2Point(fVector3 position) => Mover?.Move2Point(position);

    /// <summary>Whom the soldier faces while it stands.</summary>
    public void SetAttackTarget(OrvUnit? target) => Mover?.SetAttackTarget(target);

    public bool HasReachEnd() => Mover?.HasReachEnd() ?? false;

    public override bool Update(float _dt)
    {
        UpdateBornState(_dt);
        // In the tick in which a stagger ends mIsBreaked is still true here, so skills and
        // behaviours resume one tick later.
        if (!mIsBreaked && !mStunState.BCurValue)
        {
            UpdateSkill(_dt);
            UpdateAI(_dt);
        }
        return UpdateUnitAttribute(_dt);
    }

    public override bool UpdateUnitAttribute(float _dt)
    {
        // Stun is checked before the stagger, so a stagger's time stands still while the unit is
        // stunned. Returning false keeps OrvUnit.Update from running the entity's half step.
        if (mStunState.BCurValue)
        {
            AdvancedAnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_STUN);
            return false;
        }
        if (UpdateBreak(_dt))
            return false;
        UpdatePointFileTarget();
        UpdateUnit_EnemyTarget(_dt);
        // A forced unit skips the three steps below; UpdateUnit_Move or UpdateShieldState would
        // otherwise change CanMoved and the destination under the push.
        if (!UpdateForceMove())
        {
            UpdateUnit_Move();
            UpdateStatndby(_dt);
            UpdateShieldState(_dt);
        }
        UpdateEventAction(_dt);
        return !mEnableBornState;
    }

    /// <summary>A soldier that has lost its target stands for a moment before it marches on.</summary>
    public override void UpdateUnit_EnemyTarget(float _dt)
    {
        if (EnemyTarget is not null)
        {
            if (!mBattleState)
                (mBattleState, mNormalState) = (true, false);
            // A target that is gone is only dropped here; the next update finds none and starts
            // the change back to marching.
            if (EnemyTarget.IsGone)
                EnemyTarget = null;
            return;
        }
        AttackState = false;
        if (mBattleState)
        {
            StopMove();
            mToNormalStateTime = NormalStateDelay;
            mBattleState = false;
        }
        if (mNormalState)
            return;
        // The countdown begins in the tick that notices the loss. With ticks of 0.04 the rest goes
        // from 0.1 to 0.06, 0.02 and -0.02, and the fourth tick switches to marching with no path
        // point chosen.
        if (mToNormalStateTime >= 0)
            mToNormalStateTime -= (fInt)_dt;
        else
            (mNormalState, mTargetPathIndex) = (true, -1);
    }

    /// <summary>Lets baits and pushes drive the unit. True while one does.</summary>
    public bool UpdateForceMove()
    {
        if (Mover is null)
            return false;
        bool isForced = mForceMoveState.BCurValue;
        // The mover and the logic are touched only when the state changes, so ForceMovePoint is
        // read once, at the start of the push.
        if (isForced == mSoldierForceMoveState)
            return isForced;
        mSoldierForceMoveState = isForced;
        if (isForced)
        {
            // A unit that was firing may have been held still by UpdateUnit_Move, so movement is
            // allowed before the order is given.
            mMover!.CanMoved = true;
            mMover.Move2Point(mUnit.ForceMovePoint);
        }
        else
        {
            if (mMover!.isMoving)
                mMover.StopMove();
            ChooseWayAnew();
        }
        // Behaviours rest during the push. When it ends, false is returned, and a soldier in cover
        // has its logic set again by UpdateShieldState in the same tick.
        ActivateLogic(!isForced);
        return isForced;
    }

    /// <summary>Who fires stands still.</summary>
    public void UpdateUnit_Move()
    {
        if (Mover is null)
            return;
        mMover!.CanMoved = mSkillAllDone;
        if (EnemyTarget is not null || IsShowing(OrvUnitAnimState.SUAS_IDLE) || IsShowing(OrvUnitAnimState.SUAS_STANDBY))
            mMover.EnableSteer(true);
    }

    /// <summary>
    /// CheckBreak compares the share of hit points left with the next entry of the row. With
    /// entries 60 and 30, a fall to 50 of 100 staggers the soldier and makes 30 the next mark.
    /// </summary>
    public override void OnHpChange()
    {
        if (!mIsDead)
            CheckBreak();
    }

    public override void OnDead()
    {
        ResetStandby();
        StopMove();
        if (mHitType == OrvHitType.SHT_DIFFRAC)
            mUnit.SetCurDir(mHitDir, true);
        // After this kind of hit no death animation is set, and AdvancedAnimState keeps what it
        // held.
        if (mHitType != OrvHitType.SHT_SPECIALMINE)
        {
            AdvancedAnimState = OrvUAnimStateValue.State2Value(mHitType == OrvHitType.SHT_DIFFRAC
                ? OrvUnitAnimState.SUAS_DEAD_FLY
                : OrvUnitAnimState.SUAS_DEAD);
        }
        base.OnDead();
    }

    public override void OnRevive() => ResetStandby();

    public override void AnimStateToIdle(OrvUnitAnimState source)
    {
        // Soldiers ignore the source and choose by target and cover. Others take the source as it
        // is, except after a run, which leaves AnimState unchanged.
        if (mUnit.UnitType == OrvUnitType.SUT_SOLDIER)
        {
            bool isBraced = EnemyTarget is not null || mIsShieldState;
            AnimState = OrvUAnimStateValue.State2Value(
                isBraced ? OrvUnitAnimState.SUAS_STANDBY : OrvUnitAnimState.SUAS_IDLE);
        }
        else if (source != OrvUnitAnimState.SUAS_RUN)
        {
            AnimState = OrvUAnimStateValue.State2Value(source);
        }
    }

    public override void UpdateHitinfoMsg(OrvUnit? originator, OrvHitInfo hitinfo)
    {
        (mHitType, mHitDir) = (hitinfo.HitType, hitinfo.HitDir);
        // Type and direction are stored before the base handles the hit, so that OnDead finds them
        // if this hit kills.
        base.UpdateHitinfoMsg(originator, hitinfo);
    }

    public override void CollectMsg()
    {
        mSer2CliMsg.Speed = Mover?.MoveSpeed ?? 0;
        mSer2CliMsg.AdvancedAnimState = AdvancedAnimState;
        mSer2CliMsg.maxHP = UnitAttributeMaxHp;
        // Being born goes before collecting, and both replace whatever state was set during the
        // tick.
        if (mEnableBornState)
            AnimState = OrvUAnimStateValue.State2Value(MBornState);
        else if (isEAState)
            AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_CELLECTION);
        base.CollectMsg();
    }

    public override void ResetMsg()
    {
        base.ResetMsg();
        // A script that heard the message may have killed the unit: that is for the next one.
        if (AdvancedAnimState == mSer2CliMsg.AdvancedAnimState)
            AdvancedAnimState = -1;
    }

    public override void RegisterQuadSpace()
    {
        mCollider.Clear();
        // Remembers the team under which the colliders are filed, since TeamID is read afresh at
        // each use.
        mFiledTeam = TeamID;
        foreach (OrvUnitData.UnitSize size in UnitData.Sizes)
        {
            var collider = new OrvCollider(default, default, size.Size, size.Size)
            {
                Hight = UnitData._unitHeight,
                HoldObj = mUnit,
            };
            mCollider.Add(collider);
        }
        // A copy in row order: PlaceBoxes pairs box i with size i, which sorting mCollider would
        // upset.
        mBoxes = [.. mCollider];
        // The boxes are created at the default position, so they are placed before they are filed.
        PlaceBoxes();
        foreach (OrvCollider collider in mCollider)
            PushTeamSpace(collider);
    }

    public override void UpdateQuadSpace()
    {
        // Small steps add up, because mPrePos changes only when the boxes are placed. After 0.4
        // the square is 0.16 and nothing happens; after 0.8 it is 0.64 and they follow.
        if ((mUnit.CurPos - mPrePos).sqrMagnitude <= ColliderSlack)
            return;
        mPrePos = mUnit.CurPos;
        PlaceBoxes();
    }

    public override void RemoveQuadSpace()
    {
        foreach (OrvCollider collider in mCollider)
            PopTeamSpace(collider);
    }

    /// <summary>For a soldier that something took off its way: the point it walked to was chosen from elsewhere.</summary>
    private void ChooseWayAnew() => mTargetPathIndex = -1;

    private bool IsShowing(OrvUnitAnimState state) => AnimState == OrvUAnimStateValue.State2Value(state);

    private void PlaceBoxes()
    {
        for (int i = 0; i < mBoxes.Length; i++)
        {
            // Offset runs along the facing direction: at x 10, z 5, facing along z with an offset
            // of 2, the centre is x 10, z 7.
            fVector3 centre = mUnit.CurPos + mUnit.mCurDir * (fInt)UnitData.Sizes[i].Offset;
            mBoxes[i].UpdatePos(centre.x, centre.z);
        }
    }

    /// <summary>A value of the row in this battle: one factor is for elite units, the other for all but the player's.</summary>
    private float Adjust(float value, float? factor)
    {
        if (BattleBonus is not { } bonus || factor is null)
            return value;
        // Any _unit_eliteParam but 1 brings in the elite factor. With value 100, factor 1.5 and
        // elite factor 2, the player's unit gets 200 and another team's 300.
        float elite = UnitData._unit_eliteParam == 1 ? 1 : bonus.eliteCoefAddjust;
        return TeamID == OrvUnitMgr.PlayerTeam ? elite * value : elite * (factor.Value * value);
    }
}
