namespace Engine;

/// <summary>A mesh that is drawn in one frame without an object.</summary>
internal struct QueuedMesh(Mesh mesh, in Matrix transform, Material material, int layer)
{
    public readonly Mesh Mesh = mesh;
    public readonly Matrix Transform = transform;
    public readonly Material Material = material;
    public readonly int Layer = layer;
    public readonly BoundingBox Bounds = transform.TransformBounds(mesh.Bounds);

    /// <summary>Where its matrix stands in the frame's list, once a camera has seen it.</summary>
    public int MatrixStart = -1;
}
