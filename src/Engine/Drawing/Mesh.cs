namespace Engine;

/// <summary>
/// Triangles with what their corners carry. The lists are the mesh: change them, then say what has changed with
/// <see cref="Changed"/>. A list is empty where no vertex has that value. Clockwise triangles show their front.
/// </summary>
public sealed class Mesh : Asset
{
    public List<Vector3> Positions { get; } = [];

    /// <summary>Kept as they are, whatever their length: some shaders read other things from them.</summary>
    public List<Vector3> Normals { get; } = [];

    public List<Vector2> Uvs { get; } = [];
    public List<Vector4> Tangents { get; } = [];
    public List<Color> Colours { get; } = [];
    public List<BoneWeights> Weights { get; } = [];
    public List<int> Indices { get; } = [];

    /// <summary>For each bone the way from the mesh's space into the bone's, in the pose in which the mesh was made.</summary>
    public List<Matrix> BindPoses { get; } = [];

    /// <summary>What cameras test. <see cref="FitBounds"/> measures it; code may also set a larger one.</summary>
    public Box Bounds { get; set; }

    /// <summary>What the device has not seen yet; it clears this.</summary>
    public MeshParts ChangedParts { get; set; } = MeshParts.All;

    public void Changed(MeshParts parts) => ChangedParts |= parts;

    public void FitBounds() => Bounds = Box.Around(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Positions));

    public void Clear()
    {
        Positions.Clear();
        Normals.Clear();
        Uvs.Clear();
        Tangents.Clear();
        Colours.Clear();
        Weights.Clear();
        Indices.Clear();
        BindPoses.Clear();
        Changed(MeshParts.All);
    }
}
