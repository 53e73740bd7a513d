using Engine;

namespace Orvane;

/// <summary>
/// Moves a soldier or carrier: to a point, after a unit, along points or along a track. It steps every second tick, with
/// the time of both. Ways come from the path finder, unless nothing stands in the straight one.
/// </summary>
public partial class OrvUnitMove : OrvAI
{
    private const int FirstPriority = 2;
    private const int SecondPriority = 1;
    private const float CornerOffset = 0.2f;

    /// <summary>Seconds until a way is searched again, when the unit follows another or the way may have opened.</summary>
    private static readonly fInt mRepathTime = 1;

    /// <summary>A point counts as passed from here on.</summary>
    private static readonly fInt mMoveNextDist = 0.8f;

    private static readonly fInt mMoveNextDistSquare = mMoveNextDist * mMoveNextDist;
    private static readonly fInt mRotationSpeed = 200;

    /// <summary>False: the unit stands, whatever it was asked to do.</summary>
    public bool CanMoved = true;

    private readonly OrvRoot mRoot;
    private readonly NiceSeeker? mNiceSeeker;
    private readonly NicePathModifier[] modifiers = [];
    private readonly OrvSteerController mSteer;
    private readonly MTarget mWaitingPathTarget = new();

    /// <summary>Has room for most ways from the start: units come all the time.</summary>
    private readonly List<Vector3> mVectorPath = new(32);

    private readonly OnPathDelegate onPathComplete;
    private readonly OnPathDelegate onWaypointsPathComplete;
    private IReachPathEndHandle? mOnReachPathEnd;
    private OrvUnit? mAttackingTarget;
    private bool mIsStop;
    private bool mCanSearchAgain = true;
    private int mWp;
    private int mNearestWp;
    private fVector3 mTargetPosition;
    private fVector3 mLastTargetPosition;
    private fInt mRepathTimer;

    /// <summary>The path finder's work items that were done when the last search began.</summary>
    private int mSearchedWorkItems;

    private fInt mMoveSpeed;

    public OrvUnitMove(OrvAIer _aier, OrvAIBase? data) : base(_aier, data)
    {
        Unit = (OrvUnit)_aier.Entity!;
        mRoot = Unit.UnitMgr.GetRoot();
        onPathComplete = OnPathComplete;
        onWaypointsPathComplete = OnWaypointsPathComplete;
        if (mRoot.Astar is { } world)
        {
            NiceSeeker seeker = new(world) { startEndModifier = { priority = FirstPriority } };
            mNiceSeeker = seeker;
            SetSeekerTravalableTag((Unit.Data as OrvUnitData)?._unitTravelableTags);
            modifiers =
            [
                new NiceFunnelModifier { priority = FirstPriority },
                new NiceSimpleSmoothModifier
                {
                    priority = SecondPriority,
                    smoothType = NiceSimpleSmoothModifier.SmoothType.OffsetSimple,
                    offset = CornerOffset,
                },
            ];
            foreach (NicePathModifier modifier in modifiers)
                modifier.Awake(seeker);
        }
        mSteer = new OrvSteerController(this);
        StopMove();
    }

    public OrvUnit Unit { get; }

    /// <summary>Where the unit is going, or went last.</summary>
    public MTarget CurPathTarget { get; } = new();

    public NiceSeeker? NiceSeeker => mNiceSeeker;
    public bool isMoving { get; private set; }
    public bool IsReachEnd { get; private set; }
    public float RotationSpeed => (float)mRotationSpeed;

    /// <summary>Units a second, as buffs have it; what is set is the speed without them.</summary>
    public float MoveSpeed
    {
        get
        {
            fInt factor = Unit.UnitAttribute.MoveSpeedDamp.FCurValue;
            return (float)(factor == 0 ? mMoveSpeed : mMoveSpeed * factor);
        }
        set => mMoveSpeed = value;
    }

    /// <summary>The tags of ground that paths may cross, a bit each.</summary>
    public void SetSeekerTravalableTag(int tag)
    {
        if (mNiceSeeker is not null)
            mNiceSeeker.traversableTags = tag;
    }

