using Engine;

namespace Orvane.SLGPVP;

/// <summary>
/// Moves a unit over the grid. The square that it holds steps from cell to cell; the unit itself slides after it.
/// </summary>
public abstract class OrvGridMover
{
    private const float ArrivedPerSpeed = 0.01f;

    /// <summary>The fraction of its speed's step that the unit moves in an update.</summary>
    private const float SlidePart = 0.25f;

    /// <summary>Seconds that a blocked square waits before it tries again.</summary>
    private const float RetryTime = 0.25f;

    /// <summary>With this retry it asks others to make room.</summary>
    private const int PushingRetry = 3;

    private const float ForceTime = 0.5f;

    /// <summary>World units a second.</summary>
    public float Speed = 1;

    /// <summary>A blocked square may step aside.</summary>
    public bool EnableTry = true;

    private readonly OrvGridMap mMap;
    private bool mInited;

    private int mTargetX;
    private int mTargetY;
    private Vector3 mTargetPos;

    /// <summary>Where the next step starts; not rounded to cells, so that slanting ways stay straight.</summary>
    private Vector3 mStartPos;

    private Vector3 mShowTargetPos;

    /// <summary>The next position to slide to, once the unit has reached its last.</summary>
    private Vector3? mNextTargetPos;

    private float mAdjustTime;
    private int mAdjustCount;

    /// <summary>Turns the way aside from others that move.</summary>
    private Vector3 mExtraForce;

    private float mExtraForceTime;

    protected OrvGridMover(OrvGridMap map, int size)
    {
        mMap = map;
        GriObj = map.CreateObj(size) ?? throw new InvalidOperationException("The grid isn't built yet.");
        GriObj.customObj = this;
        GriObj.ForceeOccupiedAreaCB = ForceeOccupiedArea;
        GriObj.EnableForceOccupiedAreaCB = EnableForceOccupiedArea;
    }

    public OrvGridObj GriObj { get; }

    /// <summary>On the way to a cell.</summary>
    public bool needMoved { get; private set; }

    /// <summary>The unit is sliding.</summary>
    public bool mNeedUpdateObj
    {
        get;
        private set
        {
            field = value;
            OnSliding(value);
        }
    }

    public bool IsMoving => needMoved || mNeedUpdateObj;

    /// <summary>Where the unit is seen.</summary>
    protected abstract Vector3 Position { get; set; }

    /// <summary>Puts the unit on the grid, if there is room at the cell.</summary>
    public bool init(int x, int y)
    {
        if (!mMap.Occupying(x, y, GriObj, false))
            return mInited;
        Position = GetCenterPos();
        AdjustStartPos();
        OnPlaced();
        mInited = true;
        return true;
    }

    /// <summary>Starts towards a cell. True when there is nothing to do, as the unit stands there.</summary>
    public bool SetTargetPoint(int x, int y)
    {
        if (!mInited)
            return false;
        Rest();
        if (GriObj.Covers(x, y))
            return true;
        (mTargetX, mTargetY) = (x, y);
        mTargetPos = PlaceOf(x, y);
        (mAdjustTime, mAdjustCount) = (0, 0);
        (mExtraForce, mExtraForceTime) = (Vector3.Zero, 0);
        GriObj.influence = 1;
        needMoved = true;
        return false;
    }

    /// <summary>Ends the way; the unit still slides to the middle of its square.</summary>
    public void Stop()
    {
        if (!mInited || !needMoved)
            return;
        Rest();
        mNextTargetPos = GetCenterPos();
    }

    public virtual void Update(float dt)
    {
        if (!mInited)
            return;
        UpdateObj(dt);
        if (!needMoved)
            return;
        UpdateExtraForce(dt);
        UpdateLogicPos(dt);
    }

    /// <summary>Takes the unit off the grid.</summary>
    public void Reset()
    {
        mMap.ReleaseObj(GriObj);
        mInited = false;
    }

    public virtual void Destroy()
    {
        mMap.DestroyObj(GriObj);
        mInited = false;
    }

    /// <summary>The middle of the unit's square.</summary>
    public Vector3 GetCenterPos()
    {
        int far = GriObj.size - 1;
        return (PlaceOf(GriObj.lb_x, GriObj.lb_y) + PlaceOf(GriObj.lb_x + far, GriObj.lb_y + far)) / 2;
    }

    protected abstract bool HasArrived(int targetX, int targetY);

    /// <summary>Whether the way ends before a cell, without any try to get round it.</summary>
    protected virtual bool StopsBefore(uint cell) => false;

