using Engine;

namespace Orvane;

/// <summary>
/// A path request and its result. Paths are pooled: code that keeps one, or its lists, claims it and releases it when done.
/// Failures are results, reported by <see cref="error"/> and <see cref="errorLog"/>.
/// </summary>
public abstract class Path
{
    private const int TagCount = 32;
    private const int LongestTrace = 1024;

    /// <summary>For requests that treat all tags alike.</summary>
    private static readonly int[] ZeroTagPenalties = new int[TagCount];

    public NiceAstarPath active = null!;

    /// <summary>Called on the main thread when the path is handed back.</summary>
    public OnPathDelegate? callback;

    /// <summary>Called right after the search, on the thread that searched.</summary>
    public OnPathDelegate? immediateCallback;

    /// <summary>The nodes of the way, the start first.</summary>
    public List<GraphNode> path = null!;

    /// <summary>The points of the way, at first one for each node.</summary>
    public List<Vector3> vectorPath = null!;

    /// <summary>Which nodes start and end may lie on.</summary>
    public NNConstraint nnConstraint;

    public Heuristic heuristic;
    public float heuristicScale = 1;

    /// <summary>The tags that the way may cross, a bit each.</summary>
    public int enabledTags = -1;

    /// <summary>The same was asked for before and failed: the program's log has the reason already.</summary>
    public bool isRepeated;

    /// <summary>Milliseconds of search.</summary>
    public float duration;

    public int searchIterations;
    public int searchedNodes;

    /// <summary>The next path in the queue that this one stands in.</summary>
    internal Path? next;
    internal bool recycled;

    protected Int3 hTarget;

    private readonly Lock stateLock = new();
    private readonly List<object> claimed = [];
    private readonly PathNNConstraint ownConstraint = PathNNConstraint.Default;
    private int[] internalTagPenalties = ZeroTagPenalties;
    private int[]? manualTagPenalties;
    private bool hasBeenReset;
    private bool releasedNotSilent;

    protected Path() => nnConstraint = ownConstraint;

    /// <summary>The scratch of the receiver that took the path; null before one has.</summary>
    protected internal PathHandler pathHandler { get; private set; } = null!;

    public PathState state { get; private set; }

    public PathCompleteState CompleteState { get; protected set; }

    /// <summary>When the path was asked for.</summary>
    public DateTime callTime { get; private set; }

    /// <summary>Identifies a path within its world; never 0.</summary>
    public ushort pathID { get; private set; }

    public string errorLog { get; private set; } = "";

    public bool error => CompleteState == PathCompleteState.Error;

    /// <summary>Extra cost of each tag. Anything but 32 values stands for none.</summary>
    public int[]? tagPenalties
    {
        get => manualTagPenalties;
        set
        {
            manualTagPenalties = value?.Length == TagCount ? value : null;
            internalTagPenalties = manualTagPenalties ?? ZeroTagPenalties;
        }
    }

    /// <summary>The search is over, whatever came of it.</summary>
    public bool IsDone() => CompleteState != PathCompleteState.NotCalculated;

    public float GetTotalLength()
    {
        if (vectorPath is null)
            return float.PositiveInfinity;
        float length = 0;
        for (int i = 1; i < vectorPath.Count; i++)
            length += Vector3.Distance(vectorPath[i - 1], vectorPath[i]);
        return length;
    }

    /// <summary>Keeps the path, and with it its lists, from being used for another request.</summary>
    public void Claim(object o)
    {
        ArgumentNullException.ThrowIfNull(o);
        if (claimed.Contains(o))
        {
            throw new InvalidOperationException(
                $"You have already claimed the path with that object ({o}). " +
                "Are you claiming the path with the same object twice?");
        }
        claimed.Add(o);
    }

    /// <summary>Gives up a claim. The last one to do so sets the path free for other requests.</summary>
    public void Release(object o)
    {
        RemoveClaim(o);
        releasedNotSilent = true;
        RecycleIfUnclaimed();
    }

    /// <summary>
    /// Gives up a claim that its owner never asked for. The path becomes free only if someone has used <see cref="Release"/>:
    /// an owner who claims nothing may still hold it.
    /// </summary>
    public void ReleaseSilent(object o)
    {
        RemoveClaim(o);
        if (releasedNotSilent)
            RecycleIfUnclaimed();
    }

    public void AdvanceState(PathState s)
    {
        lock (stateLock)
            state = s > state ? s : state;
    }

    /// <summary>The path has failed; a search in progress stops soon.</summary>
    public void Error() => CompleteState = PathCompleteState.Error;

    /// <summary>Logs why the path failed, in its own log and the program's.</summary>
    public void LogError(string msg)
    {
        Log(msg);
        if (!isRepeated && NiceAstarPath.logPathResults is not (PathLog.None or PathLog.InGame))
            DebugUtils.LogWarning(msg);
    }

    public void Log(string msg)
    {
        if (NiceAstarPath.logPathResults != PathLog.None)
            errorLog += msg;
    }

    /// <summary>Fails the path for a reason that no setting keeps quiet.</summary>
    public void ForceLogError(string msg)
    {
        Error();
        errorLog += msg;
        DebugUtils.LogError(msg);
    }

    /// <summary>Whether the way may enter the node.</summary>
    public bool CanTraverse(GraphNode node) => CanTraverse(node.Data);

    public uint GetTagPenalty(int tag) => unchecked((uint)internalTagPenalties[tag]);

    /// <summary>The cost of entering the node, on top of the step's.</summary>
    public uint GetTraversalCost(GraphNode node) => GetTraversalCost(node.Data);

