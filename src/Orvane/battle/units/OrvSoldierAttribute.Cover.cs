using Engine;

namespace Orvane.Unit;

/// <summary>Soldiers take cover in the slots that buildings offer.</summary>
public partial class OrvSoldierAttribute
{
    private const int NoBuff = -1;

    private OrvUnit? mTargetShielder;
    private OrvSlotNode? mSlotNode;
    private bool mIsShieldState;
    private int mShieldBuffType = NoBuff;

    /// <summary>In cover, or on the way to it.</summary>
    public bool isShieldState => mIsShieldState;

    /// <summary>Gives the soldier a slot in a building, or, without one, takes it away.</summary>
    public void SetShielder(OrvUnit? unit, OrvSlotNode? node, int buff_id)
    {
        if (mTargetShielder is not null && mTargetShielder != unit)
            ExitShieldState();
        if (unit is not { UnitType: OrvUnitType.SUT_BUILD } || node is null || Mover is null)
            return;
        (mTargetShielder, mSlotNode, mIsShieldState) = (unit, node, true);
        var weapon = SkillOperators.Count > 0 ? SkillOperators[0].GetData() as OrvSkillWeaponData : null;
        mShieldBuffType = mRoot.SkillMgr.CreateBuff(
            buff_id, mUnit, weapon?._wAntiDefense ?? 0, weapon is null ? 0 : UnitAttributeWeaponCoef,
            weapon?._wDamageType ?? 0, 0, -1);
        ResetStandby();
    }

    /// <summary>The soldier leaves its cover.</summary>
    public void ExitShield()
    {
        if (mIsShieldState)
            mTargetShielder?.mBuildAttribute!.RemoveHolder4Node(mUnit);
    }

    /// <summary>The soldier is on its own again.</summary>
    public void ExitShieldState()
    {
        (mTargetShielder, mSlotNode) = (null, null);
        if (!mIsShieldState)
            return;
        mIsShieldState = false;
        ChooseWayAnew();
        // However the cover was lost, it protects no longer.
        if (mShieldBuffType != NoBuff)
            ClearBuff(mShieldBuffType);
        if (Mover is { } mover)
        {
            if (mover.isMoving)
                mover.StopMove();
            mover.EnableSteer(true);
        }
        ActivateLogic(true);
    }

    /// <summary>Walks to the slot and holds it.</summary>
    public void UpdateShieldState(float _dt)
    {
        if (!mIsShieldState)
            return;
        if (mTargetShielder is not { IsGone: false })
        {
            ExitShieldState();
            return;
        }
        if (!mSkillAllDone || Mover is not { } mover)
            return;
        bool isInPlace = mover.CurPathTarget.Type == OrvUnitMove.MTargetType.MTT_POINT &&
            (Vector3)mover.CurPathTarget.TargetPosition == mSlotNode!.Pos && mover.HasReachEnd();
        if (isInPlace && EnemyTarget is null)
            mUnit.SetCurDir(mSlotNode!.Forward, true);
        // One that found no way to its slot fights from where it is, until a way opens.
        mover.CanMoved = !isInPlace || mover.CurPathTarget.IsUnreachable;
        mover.EnableSteer(false);
        if (!isInPlace)
            mover.Move2Point(mSlotNode!.Pos);
        ActivateLogic(isInPlace);
    }

    private void ActivateLogic(bool active)
    {
        if (active)
            mLogicAI?.AIer.ActiveAI();
        else
            mLogicAI?.AIer.InactiveAI();
    }
}
