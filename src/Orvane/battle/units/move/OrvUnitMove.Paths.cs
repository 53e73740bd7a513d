using Engine;

namespace Orvane;

/// <summary>Finds the ways that the unit then follows.</summary>
public partial class OrvUnitMove
{
    private static readonly fInt SampleShare = 0.6f;

    /// <summary>Enough for any field. A unit that a damaged level puts far outside would hold the battle up.</summary>
    private const int MostSamples = 1000;

    /// <summary>The way to where the unit is to go now.</summary>
    public void RecalculatePath() => StartSearch(false);

    /// <summary>The way to the nearest position of the target's line of points.</summary>
    public void CalculateWaypointsPath()
    {
        GetNearestPointInWayPoints();
        StartSearch(true);
    }

    public void OnPathComplete(Path path)
    {
        if (TakePath(path))
            return;
        if (path.error && !mIsStop && CurPathTarget.IsValid)
        {
            IsReachEnd = true;
            if (!path.isRepeated)
                mOnReachPathEnd?.ReachPathEnd(false);
        }
    }

    /// <summary>After the way to the line of points comes the line itself.</summary>
    public void OnWaypointsPathComplete(Path path)
    {
        if (TakePath(path))
            AddRestOfWaypoints();
    }

    /// <summary>Where the unit would join the target's line of points.</summary>
    public void GetNearestPointInWayPoints()
    {
        List<Vector3> points = CurPathTarget.Waypoints!;
        Vector3 position = Unit.CurPos;
        int index = 0;
        for (int i = 1; i < points.Count; i++)
        {
            if ((points[i] - position).LengthSquared < (points[index] - position).LengthSquared)
                index = i;
        }
        int next = index == 0 ? Math.Min(1, points.Count - 1) : index - 1;
        if (index > 0 && index < points.Count - 1)
        {
            Vector3 before = AstarMath.NearestPointStrict(points[index - 1], points[index], position);
            Vector3 after = AstarMath.NearestPointStrict(points[index], points[index + 1], position);
            if ((before - position).LengthSquared >= (after - position).LengthSquared)
                next = index + 1;
        }
        mTargetPosition = next == index
            ? points[index]
            : AstarMath.NearestPointStrict(points[index], points[next], position);
        mNearestWp = Math.Max(index, next);
    }

    /// <summary>The first position on the way, in steps of half a cell, where the unit can stand; else the way's end.</summary>
    public Vector3 GetNearestWalkablePosition(Vector3 from, Vector3 to, GridGraph gridGraph)
    {
        float steps = Vector2.Distance(from.To2D(), to.To2D()) / (gridGraph.nodeSize / 2);
        for (int step = 0; step <= steps; step++)
        {
            Vector3 position = Vector3.Lerp(from, to, steps > 0 ? step / steps : 0);
            if (gridGraph.PointOnGraphIsWalkable(position, mNiceSeeker?.traversableTags ?? 1))
                return position;
        }
        return to;
    }

    private void StartSearch(bool alongWaypoints)
    {
        mRepathTimer = default;
        mIsStop = false;
        mCanSearchAgain = false;
        mSearchedWorkItems = mRoot.Astar?.WorkItemCount ?? 0;
        Vector3 start = Unit.CurPos, end = mTargetPosition;
        if (mNiceSeeker is null || mRoot.Astar?.astarData.gridGraph is { } grid && IsStraight(grid, ref start, ref end))
            GoStraight(end, alongWaypoints);
        else
            Request(mNiceSeeker, start, end, alongWaypoints ? onWaypointsPathComplete : onPathComplete);
        mLastTargetPosition = mTargetPosition;
    }

    private void Request(NiceSeeker seeker, Vector3 start, Vector3 end, OnPathDelegate callback)
    {
        Path path = seeker.GetNewPath(start, end);
        path.isRepeated = CurPathTarget.IsUnreachable;
        seeker.StartPath(path, callback);
        // The world never hands back a path that it refuses: the unit would wait for ever.
        if (path.state == PathState.Created)
            seeker.OnPathComplete(path);
    }

    /// <summary>Whether nothing stands between the two. Either is moved to ground that the unit can walk on.</summary>
    private bool IsStraight(GridGraph grid, ref Vector3 start, ref Vector3 end)
    {
        if (start == end)
            return true;
        if (!grid.PointOnGraphIsWalkable(start, mNiceSeeker!.traversableTags))
            start = mRoot.GetWalkabledPos(start, false);
        if (!grid.PointOnGraphIsWalkable(end, mNiceSeeker.traversableTags))
        {
            end = mRoot.GetWalkabledPos(end, false);
            mTargetPosition = end;
        }
        return !grid.Linecast(start, end);
    }

    private void GoStraight(Vector3 end, bool alongWaypoints)
    {
        if (!BeginWay())
            return;
        mVectorPath.Add(end);
        IsReachEnd = false;
        if (alongWaypoints)
            AddRestOfWaypoints();
    }

    private bool TakePath(Path path)
    {
        // With a claim that is given up the path serves another search once those who hand it over let go of it, too.
        path.Claim(this);
        path.Release(this);
        if (!BeginWay())
            return false;
        if (path.error)
        {
            // What the world refuses, it would refuse again.
            CurPathTarget.IsUnreachable = path.state != PathState.Created;
            return false;
        }
        mVectorPath.AddRange(path.vectorPath);
        SkipPassedPoints(((ABPath)path).originalStartPoint);
        IsReachEnd = false;
        return true;
    }

    /// <summary>The search is over. False when its result is no longer wanted.</summary>
    private bool BeginWay()
    {
        mCanSearchAgain = true;
        if (mIsStop || !CurPathTarget.IsValid)
            return false;
        CurPathTarget.IsUnreachable = false;
        mWp = 0;
        mVectorPath.Clear();
        return true;
    }

    private void AddRestOfWaypoints()
    {
        List<Vector3> points = CurPathTarget.Waypoints!;
        for (int i = mNearestWp; i < points.Count; i++)
            mVectorPath.Add(points[i]);
    }

    /// <summary>The unit may have walked on while the search ran: it doesn't turn back for what lies near that way.</summary>
    private void SkipPassedPoints(Vector3 searchStart)
    {
        fVector3 start = searchStart, place = Unit.CurPos;
        start.y = place.y;
        if (start == place)
        {
            SkipNearPoints(place);
            return;
        }
        fVector3 way = place - start;
        fInt step = mMoveNextDist * SampleShare, length = fInt.Min(way.magnitude, MostSamples * step);
        fVector3 direction = way.normalized;
        for (fInt distance = default; distance <= length; distance += step)
            SkipNearPoints(start + direction * distance);
    }

    private void SkipNearPoints(fVector3 place)
    {
        while (mWp < mVectorPath.Count - 1)
        {
            fInt x = (fInt)mVectorPath[mWp].X - place.x, z = (fInt)mVectorPath[mWp].Z - place.z;
            if (x * x + z * z >= mMoveNextDistSquare)
                return;
            mWp++;
        }
    }
}
