namespace Engine;

/// <summary>Renders a mesh with a material at its object's transform.</summary>
public abstract class Renderer : Component
{
    /// <summary>Among transparent renderers of one render queue, lower ones are drawn first, regardless of distance.</summary>
    public int SortingOrder;

    /// <summary>
    /// Which of <see cref="RenderSettings.LightMaps"/> was baked for it. Stored for scenes, but not used in rendering.
    /// </summary>
    public int LightMapIndex = -1;

    /// <inheritdoc cref="LightMapIndex"/>
    public Vector4 LightMapScaleOffset = new(1, 1, 0, 0);

    private Material? ownMaterial;
    private int matricesFrame = -1, matricesStart;

    /// <summary>The material as shared with other renderers.</summary>
    [Serialized]
    public Material? SharedMaterial { get; set; }

    /// <summary>Its own copy, created on first access: changing it affects no other renderer.</summary>
    public Material? Material
    {
        get
        {
            if (SharedMaterial is not null && !ReferenceEquals(ownMaterial, SharedMaterial))
                SharedMaterial = ownMaterial = SharedMaterial.Copy();
            return SharedMaterial;
        }
        set => SharedMaterial = ownMaterial = value;
    }

    /// <summary>Used for culling.</summary>
    public abstract BoundingBox WorldBounds { get; }

    /// <summary>Whether it was in any camera's view in the last frame.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>The mesh to render now; null renders nothing. Read once for each camera that may see it.</summary>
    protected internal abstract Mesh? RenderMesh { get; }

    /// <summary>The rendered mesh's world transform.</summary>
    protected virtual Matrix RenderTransform => Owner.LocalToWorld;

    /// <summary>The last frame in which it was visible.</summary>
    internal int VisibleFrame { get; set; } = -1;

    /// <summary>Whether <see cref="RenderPipeline"/> has it in its list, which may last a while after it is disabled.</summary>
    internal bool IsRegistered { get; set; }

    /// <summary>The point that transparent sorting measures the camera's distance to.</summary>
    internal virtual Vector3 SortPoint(in BoundingBox bounds) => bounds.Center;

    /// <summary>How many particles it draws; 0 for other renderers.</summary>
    internal virtual int ParticleCount => 0;

    /// <summary>
    /// Its matrices' offset in this frame's buffer. All cameras share them, unless a subclass writes them per camera.
    /// </summary>
    internal virtual int MatricesIn(DrawList frame, Camera camera)
    {
        if (matricesFrame != Clock.FrameCount)
        {
            matricesFrame = Clock.FrameCount;
            matricesStart = AddMatrices(frame);
        }
        return matricesStart;
    }

    internal virtual int AddMatrices(DrawList frame) => frame.AddMatrix(RenderTransform);

    internal override void Register() => Game.Rendering.Add(this);
}
