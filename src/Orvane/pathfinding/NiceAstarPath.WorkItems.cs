using System.Collections;
using Engine;

namespace Orvane;

// Changes of the graphs. They wait until all receivers are parked; meanwhile the queue gives out no paths.
public partial class NiceAstarPath
{
    /// <summary>Called after a batch of graph updates is done.</summary>
    public Action<NiceAstarPath>? OnGraphsUpdated;

    private readonly Queue<AstarWorkItem> workItems = [];
    private readonly Queue<GraphUpdateObject> graphUpdateQueue = [];
    private readonly Queue<GUOSingle> graphUpdateQueueRegular = [];
    private readonly Lock safeUpdateLock = new();
    private Action? OnThreadSafeCallback;
    private GraphUpdateThread? graphUpdateThread;

    /// <summary>Work items are waiting, and the queue is blocked for them.</summary>
    private bool workItemsQueued;

    /// <summary>The first work item has begun.</summary>
    private bool workItemBegun;

    private bool processingWorkItems;
    private bool queuedWorkItemFloodFill;

    /// <summary>A work item that will take all waiting graph updates is queued.</summary>
    private bool isRegisteredForUpdate;

    /// <summary>The current batch of updates went to the graph-update thread, and so holds searches up for frames.</summary>
    private bool isBatchHandedOver;

    /// <summary>How many work items are done. As long as there are no more, a search that failed would fail again.</summary>
    public int WorkItemCount { get; private set; }

    public bool IsAnyGraphUpdatesQueued => graphUpdateQueue.Count > 0;

    /// <summary>Queues a change of the graphs for the next moment when no search is running.</summary>
    public void AddWorkItem(AstarWorkItem itm)
    {
        workItems.Enqueue(itm);
        if (workItemsQueued)
            return;
        workItemsQueued = true;
        if (!isScanning)
            pathQueue.Block();
    }

    /// <summary>What may only happen while all receivers are parked; does nothing as long as one isn't.</summary>
    /// <param name="force">Work items must finish now.</param>
    /// <param name="unblockOnComplete">Searches go on as soon as no work item is left.</param>
    public void PerformBlockingActions(bool force, bool unblockOnComplete)
    {
        // Searches may have had their turn between two batches.
        if (workItemsQueued)
            pathQueue.Block();
        if (!pathQueue.AllReceiversBlocked)
            return;
        // Owners get their paths before the ground under them can change.
        ReturnPaths(false);
        RunThreadSafeCallbacks();
        if (!RunWorkItems(force, mayPause: unblockOnComplete && !force))
            return;
        workItemsQueued = workItems.Count > 0;
        if (unblockOnComplete)
            pathQueue.Unblock();
    }

    /// <summary>Runs the work items if it is safe to; the queue stays blocked.</summary>
    /// <returns>0 while a receiver isn't parked, 1 while an item is in progress, 2 when all are done.</returns>
    public int ProcessWorkItems(bool force)
    {
        if (!pathQueue.AllReceiversBlocked)
            return 0;
        return RunWorkItems(force, mayPause: false) ? 2 : 1;
    }

    /// <summary>Blocks the queue and waits for the receivers, each of which finishes the path that it has.</summary>
    public void BlockUntilPathQueueBlocked()
    {
        pathQueue.Block();
        while (!pathQueue.AllReceiversBlocked)
            AdvanceReceivers();
    }

    public void FlushWorkItems(bool unblockOnComplete = true, bool block = false)
    {
        BlockUntilPathQueueBlocked();
        PerformBlockingActions(block, unblockOnComplete);
    }

    /// <summary>Runs an action while no search is running: at once if that is now. Any thread may call it.</summary>
    public void RegisterSafeUpdate(Action? callback)
    {
        if (callback is null || pathQueue.RunIfAllBlocked(callback))
            return;
        lock (safeUpdateLock)
            OnThreadSafeCallback += callback;
        pathQueue.Block();
    }

    public void FlushThreadSafeCallbacks()
    {
        if (OnThreadSafeCallback is not null)
            FlushWorkItems();
    }

    /// <summary>Has the receivers park; the next update in which all of them are lets them go on.</summary>
    public void InterruptPathfinding() => pathQueue.Block();

    /// <summary>Has all graphs changed that the object suits. Changes of one frame are made together.</summary>
    public void UpdateGraphs(GraphUpdateObject ob)
    {
        graphUpdateQueue.Enqueue(ob);
        QueueGraphUpdates();
    }

    public void UpdateGraphs(BoundingBox bounds) => UpdateGraphs(new GraphUpdateObject(bounds));

    /// <summary>A delay needs a routine, and a world runs none: logs an error and changes nothing.</summary>
    public void UpdateGraphs(GraphUpdateObject ob, float t) => RefuseRoutine();

    /// <inheritdoc cref="UpdateGraphs(GraphUpdateObject, float)"/>
    public void UpdateGraphs(BoundingBox bounds, float t) => RefuseRoutine();

    /// <summary>A world runs no routines: logs an error.</summary>
    public void StartCoroutine(IEnumerator routine) => RefuseRoutine();

    /// <summary>Queues the work item that takes all waiting changes, unless it is queued already.</summary>
    public void QueueGraphUpdates()
    {
        if (isRegisteredForUpdate)
            return;
        isRegisteredForUpdate = true;
        AddWorkItem(new(QueueGraphUpdatesInternal, ProcessGraphUpdates));
    }

    /// <summary>Makes all waiting changes now.</summary>
    public void FlushGraphUpdates()
    {
        if (!IsAnyGraphUpdatesQueued)
            return;
        QueueGraphUpdates();
        FlushWorkItems(true, true);
    }

