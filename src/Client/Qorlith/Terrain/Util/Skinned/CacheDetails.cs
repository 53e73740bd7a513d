namespace Qorlith;

/// <summary>The capacities of one <see cref="SkinMeshCombine"/>.</summary>
[Serialized]
public struct CacheDetails
{
    /// <summary>Combiners of the batch.</summary>
    public int ComSize;

    /// <summary>Pooled objects per template.</summary>
    public int PoolSize;

    /// <summary>Places in one combiner.</summary>
    public int CacheSize;

    /// <summary>Vertices, triangle indices and bones that are reserved per place.</summary>
    public int VCount, TCount, BCount;
}
