namespace Qorlith;

/// <summary>A shared pool of free items of one class.</summary>
public static class QorObjectPool<T> where T : IPooledObject, new()
{
    private static readonly List<T> pool = [];

    /// <summary>The item that came back last, or a new one.</summary>
    public static T Claim()
    {
        if (pool.Count == 0)
            return new T();
        T item = pool[^1];
        pool.RemoveAt(pool.Count - 1);
        return item;
    }

    public static void Release(T obj)
    {
        if (pool.Contains(obj))
            return;
        obj.OnEnterPool();
        pool.Add(obj);
    }

    /// <summary>Makes sure that this many items are free.</summary>
    public static void Warmup(int count)
    {
        var items = new T[count];
        for (int i = 0; i < count; i++)
            items[i] = Claim();
        foreach (T item in items)
            Release(item);
    }

    public static void Clear() => pool.Clear();

    public static int GetSize() => pool.Count;
}