    /// <summary>Has the regions numbered again once the work items are done, in one of which this must be called.</summary>
    public void QueueWorkItemFloodFill()
    {
        if (!pathQueue.AllReceiversBlocked)
        {
            throw new InvalidOperationException(
                "You are calling QueueWorkItemFloodFill from outside a WorkItem. This might cause unexpected behaviour.");
        }
        queuedWorkItemFloodFill = true;
    }

    /// <summary>Numbers the regions now if that was asked for.</summary>
    public void EnsureValidFloodFill()
    {
        if (queuedWorkItemFloodFill)
            FloodFill();
    }

    private static void RefuseRoutine() => DebugUtils.LogError("Do not Use StartCoroutine");

    private void RunThreadSafeCallbacks()
    {
        Action? waiting;
        lock (safeUpdateLock)
        {
            waiting = OnThreadSafeCallback;
            OnThreadSafeCallback = null;
        }
        waiting?.Invoke();
    }

    /// <summary>
    /// Runs the work items in order; true when searches may go on. One that fails is dropped, and the others go on next time.
    /// </summary>
    /// <param name="mayPause">
    /// Stops after a batch of updates that took frames, if paths wait. With an update in every frame the next batch is always
    /// there by then, and no path would ever be searched.
    /// </param>
    private bool RunWorkItems(bool force, bool mayPause)
    {
        if (processingWorkItems)
        {
            throw new InvalidOperationException(
                "Processing work items recursively. Please do not wait for other work items to be completed inside work " +
                "items. If you think this is not caused by any of your scripts, this might be a bug.");
        }
        processingWorkItems = true;
        try
        {
            while (workItems.TryPeek(out AstarWorkItem item))
            {
                if (!RunWorkItem(item, force))
                    return false;
                bool pause = mayPause && isBatchHandedOver && !pathQueue.IsEmpty;
                isBatchHandedOver = false;
                if (pause)
                    break;
            }
            EnsureValidFloodFill();
            return true;
        }
        finally
        {
            processingWorkItems = false;
        }
    }

    private bool RunWorkItem(AstarWorkItem item, bool force)
    {
        bool isOver = true;
        try
        {
            if (!workItemBegun)
            {
                workItemBegun = true;
                item.init?.Invoke();
            }
            isOver = item.update?.Invoke(force) ?? true;
        }
        finally
        {
            if (isOver)
            {
                workItems.Dequeue();
                workItemBegun = false;
                WorkItemCount++;
            }
        }
        if (!isOver && force)
        {
            DebugUtils.LogError(
                "Misbehaving WorkItem. 'force'=true but the work item did not complete.\n" +
                "If force=true is passed to a WorkItem it should always return true.");
        }
        return isOver;
    }

    /// <summary>Splits the waiting changes into steps: one for each graph, and one flood fill for all, at the end.</summary>
    private void QueueGraphUpdatesInternal()
    {
        isRegisteredForUpdate = false;
        bool anyRequiresFloodFill = false;
        while (graphUpdateQueue.TryDequeue(out GraphUpdateObject? ob))
        {
            anyRequiresFloodFill |= ob.requiresFloodFill;
            foreach (NavGraph graph in astarData.GetUpdateableGraphs())
            {
                if (ob.nnConstraint?.SuitableGraph(astarData.GetGraphIndex(graph), graph) != false)
                    graphUpdateQueueRegular.Enqueue(new(GraphUpdateOrder.GraphUpdate, (IUpdatableGraph)graph, ob));
            }
        }
        if (anyRequiresFloodFill)
            graphUpdateQueueRegular.Enqueue(new(GraphUpdateOrder.FloodFill));
        debugPath = null;
    }

    /// <summary>
    /// Runs the steps in order. What needn't run here goes to the graph-update thread; while it works, the update isn't done
    /// and is asked again in the next frame.
    /// </summary>
    private bool ProcessGraphUpdates(bool force)
    {
        GraphUpdateThread? thread = graphUpdateThread;
        if (force)
            thread?.WaitUntilIdle();
        else if (thread is { IsIdle: false })
            return false;

        while (graphUpdateQueueRegular.TryPeek(out GUOSingle step))
        {
            int mode = step.order == GraphUpdateOrder.FloodFill ? 1 : step.graph!.CanUpdateAsync(step.obj!);
            bool runsHere = force || thread is null || mode == 0;
            if (thread is { HasSteps: true } && (runsHere || mode == 2))
                break;
            graphUpdateQueueRegular.Dequeue();
            if (mode == 2)
                RunGraphUpdate(step, true, "Error while initializing GraphUpdates\n");
            if (runsHere)
                RunGraphUpdate(step, false, "Error while updating graphs\n");
            else
                thread!.Add(step);
        }
        if (thread is { HasSteps: true })
        {
            thread.HandOver();
            isBatchHandedOver = true;
            return false;
        }
        OnGraphsUpdated?.Invoke(this);
        return true;
    }

    private void RunOffMainThread(GUOSingle step) => RunGraphUpdate(step, false, "Exception while updating graphs:\n");

    /// <summary>A step that fails costs no more than itself: searches must go on.</summary>
    private void RunGraphUpdate(GUOSingle step, bool isInit, string failureText)
    {
        try
        {
            if (step.order == GraphUpdateOrder.FloodFill)
                FloodFill();
            else if (isInit)
                step.graph!.UpdateAreaInit(step.obj!);
            else
                step.graph!.UpdateArea(step.obj!);
        }
        catch (Exception failure)
        {
            DebugUtils.LogError(failureText + failure);
        }
    }
}
