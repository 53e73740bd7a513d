namespace Orvane.Util;

/// <summary>
/// Knows every pool in use, so that a battle's end empties them all. Object pools belong to the thread that runs the
/// battle; list pools are shared with the searching threads.
/// </summary>
public static class PoolType
{
    private static readonly Lock sharedLock = new();
    private static readonly List<AllClearCallback> shared = [];

    [ThreadStatic]
    private static List<AllClearCallback>? ownedByThread;

    public delegate void AllClearCallback();

    /// <summary>What the next <see cref="ClearAllPool"/> on this thread will call, in order.</summary>
    public static IReadOnlyList<AllClearCallback> OnAllClear
    {
        get
        {
            lock (sharedLock)
                return [.. ownedByThread ?? [], .. shared];
        }
    }

    public static void ClearAllPool()
    {
        // A pool that is used meanwhile registers again: no callback may be lost between the copy and the emptying.
        IReadOnlyList<AllClearCallback> callbacks;
        lock (sharedLock)
        {
            callbacks = OnAllClear;
            shared.Clear();
        }
        ownedByThread?.Clear();
        foreach (AllClearCallback clear in callbacks)
            clear();
    }

    internal static void RegisterShared(AllClearCallback clear)
    {
        lock (sharedLock)
            shared.Add(clear);
    }

    internal static void RegisterForThread(AllClearCallback clear) => (ownedByThread ??= []).Add(clear);
}
