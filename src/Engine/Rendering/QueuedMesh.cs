namespace Engine;

/// <summary>A mesh that is rendered for one frame without a scene object.</summary>
internal struct QueuedMesh(Mesh mesh, in Matrix transform, Material material, int layer)
{
    public readonly Mesh Mesh = mesh;
    public readonly Matrix Transform = transform;
    public readonly Material Material = material;
    public readonly int Layer = layer;
    public readonly BoundingBox Bounds = transform.TransformBounds(mesh.Bounds);

    /// <summary>Its matrix's offset in the frame's buffer, once it is visible to a camera.</summary>
    public int MatrixStart = -1;
}
