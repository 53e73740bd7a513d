namespace Orvane;

// The way of a path: into the queue, through a receiver's search, and back to its owner on the main thread.
public partial class NiceAstarPath
{
    private const int ReturnedBetweenClockReads = 6;
    private const int DeepestWait = 5;

    /// <summary>Called on the searching thread before each search.</summary>
    public OnPathDelegate? OnPathPreSearch;

    /// <summary>Called on the searching thread after each search.</summary>
    public OnPathDelegate? OnPathPostSearch;

    private readonly LockFreeStack pathReturnStack = new();
    private ThreadControlQueue pathQueue = new(0);
    private PathReceiver[] receivers = [];
    private Thread[] threads = [];

    /// <summary>The search that the main thread steps when there are no threads.</summary>
    private IEnumerator<int>? threadEnumerator;

    /// <summary>Paths that wait to be handed back, the next one first.</summary>
    private Path? pathReturnPop;

    private int waitForPathDepth;

    public int NumParallelThreads => receivers.Length;

    /// <exception cref="InvalidOperationException">No search can run: the world isn't set up, or was torn down.</exception>
    public bool IsUsingMultithreading => HasWorkers || threadEnumerator is not null
        ? HasWorkers
        : throw new InvalidOperationException(
            "Not 'using threading' and not 'not using threading'... Are you sure pathfinding is set up correctly?");

    internal bool HasWorkers => threads.Length > 0;

    /// <summary>The number of threads that a setting means on a machine.</summary>
    public static int CalculateThreadCount(ThreadCount count, int processors, long megabytes)
    {
        if (count is not (ThreadCount.AutomaticLowLoad or ThreadCount.AutomaticHighLoad))
            return (int)count;
        if (megabytes <= 0)
        {
            DebugUtils.LogError(
                "Machine reporting that is has <= 0 bytes of RAM. This is definitely not true, assuming 1 GiB");
            megabytes = 1024;
        }
        if (processors < 2 || megabytes <= 512)
            return 0;
        int most = count == ThreadCount.AutomaticHighLoad ? processors : Math.Min(processors / 2, 6);
        return megabytes <= 1024 ? Math.Min(most, 2) : most;
    }

