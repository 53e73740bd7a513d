namespace Engine;

/// <summary>
/// Shows a mesh whose corners follow bones, which are scene objects that clips or code move. Many of them with the same
/// mesh and material cost one draw.
/// </summary>
public sealed class SkinnedRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>In the order of the mesh's bind poses. One that is missing stays with this object.</summary>
    public SceneObject?[] Bones = [];

    /// <summary>In the object's own space; it must hold every pose, since bones are not asked.</summary>
    public BoundingBox LocalBounds;

    /// <summary>Whether clips go on while no camera sees it.</summary>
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