    /// <summary>The estimated cost from the node to the target.</summary>
    public uint CalculateHScore(GraphNode node) => CalculateHScore(node.position);

    public void ReturnPath() => callback?.Invoke(this);

    /// <summary>A report of the search; empty where the level asks for none.</summary>
    public abstract string DebugString(PathLog logMode);

    /// <summary>Binds the path to a receiver. A path that can't be searched fails here.</summary>
    public void PrepareBase(PathHandler handler)
    {
        pathHandler = handler;
        handler.InitializeForPath(this);
        if (FindMisuse() is { } misuse)
            ForceLogError($"Exception in path {pathID}\n{misuse}");
    }

    /// <summary>Finds the nodes of start and end.</summary>
    public abstract void Prepare();

    /// <summary>The first step of the search.</summary>
    public abstract void Initialize();

    /// <summary>Searches until the path is done or, checked now and then, the time is up.</summary>
    /// <param name="targetTick">A time of <see cref="SearchClock"/>.</param>
    public abstract void CalculateStep(long targetTick);

    /// <summary>Makes the path new for a world.</summary>
    internal virtual void Reset(NiceAstarPath? astar)
    {
        active = astar ?? throw new InvalidOperationException(
            "No path-finding world found. Make sure there is one or do not create paths in Awake");
        state = PathState.Created;
        (releasedNotSilent, hasBeenReset, recycled, isRepeated) = (false, true, false, false);
        pathHandler = null!;
        callback = null;
        errorLog = "";
        CompleteState = PathCompleteState.NotCalculated;
        path = ListPool<GraphNode>.Claim();
        vectorPath = ListPool<Vector3>.Claim();
        (duration, searchIterations, searchedNodes) = (0, 0, 0);
        ownConstraint.Reset();
        nnConstraint = ownConstraint;
        next = null;
        (heuristic, heuristicScale) = (astar.heuristic, astar.heuristicScale);
        enabledTags = -1;
        tagPenalties = null;
#pragma warning disable RS0030 // Only for the log.
        callTime = DateTime.UtcNow;
#pragma warning restore RS0030
        pathID = astar.GetNextPathID();
        hTarget = Int3.zero;
    }

    /// <summary>
    /// The path goes back to its pool, and its lists to theirs. The pool outlives the world, which nothing here may keep.
    /// </summary>
    internal virtual void OnEnterPool()
    {
        recycled = true;
        ListPool<GraphNode>.Release(path);
        ListPool<Vector3>.Release(vectorPath);
        (path, vectorPath) = (null!, null!);
        (active, pathHandler, callback, immediateCallback) = (null!, null!, null, null);
    }

    internal bool CanTraverse(in NodeData node) => node.Walkable && (enabledTags >> node.Tag & 1) != 0;

    /// <summary>Unsigned and wrapping, so that negative penalties make a tag cheaper.</summary>
    internal uint GetTraversalCost(in NodeData node) => unchecked(node.penalty + GetTagPenalty(node.Tag));

    internal uint CalculateHScore(Int3 position)
    {
        Int3 way = hTarget - position;
        float estimate;
        switch (heuristic)
        {
            case Heuristic.Euclidean:
                estimate = way.costMagnitude;
                break;
            case Heuristic.Manhattan:
                estimate = Math.Abs(way.x) + Math.Abs(way.y) + Math.Abs(way.z);
                break;
            case Heuristic.DiagonalManhattan:
                int x = Math.Abs(way.x), z = Math.Abs(way.z);
                int diagonal = Math.Min(x, z);
                estimate = 14 * diagonal / 10 + (Math.Max(x, z) - diagonal) + Math.Abs(way.y);
                break;
            default:
                return 0;
        }
        return (uint)(estimate * heuristicScale);
    }

    protected abstract void Recycle();

    /// <summary>Lists the way that leads to a cell.</summary>
    protected void Trace(int last)
    {
        int count = 0;
        for (int cell = last; cell >= 0 && count <= LongestTrace; cell = pathHandler.GetParent(cell))
            count++;
        if (count > LongestTrace)
        {
            DebugUtils.LogWarning(
                "Inifinity loop? >1024 node path. " +
                "Remove this message if you really have that long paths (Path, Trace function)");
        }
        path.EnsureCapacity(count);
        vectorPath.EnsureCapacity(count);
        for (int cell = last; path.Count < count; cell = pathHandler.GetParent(cell))
            path.Add(pathHandler.GetNode(cell));
        path.Reverse();
        foreach (GraphNode node in path)
            vectorPath.Add((Vector3)node.position);
    }

    private string? FindMisuse()
    {
        if (!hasBeenReset)
        {
            return "The path has never been reset. Use pooling API or call Reset() after creating the path with the default " +
                "constructor.";
        }
        if (recycled)
            return "The path is currently in a path pool. Are you sending the path for calculation twice?";
        return state >= PathState.ReturnQueue
            ? "This path has already been processed. Do not request a path with the same path object twice."
            : null;
    }

    private void RemoveClaim(object o)
    {
        ArgumentNullException.ThrowIfNull(o);
        if (claimed.Remove(o))
            return;
        throw new InvalidOperationException(claimed.Count == 0
            ? "You are releasing a path which is not claimed at all (most likely it has been pooled already). " +
                $"Are you releasing the path with the same object ({o}) twice?"
            : $"You are releasing a path which has not been claimed with this object ({o}). " +
                "Are you releasing the path with the same object twice?");
    }

    private void RecycleIfUnclaimed()
    {
        if (claimed.Count == 0)
            Recycle();
    }
}
