namespace Engine;

/// <summary>
/// Copies of one skinned model that shall be drawn together. An equal mesh and material make one draw by themselves: so it
/// gives its members one material for as long as they stay.
/// </summary>
public sealed class SkinnedBatch : Component
{
    private readonly Dictionary<SkinnedRenderer, Material?> ownMaterials = [];

    /// <summary>What all are drawn with; that of the first member unless set before.</summary>
    [Serialized]
    public Material? Material { get; set; }

    public IReadOnlyCollection<SkinnedRenderer> Members => ownMaterials.Keys;

    /// <summary>Around all members.</summary>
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
        Material ??= renderer.SharedMaterial;
        renderer.SharedMaterial = Material;
    }

    /// <summary>It gets back the material that it came with, unless it was given another meanwhile.</summary>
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
