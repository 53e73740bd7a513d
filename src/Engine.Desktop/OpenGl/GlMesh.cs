/*
 * Keeps a mesh's attributes and indices in GPU buffers, tied together by one vertex array. Update
 * uploads what the mesh marks as dirty, or everything when the number of vertices has changed, and
 * sets IndexCount; after that, Bind and one of the Draw methods render it. Neither Draw binds the
 * vertex array itself. Data that doesn't fit the vertices never reaches the GPU: a short attribute
 * is switched off, and a wrong index leaves the mesh with nothing to draw.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>A mesh in GPU memory: one buffer per attribute, so that only changed attributes are uploaded.</summary>
internal sealed unsafe class GlMesh : GlResource
{
    /// <summary>The stack holds this many at a time.</summary>
    private const int MostRanges = 4096;

    private readonly GL gl;
    private readonly uint vertexArray;
    private readonly uint positions, normals, uvs, colors, tangents, weights, indices;
    /// <summary>
    /// The count at the last update. It starts at 0, so the first update of a mesh with vertices
    /// uploads everything, whatever its flags say.
    /// </summary>
    private int vertexCount;

    public GlMesh(GL gl, ConcurrentQueue<GlResource> abandoned) : base(abandoned)
    {
        this.gl = gl;
        vertexArray = gl.GenVertexArray();
        positions = gl.GenBuffer();
        normals = gl.GenBuffer();
        uvs = gl.GenBuffer();
        colors = gl.GenBuffer();
        tangents = gl.GenBuffer();
        weights = gl.GenBuffer();
        indices = gl.GenBuffer();
    }

    public int IndexCount { get; private set; }

    public void Bind() => gl.BindVertexArray(vertexArray);

    public void Draw(int instances) =>
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)IndexCount, DrawElementsType.UnsignedInt, null, (uint)instances);

    /// <summary>Draws some runs of its indices, mostly in one call. What lies beyond the uploaded ones is left out.</summary>
    public void Draw(ReadOnlySpan<IndexRange> ranges)
    {
        // Stack memory is released only on return, so it is allocated once, outside the loop.
        // 10000 ranges take three calls, of 4096, 4096 and 1808.
        int room = Math.Min(ranges.Length, MostRanges);
        uint* counts = stackalloc uint[room];
        void** offsets = stackalloc void*[room];
        while (ranges.Length > 0)
        {
            int count = Math.Min(ranges.Length, room);
            for (int i = 0; i < count; i++)
            {
                // With 300 indices, a range from 290 to 320 draws 10 from 290 on, and one from 400
                // to 450 becomes 0 at 300. An end before the start also gives 0.
                int first = Math.Clamp(ranges[i].First, 0, IndexCount);
                counts[i] = (uint)(Math.Clamp(ranges[i].End, first, IndexCount) - first);
                // OpenGL wants the offset in bytes: index 6 is at byte 24.
                offsets[i] = (void*)(first * sizeof(int));
            }
            gl.MultiDrawElements(PrimitiveType.Triangles, counts, DrawElementsType.UnsignedInt, offsets, (uint)count);
            ranges = ranges[count..];
        }
    }

    /// <summary>Uploads the mesh's dirty buffers.</summary>
    public void Update(Mesh mesh)
    {
        MeshBuffers changed = mesh.DirtyBuffers;
        mesh.DirtyBuffers = MeshBuffers.None;
        // The GPU would read out of bounds if the other buffers, or the indices, were still those of more or fewer vertices.
        if (vertexCount != mesh.Positions.Count)
            changed = MeshBuffers.All;
        vertexCount = mesh.Positions.Count;
        // The attribute settings and the index buffer's binding below are recorded in the vertex
        // array that is bound, so this must come first.
        gl.BindVertexArray(vertexArray);
        if (changed.HasFlag(MeshBuffers.Positions))
            Fill(positions, 0, 3, mesh.Positions, mesh);
        if (changed.HasFlag(MeshBuffers.Colors))
            Fill(colors, 3, 4, mesh.Colors, mesh);
        if (!changed.HasFlag(MeshBuffers.Other))
            return;
        Fill(normals, 1, 3, mesh.Normals, mesh);
        Fill(uvs, 2, 2, mesh.Uvs, mesh);
        Fill(tangents, 4, 4, mesh.Tangents, mesh);
        Fill(weights, 6, 4, mesh.Weights, mesh);
        FillIndices(mesh);
    }

    protected override void Free()
    {
        gl.DeleteVertexArray(vertexArray);
        gl.DeleteBuffers([positions, normals, uvs, colors, tangents, weights, indices]);
    }

    /// <summary>Without a value for each vertex, the shader reads the same default everywhere.</summary>
    private void Fill<T>(uint buffer, uint location, int components, List<T> values, Mesh mesh) where T : unmanaged
    {
        // An empty list is normal and stays silent; a short one is reported. Surplus values are
        // uploaded but not read, as no index reaches them.
        if (values.Count == 0 || values.Count < mesh.Positions.Count)
        {
            if (values.Count > 0)
                Log.Warning($"The mesh {mesh.Name} has {mesh.Positions.Count} vertices, but {values.Count} values of type {typeof(T).Name}: they are left out.");
            gl.DisableVertexAttribArray(location);
            // Bone weights fill two locations: the bones' numbers are at 5, just below the weights
            // at 6.
            if (typeof(T) == typeof(BoneWeights))
                gl.DisableVertexAttribArray(location - 1);
            return;
        }
        // The pointer calls below take their data from the buffer bound at that moment.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData<T>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(values), BufferUsageARB.DynamicDraw);
        uint size = (uint)sizeof(T);
        if (typeof(T) == typeof(BoneWeights))
        {
            gl.EnableVertexAttribArray(location - 1);
            gl.VertexAttribIPointer(location - 1, 4, VertexAttribIType.Int, size, (void*)0);
            gl.VertexAttribPointer(location, 4, VertexAttribPointerType.Float, false, size, (void*)(4 * sizeof(int)));
        }
        else
        {
            gl.VertexAttribPointer(location, components, VertexAttribPointerType.Float, false, size, (void*)0);
        }
        gl.EnableVertexAttribArray(location);
    }

    private void FillIndices(Mesh mesh)
    {
        Span<int> values = CollectionsMarshal.AsSpan(mesh.Indices);
        IndexCount = values.Length;
        foreach (int index in values)
        {
            // As an unsigned number, a negative index is huge (-1 becomes 4294967295), so one
            // comparison catches both ends.
            if ((uint)index < (uint)mesh.Positions.Count)
                continue;
            // The GPU would read out of bounds, and some systems kill the program for it.
            Log.Error($"The mesh {mesh.Name} has a triangle at vertex {index}, but only {mesh.Positions.Count} vertices: it is not drawn.");
            // Both Draw methods then draw nothing, and the index buffer keeps its old contents
            // unused.
            IndexCount = 0;
            return;
        }
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, values, BufferUsageARB.DynamicDraw);
    }
}
