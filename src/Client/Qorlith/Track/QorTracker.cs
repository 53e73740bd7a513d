namespace Qorlith;

/// <summary>One ambient mover: a box that runs along a spline and carries a model, or a column of them.</summary>
public class QorTracker
{
    internal const int IdleClip = 0, MoveClip = 1;

    /// <summary>The part of its speed that it loses in each frame of braking.</summary>
    private const float Braking = 0.15f;

    private const float StoppedBelow = 0.01f;

    private readonly QorTrackerInfo.TrackActionInfo mActionInfo;
    private readonly QorTrackAvoidController mAvoidController;
    private float mStartTime, mRunDis, mSpeedFactor = 1, mTargetFactor = 1;
    private bool mReversed;
    private int mAnimState = -1;

    internal QorTracker(
        QorTrackPathManager manager, uint uid, QorTrackerInfo.TrackAssetInfo look, QorTrackerInfo.TrackActionInfo path, float delay,
        bool isReversed, int teamNum)
    {
        (Manager, UID, AssetInfo, mActionInfo, mStartTime, mReversed) = (manager, uid, look, path, delay, isReversed);
        Obj = new SceneObject(new RightOfWay(look.Priority, uid, null).ToString()) { Layer = Math.Max(0, Layers.Find(look.LayerName)) };
        Obj.SetParent(manager.Owner, keepWorldTransform: false);
        Box = Obj.Add<BoxCollider>();
        // The size counts twice here, and once in the boxes that are cast. Content is tuned to that.
        (Box.Size, Box.Center) = (look.colliderSize * look.Size, new(0, look.colliderSize.Y / 2, 0));
        ResetPos();
        Models = MakeModels(look.IsTeam ? teamNum : 1);
        mAvoidController = new(this);
        PlayAnim(IdleClip);
        Obj.Active = false;
    }

    public uint UID { get; }
    public QorTrackerInfo.TrackAssetInfo AssetInfo { get; }
    public SceneObject Obj { get; }
    public SceneObject Trf => Obj;

    /// <summary>Null for a column, and where the template is missing.</summary>
    public SceneObject? ModelObj => !AssetInfo.IsTeam && Models is [var single] ? single.Obj : null;

    public BoxCollider Box { get; }
    public bool IsDestroy { get; private set; }
    public bool isStop { get; private set; }

    internal QorTrackPathManager Manager { get; }
    internal TrackModel[] Models { get; }

    private Vector3[] Points => mReversed ? mActionInfo.PointReversedPaths : mActionInfo.PointPaths;
    private float Length => mReversed ? mActionInfo.ReversedPathLength : mActionInfo.PathLength;

    public void Update()
    {
        if (IsDestroy || !Appear())
            return;
        if (AssetInfo.EnableAvoid)
            mTargetFactor = MustStand() ? 0 : 1;
        mRunDis = Move(mRunDis, Obj);
        if (IsDestroy)
            return;
        UpdateTeamMove();
        UpdateShadow();
        if (mTargetFactor != 0)
            PlayAnim(isStop ? IdleClip : MoveClip);
    }

    /// <summary>Moves an object on by this frame's step.</summary>
    /// <returns>Its new distance along the spline.</returns>
    public float Move(float dis, SceneObject trf)
    {
        if (dis < 0 || dis > Length)
            return dis;
        mSpeedFactor += (mTargetFactor - mSpeedFactor) * (mTargetFactor == 0 ? Braking : Math.Clamp(GameTime.deltaTime, 0, 1));
        isStop = mSpeedFactor <= StoppedBelow;
        if (isStop)
        {
            // Only while it brakes: with short frames one that sets off would never get beyond the limit.
            if (mTargetFactor == 0)
                mSpeedFactor = 0;
            return dis;
        }
        float progress = dis / Length;
        UpdateFade(progress);
        float next = dis + StepAt(mReversed ? 1 - progress : progress) * mSpeedFactor;
        if (next >= Length)
            return ReachEnd(dis);
        Vector3 point = PointAt(next);
        Steer(trf, point - trf.Position, 0.5f);
        trf.Position = point;
        return next;
    }

    /// <summary>Puts a column's member on the spline, unless it hasn't reached it yet or the column stands.</summary>
    public float MoveTeamMember(float dis, SceneObject trf)
    {
        if (dis >= 0 && dis <= Length && mSpeedFactor > StoppedBelow)
            trf.Position = PointAt(dis);
        return dis;
    }

    public void UpdateTeamMove()
    {
        for (int i = 1; i < Models.Length; i++)
            MoveTeamMember(mRunDis - i * AssetInfo.TeamSpace, Models[i].Obj);
    }

