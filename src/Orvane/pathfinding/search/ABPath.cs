/*
 * Searches for a way between two points, in slices that can be spread over several calls. After
 * PrepareBase has bound a handler, Prepare moves both points onto nodes, Initialize opens the
 * start, and CalculateStep expands open cells until IsDone. Between calls the search lives in the
 * handler's records and heap and in two slots kept here, so one search must stay with one handler.
 * Every successful end goes through Complete, which traces the nodes back from a slot; Fail
 * records a reason instead.
 */
using System.Globalization;
using System.Text;
using Engine;

namespace Orvane;

/// <summary>A way from one point to another.</summary>
public class ABPath : Path
{
    /// <summary>
    /// CalculateStep compares with "greater than" before it counts, so the first reading in a call
    /// comes in iteration 502 and later ones every 501.
    /// </summary>
    private const int StepsBetweenClockReads = 500;
    private const int MostNodes = 1_000_000;

    public GraphNode? startNode;
    public GraphNode? endNode;

    /// <summary>The points as asked for.</summary>
    public Vector3 originalStartPoint;
    public Vector3 originalEndPoint;

    /// <summary>The points moved onto start and end node.</summary>
    public Vector3 startPoint;
    public Vector3 endPoint;

    /// <summary>When the target can't be reached, leads as near to it as one can get instead of failing.</summary>
    public bool calculatePartial;

    // Slots of the handler.
    private int currentR;
    /// <summary>
    /// The expanded cell with the lowest estimate so far, beginning with the start. Only read when
    /// calculatePartial is set.
    /// </summary>
    private int partialBestTarget;

    public Int3 startIntPoint => (Int3)startPoint;

    public static ABPath Construct(Vector3 start, Vector3 end, NiceAstarPath astar, OnPathDelegate? callback)
    {
        ABPath path = PathPool<ABPath>.GetPath(astar);
        // Set after the path is taken from the pool, because Reset clears the callback.
        path.callback = callback;
        path.UpdateStartEnd(start, end);
        return path;
    }

    public override void Prepare()
    {
        // Tags are read here, so a change to enabledTags after this no longer affects which nodes
        // are chosen, only which ones the search crosses.
        nnConstraint.tags = enabledTags;
        NNInfo start = active.GetNearest(startPoint, nnConstraint);
        (nnConstraint as PathNNConstraint)?.SetStart(start.node);
        (startNode, startPoint) = (start.node, start.clampedPosition);

        // Looked up after SetStart, so that the constraint knows the start node when it judges
        // candidates for the end.
        NNInfo end = active.GetNearest(endPoint, nnConstraint);
        (endNode, endPoint) = (end.node, end.clampedPosition);
        // Estimates aim at the moved end point, not at the one asked for.
        hTarget = (Int3)endPoint;

        if (FindObstacle() is { } obstacle)
            Fail(obstacle);
    }

    public override void Initialize()
    {
        // Needs a Prepare that found no obstacle, or the start may be null. Begin also lists the
        // grids that SlotOf goes through, so it must come before any slot is looked up.
        int start = pathHandler.Begin((GridNode)startNode!);
        partialBestTarget = start;
        if (startNode == endNode)
        {
            Complete(PathCompleteState.Complete, start);
            return;
        }
        // Puts the neighbours into the heap, not the start itself. If none can be entered, the
        // heap stays empty and TakeNext ends the search at once.
        pathHandler.Open(start);
        searchedNodes++;
        TakeNext("No open points, the start node didn't open any nodes");
    }

    public override void CalculateStep(long targetTick)
    {
        // The slot is -1 if the end's grid has left the world. No cell matches that, so the search
        // then runs until the heap is empty.
        int counter = 0, end = pathHandler.SlotOf((GridNode)endNode!);
        while (!IsDone())
        {
            searchedNodes++;
            // Tested when the cell is taken from the heap, not when it is first reached, since a
            // cheaper way to it may turn up in between.
            if (currentR == end)
            {
                Complete(PathCompleteState.Complete, currentR);
                return;
            }
            // Equal estimates keep the earlier cell. With Heuristic.None all are 0, so the start
            // stays the best.
            if (calculatePartial && pathHandler.GetH(currentR) < pathHandler.GetH(partialBestTarget))
                partialBestTarget = currentR;
            pathHandler.Open(currentR);
            if (!TakeNext("Searched whole area but could not find target"))
                return;
            if (counter > StepsBetweenClockReads)
            {
                // currentR has already left the heap but isn't expanded yet; the next call begins
                // with it.
                if (SearchClock.Now >= targetTick)
                    return;
                counter = 0;
                if (searchedNodes > MostNodes)
                    throw new InvalidOperationException("Probable infinite loop. Over 1,000,000 nodes searched");
            }
            counter++;
        }
    }

