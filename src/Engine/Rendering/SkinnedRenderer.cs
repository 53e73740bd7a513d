namespace Engine;

/// <summary>
/// Renders a mesh whose vertices follow bones, which are scene objects that clips or code move. Instances with the same mesh and
/// material share one draw call.
/// </summary>
public sealed class SkinnedRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>In the order of the mesh's bind poses. A missing one uses this object's transform.</summary>
    public SceneObject?[] Bones = [];

    /// <summary>In local space; it must contain every pose, since culling ignores the bones.</summary>
    public BoundingBox LocalBounds;

    /// <summary>Whether it is animated while off screen.</summary>
    public bool AnimatesOffscreen;

    public override BoundingBox WorldBounds => Owner.LocalToWorld.TransformBounds(LocalBounds);

    protected internal override Mesh? RenderMesh => Mesh;

    internal override int AddMatrices(DrawList frame)
    {
        List<Matrix> bindPoses = Mesh!.BindPoses;
        if (bindPoses.Count == 0)
            return base.AddMatrices(frame);
        Span<Vector4> rows = frame.AddMatrices(bindPoses.Count, out int start);
        for (int i = 0; i < bindPoses.Count; i++)
        {
            SceneObject? bone = i < Bones.Length ? Bones[i] : null;
            DrawList.Write(bone is null ? Owner.LocalToWorld : Matrix.MultiplyAffine(bone.LocalToWorld, bindPoses[i]), rows[(i * 3)..]);
        }
        return start;
    }
}
