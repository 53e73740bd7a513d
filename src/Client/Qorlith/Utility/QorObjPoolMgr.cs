namespace Qorlith;

/// <summary>
/// Pools the objects that battles need over and over, one pool per name. Callers release one with
/// <see cref="Destroy(SceneObject)"/> and needn't know which pool it came from. Pools belong to a scene and are destroyed with
/// it.
/// </summary>
public class QorObjPoolMgr : QorSingletonBehaviour<QorObjPoolMgr>
{
    /// <summary>Where unused instances are parked, out of view.</summary>
    public static Vector3 InsPosValue = new(1000, 0, 1000);

    private readonly Dictionary<string, QorPoolUnit> mPools = [];

    /// <summary>The parent of unused instances.</summary>
    public SceneObject _MyTransform => Owner;

    public override bool IsAutoInit() => true;

    public override void Initialize(object? param)
    {
        Owner.Position = InsPosValue;
        base.Initialize(param);
    }

    /// <param name="pool_name">The template's own name if empty.</param>
    /// <param name="pool_count">How many are made at once.</param>
    public void NewPool(SceneObject? prefab, string pool_name, int pool_count)
    {
        if (prefab == null)
            return;
        string name = string.IsNullOrEmpty(pool_name) ? prefab.Name : pool_name;
        if (mPools.TryGetValue(name, out QorPoolUnit? known))
        {
            if (known.UnitSource != prefab)
                Log.Warning($"QorPoolUnit Warning:[Failed] Cannt Add New Pool,cause this's prefab {pool_name} is Exist!");
            return;
        }
        var pool = new QorPoolUnit(prefab, name);
        pool.Warmup(pool_count);
        mPools.Add(name, pool);
    }

    public bool IsContainPool(string pool_name) => mPools.ContainsKey(pool_name);

    public QorPoolUnit? GetPool(string name) => mPools.GetValueOrDefault(name);

    /// <summary>An instance that is ready for use; null without such a pool.</summary>
    public SceneObject? Instantiate(string name) => GetPool(name)?.GetFreeCache();

    /// <summary>A copy that no pool knows of: it is destroyed like anything else.</summary>
    public SceneObject? InstantiateNoCache(string name) => GetPool(name)?.UnitSource?.Instantiate();

    /// <summary>Releases an instance to its pool. Does nothing to an object that isn't pooled.</summary>
    public void Destroy(SceneObject? obj) => PoolOf(obj)?.Push(obj!);

    /// <summary>Destroys an instance and removes it from its pool.</summary>
    public void RealDestroy(SceneObject? obj) => PoolOf(obj)?.DestroyInsUnit(obj!);

    /// <summary>Destroys all instances of a pool, in use or not. Later ones are created afresh.</summary>
    public void ClearPool(string pool_name) => GetPool(pool_name)?.ClearPool();

    public void DeletePool(string pool_name)
    {
        if (mPools.Remove(pool_name, out QorPoolUnit? pool))
            pool.DestroyPool();
    }

    public void ClearAllObjCache()
    {
        foreach (QorPoolUnit pool in mPools.Values)
            pool.ClearPool();
    }

    public void DestroyAllObjCache()
    {
        foreach (QorPoolUnit pool in mPools.Values)
            pool.DestroyPool();
        mPools.Clear();
    }

    /// <summary>Forgets everything. The instances are destroyed with their scene.</summary>
    public void ClearPool4Destroy()
    {
        foreach (QorPoolUnit pool in mPools.Values)
            pool.ClearPool4Destroy();
        mPools.Clear();
    }

    protected override void OnDestroyed()
    {
        ClearPool4Destroy();
        base.OnDestroyed();
    }

    private QorPoolUnit? PoolOf(SceneObject? obj) => obj != null && obj.Get<QorPoolTag>() is { } tag ? GetPool(tag.PoolName) : null;
}
