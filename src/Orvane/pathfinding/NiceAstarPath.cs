using System.Globalization;
using Engine;

namespace Orvane;

/// <summary>
/// The path-finding world of a battle. Its host wakes it with the level's graph document, calls <see cref="Update"/> once a
/// frame after the battle's own step, and <see cref="OnApplicationQuit"/> at the end. Searches run on threads of their own
/// and read the graphs without locks; so graphs change only between searches, as work items. All methods but the nearest
/// node's are for the main thread.
/// </summary>
/// <remarks>
/// Where paths must come back the same each time, the host sets <see cref="threadCount"/> to none and
/// <see cref="maxFrameTime"/> to 1e9, and calls <see cref="ReturnPaths"/> without a time slice after each
/// <see cref="Update"/>: every path then arrives in the update after its request, in a fixed order.
/// </remarks>
public partial class NiceAstarPath
{
    /// <summary>How far off a node may lie from the point it is wanted for, in world units.</summary>
    public const float maxNearestNodeDistance = 4;

    public const float maxNearestNodeDistanceSqr = maxNearestNodeDistance * maxNearestNodeDistance;

    private const int TagCount = 32;

    /// <summary>The version of graph documents that this world writes.</summary>
    public static readonly Version Version = new(3, 7);

    public static PathLog logPathResults = PathLog.OnlyErrors;

    public readonly AstarData astarData;

    /// <summary>Asks graphs for the nearest suitable node at once instead of trying the one at the position first.</summary>
    public bool fullGetNearestSearch;

    /// <summary>Takes the first graph that has a node within <see cref="prioritizeGraphsLimit"/>.</summary>
    public bool prioritizeGraphs;

    public float prioritizeGraphsLimit = 1;
    public Heuristic heuristic = Heuristic.Euclidean;
    public float heuristicScale = 1;
    public ThreadCount threadCount = ThreadCount.AutomaticLowLoad;

    /// <summary>Milliseconds that a search may take before it yields.</summary>
    public float maxFrameTime = 10;

    public Action? OnAwakeSettings;

    /// <summary>Called once, the next time that path ids wrap around.</summary>
    public Action? On65KOverflow;

    /// <summary>The last report, when <see cref="logPathResults"/> keeps them for the game.</summary>
    public string? inGameDebugPath;

    /// <summary>The path whose search began last; null again once the graphs change.</summary>
    public Path? debugPath;

    private string[]? tagNames;
    private ushort nextFreePathID = 1;

    public NiceAstarPath() => astarData = new(this);

    public NavGraph?[] graphs
    {
        get => astarData.graphs;
        set => astarData.graphs = value;
    }

    public PathHandler? debugPathData => debugPath?.pathHandler;

    /// <summary>Logs unless <see cref="logPathResults"/> wants errors only, or nothing.</summary>
    public static void AstarLog(string text)
    {
        if (logPathResults is not (PathLog.None or PathLog.OnlyErrors))
            DebugUtils.Log(text);
    }

    public static void AstarLogError(string text)
    {
        if (logPathResults != PathLog.None)
            DebugUtils.LogError(text);
    }

    /// <param name="data">The level's graph document; null for a world that gets its graphs otherwise.</param>
    public void Awake(byte[]? data)
    {
        // Changes that still wait were meant for the graphs that go now.
        if (graphs.Length > 0)
            FlushWorkItems(unblockOnComplete: false, block: true);
        StopReceivers();
        FailWaitingPaths(pathQueue, "The path-finding world was set up anew");
        OnAwakeSettings?.Invoke();
        StartReceivers(CalculateThreadCount(threadCount));
        // No search runs before the first update, when the level is loaded.
        BlockUntilPathQueueBlocked();
        Initialize(data);
    }

    /// <summary>Loads the graphs; the last step of <see cref="Awake"/>.</summary>
    public void Initialize(byte[]? data)
    {
        astarData.Awake(data);
        astarData.UpdateShortcuts();
        foreach (NavGraph? graph in graphs)
            graph?.Awake();
    }

    /// <exception cref="InvalidOperationException">The world isn't set up, or was torn down.</exception>
    public void VerifyIntegrity() => _ = IsUsingMultithreading;

    public void Update()
    {
        PerformBlockingActions(false, true);
        StepSearch();
        ReturnPaths(true);
    }

