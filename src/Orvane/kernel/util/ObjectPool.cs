namespace Orvane.Util;

/// <summary>
/// Keeps objects for reuse. Each thread has pools of its own, so that battles can run side by side.
/// </summary>
public static class ObjectPool<T> where T : class, IAstarPooledObject, new()
{
    [ThreadStatic]
    private static List<T>? pool;

    [ThreadStatic]
    private static HashSet<T>? pooled;

    [ThreadStatic]
    private static bool mInited;

    /// <summary>The object released last, as its <see cref="IAstarPooledObject.OnEnterPool"/> left it, or a new one.</summary>
    public static T Claim()
    {
        List<T> free = Registered();
        if (free.Count == 0)
            return new T();
        T taken = free[^1];
        free.RemoveAt(free.Count - 1);
        pooled!.Remove(taken);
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

    /// <summary>Keeps the object. One that is in the pool already is told again, but kept once.</summary>
    public static void Release(T obj)
    {
        obj.OnEnterPool();
        List<T> free = Registered();
        if (pooled!.Add(obj))
            free.Add(obj);
    }

    public static void Clear()
    {
        pool?.Clear();
        pooled?.Clear();
        mInited = false;
    }

    public static int GetSize() => Registered().Count;

    private static List<T> Registered()
    {
        if (!mInited)
        {
            pool ??= [];
            pooled ??= new(ReferenceEqualityComparer.Instance);
            PoolType.RegisterForThread(Clear);
            mInited = true;
        }
        return pool!;
    }
}