    /// <param name="p">The fraction of the path that lies behind it.</param>
    public void UpdateFade(float p)
    {
        float faded = MathF.Max(AssetInfo.Start2FadeInPercent, 0.001f), fading = MathF.Max(AssetInfo.FadeOutPercent2End, 0.001f);
        if (!AssetInfo.EnableFadeInOut || p is < 0 or > 1)
            return;
        float alpha = p <= faded ? p / faded : p < fading ? 1 : fading >= 1 ? 0 : 1 - (p - fading) / (1 - fading);
        foreach (TrackModel model in Models)
            model.SetAlpha(alpha);
    }

    public void UpdateShadow()
    {
        if (Models is not [{ Renderer: { } renderer } first, ..])
            return;
        BoundingBox bounds = renderer.WorldBounds;
        if (AssetInfo.IsTeam)
        {
            bounds = default;
            foreach (TrackModel member in Models)
                bounds = bounds.Union(member.FirstBounds);
        }
        Manager.ReportCaster(bounds, first.Obj.Position);
    }

    /// <param name="index">Of a clip among those of its look.</param>
    public void PlayAnim(int index)
    {
        if (index < 0 || index == mAnimState || index >= AssetInfo.Anims.Length)
            return;
        mAnimState = index;
        foreach (TrackModel model in Models)
        {
            if (AssetInfo.IsTeam)
                model.JoinClip(AssetInfo.Anims[index]);
            else
                model.Anim?.Play(AssetInfo.Anims[index]);
        }
    }

    /// <summary>Goes one frame's step backwards, still facing ahead.</summary>
    /// <returns>The step, or -1 at the start of the path.</returns>
    public float BackMove()
    {
        if (mRunDis == 0)
            return -1;
        float step = StepAt(mRunDis / Length);
        mRunDis = MathF.Max(0, mRunDis - step);
        Vector3 point = PointAt(mRunDis);
        if (mRunDis > 0)
            Steer(Obj, Obj.Position - point, 0.7f);
        Obj.Position = point;
        return mRunDis > 0 ? step : -1;
    }

    public void ResetPos() => (Obj.Position, Obj.Forward) = (Points[1], Points[2] - Points[1]);

    public void Destroy()
    {
        if (IsDestroy)
            return;
        IsDestroy = true;
        Obj.Destroy();
    }

    /// <summary>Whether nothing is on the path from two lengths behind it to two lengths ahead.</summary>
    internal bool IsWayClear()
    {
        Vector3 size = AssetInfo.colliderSize;
        return Cast(Obj.Position - Obj.Forward * (2 * size.Z), new(2 * size.X, 2 * size.Y, 0.5f), 4 * size.Z) is null;
    }

    /// <summary>What is within two lengths ahead.</summary>
    internal SceneObject? FindObstacle()
    {
        Vector3 size = AssetInfo.colliderSize;
        return Cast(Obj.Position, new(size.X, size.Y, 0.5f), 2 * size.Z)?.Object;
    }

    /// <summary>Faces beyond a direction, by a part of the turn that leads there.</summary>
    private static void Steer(SceneObject trf, Vector3 direction, float part)
    {
        if (direction != Vector3.Zero)
            trf.Forward = Quaternion.Slerp(Quaternion.Identity, Quaternion.FromTo(trf.Forward, direction), part) * direction;
    }

    private RayHit? Cast(Vector3 from, Vector3 halfExtents, float length) =>
        Game.Physics.CastBox(from, halfExtents, Obj.LocalRotation, Obj.Forward, length, AssetInfo.CheckLayer);

    private TrackModel[] MakeModels(int count)
    {
        QorUnit? unit = ResourceLibrary.instance.GetLevelUnitPrefab(AssetInfo.AssetName)?.Get<QorUnit>();
        if ((unit?._lowModelPrefab ?? unit?._modelPrefab) is not { } template)
            return [];
        float spacing = AssetInfo.TeamSpace * AssetInfo.Size;
        return [.. Enumerable.Range(0, Math.Max(0, count)).Select(i => new TrackModel(template, Obj, new(0, 0, -i * spacing), AssetInfo))];
    }

    /// <returns>False while it waits for its time, or for room at the start.</returns>
    private bool Appear()
    {
        if (mStartTime > 0)
        {
            mStartTime -= GameTime.deltaTime;
            return false;
        }
        return Obj.Active = Obj.Active || IsWayClear();
    }

    private bool MustStand()
    {
        if (mAvoidController.UpdateAvoid())
            return true;
        if (!mAvoidController.CheckStop())
            return false;
        PlayAnim(IdleClip);
        return true;
    }

    private float StepAt(float progress)
    {
        float factor = mActionInfo.Curve?.Evaluate(progress) ?? 0;
        return (factor == 0 ? 1 : factor) * AssetInfo.Speed * GameTime.deltaTime;
    }

    private Vector3 PointAt(float distance) => QorTrackPathManager.Interp(Points, distance / Length);

    private float ReachEnd(float dis)
    {
        if (!mActionInfo.Loop)
        {
            Destroy();
            return dis;
        }
        mReversed = !mReversed;
        ResetPos();
        return 0;
    }
}
