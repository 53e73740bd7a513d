namespace Engine;

/// <summary>Shows something at its object's place: a mesh with a material.</summary>
public abstract class Renderer : Component
{
    /// <summary>Among see-through things of one render queue, lower ones are drawn first, wherever they stand.</summary>
    public int SortingOrder;

    /// <summary>Which of <see cref="RenderSettings.LightMaps"/> was baked for it. Kept for scenes; nothing is drawn from it.</summary>
    public int LightMapIndex = -1;

    /// <inheritdoc cref="LightMapIndex"/>
    public Vector4 LightMapScaleOffset = new(1, 1, 0, 0);

    private Material? ownMaterial;
    private int matricesFrame = -1, matricesStart;

    /// <summary>The material that it shares with whoever has the same.</summary>
    [Serialized]
    public Material? SharedMaterial { get; set; }

    /// <summary>A copy of its own, made when first asked for: changing it changes nobody else.</summary>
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

    /// <summary>What cameras test before they draw.</summary>
    public abstract BoundingBox WorldBounds { get; }

    /// <summary>Whether any camera has it in view, since the last frame.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>What it draws now; none draws nothing. Asked once for each camera that may see it.</summary>
    protected internal abstract Mesh? RenderMesh { get; }

    /// <summary>Where the drawn mesh stands.</summary>
    protected virtual Matrix RenderTransform => Owner.LocalToWorld;

    /// <summary>The frame in which a camera saw it last.</summary>
    internal int VisibleFrame { get; set; } = -1;

    /// <summary>Whether <see cref="RenderPipeline"/> has it in its list, which may be a while longer than it works.</summary>
    internal bool IsRegistered { get; set; }

    /// <summary>What its distance from a camera is measured to, when it is see-through.</summary>
    internal virtual Vector3 SortPoint(in BoundingBox bounds) => bounds.Center;

    /// <summary>How many particles it draws; 0 is no source of particles.</summary>
    internal virtual int ParticleCount => 0;

    /// <summary>Where its matrices begin in this frame's list. All cameras share them, unless a class makes others for each.</summary>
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