    public override string DebugString(PathLog logMode)
    {
        if (logMode == PathLog.None || logMode == PathLog.OnlyErrors && !error)
            return "";
        bool heavy = logMode == PathLog.Heavy;
        var text = new StringBuilder();
        text.Append(error ? "Path Failed : " : "Path Completed : ");
        text.Append("Computation Time ").Append(duration.ToString(heavy ? "0.000" : "0.00", CultureInfo.InvariantCulture));
        text.Append(CultureInfo.InvariantCulture, $" ms Searched Nodes {searchedNodes}");
        if (error)
        {
            text.Append("\nError: ").Append(errorLog);
        }
        else
        {
            text.Append(" Path Length ").Append(path?.Count.ToString(CultureInfo.InvariantCulture) ?? "Null");
            if (heavy)
                AppendNodes(text);
        }
        if (heavy && !active.HasWorkers)
            text.Append("\nCallback references ").Append(callback?.Target?.GetType().FullName ?? "NULL").Append('\n');
        return text.Append("\nPath Number ").Append(pathID).ToString();
    }

    internal override void Reset(NiceAstarPath? astar)
    {
        base.Reset(astar);
        (startNode, endNode) = (null, null);
        (originalStartPoint, originalEndPoint) = (Vector3.Zero, Vector3.Zero);
        (startPoint, endPoint) = (Vector3.Zero, Vector3.Zero);
        calculatePartial = false;
        (currentR, partialBestTarget) = (0, 0);
    }

    internal override void OnEnterPool()
    {
        base.OnEnterPool();
        (startNode, endNode) = (null, null);
    }

    protected override void Recycle() => PathPool<ABPath>.Recycle(this);

    private void UpdateStartEnd(Vector3 start, Vector3 end)
    {
        (originalStartPoint, startPoint) = (start, start);
        (originalEndPoint, endPoint) = (end, end);
        hTarget = (Int3)end;
    }

    /// <summary>
    /// The null cases come first because the later ones read the nodes. Comparing areas spares a
    /// search through everything reachable from the start. These reasons fail the path even with
    /// calculatePartial, which only counts once the heap runs empty.
    /// </summary>
    private string? FindObstacle() => (startNode, endNode) switch
    {
        (null, null) => "Couldn't find close nodes to the start point or the end point",
        (null, _) => "Couldn't find a close node to the start point",
        (_, null) => "Couldn't find a close node to the end point",
        _ when !startNode.Walkable => "The node closest to the start point is not walkable",
        _ when !endNode.Walkable => "The node closest to the end point is not walkable",
        _ when startNode.Area != endNode.Area =>
            $"There is no valid path to the target (start area: {startNode.Area}, target area: {endNode.Area})",
        _ => null,
    };

    /// <summary>Goes on with the best open node; without one the search ends, and that is why it failed.</summary>
    private bool TakeNext(string failure)
    {
        currentR = pathHandler.PopNode();
        if (currentR >= 0)
            return true;
        if (calculatePartial)
            Complete(PathCompleteState.Partial, partialBestTarget);
        else
            Fail(failure);
        return false;
    }

    private void Complete(PathCompleteState result, int last)
    {
        // Fills the lists before the state changes, so that IsDone doesn't report success while
        // they are still incomplete.
        Trace(last);
        // A requester may have cancelled the path meanwhile.
        if (!error)
            CompleteState = result;
    }

    private void Fail(string reason)
    {
        // Sets the state apart from the message, as LogError may keep the reason out of the logs,
        // depending on the settings.
        Error();
        LogError(reason);
    }

    private void AppendNodes(StringBuilder text)
    {
        text.Append("\nSearch Iterations ").Append(searchIterations);
        if (endNode is GridNode cell && pathHandler.SlotOf(cell) is >= 0 and var slot)
        {
            // H needn't be 0 here: it is measured from the node's own position to the moved end
            // point.
            uint g = pathHandler.GetG(slot), h = pathHandler.GetH(slot);
            text.Append(CultureInfo.InvariantCulture, $"\nEnd Node\n\tG: {g}\n\tH: {h}\n\tF: {g + h}");
            text.Append(CultureInfo.InvariantCulture, $"\n\tPoint: {endPoint}\n\tGraph: {cell.GraphIndex}");
        }
        text.Append(CultureInfo.InvariantCulture, $"\nStart Node\n\tPoint: {startPoint}\n\tGraph: ");
        text.Append(startNode?.GraphIndex.ToString(CultureInfo.InvariantCulture) ?? "< null startNode >");
    }
}
