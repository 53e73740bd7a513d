namespace Qorlith;

/// <summary>
/// A batch of map objects that share a material: pools them by template and draws them through a few combiners. An object
/// that is given back keeps its place out of sight, so objects come and go without a mesh being rebuilt.
/// </summary>
public sealed class SkinMeshCombine : Component
{
    /// <summary>The layer of the combined meshes.</summary>
    public string LayerName = "";

    /// <summary>Whether the combiners keep the memory for all their places.</summary>
    public bool Cached = true;

    public CacheDetails Details;
    public SMSourceMgr SourceMap = new();

    private SMCombiner?[] combiners = [];
    private SMCInfoPool?[] pools = [];
    private WorldData world = null!;
    private int layer;

    public SceneObject trf => Owner;

    public void Init(WorldData worldData)
    {
        layer = Math.Max(0, Layers.Find(LayerName));
        world = worldData;
        if (!SourceMap.Init())
            return;
        pools = new SMCInfoPool[SourceMap.SMPerfabs.Length];
        for (int i = 0; i < pools.Length; i++)
        {
            if (SourceMap.SMPerfabs[i]?.Get<SMCInfo>() is { } template)
                pools[i] = new(i, template, Details.PoolSize, Owner);
        }
        combiners = new SMCombiner[Details.ComSize];
    }

    /// <summary>Places an object of a template and starts it. It is drawn after the next <see cref="Apply"/>.</summary>
    /// <param name="auto_clear">Whether idle objects must give up their places when there is no other.</param>
    /// <returns>Null when there is no such template or no room.</returns>
    public SMCInfo? Push(int source_index, Vector3 wpos, int hudType, int dataIndex, bool auto_clear)
    {
        if ((uint)source_index >= (uint)pools.Length || pools[source_index] is not { } pool)
        {
            MapLog.Skipped($"The missing template {source_index} of the batch {Name}");
            return null;
        }
        if (pool.Claim(hudType, dataIndex) is not { } info)
            return null;
        if (info.indexCombiner < 0 && !TryTakePlace(source_index, info))
        {
            pool.Release(info);
            if (!auto_clear)
                return null;
            AutoClearMeshCombinerCache();
            return Push(source_index, wpos, hudType, dataIndex, auto_clear: false);
        }
        info.Owner.Position = wpos;
        info.Active();
        info.isValid = true;
        return info;
    }

    public void Pop(SMCInfo info)
    {
        try
        {
            pools[info.poolID]!.Release(info);
        }
        catch (Exception failure)
        {
            Log.Error(failure.Message);
        }
    }

    public void Apply()
    {
        foreach (SMCombiner? combiner in combiners)
            combiner?.Apply();
    }

    /// <summary>Rebuilds one combined mesh at most, which spreads the uploads over frames.</summary>
    public void UpdateSMC(Vector3 bcenter, float bsize)
    {
        bool hasRebuilt = false;
        foreach (SMCombiner? combiner in combiners)
        {
            if (combiner is null)
                continue;
            hasRebuilt = hasRebuilt || combiner.UpdateMesh(bcenter, bsize);
            combiner.UpdateBounds(bcenter, bsize);
        }
    }

    public void ClearCache()
    {
        foreach (SMCombiner? combiner in combiners)
            combiner?.ClearCache();
        SourceMap.ClearSourceCache();
    }

    /// <summary>Frees the combiner places of pooled objects that aren't in use.</summary>
    public void AutoClearMeshCombinerCache()
    {
        foreach (SMCInfoPool? pool in pools)
            pool?.ClearMeshCombineInPool(combiners);
    }

    protected override void OnLateUpdate()
    {
        foreach (SMCombiner? combiner in combiners)
            combiner?.UpdateParts();
    }

    protected override void OnDestroyed()
    {
        foreach (SMCombiner? combiner in combiners)
            combiner?.Mesh.Destroy();
    }

    private bool TryTakePlace(int sourceIndex, SMCInfo info)
    {
        for (int i = 0; i < combiners.Length; i++)
        {
            SMCombiner combiner = combiners[i] ??= new(SourceMap, Owner, Details, layer, world, Cached);
            int place = combiner.Push(sourceIndex, info.smr);
            if (place < 0)
                continue;
            info.index = place;
            info.indexCombiner = i;
            return true;
        }
        return false;
    }
}
