using Engine;

namespace ContentTool.Models;

/// <summary>
/// Builds low-poly models out of simple solids with coloured, mostly flat faces. Solids stand on the point that they are
/// given, and have no bottom face, which nobody would see. This file holds the faces, the other the solids.
/// </summary>
public sealed partial class Sculptor
{
    /// <summary>A vertex's u holds its pattern's number in multiples of this.</summary>
    private const int PatternStep = 1000;

    private Matrix transform = Matrix.Identity;

    public Mesh Mesh { get; } = new();

    public static bool HasPatterns(Mesh mesh) => mesh.Uvs.Exists(static uv => uv.X > PatternStep / 2);

    /// <summary>Adds a finished mesh.</summary>
    public Sculptor Add(Mesh mesh)
    {
        Mesh.Append(mesh, transform);
        return this;
    }

    /// <summary>Builds under a local transform.</summary>
    /// <param name="turn">In degrees, about the y axis.</param>
    public Sculptor At(Vector3 point, float turn, Action<Sculptor> build) => At(point, new Vector3(0, turn, 0), 1, build);

    /// <inheritdoc cref="At(Vector3, float, Action{Sculptor})"/>
    public Sculptor At(Vector3 point, Vector3 turn, float scale, Action<Sculptor> build)
    {
        Matrix before = transform;
        transform = before * Matrix.FromTransform(point, Quaternion.FromEuler(turn), Vector3.One * scale);
        build(this);
        transform = before;
        return this;
    }

    /// <summary>A flat polygon with any number of vertices, clockwise seen from the front.</summary>
    public Sculptor Face(Paint color, params ReadOnlySpan<Vector3> corners)
    {
        Vector3 normal = Vector3.Zero;
        for (int i = 2; i < corners.Length; i++)
            normal += Vector3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
        normal = normal.Normalized;
        int first = Mesh.Positions.Count;
        Vector3 outwards = transform.TransformDirection(normal).Normalized;
        Vector3 across = MathF.Abs(outwards.Y) > 0.99f ? Vector3.Right : Vector3.Cross(Vector3.Up, outwards).Normalized, along = Vector3.Cross(outwards, across);
        foreach (Vector3 corner in corners)
        {
            Vector3 at = transform.TransformPoint(corner);
            Corner(color, corner, normal, new(Vector3.Dot(at, across), Vector3.Dot(at, along)));
        }
        for (int i = 2; i < corners.Length; i++)
            Mesh.Indices.AddRange([first, first + i - 1, first + i]);
        return this;
    }

    /// <summary>Finishes the model.</summary>
    public Mesh Finish(string name)
    {
        Mesh.Name = name;
        Mesh.ComputeBounds();
        return Mesh;
    }

    /// <param name="onSurface">Its texture coordinates, in world units. The pattern's index is encoded in the thousands.</param>
    private void Corner(Paint color, Vector3 position, Vector3 normal, Vector2 onSurface)
    {
        Mesh.Uvs.Add(new(onSurface.X + (int)color.Surface * PatternStep, onSurface.Y));
        Mesh.Positions.Add(transform.TransformPoint(position));
        Mesh.Normals.Add(transform.TransformDirection(normal).Normalized);
        Mesh.Colors.Add(color);
    }
}
