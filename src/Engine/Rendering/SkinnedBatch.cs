namespace Engine;

/// <summary>
/// Instances of one skinned model that should share a draw call. Equal meshes and materials are batched automatically, so it only
/// gives its members one material while they belong to it.
/// </summary>
public sealed class SkinnedBatch : Component
{
    private readonly Dictionary<SkinnedRenderer, Material?> ownMaterials = [];

    /// <summary>The shared material; defaults to a copy of the first member's, which may leave and change its own.</summary>
    [Serialized]
    public Material? Material { get; set; }

    public IReadOnlyCollection<SkinnedRenderer> Members => ownMaterials.Keys;

    /// <summary>The bounds of all members.</summary>
    public BoundingBox WorldBounds
    {
        get
        {
            BoundingBox? bounds = null;
            foreach (SkinnedRenderer member in ownMaterials.Keys)
                bounds = bounds?.Union(member.WorldBounds) ?? member.WorldBounds;
            return bounds ?? new(Owner.Position, default);
        }
    }

    public void Add(SkinnedRenderer renderer)
    {
        if (!ownMaterials.TryAdd(renderer, renderer.SharedMaterial))
            return;
        Material ??= renderer.SharedMaterial?.Copy();
        renderer.SharedMaterial = Material;
    }

    /// <summary>Restores its original material, unless it was given another meanwhile.</summary>
    public void Remove(SkinnedRenderer renderer)
    {
        if (ownMaterials.Remove(renderer, out Material? own) && ReferenceEquals(renderer.SharedMaterial, Material))
            renderer.SharedMaterial = own;
    }

    protected internal override void OnDestroyed()
    {
        foreach (SkinnedRenderer member in ownMaterials.Keys.ToArray())
            Remove(member);
    }
}
