namespace Qorlith;

/// <summary>A scene object that draws many still meshes of one material as one.</summary>
internal sealed class MergedMesh
{
    private readonly Mesh mesh = new();

    public MergedMesh(string name, Material? material, int layer, SceneObject parent)
    {
        var owner = new SceneObject(name) { Layer = layer };
        owner.SetParent(parent, keepWorldTransform: false);
        MeshRenderer renderer = owner.Add<MeshRenderer>();
        (renderer.Mesh, renderer.Material, mesh.Name) = (mesh, material, name);
    }

    /// <summary>What the next <see cref="Rebuild"/> merges, with the matrices that lead into the world.</summary>
    public List<(Mesh Mesh, Matrix Transform)> Parts { get; } = [];

    public void Rebuild()
    {
        mesh.Clear();
        foreach ((Mesh part, Matrix transform) in Parts)
            mesh.Append(part, transform);
        mesh.ComputeBounds();
    }

    /// <summary>Frees the merged mesh. The parts are assets that others share.</summary>
    public void Destroy() => mesh.Destroy();
}
