namespace Qorlith;

/// <summary>Keeps a scene's ambient movers going: traffic and columns that have nothing to do with the battle.</summary>
public class QorTrackPathManager : Component
{
    public AutoTrackInfo[] AutoInfo = [];

    private readonly Dictionary<string, QorTrackerInfo> mTrackerMap = [];
    private readonly List<Kind> kinds = [];
    private uint lastUid;
    private int lastScore;

    /// <summary>That of its parent, if any.</summary>
    public SceneEntity? Entity { get; private set; }

    /// <summary>Adds a control point at either end of a path, so that a spline runs through all of its points.</summary>
    public static Vector3[] PathControlPointGenerator(Vector3[] path) => path[0] == path[^1]
        ? [path[^2], .. path, path[1]]
        : [path[0] + (path[0] - path[1]), .. path, path[^1] + (path[^1] - path[^2])];

    /// <summary>A point of the Catmull-Rom spline with these control points, for t from 0 to 1.</summary>
    public static Vector3 Interp(Vector3[] pts, float t)
    {
        int sections = pts.Length - 3, i = Math.Min((int)MathF.Floor(t * sections), sections - 1);
        float u = t * sections - i;
        Vector3 a = pts[i], b = pts[i + 1], c = pts[i + 2], d = pts[i + 3];
        return 0.5f * ((-a + 3 * b - 3 * c + d) * (u * u * u) + (2 * a - 5 * b + 4 * c - d) * (u * u) + (c - a) * u + 2 * b);
    }

    public void Init()
    {
        (lastUid, lastScore) = (0, 0);
        foreach (QorTrackerData data in Owner.GetAll<QorTrackerData>())
            mTrackerMap[data.Info.TrackType] = data.Info;
        Entity = Owner.Parent?.Get<SceneEntity>();
        foreach (AutoTrackInfo auto in AutoInfo)
            FindKind(auto.type)?.TopUps = GameRandom.Range(auto.MinAutoTimes, auto.MaxAutoTimes);
    }

    /// <returns>-1 for a kind that has no data.</returns>
    public int GetTrackIndex(string type)
    {
        for (int i = 0; i < kinds.Count; i++)
        {
            if (kinds[i].Info.TrackType == type)
                return i;
        }
        if (!mTrackerMap.TryGetValue(type, out QorTrackerInfo? info))
            return -1;
        kinds.Add(new(info));
        return kinds.Count - 1;
    }

    public void CreateMultiTracker(string type, int num)
    {
        for (int i = 0; i < num; i++)
            CreateTracker(type, -1, -1, -1, 0);
    }

    /// <summary>Makes a mover that runs forward; with a negative time or index, one of which everything is random.</summary>
    public void CreateTracker(string type, float startTime, int AssetIndex, int ActionIndex, int teamNum)
    {
        if (FindKind(type) is not { Info: { AssetInfos.Length: > 0, ActionInfos.Length: > 0 } info } kind)
            return;
        bool isReversed = false;
        if (startTime < 0 || AssetIndex < 0 || ActionIndex < 0)
        {
            startTime = GameRandom.Range(info.MinStartTime, info.MaxStartTime);
            AssetIndex = GameRandom.Range(0, info.AssetInfos.Length);
            ActionIndex = GameRandom.Range(0, info.ActionInfos.Length);
            isReversed = GameRandom.Range(0, 100) % 2 == 0;
            teamNum = GameRandom.Range(1, 6);
        }
        QorTrackerInfo.TrackActionInfo path = info.ActionInfos[ActionIndex];
        if (path.PointPaths.Length == 0)
            path.GeneratePath();
        if (path.PointPaths.Length > 0)
            kind.Movers.Add(new(this, ++lastUid, info.AssetInfos[AssetIndex], path, startTime, isReversed, teamNum));
    }

    /// <summary>Destroys the movers of a kind.</summary>
    public void RemoveUpdateQueue(string type)
    {
        if (FindKind(type) is not { } kind)
            return;
        foreach (QorTracker mover in kind.Movers)
            mover.Destroy();
        kind.Movers.Clear();
    }

    public void UpdateTracker()
    {
        foreach (Kind kind in kinds)
        {
            kind.Movers.RemoveAll(static mover => mover.IsDestroy);
            foreach (QorTracker mover in kind.Movers)
                mover.Update();
        }
    }

    /// <summary>Who was given way to last has the highest score, and is given way to by others that have one.</summary>
    internal int NextScore() => ++lastScore;

    internal void ReportCaster(BoundingBox bounds, Vector3 position)
    {
        if (Entity != null && Entity.ProjShadow is { IsDestroyed: false } shadow && BattleScenery.IsOnScreen(bounds))
            shadow.Adjust(position);
    }

    protected override void OnCreate() => Init();

    protected override void OnUpdate()
    {
        foreach (AutoTrackInfo auto in AutoInfo)
            TopUp(auto);
        UpdateTracker();
    }

    private void TopUp(AutoTrackInfo auto)
    {
        bool isUnlimited = auto.MinAutoTimes < 1 || auto.MaxAutoTimes < 1;
        if (FindKind(auto.type) is not { } kind || kind.Movers.Count >= auto.check_count || !isUnlimited && kind.TopUps <= 0)
            return;
        kind.TopUps = Math.Max(0, kind.TopUps - 1);
        CreateMultiTracker(auto.type, auto.num);
    }

    private Kind? FindKind(string type) => GetTrackIndex(type) is var index and >= 0 ? kinds[index] : null;

    /// <summary>Makes <see cref="num"/> movers of a kind whenever fewer than <see cref="check_count"/> are alive.</summary>
    [Serialized]
    public class AutoTrackInfo
    {
        /// <summary>How often it does so: at least the one, and less often than the other. Below 1 there is no limit.</summary>
        public int MinAutoTimes, MaxAutoTimes;

        public string type = "";
        public int num, check_count;
    }

    private sealed class Kind(QorTrackerInfo info)
    {
        public QorTrackerInfo Info => info;
        public List<QorTracker> Movers { get; } = [];
        public int TopUps { get; set; }
    }
}
