namespace Engine;

/// <summary>Shows something at its object's place.</summary>
public abstract class Renderer : Component
{
    private Material? ownMaterial;

    /// <summary>The material that it shares with whoever has the same.</summary>
    [Saved]
    public Material? SharedMaterial { get; set; }

    /// <summary>A copy of its own, made when first asked for: changing it changes nobody else.</summary>
    public Material? Material
    {
        get => ownMaterial ??= SharedMaterial is null ? null : SharedMaterial = SharedMaterial.Copy();
        set => SharedMaterial = ownMaterial = value;
    }

    /// <summary>What cameras test before they draw.</summary>
    public abstract Box WorldBounds { get; }
}
