using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Indexed triangles with their vertex attributes. Edit the lists, then report what has changed with <see cref="MarkDirty"/>. The
/// list of an unused attribute is empty. Front faces wind clockwise.
/// </summary>
public sealed class Mesh : Asset
{
    public List<Vector3> Positions { get; } = [];

    /// <summary>Not normalized: some shaders read other data from them.</summary>
    public List<Vector3> Normals { get; } = [];

    public List<Vector2> Uvs { get; } = [];
    public List<Vector4> Tangents { get; } = [];
    public List<Color> Colors { get; } = [];
    public List<BoneWeights> Weights { get; } = [];
    public List<int> Indices { get; } = [];

    /// <summary>For each bone, the transform from mesh space to bone space in the bind pose.</summary>
    public List<Matrix> BindPoses { get; } = [];

    /// <summary>Used for culling. <see cref="ComputeBounds"/> measures it; code may also set a larger one.</summary>
    public BoundingBox Bounds { get; set; }

    /// <summary>
    /// For a mesh that combines objects far apart: only the parts in view are drawn, still in one call, and triangles
    /// outside all parts never are. Null draws it whole.
    /// </summary>
    public List<MeshPart>? Parts { get; set; }

    /// <summary>The buffers still to be uploaded; the device clears this.</summary>
    public MeshBuffers DirtyBuffers { get; set; } = MeshBuffers.All;

    /// <summary>Whether its vertices follow bones.</summary>
    public bool IsSkinned => Weights.Count > 0 && BindPoses.Count > 0;

    public void MarkDirty(MeshBuffers buffers) => DirtyBuffers |= buffers;

    public void ComputeBounds() => Bounds = BoundingBox.FromPoints(CollectionsMarshal.AsSpan(Positions));

    public void Clear()
    {
        Positions.Clear();
        Normals.Clear();
        Uvs.Clear();
        Tangents.Clear();
        Colors.Clear();
        Weights.Clear();
        Indices.Clear();
        BindPoses.Clear();
        Parts = null;
        MarkDirty(MeshBuffers.All);
    }

    /// <summary>
    /// Appends another mesh's triangles, transformed by a matrix. Attributes that only one of the two has are padded, so that
    /// every list stays as long as the positions. Bones are ignored, and no <see cref="Parts"/> are added.
    /// </summary>
    public void Append(Mesh other, in Matrix transform)
    {
        int before = Positions.Count, added = other.Positions.Count;
        foreach (Vector3 position in other.Positions)
            Positions.Add(transform.TransformPoint(position));
        Join(Normals, other.Normals, Vector3.Up, before, added);
        for (int i = before; i < Normals.Count; i++)
            Normals[i] = transform.TransformDirection(Normals[i]).Normalized;
        Join(Uvs, other.Uvs, default, before, added);
        Join(Tangents, other.Tangents, default, before, added);
        Join(Colors, other.Colors, Color.White, before, added);
        foreach (int index in other.Indices)
            Indices.Add(index + before);
        MarkDirty(MeshBuffers.All);
    }

    private static void Join<T>(List<T> mine, List<T> others, T missing, int before, int added)
    {
        if (mine.Count == 0 && others.Count == 0)
            return;
        while (mine.Count < before)
            mine.Add(missing);
        mine.AddRange(others);
        while (mine.Count < before + added)
            mine.Add(missing);
    }
}
