namespace Orvane;

/// <summary>Finished paths on their way back to the main thread, the newest first. It does lock, for a moment.</summary>
public sealed class LockFreeStack
{
    private readonly Lock lockObj = new();
    private Path? head;

    /// <summary>
    /// Hands a path back. The receiver must not touch it afterwards: the main thread may already have reused it.
    /// </summary>
    public void Push(Path p)
    {
        lock (lockObj)
        {
            p.AdvanceState(PathState.ReturnQueue);
            p.next = head;
            head = p;
        }
    }

    /// <summary>Takes all paths, linked one to the next.</summary>
    public Path? PopAll()
    {
        lock (lockObj)
        {
            Path? all = head;
            head = null;
            return all;
        }
    }
}
