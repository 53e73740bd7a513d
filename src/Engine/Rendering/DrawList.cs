using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A frame as the device draws it: cameras, meshes and picture copies in their final order, with the matrices that they
/// need. It is made without a window, so what a frame costs can be tested without one. Its memory is used again for the
/// next frame.
/// </summary>
public sealed class DrawList
{
    /// <summary>What the list of matrices holds for a particle: its matrix, its colour, and its part of the texture.</summary>
    public const int ParticleRows = 5;

    private readonly List<DrawCommand> commands = [];
    private readonly List<CameraView> views = [];
    private readonly List<Vector4> matrixRows = [];
    private readonly List<int> instances = [];
    private readonly List<Uniforms> keptValues = [];
    private int keptCount;

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);
    public ReadOnlySpan<CameraView> Views => CollectionsMarshal.AsSpan(views);

    /// <summary>Places and bones: three rows a matrix, the fourth is always 0, 0, 0, 1.</summary>
    public ReadOnlySpan<Vector4> MatrixRows => CollectionsMarshal.AsSpan(matrixRows);

    /// <summary>For each instance of each mesh step, where in <see cref="MatrixRows"/> its matrices begin.</summary>
    public ReadOnlySpan<int> Instances => CollectionsMarshal.AsSpan(instances);

    /// <summary>How many times the device draws triangles, picture copies left out.</summary>
    public int DrawCount { get; private set; }

    internal void Clear()
    {
        commands.Clear();
        views.Clear();
        matrixRows.Clear();
        instances.Clear();
        keptCount = 0;
        DrawCount = 0;
    }

    internal void Begin(in CameraView view)
    {
        commands.Add(new() { Kind = DrawCommandKind.Camera, View = views.Count });
        views.Add(view);
    }

    /// <summary>Room for one renderer's matrices, which its instances in this frame share.</summary>
    /// <param name="matrices">How many.</param>
    /// <param name="start">What <see cref="AddInstance"/> wants to know.</param>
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

    /// <summary>The next mesh step's instances, one after another.</summary>
    internal int AddInstance(int matrixStart)
    {
        instances.Add(matrixStart);
        return instances.Count - 1;
    }

    internal void Draw(Mesh mesh, ShaderPass pass, Uniforms uniforms, int firstInstance, int count, bool bends, bool areParticles = false)
    {
        DrawCount++;
        commands.Add(new()
        {
            Kind = DrawCommandKind.Mesh,
            Mesh = mesh,
            Pass = pass,
            Uniforms = uniforms,
            FirstInstance = firstInstance,
            InstanceCount = count,
            Bends = bends,
            AreParticles = areParticles,
        });
    }

    /// <summary>Values are kept as they are now: the next copy may use the same material with others.</summary>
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

    internal static void Write(in Matrix matrix, Span<Vector4> rows)
    {
        rows[0] = new(matrix.M00, matrix.M01, matrix.M02, matrix.M03);
        rows[1] = new(matrix.M10, matrix.M11, matrix.M12, matrix.M13);
        rows[2] = new(matrix.M20, matrix.M21, matrix.M22, matrix.M23);
    }
}
