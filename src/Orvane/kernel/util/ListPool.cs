namespace Orvane.Util;

/// <summary>Keeps empty lists for reuse. Any thread may claim and release.</summary>
public static class ListPool<T>
{
    private const int MaxCapacitySearchLength = 8;

    private static readonly Lock poolLock = new();
    private static readonly List<List<T>> pool = [];
    private static readonly HashSet<List<T>> pooled = new(ReferenceEqualityComparer.Instance);
    private static bool mInited;

    public static List<T> Claim()
    {
        lock (poolLock)
        {
            Register();
            return pool.Count == 0 ? [] : Take(pool.Count - 1);
        }
    }

    /// <summary>A list with room for at least so many; the last few released are looked at for one.</summary>
    public static List<T> Claim(int capacity)
    {
        lock (poolLock)
        {
            Register();
            if (pool.Count == 0)
                return new List<T>(capacity);
            int lowest = Math.Max(0, pool.Count - MaxCapacitySearchLength);
            for (int i = pool.Count - 1; i >= lowest; i--)
            {
                if (pool[i].Capacity >= capacity)
                    return Take(i);
            }
            // None is large enough: the oldest one seen grows, and the newest moves to its place.
            List<T> grown = pool[lowest];
            pool[lowest] = pool[^1];
            pool.RemoveAt(pool.Count - 1);
            pooled.Remove(grown);
            grown.Capacity = capacity;
            return grown;
        }
    }

    public static void Warmup(int count, int size)
    {
        var lists = new List<T>[count];
        for (int i = 0; i < count; i++)
            lists[i] = Claim(size);
        foreach (List<T> list in lists)
            Release(list);
    }

    /// <summary>Empties the list and keeps it; a second release of the same one is ignored.</summary>
    public static void Release(List<T> list)
    {
        list.Clear();
        lock (poolLock)
        {
            Register();
            if (pooled.Add(list))
                pool.Add(list);
        }
    }

    public static void Clear()
    {
        lock (poolLock)
        {
            pool.Clear();
            pooled.Clear();
            mInited = false;
        }
    }

    public static int GetSize()
    {
        lock (poolLock)
        {
            Register();
            return pool.Count;
        }
    }

    private static List<T> Take(int index)
    {
        List<T> list = pool[index];
        pool.RemoveAt(index);
        pooled.Remove(list);
        return list;
    }

    private static void Register()
    {
        if (mInited)
            return;
        PoolType.RegisterShared(Clear);
        mInited = true;
    }
}
