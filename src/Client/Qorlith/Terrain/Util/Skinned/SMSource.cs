/*
 * Gives a combiner the sizes of a template mesh, which space out its places, and copies of the
 * buffers, which fill them.
 */
using System.Runtime.InteropServices;

namespace Qorlith;

/// <summary>One template mesh. Its buffers are copied on first access and kept until <see cref="ClearCache"/>.</summary>
public sealed class SMSource(Mesh mesh)
{
    private Vector3[]? positions, normals;
    private Vector2[]? uvs;
    private int[]? indices;
    private BoneWeights[]? weights;
    private Matrix[]? bindPoses;

    public string Name { get; } = mesh.Name;
    public int VCount { get; } = mesh.Positions.Count;
    /// <summary>
    /// Counts indices, not triangles: two triangles give 6.
    /// </summary>
    public int TCount { get; } = mesh.Indices.Count;
    public int BCount { get; } = mesh.BindPoses.Count;

    /// <summary>In the bind pose.</summary>
    public BoundingBox Bounds { get; } = BoundingBox.FromPoints(CollectionsMarshal.AsSpan(mesh.Positions));

    public Vector3[] Vs => positions ??= [.. mesh.Positions];
    public int[] Ts => indices ??= [.. mesh.Indices];
    public Vector3[] Ns => normals ??= [.. mesh.Normals];
    public Vector2[] Us => uvs ??= [.. mesh.Uvs];
    /// <summary>
    /// Numbers bones from 0 within this mesh; the combiner adds the place's first bone, and draws
    /// nothing if the length differs from VCount.
    /// </summary>
    public BoneWeights[] Bs => weights ??= [.. mesh.Weights];
    public Matrix[] Bps => bindPoses ??= [.. mesh.BindPoses];

    /// <summary>
    /// Sizes and bounds stay, so places can still be packed; the next read of a buffer copies it
    /// from the mesh again.
    /// </summary>
    public void ClearCache() => (positions, normals, uvs, indices, weights, bindPoses) = (null, null, null, null, null, null);
}
