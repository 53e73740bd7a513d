namespace Orvane.Util;

/// <summary>
/// Keeps objects for reuse. Each thread has pools of its own, so that battles can run side by side.
/// </summary>
public static class ObjectPool<T> where T : class, IAstarPooledObject, new()
{
    [ThreadStatic]
    private static FreeObjects? pool;

    /// <summary>The object released last, as its <see cref="IAstarPooledObject.OnEnterPool"/> left it, or a new one.</summary>
    public static T Claim()
    {
        FreeObjects free = Registered();
        if (free.InOrder.Count == 0)
            return new T();
        T taken = free.InOrder[^1];
        free.InOrder.RemoveAt(free.InOrder.Count - 1);
        free.Known.Remove(taken);
        return taken;
    }

    public static void Warmup(int count)
    {
        var objects = new T[count];
        for (int i = 0; i < count; i++)
            objects[i] = Claim();
        foreach (T obj in objects)
            Release(obj);
    }

    /// <summary>Keeps the object. One that is in the pool already is notified again, but kept once.</summary>
    public static void Release(T obj)
    {
        obj.OnEnterPool();
        FreeObjects free = Registered();
        if (free.Known.Add(obj))
            free.InOrder.Add(obj);
    }

    public static void Clear() => pool = null;

    public static int GetSize() => Registered().InOrder.Count;

    private static FreeObjects Registered()
    {
        if (pool is { } known)
            return known;
        PoolType.RegisterForThread(Clear);
        return pool = new();
    }

    private sealed class FreeObjects
    {
        public readonly List<T> InOrder = [];

        /// <summary>The same objects, to detect a second release at once.</summary>
        public readonly HashSet<T> Known = new(ReferenceEqualityComparer.Instance);
    }
}
