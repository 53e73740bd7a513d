namespace Orvane;

/// <summary>Keeps free paths of a type, for all worlds and battles. Any thread may take and give back.</summary>
public static class PathPool<T> where T : Path, new()
{
    private static readonly Lock poolLock = new();
    private static readonly Stack<T> pool = [];
    private static int totalCreated;

    /// <summary>A path that is new to the world, whoever used it before.</summary>
    public static T GetPath(NiceAstarPath astar)
    {
        lock (poolLock)
        {
            if (!pool.TryPop(out T? path))
            {
                path = new();
                totalCreated++;
            }
            path.Reset(astar);
            return path;
        }
    }

    public static void Recycle(T path)
    {
        lock (poolLock)
        {
            path.OnEnterPool();
            pool.Push(path);
        }
    }

    public static int GetTotalCreated()
    {
        lock (poolLock)
            return totalCreated;
    }

    public static int GetSize()
    {
        lock (poolLock)
            return pool.Count;
    }
}
