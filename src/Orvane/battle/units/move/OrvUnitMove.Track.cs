using Engine;

namespace Orvane;

/// <summary>Runs along tracks: smooth curves through a level's points, at an even speed.</summary>
public partial class OrvUnitMove
{
    private const float TrackSpeedShare = 0.7f;

    /// <summary>How far ahead on the track the unit looks, as a share of all of it.</summary>
    private const float LookAhead = 0.01f;

    private const int SamplesAPoint = 20;

    private float mTrackDis;

    private bool IsOnTrack => CurPathTarget.IsValid && CurPathTarget.Type == MTargetType.MTT_TRACK;

    /// <summary>The points of a curve, with one more at each end to define its tangent there.</summary>
    public static Vector3[] TrackControlPointGenerator(List<Vector3> path)
    {
        bool isClosed = path[0] == path[^1];
        Vector3 first = isClosed ? path[^2] : path[0] + (path[0] - path[1]);
        Vector3 last = isClosed ? path[1] : path[^1] + (path[^1] - path[^2]);
        return [first, .. path, last];
    }

    /// <summary>The point at a fraction of the curve, from 0 to 1.</summary>
    public static Vector3 Interp(Vector3[] pts, float t)
    {
        int sections = pts.Length - 3;
        int index = Math.Min((int)MathF.Floor(t * sections), sections - 1);
        float u = t * sections - index;
        Vector3 a = pts[index], b = pts[index + 1], c = pts[index + 2], d = pts[index + 3];
        return 0.5f * (2 * b + (c - a) * u + (2 * a - 5 * b + 4 * c - d) * (u * u) + (-a + 3 * b - 3 * c + d) * (u * u * u));
    }

    public static float TrackLength(List<Vector3> path)
    {
        // A single point has neither length nor direction.
        if (path.Count < 2)
            return 0;
        Vector3[] points = TrackControlPointGenerator(path);
        int samples = SamplesAPoint * path.Count;
        float length = 0;
        Vector3 last = Interp(points, 0);
        for (int i = 1; i <= samples; i++)
        {
            Vector3 next = Interp(points, (float)i / samples);
            length += Vector3.Distance(last, next);
            last = next;
        }
        return length;
    }

    /// <summary>Puts the unit on a track of at least two points and runs it to the end.</summary>
    /// <inheritdoc cref="Move2Point"/>
    public bool Move2Track(List<Vector3> waypoints, float dis, IReachPathEndHandle? handler)
    {
        if (IsGoingAlong(waypoints, MTargetType.MTT_TRACK))
            return false;
        Unit.UnitAttribute.UnlockSpace();
        EndRequest(handler);
        CurPathTarget.IsValid = true;
        mWaitingPathTarget.IsValid = false;
        if (CurPathTarget.Waypoints == waypoints && CurPathTarget.Type == MTargetType.MTT_TRACK)
        {
            // It was stopped on this track, and goes on where it was.
            mIsStop = false;
            mVectorPath.Clear();
            IsReachEnd = false;
            return true;
        }
        CurPathTarget.SetTarget(waypoints, dis);
        CalculateWaypointsTrack();
        return true;
    }

    public void CalculateWaypointsTrack()
    {
        GetNearestPointInWayPoints();
        mRepathTimer = default;
        mIsStop = false;
        mVectorPath.Clear();
        IsReachEnd = false;
        List<Vector3> behind = [.. CurPathTarget.Waypoints!.Take(mNearestWp - 1), mTargetPosition];
        CurPathTarget.CurDis = mNearestWp == 1 ? 0 : TrackLength(behind);
        UpdateTrackPos();
    }

    public void UpdateTrackPos()
    {
        float fraction = TrackFraction(CurPathTarget.CurDis);
        Unit.CurPos = Interp(CurPathTarget.TrackPoints, fraction);
        if (fraction + LookAhead < 1)
            Unit.SetCurDir(Interp(CurPathTarget.TrackPoints, fraction + LookAhead) - Unit.CurPosV3, true);
    }

    /// <summary>The unit's next position on its track. False when it isn't on one.</summary>
    public bool UpdateTrack(fInt dt)
    {
        if (!IsOnTrack)
            return false;
        mTrackDis = MoveSpeed * TrackSpeedShare * (float)dt;
        float fraction = TrackFraction(CurPathTarget.CurDis + mTrackDis);
        mTargetPosition = Interp(CurPathTarget.TrackPoints, fraction);
        if (fraction == 1)
        {
            Arrive();
            return true;
        }
        mDesiredVelocity = (mTargetPosition - Unit.CurPos).normalized * (fInt)MoveSpeed;
        mVelocityMag = MoveSpeed;
        return true;
    }

    /// <summary>A track without length ends where it begins.</summary>
    private float TrackFraction(float distance) => CurPathTarget.TotalDis > 0 ? Math.Min(distance / CurPathTarget.TotalDis, 1) : 1;
}
