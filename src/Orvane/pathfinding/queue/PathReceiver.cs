namespace Orvane;

/// <summary>Takes paths of a world through their search, one at a time: on a thread of its own, or in steps.</summary>
internal sealed class PathReceiver(NiceAstarPath astar, int index)
{
    private Path? current;

    /// <summary>The receiver's number in its world.</summary>
    public int Index => index;

    /// <summary>What the receiver knows of the world's nodes; no other one touches it.</summary>
    public PathHandler Handler { get; } = new();

    /// <summary>Finds start and end. What can't be searched is done after this.</summary>
    public void Begin(Path p)
    {
        current = p;
        p.PrepareBase(Handler);
        p.AdvanceState(PathState.Processing);
        astar.OnPathPreSearch?.Invoke(p);
        // The path may have been cancelled while it waited.
        if (p.IsDone())
            return;
        long start = SearchClock.Now;
        p.Prepare();
        if (p.IsDone())
            return;
        p.Initialize();
        p.duration = SearchClock.ToMilliseconds(SearchClock.Now - start);
    }

    /// <summary>Searches until the path is done or the time is up.</summary>
    public void Search(Path p, long targetTick)
    {
        long start = SearchClock.Now;
        p.CalculateStep(targetTick);
        p.searchIterations++;
        p.duration += SearchClock.ToMilliseconds(SearchClock.Now - start);
    }

    public void HandBack(Path p)
    {
        astar.LogPathResults(p);
        p.immediateCallback?.Invoke(p);
        astar.OnPathPostSearch?.Invoke(p);
        current = null;
        astar.HandBack(p);
    }

    /// <summary>After an error: whoever waits for the path in hand learns that it failed.</summary>
    public void GiveUp()
    {
        if (current is not { } p)
            return;
        current = null;
        astar.HandBackFailed(p);
    }
}
