namespace Orvane;

/// <summary>Takes paths of a world through their search, one at a time.</summary>
internal sealed class PathReceiver(NiceAstarPath astar, int index)
{
    private readonly PathHandler handler = new();
    private Path? current;

    /// <summary>The receiver's number in its world.</summary>
    public int Index => index;

    private long SliceTicks =>
        (long)Math.Min(astar.maxFrameTime * (double)TimeSpan.TicksPerMillisecond, long.MaxValue / 2);

    /// <summary>
    /// Searches path after path until the queue closes, and pauses now and then so that others get on. Each pause tells how
    /// many milliseconds a thread should leave the processor to them.
    /// </summary>
    /// <param name="canWait">Waits for paths. Otherwise there is a pause as long as there is none.</param>
    /// <exception cref="QueueTerminationException">The queue has closed.</exception>
    public IEnumerable<int> Run(ThreadControlQueue queue, bool canWait)
    {
        long targetTick = SearchClock.Now + SliceTicks;
        bool parked = false;
        while (true)
        {
            Path? p = canWait ? queue.Pop() : queue.PopNoBlock(parked);
            parked = p is null;
            if (p is null)
            {
                yield return 0;
                // Idle frames must not count against the next path.
                targetTick = SearchClock.Now + SliceTicks;
                continue;
            }
            Begin(p);
            while (!p.IsDone())
            {
                Search(p, targetTick);
                if (p.IsDone())
                    break;
                yield return 0;
                targetTick = SearchClock.Now + SliceTicks;
                if (queue.IsTerminating)
                    p.Error();
            }
            HandBack(p);
            if (SearchClock.Now > targetTick)
            {
                yield return 1;
                targetTick = SearchClock.Now + SliceTicks;
            }
        }
    }

    /// <summary>After an error: whoever waits for the path in hand learns that it failed.</summary>
    public void GiveUp(string reason)
    {
        if (current is { } p)
            astar.HandBackFailed(p, reason);
        current = null;
    }

    private void Begin(Path p)
    {
        current = p;
        p.PrepareBase(handler);
        p.AdvanceState(PathState.Processing);
        astar.OnPathPreSearch?.Invoke(p);
        // The path may have been cancelled while it waited.
        if (p.IsDone())
            return;
        long start = SearchClock.Now;
        p.Prepare();
        if (p.IsDone())
            return;
        astar.debugPath = p;
        p.Initialize();
        p.duration = SearchClock.ToMilliseconds(SearchClock.Now - start);
    }

    private static void Search(Path p, long targetTick)
    {
        long start = SearchClock.Now;
        p.CalculateStep(targetTick);
        p.searchIterations++;
        p.duration += SearchClock.ToMilliseconds(SearchClock.Now - start);
    }

    private void HandBack(Path p)
    {
        astar.LogPathResults(p);
        p.immediateCallback?.Invoke(p);
        astar.OnPathPostSearch?.Invoke(p);
        current = null;
        astar.HandBack(p);
    }
}
