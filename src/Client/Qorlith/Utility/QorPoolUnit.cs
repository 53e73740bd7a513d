/*
 * Hands out copies of one template and takes them back for reuse. GetFreeCache claims the first
 * parked record or, when all are in use, has AddInsUnit copy the template; Push finds the record
 * again and parks its object. A record stays in the list throughout, and its Activated flag alone
 * tells use from waiting. ClearPool keeps the template so that the pool can refill, while
 * DestroyPool and ClearPool4Destroy drop it, after which no copies can be made until SetUnitSource
 * supplies another.
 */
namespace Qorlith;

/// <summary>A template and all its instances: those in use, and the free ones parked under the manager's object.</summary>
public class QorPoolUnit
{
    private readonly List<QorInsUnit> mCaches = [];
    /// <summary>
    /// Written on each copy as its QorPoolTag. The manager looks the pool up by that name, so it
    /// must equal the key under which the pool is registered.
    /// </summary>
    private readonly string mTag;
    private SceneObject? mSource;

    public QorPoolUnit(SceneObject? source, string pool_name) => (mSource, mTag) = (source, pool_name);

    public QorPoolUnit(string pool_name) : this(null, pool_name)
    {
    }

    public SceneObject? UnitSource => mSource;
    public bool IsValid => mSource != null;
    public int CacheCount => mCaches.Count;
    public string PoolTag => mTag;

    private static SceneObject Home => QorObjPoolMgr.Instance._MyTransform;

    public static void Binding(SceneObject target, SceneObject bind_node)
    {
        // Switched off before it moves, so that it isn't active under the parking object.
        target.Active = false;
        target.SetParent(bind_node, keepWorldTransform: false);
        ResetTransform(target);
    }

    public static void ResetTransform(SceneObject trf) =>
        (trf.LocalPosition, trf.LocalRotation, trf.LocalScale) = (default, Quaternion.Identity, Vector3.One);

    /// <summary>
    /// Affects later copies; instances already in the list remain copies of the former template.
    /// </summary>
    public void SetUnitSource(SceneObject? source) => mSource = source;

    /// <summary>A free instance, or a new one: active, and without a parent.</summary>
    public SceneObject? GetFreeCache()
    {
        SceneObject? free = TakeWaiting(out bool isKnown);
        // Tests the flag rather than the object: a claimed record that yields null leads to the
        // error below, not to a new copy.
        if (!isKnown)
            free = AddInsUnit(true);
        if (free == null)
        {
            Log.Error($"QorPoolUnit {mSource?.Name}  spawn failed !!!!");
            return null;
        }
        // Leaves the parking object before it is switched on. The reset then clears whatever
        // position, rotation and scale it has.
        free.SetParent(null, keepWorldTransform: false);
        free.Active = true;
        ResetTransform(free);
        return free;
    }

    public SceneObject? Pop() => GetFreeCache();

    /// <param name="active">Whether it is used at once, or parked.</param>
    public SceneObject? AddInsUnit(bool active)
    {
        // Without a template nothing is recorded, and GetFreeCache reports the failure.
        if (mSource == null)
            return null;
        SceneObject copy = mSource.Instantiate();
        copy.Add<QorPoolTag>().PoolName = mTag;
        var unit = new QorInsUnit();
        unit.init(copy, active, Home, manual: false);
        _AddCaches(unit);
        return copy;
    }

    /// <summary>Creates instances ahead of their use.</summary>
    public void Warmup(int count)
    {
        // Adds to the instances already there instead of topping them up to the count; zero or
        // less adds none.
        for (int i = 0; i < count; i++)
            AddInsUnit(false);
    }

    public void _AddCaches(QorInsUnit? unit)
    {
        if (unit is not null)
            mCaches.Add(unit);
    }

    /// <returns>False when it isn't this pool's, or waits already.</returns>
    public bool Push(SceneObject target)
    {
        // The pattern rejects both an unknown object and a parked one, so a second release changes
        // nothing.
        if (Find(target) is not { Activated: true } unit)
            return false;
        ResetInsUnit(unit, Home);
        return true;
    }

    public void ResetInsUnit(QorInsUnit unit, SceneObject bind_node)
    {
        unit.Activated = false;
        unit.TempTag = "";
        if (unit.Cache != null)
            Binding(unit.Cache, bind_node);
    }

    public void DestroyInsUnit(SceneObject target)
    {
        if (Find(target) is not { } unit)
            return;
        target.Active = false;
        // End clears the record's reference, by which Find recognises it, so the search has to
        // come first.
        End(unit);
        mCaches.Remove(unit);
    }

    public void ClearPool()
    {
        foreach (QorInsUnit unit in mCaches)
            End(unit);
        mCaches.Clear();
    }

    public void ClearPool4Destroy()
    {
        // Destroys no objects, unlike ClearPool: the manager calls this while it is being
        // destroyed itself.
        mSource = null;
        mCaches.Clear();
    }

    public void DestroyPool()
    {
        ClearPool();
        mSource = null;
    }

    private static void End(QorInsUnit unit)
    {
        unit.Activated = false;
        unit.TempTag = "";
        if (unit.Cache != null)
        {
            unit.Cache.Parent = null;
            unit.Cache.Destroy();
        }
        unit.Cache = null;
    }

    /// <param name="isKnown">False when all are in use. A parked one may have been destroyed by other code.</param>
    private SceneObject? TakeWaiting(out bool isKnown)
    {
        foreach (QorInsUnit unit in mCaches)
        {
            if (unit.Activated)
                continue;
            // Claimed within the search, so the next call passes over it. This changes the record
            // and not the list, which the loop permits.
            isKnown = unit.Activated = true;
            return unit.Cache;
        }
        isKnown = false;
        return null;
    }

    private QorInsUnit? Find(SceneObject target)
    {
        foreach (QorInsUnit unit in mCaches)
        {
            // Compares identity, whatever equality the type may define.
            if (ReferenceEquals(unit.Cache, target))
                return unit;
        }
        return null;
    }
}