    /// <summary>Ends all searches. Paths that are done still reach their owners; new ones are refused.</summary>
    public void OnDestroy()
    {
        Tell("+++ Path-finding world destroyed - cleaning up path-finding data +++");
        try
        {
            BlockUntilPathQueueBlocked();
            PerformBlockingActions(true, false);
        }
        finally
        {
            StopReceivers();
        }
        Tell("Returning Paths");
        ReturnPaths(false);
        pathReturnStack.PopAll();
        Tell("Destroying Graphs");
        astarData.OnDestroy();
        Tell("Cleaning up variables");
        ForgetListeners();
    }

    public void OnApplicationQuit()
    {
        Tell("+++ Application Quitting - Cleaning Up +++");
        OnDestroy();
    }

    /// <summary>
    /// The nearest node that meets the constraint; without one, the node at the position. Any thread may ask.
    /// </summary>
    public NNInfo GetNearest(Vector3 position) => GetNearest(position, NNConstraint.None);

    /// <inheritdoc cref="GetNearest(Vector3)"/>
    public NNInfo GetNearest(Vector3 position, NNConstraint constraint, GraphNode? hint = null)
    {
        NNInfo best = default;
        NavGraph? bestGraph = null;
        float bestDistance = float.PositiveInfinity;
        NavGraph?[] searched = graphs;
        for (int i = 0; i < searched.Length; i++)
        {
            if (searched[i] is not { } graph || !constraint.SuitableGraph(i, graph))
                continue;
            NNInfo nearest = fullGetNearestSearch
                ? graph.GetNearestForce(position, constraint)
                : graph.GetNearest(position, constraint, null);
            if (nearest.node is null)
                continue;
            float distance = Vector3.Distance(position, nearest.clampedPosition);
            bool isPreferred = prioritizeGraphs && distance < prioritizeGraphsLimit;
            if (!isPreferred && distance >= bestDistance)
                continue;
            (best, bestGraph, bestDistance) = (nearest, graph, distance);
            if (isPreferred)
                break;
        }
        if (bestGraph is null)
            return default;

        if (best.constrainedNode is not null)
            (best.node, best.clampedPosition) = (best.constrainedNode, best.constClampedPosition);
        if (!fullGetNearestSearch && !constraint.Suitable(best.node!))
        {
            NNInfo suitable = bestGraph.GetNearestForce(position, constraint);
            if (suitable.node is not null)
                best = suitable;
        }
        bool isTooFar = constraint.constrainDistance &&
            (best.clampedPosition - position).LengthSquared > maxNearestNodeDistanceSqr;
        return isTooFar || !constraint.Suitable(best.node!) ? default : best;
    }

    /// <summary>A number for a new path: 1 to 65535, then wrapping around.</summary>
    public ushort GetNextPathID()
    {
        if (nextFreePathID == 0)
        {
            nextFreePathID = 1;
            DebugUtils.Log("65K cleanup");
            Action? overflow = On65KOverflow;
            On65KOverflow = null;
            overflow?.Invoke();
        }
        return nextFreePathID++;
    }

    /// <summary>What editors call the tags.</summary>
    public string[] GetTagNames()
    {
        if (tagNames is not { Length: TagCount })
        {
            tagNames = [.. Enumerable.Range(0, TagCount).Select(tag => tag.ToString(CultureInfo.InvariantCulture))];
            tagNames[0] = "Basic Ground";
        }
        return tagNames;
    }

    public void LogPathResults(Path p)
    {
        if (logPathResults == PathLog.None || logPathResults == PathLog.OnlyErrors && (!p.error || p.isRepeated))
            return;
        string report = p.DebugString(logPathResults);
        if (logPathResults == PathLog.InGame)
            inGameDebugPath = report;
        else
            DebugUtils.Log(report);
    }

    /// <summary>For lines that only a search for a fault needs.</summary>
    private static void Tell(string text)
    {
        if (logPathResults == PathLog.Heavy)
            DebugUtils.Log(text);
    }

    private void ForgetListeners()
    {
        OnAwakeSettings = On65KOverflow = null;
        OnPathPreSearch = OnPathPostSearch = null;
        OnPreScan = OnPostScan = OnLatePostScan = OnGraphsUpdated = null;
        OnGraphPreScan = OnGraphPostScan = null;
    }
}