    public int CalculateThreadCount(ThreadCount count) => CalculateThreadCount(
        count, Environment.ProcessorCount, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>
    /// Has a path searched. A world without graphs, or one that was torn down, fails it at once, without calling it back.
    /// </summary>
    public void StartPath(Path p, bool pushToFront = false)
    {
        if (p.state != PathState.Created)
        {
            throw new InvalidOperationException(
                $"The path has an invalid state. Expected {PathState.Created} found {p.state}\n" +
                "Make sure you are not requesting the same path twice");
        }
        if (pathQueue.IsTerminating)
        {
            p.Error();
            p.LogError("No new paths are accepted");
            return;
        }
        if (graphs.Length == 0)
        {
            DebugUtils.LogError("There are no graphs in the scene");
            p.Error();
            p.LogError("There are no graphs in the scene");
            DebugUtils.LogError(p.errorLog);
            return;
        }
        p.Claim(this);
        p.AdvanceState(PathState.PathQueue);
        bool taken = pushToFront ? pathQueue.PushFront(p) : pathQueue.Push(p);
        if (!taken)
            HandBackFailed(p, "No new paths are accepted");
    }

    /// <summary>Hands finished paths to their owners, those that finished last first.</summary>
    /// <param name="timeSlice">Leaves the rest for the next time after about a millisecond.</param>
    public void ReturnPaths(bool timeSlice)
    {
        Append(pathReturnStack.PopAll());
        long deadline = timeSlice ? SearchClock.Now + TimeSpan.TicksPerMillisecond : long.MaxValue;
        int returned = 0;
        while (pathReturnPop is { } p)
        {
            pathReturnPop = p.next;
            p.next = null;
            p.ReturnPath();
            p.AdvanceState(PathState.Returned);
            p.ReleaseSilent(this);
            if (timeSlice && ++returned % ReturnedBetweenClockReads == 0 && SearchClock.Now >= deadline)
                return;
        }
    }

    /// <summary>Holds the game until a path has come back. Its callback has run then.</summary>
    public void WaitForPath(Path p)
    {
        if (p is null)
            throw new ArgumentNullException(nameof(p), "Path must not be null");
        if (pathQueue.IsTerminating)
            return;
        if (p.state == PathState.Created)
            throw new InvalidOperationException("The specified path has not been started yet.");
        waitForPathDepth++;
        try
        {
            if (waitForPathDepth == DeepestWait)
            {
                DebugUtils.LogError(
                    "You are calling the WaitForPath function recursively (maybe from a path callback). " +
                    "Please don't do this.");
            }
            while (p.state < PathState.ReturnQueue)
            {
                if (threadEnumerator is not null && pathQueue.IsEmpty && p.state == PathState.PathQueue)
                {
                    throw new InvalidOperationException(
                        $"Critical error. Path Queue is empty but the path state is '{p.state}'");
                }
                AdvanceReceivers();
                PerformBlockingActions(false, true);
            }
            ReturnPaths(false);
        }
        finally
        {
            waitForPathDepth--;
        }
    }

    /// <summary>A receiver is done with a path.</summary>
    internal void HandBack(Path p) => pathReturnStack.Push(p);

    /// <summary>The path will never be searched; its owner must not wait for ever.</summary>
    internal void HandBackFailed(Path p, string reason)
    {
        p.Error();
        p.Log(reason);
        HandBack(p);
    }

    private void StartReceivers(int workers)
    {
        receivers = [.. Enumerable.Range(0, Math.Max(workers, 1)).Select(index => new PathReceiver(this, index))];
        pathQueue = new(receivers.Length);
        ThreadControlQueue queue = pathQueue;
        if (workers == 0)
        {
            threadEnumerator = receivers[0].Run(queue, false).GetEnumerator();
            return;
        }
        graphUpdateThread = new(RunOffMainThread);
        threads = new Thread[workers];
        for (int i = 0; i < workers; i++)
        {
            PathReceiver receiver = receivers[i];
            Tell($"Starting pathfinding thread {i}");
            threads[i] = new(() => CalculatePathsThreaded(receiver, queue))
            {
                Name = $"Pathfinding Thread {i}",
                IsBackground = true,
            };
            threads[i].Start();
        }
    }

    /// <summary>Lets the receivers finish their paths, then ends them.</summary>
    private void StopReceivers()
    {
        BlockUntilPathQueueBlocked();
        pathQueue.TerminateReceivers();
        graphUpdateThread?.Stop();
        for (int i = 0; i < threads.Length; i++)
        {
            // A thread that is late ends by itself after its slice of search.
            if (!threads[i].Join(50))
                DebugUtils.LogWarning($"Could not terminate pathfinding thread[{i}] in 50ms, trying Thread.Abort");
        }
        (threads, receivers, graphUpdateThread, threadEnumerator) = ([], [], null, null);
    }

    /// <summary>The life of a searching thread.</summary>
    private void CalculatePathsThreaded(PathReceiver receiver, ThreadControlQueue queue)
    {
        try
        {
            foreach (int pause in receiver.Run(queue, true))
                Thread.Sleep(pause);
        }
        catch (QueueTerminationException)
        {
            if (logPathResults == PathLog.Heavy)
                DebugUtils.LogWarning($"Shutting down pathfinding thread #{receiver.Index}");
        }
        catch (Exception failure)
        {
            CloseAfter(failure, receiver, queue);
            DebugUtils.LogError("Error : This part should never be reached.");
        }
    }

    /// <summary>Moves the search of a world without threads on, wherever it is waited for.</summary>
    private void StepSearch()
    {
        try
        {
            threadEnumerator?.MoveNext();
        }
        catch (QueueTerminationException)
        {
            threadEnumerator = null;
        }
        catch (Exception failure)
        {
            threadEnumerator = null;
            CloseAfter(failure, receivers[0], pathQueue);
        }
    }

    /// <summary>While something waits for the receivers: steps the search, or gives the threads time.</summary>
    private void AdvanceReceivers()
    {
        if (threadEnumerator is not null)
            StepSearch();
        else
            Thread.Sleep(1);
    }

    /// <summary>
    /// After an error a search can't be trusted: the world takes no more paths. Those it has come back as failed.
    /// </summary>
    private void CloseAfter(Exception failure, PathReceiver receiver, ThreadControlQueue queue)
    {
        DebugUtils.LogError(failure.ToString());
        DebugUtils.LogError("Unhandled exception during pathfinding. Terminating.");
        queue.TerminateReceivers();
        receiver.GiveUp(failure.Message);
        FailWaitingPaths(queue, failure.Message);
        queue.ReceiverTerminated();
    }

    private void FailWaitingPaths(ThreadControlQueue queue, string reason)
    {
        for (Path? p = queue.TakeAll(), after; p is not null; p = after)
        {
            after = p.next;
            HandBackFailed(p, reason);
        }
    }

    private void Append(Path? finished)
    {
        if (pathReturnPop is null)
        {
            pathReturnPop = finished;
            return;
        }
        Path last = pathReturnPop;
        while (last.next is { } next)
            last = next;
        last.next = finished;
    }
}
