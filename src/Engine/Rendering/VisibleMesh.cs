namespace Engine;

/// <summary>A mesh that a camera sees.</summary>
/// <param name="Mesh">What to draw.</param>
/// <param name="Material">With which values.</param>
/// <param name="Shader">With which programs: the material's, or one that replaces it.</param>
/// <param name="Layer">Of its object.</param>
/// <param name="Bounds">In the world.</param>
/// <param name="Matrices">Where they begin in the frame's list.</param>
/// <param name="Particles">How many copies there are, if they are particles; else 0.</param>
internal readonly record struct VisibleMesh(Mesh Mesh, Material Material, Shader Shader, int Layer, BoundingBox Bounds, int Matrices, int Particles)
{
    public bool MergesWith(in VisibleMesh other) =>
        ReferenceEquals(Mesh, other.Mesh) && ReferenceEquals(Material, other.Material) && Particles > 0 == other.Particles > 0;
}
