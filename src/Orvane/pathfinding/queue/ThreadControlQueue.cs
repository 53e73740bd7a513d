namespace Orvane;

/// <summary>
/// Paths waiting for a receiver. The queue also makes changes of the graphs safe: once it is blocked and all receivers are
/// parked, no thread reads a graph until it is unblocked.
/// </summary>
public sealed class ThreadControlQueue(int numReceivers)
{
    private readonly object lockObj = new();
    private Path? head;
    private Path? tail;
    private bool blocked;
    private volatile bool terminate;

    /// <summary>Receivers that wait here, were sent away with nothing, or have ended.</summary>
    private int blockedReceivers;

    public bool IsEmpty => head is null;

    /// <summary>The queue takes and gives no more paths.</summary>
    public bool IsTerminating => terminate;

    public bool AllReceiversBlocked
    {
        get
        {
            lock (lockObj)
                return blocked && blockedReceivers == numReceivers;
        }
    }

    /// <summary>Receivers finish their path and get no other until <see cref="Unblock"/>.</summary>
    public void Block()
    {
        lock (lockObj)
            blocked = true;
    }

    public void Unblock()
    {
        lock (lockObj)
        {
            blocked = false;
            Monitor.PulseAll(lockObj);
        }
    }

    /// <summary>Runs something while all receivers are parked and stay so; false, and nothing run, when they aren't.</summary>
    public bool RunIfAllBlocked(Action action)
    {
        lock (lockObj)
        {
            if (!AllReceiversBlocked)
                return false;
            action();
            return true;
        }
    }

    /// <summary>Adds a path at the end; false when the queue has closed.</summary>
    public bool Push(Path p)
    {
        lock (lockObj)
        {
            if (terminate)
                return false;
            if (head is null)
                head = p;
            else
                tail!.next = p;
            tail = p;
            WakeOne();
            return true;
        }
    }

    /// <summary>Adds a path before all others; false when the queue has closed.</summary>
    public bool PushFront(Path p)
    {
        lock (lockObj)
        {
            if (terminate)
                return false;
            p.next = head;
            head = p;
            tail ??= p;
            WakeOne();
            return true;
        }
    }

    /// <summary>The first path; waits for one, and while the queue is blocked.</summary>
    /// <exception cref="QueueTerminationException">The queue has closed.</exception>
    public Path Pop()
    {
        lock (lockObj)
        {
            if (terminate || blocked || head is null)
            {
                Park();
                while (!terminate && (blocked || head is null))
                    Monitor.Wait(lockObj);
                // Whoever ends here stays counted: it will never search again.
                if (terminate)
                    throw new QueueTerminationException();
                blockedReceivers--;
            }
            return Take();
        }
    }

    /// <summary>The first path, or null when there is none to be had now.</summary>
    /// <param name="blockedBefore">The receiver got null the last time, and so is counted as parked already.</param>
    /// <exception cref="QueueTerminationException">The queue has closed.</exception>
    public Path? PopNoBlock(bool blockedBefore)
    {
        lock (lockObj)
        {
            if (terminate || blocked || head is null)
            {
                if (!blockedBefore)
                    Park();
                return terminate ? throw new QueueTerminationException() : null;
            }
            if (blockedBefore)
                blockedReceivers--;
            return Take();
        }
    }

    /// <summary>Closes the queue for good: receivers end as soon as they ask for a path.</summary>
    public void TerminateReceivers()
    {
        lock (lockObj)
        {
            terminate = true;
            Monitor.PulseAll(lockObj);
        }
    }

    /// <summary>A receiver has ended in the middle of a path.</summary>
    public void ReceiverTerminated()
    {
        lock (lockObj)
            Park();
    }

    /// <summary>Takes all paths out, linked one to the next.</summary>
    public Path? TakeAll()
    {
        lock (lockObj)
        {
            Path? all = head;
            head = tail = null;
            return all;
        }
    }

    private void Park()
    {
        if (blockedReceivers == numReceivers)
        {
            throw new InvalidOperationException(
                $"More receivers are blocked than specified in constructor ({blockedReceivers + 1} > {numReceivers})");
        }
        blockedReceivers++;
    }

    private void WakeOne()
    {
        if (!blocked)
            Monitor.Pulse(lockObj);
    }

    private Path Take()
    {
        Path p = head!;
        head = p.next;
        if (head is null)
            tail = null;
        p.next = null;
        return p;
    }
}
