namespace Qorlith;

/// <summary>
/// Lets an ambient mover give way. Only its models leave the path: the mover stays, with its box disabled so that the other can
/// pass.
/// </summary>
public class QorTrackAvoidController(QorTracker tracker)
{
    private const float Speed = 1.5f, DegreesPerFrame = 1, FacingCosine = 0.995f;

    /// <summary>From this cosine on, two go the same way.</summary>
    private const float SameWay = 0.5f;

    /// <summary>The running manoeuvre, a step a frame.</summary>
    private IEnumerator<AvoidState>? manoeuvre;

    public enum AvoidState
    {
        AS_NIL,
        AS_FIND_POS,
        AS_ENTER,
        AS_EXIT,
    }

    public AvoidState State { get; private set; }

    /// <summary>How far it goes back and aside.</summary>
    private float Reach => tracker.AssetInfo.colliderSize.Z / 2;

    /// <returns>Whether something is in its way. It then waits, or begins to give way.</returns>
    public bool CheckStop()
    {
        if (tracker.FindObstacle() is not { } obstacle)
            return false;
        if (manoeuvre is not null || Vector3.Dot(obstacle.Forward, tracker.Obj.Forward) >= SameWay)
            return true;
        if (RightOfWay.Of(obstacle) is { } other)
        {
            if (RightOfWay.Of(tracker.Obj)?.YieldsTo(other) != true)
                return true;
            obstacle.Name = (other with { Score = tracker.Manager.NextScore() }).ToString();
        }
        State = AvoidState.AS_FIND_POS;
        manoeuvre = (tracker.ModelObj is { } model ? PullOver(model) : StepAside(tracker.Models)).GetEnumerator();
        return true;
    }

    /// <returns>Whether it is giving way.</returns>
    public bool UpdateAvoid()
    {
        if (manoeuvre is null || !tracker.isStop)
            return manoeuvre is not null;
        if (manoeuvre.MoveNext())
            State = manoeuvre.Current;
        else
            (State, manoeuvre) = (AvoidState.AS_NIL, null);
        return manoeuvre is not null;
    }

    /// <summary>Fractions of a distance, one for each frame, up to 1.</summary>
    private static IEnumerable<float> Cover(float distance)
    {
        for (float covered = Speed * GameTime.deltaTime; covered < distance; covered += Speed * GameTime.deltaTime)
            yield return covered / distance;
        yield return 1;
    }

    private static IEnumerable<AvoidState> Drive(SceneObject model, Vector3 from, Vector3 to, AvoidState state)
    {
        foreach (float fraction in Cover(Vector3.Distance(from, to)))
        {
            model.LocalPosition = Vector3.Lerp(from, to, fraction);
            yield return state;
        }
    }

    private static IEnumerable<AvoidState> Turn(SceneObject model, Vector3 direction, AvoidState state)
    {
        Vector3 facing = model.LocalRotation * Vector3.Forward;
        while (Vector3.Dot(facing, direction) < FacingCosine)
        {
            facing = Vector3.RotateTowards(facing, direction, DegreesPerFrame);
            model.LocalRotation = Quaternion.LookAt(facing);
            yield return state;
        }
        model.LocalRotation = Quaternion.LookAt(direction);
    }

    /// <summary>A vehicle backs up, turns and drives to the right; afterwards it undoes all that.</summary>
    private IEnumerable<AvoidState> PullOver(SceneObject model)
    {
        Vector3 behind = new(0, 0, -Reach), aside = new(Reach, 0, 0), diagonal = new Vector3(1, 0, 1).Normalized;
        return Drive(model, default, behind, AvoidState.AS_ENTER)
            .Concat(Turn(model, diagonal, AvoidState.AS_ENTER))
            .Concat(Drive(model, behind, aside, AvoidState.AS_ENTER))
            .Concat(WaitAside())
            .Concat(Drive(model, aside, behind, AvoidState.AS_EXIT))
            .Concat(Turn(model, Vector3.Forward, AvoidState.AS_EXIT))
            .Concat(Drive(model, behind, default, AvoidState.AS_EXIT));
    }

    /// <summary>The members of a column walk to the side and back, all at once.</summary>
    private IEnumerable<AvoidState> StepAside(TrackModel[] members)
    {
        Vector3[] places = Array.ConvertAll(members, static member => member.Obj.LocalPosition);
        tracker.PlayAnim(QorTracker.MoveClip);
        foreach (float fraction in Cover(Reach))
        {
            Place(fraction, Vector3.Right);
            yield return AvoidState.AS_ENTER;
        }
        tracker.PlayAnim(QorTracker.IdleClip);
        foreach (AvoidState waiting in WaitAside())
            yield return waiting;
        tracker.PlayAnim(QorTracker.MoveClip);
        foreach (float fraction in Cover(Reach))
        {
            Place(1 - fraction, -Vector3.Right);
            yield return AvoidState.AS_EXIT;
        }
        Place(0, Vector3.Forward);

        void Place(float fraction, Vector3 facing)
        {
            for (int i = 0; i < members.Length; i++)
                (members[i].Obj.LocalPosition, members[i].Obj.LocalRotation) =
                    (places[i] + Vector3.Right * (Reach * fraction), Quaternion.LookAt(facing));
        }
    }

    private IEnumerable<AvoidState> WaitAside()
    {
        tracker.Box.Enabled = false;
        do
        {
            float waited = 0;
            do
                yield return AvoidState.AS_ENTER;
            while ((waited += GameTime.deltaTime) < tracker.AssetInfo.WaitTime);
        }
        while (!tracker.IsWayClear());
        tracker.Box.Enabled = true;
    }
}
