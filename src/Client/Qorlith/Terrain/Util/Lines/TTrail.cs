namespace Qorlith;

/// <summary>The path of one line, and the vehicle that travels along it.</summary>
public sealed class TTrail(WorldData world, TLine line, int pointCount, float minDistance)
{
    /// <summary>A vehicle arrives this much before the march's end, so that its effect is seen before the server removes it.</summary>
    private const float ArrivalLead = 0.5f;

    private const float MinLengthSquared = 0.01f;

    /// <summary>The march's path id.</summary>
    public int AircraftId;

    /// <summary>When the march started, in the server's seconds.</summary>
    public int mStartTime;

    /// <summary>Seconds since then, and the march's duration.</summary>
    public float mCurTime, mTotalTime;

    public bool isArrived;
    public Vector3 mStart, mEnd;
    public Vec2Int mTargetPos;

    /// <summary>A <see cref="ProtoMsg.TeamMoveType"/>.</summary>
    public int mType;

    /// <summary>The target's <see cref="ProtoMsg.SceneEntryType"/>.</summary>
    public int mEntryType;

    /// <summary>A <see cref="ProtoMsg.PathMoveStatus"/>.</summary>
    public int mStatus;

    /// <summary>Whether the scripts are notified of the arrival.</summary>
    public bool mIsEffect;

    public readonly float mMinUnitDis = minDistance, mMinLength = pointCount * minDistance;

    /// <summary>The server's time at which the march started, in milliseconds.</summary>
    private long startedAt;

    public int PointNum { get; private set; } = pointCount;
    public Vector3[] Points { get; private set; } = new Vector3[pointCount];

    /// <summary>How far along the line each point lies, for the texture.</summary>
    public float[] PointDis { get; private set; } = new float[pointCount];

    /// <summary>The points in use: all or none.</summary>
    public int VaildCount { get; private set; }

    public Vector3 Forward { get; private set; }

    /// <summary>The vehicle; null for a plain line, or when the batch had none left.</summary>
    public SMCInfo? VIns { get; private set; }

    /// <summary>Whether the march has started.</summary>
    public bool VaildT { get; private set; }

    /// <summary>The Catmull-Rom spline through all points but the first and the last, at t from 0 to 1.</summary>
    public static Vector3 Interp(Vector3[] points, float t)
    {
        float along = t * (points.Length - 3);
        int segment = Math.Min((int)MathF.Floor(along), points.Length - 4);
        float u = along - segment;
        (Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) = (points[segment], points[segment + 1], points[segment + 2], points[segment + 3]);
        return 0.5f * (2 * p1 + (p2 - p0) * u + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (u * u) + (3 * p1 - p0 - 3 * p2 + p3) * (u * u * u));
    }

    public static float easeInSine(float start, float end, float value) => end - (end - start) * Maths.Cos(value * MathF.PI / 2);

    public static float easeOutSine(float start, float end, float value) => start + (end - start) * Maths.Sin(value * MathF.PI / 2);

    public void Set(Vector3 start, Vector3 end)
    {
        float height = world.TerrainLineSetting.offset_height, length = (end - start).Length;
        Forward = (end - start).Normalized;
        VaildCount = PointNum;
        for (int i = 0; i < PointNum; i++)
        {
            PointDis[i] = length * i / PointNum;
            Points[i] = (start + Forward * PointDis[i]) with { Y = height };
        }
        mStart = start with { Y = height };
        mEnd = end with { Y = height };
        Points[^1] = mEnd;
    }

    public void SetVehice(int id, Vec2Int targetPos, int plane_type, int type, int status, int entryType,
        int cur_time, int start_time, int total_time, bool isEffect)
    {
        if (VaildCount == 0)
            return;
        AircraftId = id;
        mTargetPos = targetPos;
        mType = type;
        mStatus = status;
        mEntryType = entryType;
        mIsEffect = isEffect;
        mStartTime = start_time;
        mTotalTime = total_time;
        startedAt = start_time * 1000L;
        mCurTime = cur_time - start_time;
        VaildT = true;
        VIns = world.world.VehiceSMC?.Push(plane_type, mStart, (int)WorldHUDType.EXPEDITION, id, auto_clear: true);
        if (VIns == null)
            return;
        VIns.smc_id = id;
        UpdateVehice();
    }

    /// <summary>Moves the vehicle by the server's clock: frames don't add up to that, because the length of one is capped.</summary>
    public void UpdateVehice()
    {
        if (VaildCount == 0 || VIns == null)
            return;
        mCurTime = (GameTime.GetMilSecTime() - startedAt) / 1000f;
        if (mCurTime < 0 || (mEnd - mStart).LengthSquared < MinLengthSquared)
        {
            Wait(VIns);
            return;
        }
        if (!VaildT)
        {
            VaildT = true;
            line.UpdateLine();
            world.LineMgr.ForceApply();
        }
        if (mCurTime >= mTotalTime - ArrivalLead)
            Arrive(VIns);
        else
            Travel(VIns);
    }

    /// <param name="time">Server time, start time and duration.</param>
    public void UpdateVehiceTime(Vector3 time)
    {
        mTotalTime = time.Z;
        mCurTime = time.X - time.Y;
        startedAt = GameTime.GetMilSecTime() - (long)(mCurTime * 1000);
    }

    public void ClearVehice()
    {
        if (VIns != null)
            world.world.VehiceSMC!.Pop(VIns);
        VIns = null;
    }

    /// <summary>Plays the arrival on the target tile.</summary>
    public void Success()
    {
        if (world != null)
            MarchArrival.Play(this, world.world);
    }

    public void Reset()
    {
        isArrived = false;
        VaildCount = 0;
    }

    public void Destroy()
    {
        (Points, PointDis) = ([], []);
        VaildCount = 0;
        PointNum = -1;
    }

    private void Wait(SMCInfo vehicle)
    {
        if (!VaildT)
            return;
        VaildT = false;
        HideLine();
        vehicle.Owner.Position = SMCInfo.HidePos;
    }

    private void Travel(SMCInfo vehicle)
    {
        Vector3 position = Vector3.Lerp(mStart, mEnd, mCurTime / mTotalTime);
        vehicle.Owner.Position = position;
        vehicle.Owner.Forward = Forward;
        vehicle.HUD.ParallelToScreen();
        if (AircraftId != 0 && world.DataInterface is { } map && map.FollowId() == AircraftId)
            map.SetCamera(position);
    }

    private void Arrive(SMCInfo vehicle)
    {
        vehicle.Owner.Position = mEnd with { Y = SMCInfo.HidePos.Y };
        if (isArrived)
            return;
        HideLine();
        isArrived = true;
        Success();
    }

    private void HideLine()
    {
        line.ForceHide();
        world.LineMgr.ForceApply();
    }
}
