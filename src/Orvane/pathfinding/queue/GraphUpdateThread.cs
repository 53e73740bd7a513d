namespace Orvane;

/// <summary>
/// Does the costly steps of graph updates while the game goes on. Steps are gathered on the main thread, then handed over
/// together; until the thread is idle again, no other thread touches them.
/// </summary>
internal sealed class GraphUpdateThread
{
    private readonly Action<GUOSingle> run;
    private readonly Queue<GUOSingle> steps = [];
    private readonly AutoResetEvent wake = new(false);
    private readonly ManualResetEventSlim idle = new(true);
    private volatile bool stopped;

    public GraphUpdateThread(Action<GUOSingle> run)
    {
        this.run = run;
        new Thread(Work) { Name = "Graph Update Thread", IsBackground = true, Priority = ThreadPriority.Lowest }.Start();
    }

    public bool IsIdle => idle.IsSet;

    public bool HasSteps => steps.Count > 0;

    public void Add(GUOSingle step) => steps.Enqueue(step);

    public void HandOver()
    {
        idle.Reset();
        wake.Set();
    }

    public void WaitUntilIdle() => idle.Wait();

    /// <summary>Ends the thread once it is done with what it has.</summary>
    public void Stop()
    {
        WaitUntilIdle();
        stopped = true;
        wake.Set();
    }

    private void Work()
    {
        while (true)
        {
            wake.WaitOne();
            if (stopped)
                return;
            while (steps.TryDequeue(out GUOSingle step))
                run(step);
            idle.Set();
        }
    }
}
