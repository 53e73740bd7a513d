namespace Engine;

/// <summary>A mesh that passed a camera's culling.</summary>
/// <param name="Mesh">What to draw.</param>
/// <param name="Material">Supplies the uniforms.</param>
/// <param name="Shader">The material's shader, or its replacement.</param>
/// <param name="Layer">Its object's layer.</param>
/// <param name="Bounds">In world space.</param>
/// <param name="Matrices">Their offset in the frame's buffer.</param>
/// <param name="Particles">The instance count for particles; else 0.</param>
internal readonly record struct VisibleMesh(
    Mesh Mesh, Material Material, Shader Shader, int Layer, BoundingBox Bounds, int Matrices, int Particles)
{
    /// <inheritdoc cref="DrawCommand.IndexRanges"/>
    public Range IndexRanges { get; init; }

    public bool MergesWith(in VisibleMesh other) =>
        Mesh.Parts is null && ReferenceEquals(Mesh, other.Mesh) && (Shader.Receives is null || Layer == other.Layer) &&
        ReferenceEquals(Material, other.Material) && Particles > 0 == other.Particles > 0;
}
