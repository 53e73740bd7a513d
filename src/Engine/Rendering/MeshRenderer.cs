/*
 * Draws its object's mesh; without one, the bounds have no size and nothing is drawn.
 */
namespace Engine;

/// <summary>Renders a rigid mesh.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    public override BoundingBox WorldBounds => Mesh is null ? new(Owner.Position, default) : Owner.LocalToWorld.TransformBounds(Mesh.Bounds);

    protected internal override Mesh? RenderMesh => Mesh;
}
