/*
 * Builds each shape as a new mesh that the caller owns and may edit. The flat shapes and the cube
 * are put together from squares, while the sphere is a grid of rings and columns with its own
 * indices. Each builder ends by measuring the bounds, which must come after the last vertex
 * because culling relies on them.
 */
namespace Engine;

/// <summary>Procedural meshes of unit size, centred on the origin.</summary>
public static class Primitives
{
    /// <summary>A horizontal square that faces up.</summary>
    public static Mesh Plane()
    {
        var mesh = new Mesh { Name = "Ground" };
        AddFace(mesh, Vector3.Up, Vector3.Forward, 0);
        return Finish(mesh);
    }

    /// <summary>A vertical square, visible to a camera that looks along +z.</summary>
    public static Mesh Quad()
    {
        var mesh = new Mesh { Name = "Wall" };
        AddFace(mesh, -Vector3.Forward, Vector3.Up, 0);
        return Finish(mesh);
    }

    public static Mesh Cube()
    {
        var mesh = new Mesh { Name = "Box" };
        AddFace(mesh, Vector3.Up, Vector3.Forward, 0.5f);
        AddFace(mesh, -Vector3.Up, -Vector3.Forward, 0.5f);
        // The sides share one up vector; top and bottom can't, as it would be parallel to their
        // normals and the cross product zero.
        foreach (Vector3 side in (ReadOnlySpan<Vector3>)[Vector3.Forward, Vector3.Right, -Vector3.Forward, -Vector3.Right])
            AddFace(mesh, side, Vector3.Up, 0.5f);
        return Finish(mesh);
    }

    /// <param name="rings">Rows of faces from pole to pole; twice as many go around.</param>
    public static Mesh Sphere(int rings = 16)
    {
        var mesh = new Mesh { Name = "Sphere" };
        int around = rings * 2;
        for (int ring = 0; ring <= rings; ring++)
        {
            float down = MathF.PI * ring / rings;
            // One more vertex than faces: the last column lies on the first but has a U of 1
            // instead of 0, so the texture doesn't run backwards across the seam.
            for (int i = 0; i <= around; i++)
            {
                float azimuth = 2 * MathF.PI * i / around;
                var normal = new Vector3(Maths.Sin(down) * Maths.Cos(azimuth), Maths.Cos(down), Maths.Sin(down) * Maths.Sin(azimuth));
                mesh.Positions.Add(normal * 0.5f);
                mesh.Normals.Add(normal);
                mesh.Uvs.Add(new((float)i / around, 1 - (float)ring / rings));
            }
        }
        for (int ring = 0; ring < rings; ring++)
        {
            for (int i = 0; i < around; i++)
            {
                // A row has around + 1 vertices, so the vertex below is that much further on. With
                // 16 rings, face 0 of ring 1 has upper 33 and lower 66. At the poles a row shrinks
                // to a point, and one triangle of each face has no area.
                int upper = ring * (around + 1) + i, lower = upper + around + 1;
                mesh.Indices.AddRange([upper, upper + 1, lower, upper + 1, lower + 1, lower]);
            }
        }
        return Finish(mesh);
    }

    /// <summary>A square at a distance along its normal, clockwise when seen from outside.</summary>
    private static void AddFace(Mesh mesh, Vector3 normal, Vector3 up, float distance)
    {
        // The normal and up must be perpendicular unit vectors, or the square comes out skewed or
        // of another size.
        Vector3 right = Vector3.Cross(normal, up), center = normal * distance;
        // Corners are added anew for each face, since neighbouring faces need different normals;
        // indices therefore count from here.
        int first = mesh.Positions.Count;
        foreach ((float x, float y) in (ReadOnlySpan<(float, float)>)[(0, 0), (0, 1), (1, 1), (1, 0)])
        {
            mesh.Positions.Add(center + right * (x - 0.5f) + up * (y - 0.5f));
            mesh.Normals.Add(normal);
            mesh.Uvs.Add(new(x, y));
        }
        mesh.Indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    private static Mesh Finish(Mesh mesh)
    {
        mesh.ComputeBounds();
        return mesh;
    }
}
