namespace Engine;

/// <summary>Shows a mesh that keeps its shape.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    public override Box WorldBounds => Mesh is null ? new(Owner.Position, default) : Owner.LocalToWorld.Around(Mesh.Bounds);

    protected internal override Mesh? DrawnMesh => Mesh;
}