    /// <summary>Allows more tags, which a row lists.</summary>
    public void SetSeekerTravalableTag(string? stag)
    {
        if (mNiceSeeker is not null)
            mNiceSeeker.traversableTags |= OrvRowText.Mask(stag);
    }

    /// <summary>False: the unit is going there already.</summary>
    public bool Move2Point(fVector3 position)
    {
        if (CurPathTarget.IsValid && CurPathTarget.Type == MTargetType.MTT_POINT && CurPathTarget.TargetPosition == position)
            return false;
        Unit.UnitAttribute.UnlockSpace();
        if (!BeginRequest(out MTarget target))
        {
            target.SetTarget(position);
            return true;
        }
        target.SetTarget(position);
        mTargetPosition = position;
        RecalculatePath();
        return true;
    }

    /// <summary>
    /// Goes to the nearest position of a line of points, and along the rest of it. <inheritdoc cref="Move2Point"/>
    /// </summary>
    public bool Move2Path(List<Vector3> waypoints, IReachPathEndHandle? handler)
    {
        if (IsGoingAlong(waypoints, MTargetType.MTT_PATH))
            return false;
        Unit.UnitAttribute.UnlockSpace();
        EndRequest(handler);
        if (!BeginRequest(out MTarget target))
        {
            target.SetTarget(waypoints);
            return true;
        }
        target.SetTarget(waypoints);
        CalculateWaypointsPath();
        return true;
    }

    public void StopMove()
    {
        if (mIsStop)
            return;
        isMoving = false;
        mIsStop = true;
        mWp = 0;
        mVectorPath.Clear();
        CurPathTarget.IsValid = mWaitingPathTarget.IsValid = false;
        mLastTargetPosition = Unit.CurPos;
        mAttackingTarget = null;
        (mDesiredVelocity, mVelocityMag) = (default, default);
        Unit.UnitAttribute.AnimStateToIdle(OrvUnitAnimState.SUAS_None);
        EndRequest(null);
        Unit.UnitAttribute.LockSpace();
    }

    /// <summary>The unit that it faces while it stands, or null.</summary>
    public void SetAttackTarget(OrvUnit? target) => mAttackingTarget = target;

    public bool HasReachEnd() => mIsStop || CurPathTarget.IsValid && mCanSearchAgain && IsReachEnd;

    /// <summary>Whether the unit keeps its distance from others.</summary>
    public void EnableSteer(bool enable) => mSteer.enabled = enable;

    public override void OnDisable()
    {
        base.OnDisable();
        StopMove();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        mIsStop = true;
        CurPathTarget.Clear();
        mWaitingPathTarget.Clear();
        mAttackingTarget = null;
        mVectorPath.Clear();
        EndRequest(null);
        foreach (NicePathModifier modifier in modifiers)
            modifier.OnDestroy();
        mNiceSeeker?.OnDestroy();
    }

    private bool IsGoingAlong(List<Vector3> points, MTargetType type) =>
        CurPathTarget.IsValid && CurPathTarget.Type == type && CurPathTarget.Waypoints == points;

    /// <summary>
    /// The target to fill. While a search runs that is the waiting one, and the answer false: the request follows when the
    /// search is done.
    /// </summary>
    private bool BeginRequest(out MTarget target)
    {
        CurPathTarget.IsValid = mCanSearchAgain;
        mWaitingPathTarget.IsValid = !mCanSearchAgain;
        target = mCanSearchAgain ? CurPathTarget : mWaitingPathTarget;
        return mCanSearchAgain;
    }

    /// <summary>Whoever waited for the unit to arrive learns that it won't.</summary>
    private void EndRequest(IReachPathEndHandle? next)
    {
        IReachPathEndHandle? ended = mOnReachPathEnd;
        mOnReachPathEnd = next;
        ended?.ReachPathEnd(false);
    }

    private void StartWaitingRequest()
    {
        mWaitingPathTarget.IsValid = false;
        if (mWaitingPathTarget.Type == MTargetType.MTT_POINT)
        {
            Move2Point(mWaitingPathTarget.TargetPosition);
        }
        else if (mWaitingPathTarget.Waypoints is { } waypoints)
        {
            CurPathTarget.IsValid = true;
            CurPathTarget.SetTarget(waypoints);
            CalculateWaypointsPath();
        }
    }
}