    protected virtual void OnPlaced()
    {
    }

    protected virtual void OnSliding(bool isSliding)
    {
    }

    /// <param name="way">Null at rest.</param>
    protected virtual void Face(Vector3? way)
    {
    }

    private void Rest()
    {
        needMoved = false;
        GriObj.influence = 0;
    }

    private Vector3 PlaceOf(int x, int y)
    {
        mMap.GridToWorldPos(x, y, out Vector2 position);
        return new(position.X, 0, position.Y);
    }

    private void AdjustStartPos() => mStartPos = PlaceOf(GriObj.lb_x, GriObj.lb_y);

    private void UpdateObj(float dt)
    {
        if (mNeedUpdateObj)
        {
            if (Slide(dt))
                return;
            mNeedUpdateObj = false;
            if (!needMoved)
            {
                Position = mShowTargetPos;
                Face(null);
                return;
            }
        }
        else if (mNextTargetPos is null)
            Face(null);

        if (mNextTargetPos is not { } next)
            return;
        mNextTargetPos = null;
        SlideTo(next);
    }

    private void SlideTo(Vector3 position)
    {
        mShowTargetPos = position;
        mNeedUpdateObj = true;
    }

    /// <summary>False once the unit is there, or as near as makes no difference.</summary>
    private bool Slide(float dt)
    {
        Vector3 position = Position, way = mShowTargetPos - position;
        Vector3 step = way.Normalized * (Speed * dt);
        if (way.LengthSquared < Speed * ArrivedPerSpeed || Vector3.Dot(step, way) <= 0)
            return false;
        Position = position + step * SlidePart;
        Face(way);
        return true;
    }

    private void UpdateExtraForce(float dt)
    {
        if (mExtraForceTime > 0)
        {
            mExtraForceTime -= dt;
            return;
        }
        bool repelled = mMap.CalRepellingForceInRound(
            GriObj, mTargetX - GriObj.lb_x, mTargetY - GriObj.lb_y, out int force, out int x, out int y);
        mExtraForce = repelled ? new Vector3(x, 0, y).Normalized : Vector3.Zero;
        mExtraForceTime = repelled ? force * ForceTime : 0;
    }

    /// <summary>Moves the square on by one step, unless the unit is still behind with the last.</summary>
    private void UpdateLogicPos(float dt)
    {
        if (mNextTargetPos is not null)
            return;
        if (HasArrived(mTargetX, mTargetY))
        {
            Stop();
            return;
        }
        Vector3 way = (mTargetPos - PlaceOf(GriObj.lb_x, GriObj.lb_y)).Normalized + mExtraForce;
        Vector3 next = mStartPos + way * mMap.DUnitSize;
        mMap.WorldToGridPos(new(next.X, next.Z), out int x, out int y);
        if (StopsBefore(mMap.GetGuid(x, y)))
        {
            Stop();
            return;
        }
        bool free = mMap.Occupying(x, y, GriObj, false);
        if (free && way.LengthSquared <= 0)
            Stop();
        else if (free || TryAgain(x, y, dt))
            Follow(x, y, next);
    }

    /// <summary>The square has stepped towards a cell: the unit will slide after it.</summary>
    private void Follow(int x, int y, Vector3 next)
    {
        mNextTargetPos = GetCenterPos();
        if (x == GriObj.lb_x || y == GriObj.lb_y)
            mStartPos = next;
        else
            AdjustStartPos();
    }

    /// <summary>
    /// A blocked square waits, then looks for a way round, and at last asks those in the way to make room.
    /// </summary>
    private bool TryAgain(int x, int y, float dt)
    {
        mAdjustTime += dt;
        if (mAdjustTime <= RetryTime)
            return false;
        mAdjustTime = 0;
        mAdjustCount++;
        if (mAdjustCount >= PushingRetry)
        {
            if (!mMap.TryForceOccupiedArea(x, y, GriObj))
            {
                Stop();
                return false;
            }
            mAdjustCount = 0;
        }
        if (mMap.Occupying(x, y, GriObj, EnableTry))
            return true;
        if (!EnableTry)
            Stop();
        return false;
    }

    private bool EnableForceOccupiedArea() => !needMoved;

    /// <summary>Another unit wants this position: the unit moves to the one that was found for it.</summary>
    private void ForceeOccupiedArea(int x, int y)
    {
        if (needMoved || !mMap.Occupying(x, y, GriObj, false))
            return;
        AdjustStartPos();
        SlideTo(GetCenterPos());
    }
}
