using Engine;

namespace Orvane;

/// <summary>Runs along the nearest of the level's tracks.</summary>
public class ULA_TrackMove(OrvAIer aier, OrvAIBase? data) : ULA_Walk<ULA_TrackMove_Data>(aier, data)
{
    private OrvTrackPath? mPath;

    public override void OnEnable()
    {
        SelectNearestTrack();
        base.OnEnable();
    }

    public override void Update(float _dt)
    {
        if (mPath is null || UpdateWait(_dt) || UpdateFireLine(_dt) || Attribute.EnemyTarget is not null)
            return;
        if (Soldier is not { mNormalState: true, Mover: { isMoving: false } mover })
            return;
        bool isDone = mover.CurPathTarget.Type == OrvUnitMove.MTargetType.MTT_TRACK &&
            mover.CurPathTarget.Waypoints == mPath.Path && mover.IsReachEnd;
        if (!isDone)
            mover.Move2Track(mPath.Path, mPath.TotalDis, null);
    }

    public void SelectNearestTrack()
    {
        mPath = null;
        float least = 0;
        foreach (OrvTrackPath track in Root.LevelData?.TarckPaths ?? [])
        {
            // One point is no way.
            if (track.Path.Count < 2)
                continue;
            float distance = GetTrackSqrDis(track.Path);
            if (mPath is null || distance < least)
                (mPath, least) = (track, distance);
        }
    }

    /// <summary>
    /// How far the unit has to go to where it would join the track, squared. A track that leads back from there is the last
    /// choice.
    /// </summary>
    public float GetTrackSqrDis(List<Vector3> path)
    {
        Vector3 position = Unit.CurPos, facing = Unit.mCurDir;
        int behind = path.FindIndex(point => Vector3.Dot(point - position, facing) < 0);
        if (behind <= 0)
            return (path[0] - position).LengthSquared;
        Vector3 segment = path[behind] - path[behind - 1];
        if (Vector3.Dot(segment, facing) < 0)
            return float.MaxValue;
        Vector3 direction = segment.Normalized;
        float squared = Vector3.Dot(direction, direction);
        if (squared == 0)
            return 0;
        return (direction * Vector3.Dot(path[behind - 1] - position, direction) / squared).LengthSquared;
    }
}
