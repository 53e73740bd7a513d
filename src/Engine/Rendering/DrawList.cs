using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A frame's commands for the device: cameras, meshes and blits in their final order, with the matrices that they need. It is
/// built without a window, so a frame's cost can be tested headless. Its memory is reused for the next frame.
/// </summary>
public sealed class DrawList
{
    /// <summary>Rows per particle in the matrix buffer: its transform, its colour, and its UV rectangle.</summary>
    public const int ParticleRows = 5;

    private readonly List<DrawCommand> commands = [];
    private readonly List<CameraView> views = [];
    private readonly List<Vector4> matrixRows = [];
    private readonly List<int> instances = [];
    private readonly List<IndexRange> indexRanges = [];
    private readonly List<Uniforms> keptValues = [];
    private int keptCount;

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);
    public ReadOnlySpan<CameraView> Views => CollectionsMarshal.AsSpan(views);

    /// <summary>Object and bone transforms: three rows per matrix, the fourth is always 0, 0, 0, 1.</summary>
    public ReadOnlySpan<Vector4> MatrixRows => CollectionsMarshal.AsSpan(matrixRows);

    /// <summary>For each instance of each mesh command, where in <see cref="MatrixRows"/> its matrices begin.</summary>
    public ReadOnlySpan<int> Instances => CollectionsMarshal.AsSpan(instances);

    /// <summary>The visible runs of meshes that have <see cref="Mesh.Parts"/>.</summary>
    public ReadOnlySpan<IndexRange> IndexRanges => CollectionsMarshal.AsSpan(indexRanges);

    /// <summary>The number of draw calls, not counting blits.</summary>
    public int DrawCount { get; private set; }

    /// <summary>The triangles that the draw calls submit, over all passes and instances.</summary>
    public int TriangleCount { get; private set; }

    internal void Clear()
    {
        commands.Clear();
        views.Clear();
        matrixRows.Clear();
        instances.Clear();
        indexRanges.Clear();
        keptCount = 0;
        DrawCount = TriangleCount = 0;
    }

    internal void Begin(in CameraView view)
    {
        commands.Add(new() { Kind = DrawCommandKind.Camera, View = views.Count });
        views.Add(view);
    }

    /// <summary>Reserves room for one renderer's matrices, which its instances in this frame share.</summary>
    /// <param name="matrices">How many.</param>
    /// <param name="start">The value to pass to <see cref="AddInstance"/>.</param>
    internal Span<Vector4> AddMatrices(int matrices, out int start) => AddRows(matrices * 3, out start);

    internal Span<Vector4> AddRows(int rows, out int start)
    {
        start = matrixRows.Count;
        CollectionsMarshal.SetCount(matrixRows, start + rows);
        return CollectionsMarshal.AsSpan(matrixRows)[start..];
    }

    internal int AddMatrix(in Matrix matrix)
    {
        Write(matrix, AddMatrices(1, out int start));
        return start;
    }

    /// <summary>Appends an instance for the next mesh command.</summary>
    internal int AddInstance(int matrixStart)
    {
        instances.Add(matrixStart);
        return instances.Count - 1;
    }

    /// <summary>Appends a run for the next mesh command, or lengthens the last if it ends where this begins.</summary>
    /// <param name="range">The run.</param>
    /// <param name="firstOfMesh">Where that command's runs begin in <see cref="IndexRanges"/>.</param>
    internal void AddIndexRange(IndexRange range, int firstOfMesh)
    {
        if (indexRanges.Count > firstOfMesh && indexRanges[^1].End == range.First)
            indexRanges[^1] = indexRanges[^1] with { Count = indexRanges[^1].Count + range.Count };
        else
            indexRanges.Add(range);
    }

    internal void Draw(
        Mesh mesh, ShaderPass pass, Uniforms uniforms, int firstInstance, int count, bool bends,
        bool areParticles = false, Range ranges = default, Uniforms? projectorUniforms = null)
    {
        int indices = IndexRanges[ranges].IsEmpty ? mesh.Indices.Count : 0;
        foreach (IndexRange range in IndexRanges[ranges])
            indices += range.Count;
        TriangleCount += indices / 3 * count;
        DrawCount++;
        commands.Add(new()
        {
            Kind = DrawCommandKind.Mesh,
            Mesh = mesh,
            Pass = pass,
            Uniforms = uniforms,
            ProjectorUniforms = projectorUniforms,
            FirstInstance = firstInstance,
            InstanceCount = count,
            IndexRanges = ranges,
            Bends = bends,
            AreParticles = areParticles,
        });
    }

    /// <summary>The uniforms are snapshotted: the next blit may use the same material with other values.</summary>
    internal void Blit(Texture source, RenderTarget? target, ShaderPass? pass, Uniforms? uniforms)
    {
        Uniforms? kept = null;
        if (uniforms is not null)
        {
            if (keptCount == keptValues.Count)
                keptValues.Add(new());
            kept = keptValues[keptCount++];
            kept.Clear();
            kept.CopyFrom(uniforms);
        }
        commands.Add(new() { Kind = DrawCommandKind.Blit, Source = source, Target = target, Pass = pass, Uniforms = kept });
    }

    /// <summary>Has the commands from one on render into the window in place of a target, unless one of them samples it.</summary>
    internal bool TryRedirectToWindow(RenderTarget target, int firstCommand)
    {
        Span<DrawCommand> redirected = CollectionsMarshal.AsSpan(commands)[firstCommand..];
        foreach (ref readonly DrawCommand command in redirected)
        {
            if (ReferenceEquals(command.Source, target))
                return false;
        }
        foreach (ref DrawCommand command in redirected)
        {
            ref RenderTarget? destination =
                ref command.Kind == DrawCommandKind.Camera ? ref CollectionsMarshal.AsSpan(views)[command.View].Target : ref command.Target;
            if (ReferenceEquals(destination, target))
                destination = null;
        }
        return true;
    }

    internal static void Write(in Matrix matrix, Span<Vector4> rows)
    {
        rows[0] = new(matrix.M00, matrix.M01, matrix.M02, matrix.M03);
        rows[1] = new(matrix.M10, matrix.M11, matrix.M12, matrix.M13);
        rows[2] = new(matrix.M20, matrix.M21, matrix.M22, matrix.M23);
    }
}
