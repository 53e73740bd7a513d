/*
 * Turns the current way into one step of movement. Update lets Follow start waiting requests,
 * repeat searches and set a desired velocity along the track or path; LateUpdate then adds
 * steering, moves the unit and turns it. Both halves share mDesiredVelocity and mVelocityMag,
 * which are cleared after each step, so when Follow sets nothing, only steering and a carrier's
 * remaining speed can move the unit.
 */
using Engine;

namespace Orvane;

/// <summary>One step on the way.</summary>
public partial class OrvUnitMove
{
    private const float Acceleration = 5;

    private static readonly fInt QuickTurn = 0.1f;
    private static readonly fInt SlowTurn = 0.01f;
    private static readonly fInt TurnLimit = 0.2f;

    /// <summary>Slower than this, a soldier doesn't turn to where it goes.</summary>
    private static readonly fInt LeastVelocity = 0.01f;

    private static readonly int runAnimation = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_RUN);

    private fVector3 mDesiredVelocity;
    private fInt mVelocityMag;
    /// <summary>
    /// Rebuilt in each step for a soldier, but kept for a carrier, whose speed builds up and dies
    /// away over several steps.
    /// </summary>
    private fVector3 mRealVelocity;

    internal fVector3 DesiredVelocity => mDesiredVelocity;

    public override void Update(float _dt)
    {
        fInt time = _dt;
        if (CanMoved)
            Follow(time);
        LateUpdate(time);
    }

    public void LateUpdate(fInt dt)
    {
        // Read before steering is added, so a unit that is only pushed aside doesn't count as
        // moving.
        isMoving = mDesiredVelocity != fVector3.zero;
        if (isMoving)
            Unit.UnitAttribute.AnimState = runAnimation;
        else
            Unit.UnitAttribute.AnimStateToIdle(OrvUnitAnimState.SUAS_RUN);

        Vector3 steer = ApplySteer(dt);
        if (Unit.UnitType == OrvUnitType.SUT_CARRIER)
            DriveCarrier(steer, dt);
        else
            mRealVelocity = mDesiredVelocity + (fVector3)steer;
        if (mRealVelocity != fVector3.zero)
            Advance(dt);
        if (Unit.UnitType == OrvUnitType.SUT_SOLDIER)
            TurnSoldier(dt);
        (mDesiredVelocity, mVelocityMag) = (default, default);
    }

    /// <summary>What keeps the unit apart from others.</summary>
    public Vector3 ApplySteer(fInt dt)
    {
        if (!mSteer.enabled)
            return Vector3.Zero;
        mSteer.Update(dt);
        return mSteer.GetForce();
    }

    /// <summary>Works out where the unit wants to go in this step.</summary>
    private void Follow(fInt dt)
    {
        // Must come before the stop test: a request made after StopMove, while a search still ran,
        // finds mIsStop set, and only starting it clears that.
        if (mWaitingPathTarget.IsValid && mCanSearchAgain)
            StartWaitingRequest();
        if (mIsStop)
            return;
        SearchAgain(dt);
        if (!IsReachEnd && !UpdateTrack(dt) && mVectorPath.Count > 0)
            FollowPath();
    }

    /// <summary>Looks now and then where a followed unit is, and whether a change of the ground has opened a closed way.</summary>
    private void SearchAgain(fInt dt)
    {
        bool mayBeOpen = CurPathTarget.IsUnreachable && mRoot.Astar!.WorkItemCount != mSearchedWorkItems;
        if (!CurPathTarget.IsValid || CurPathTarget.Type != MTargetType.MTT_OBJ && !mayBeOpen)
            return;
        // Only a new search resets the timer. Behind a target that stands still it stays past the
        // limit, so the target's next move is answered at once.
        mRepathTimer += dt;
        if (mRepathTimer < mRepathTime || !mCanSearchAgain)
            return;
        if (CurPathTarget.Type == MTargetType.MTT_PATH)
        {
            CalculateWaypointsPath();
            return;
        }
        mTargetPosition = CurPathTarget.Target?.CurPos ?? CurPathTarget.TargetPosition;
        if (mayBeOpen || mTargetPosition != mLastTargetPosition)
            RecalculatePath();
    }

    private void FollowPath()
    {
        Vector3 position = Unit.CurPos;
        // Corners nearer than 0.8 are passed: one at 0.7 is skipped (0.49 < 0.64), one at 0.9 is
        // not. The last point is never skipped, which keeps mWp in range and leaves arrival to its
        // own test.
        while (mWp < mVectorPath.Count - 1 &&
            (fInt)(mVectorPath[mWp] - position).To2D().LengthSquared < mMoveNextDistSquare)
            mWp++;
        Vector3 next = mVectorPath[mWp];
        mDesiredVelocity = new(next.X - position.X, 0, next.Z - position.Z);
        mVelocityMag = mDesiredVelocity.magnitude;
        float speed = MoveSpeed;
        if (mWp == mVectorPath.Count - 1 && mVelocityMag <= ArrivalDistance(speed))
        {
            Arrive();
        }
        else if (mVelocityMag > 0)
        {
            mDesiredVelocity *= speed / mVelocityMag;
            mVelocityMag = speed;
        }
    }

    private float ArrivalDistance(float speed) => Unit.UnitType == OrvUnitType.SUT_CARRIER
        ? Unit.mSoldierAttribute!.UnitData.FirstSize
        : speed / 10;

    private void Arrive()
    {
        (mDesiredVelocity, mVelocityMag) = (default, default);
        // Set before the callback, because a handler may order a new move there, which sets it to
        // false again.
        IsReachEnd = true;
        if (CurPathTarget.IsValid && mCanSearchAgain)
            mOnReachPathEnd?.ReachPathEnd(true);
    }

    /// <summary>Carriers gather speed, and move only where they face.</summary>
    private void DriveCarrier(Vector3 steer, fInt dt)
    {
        // The share is 1.25 * dt: a step of 0.1 s closes an eighth of the gap to the wanted
        // velocity. The limit of 1 prevents overshooting in steps beyond 0.8 s.
        float share = Math.Clamp(Acceleration * 0.25f * (float)dt, 0, 1);
        Vector3 real = mRealVelocity;
        real += ((Vector3)mDesiredVelocity + steer - real) * share;
        mRealVelocity = real;
        if (!isMoving)
            return;
        fInt speed = MoveSpeed;
        if (!IsReachEnd)
        {
            if (IsOnTrack)
            {
                Unit.SetCurDir(mRealVelocity, true);
            }
            else
            {
                // Drops sideways speed, steering included, using the direction from before this
                // step's turn.
                mRealVelocity = Along(mRealVelocity, Unit.mCurDir);
                fInt turn = dt * mRotationSpeed * speed * QuickTurn;
                Vector3 facing = Vector3.RotateTowards(Unit.mCurDir, mDesiredVelocity, (float)turn);
                Unit.SetCurDir(new Vector3(facing.X, 0, facing.Z), true);
            }
        }
        // SlowTurn makes this limit a hundredth of the turn above, so mTargetDir trails mCurDir.
        fInt limit = dt * mRotationSpeed * SlowTurn * speed * QuickTurn;
        Unit.SetTargetDir(Vector3.RotateTowards(Unit.mTargetDir, Unit.mCurDir, (float)limit), true);
    }

    private void Advance(fInt dt)
    {
        if (IsOnTrack)
        {
            CurPathTarget.CurDis += mTrackDis;
            Unit.CurPos = mTargetPosition;
            return;
        }
        fVector3 place = mRoot.GetWalkabledPos(Unit.CurPos + mRealVelocity * dt, false);
        // Now the distance really covered, not a velocity. TurnSoldier has to run afterwards, as
        // it faces the soldier along it.
        mDesiredVelocity = place - Unit.CurPos;
        Unit.CurPos = place;
    }

    private void TurnSoldier(fInt dt)
    {
        fInt turn = dt * mRotationSpeed;
        // mVelocityMag is still the wanted speed. From 0.2 upwards it no longer quickens the turn,
        // whose part is then 40 * dt.
        if (isMoving && mVelocityMag > LeastVelocity)
            FaceOnGround(mDesiredVelocity, turn * fInt.Min(mVelocityMag, TurnLimit));
        else if (mAttackingTarget is not null)
            FaceOnGround((mAttackingTarget.CurPos - Unit.CurPos) with { y = default }, turn * TurnLimit);
    }

    private void FaceOnGround(fVector3 direction, fInt part)
    {
        Vector3 facing = Vector3.Slerp(Unit.mCurDir, direction, (float)part);
        facing.Y = 0;
        // A unit that something holds up keeps its direction.
        if (facing != Vector3.Zero)
            Unit.SetCurDir(facing, true);
    }

    private static Vector3 Along(Vector3 velocity, Vector3 direction)
    {
        // Dividing by the square allows a direction of any length: (2, 0, 2) along (0, 0, 2) gives
        // 4 / 4 of it, (0, 0, 2).
        float squared = direction.LengthSquared;
        return squared > 0 ? direction * Vector3.Dot(velocity, direction) / squared : Vector3.Zero;
    }
}
