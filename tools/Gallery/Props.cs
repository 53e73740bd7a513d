/*
 * Builds models out of flat faces. A model's method makes a new mesh, fills it through AddTaper or
 * AddFace and ends with Finish, which computes the bounds. AddFace adds a position, a normal and a
 * colour for each corner but no Uvs, which lets WorldMap add its own.
 */
namespace Gallery;

/// <summary>Small low-poly models for the demos, in one palette, coloured by their vertices.</summary>
internal static class Props
{
    private static readonly Color wood = new(0.43f, 0.31f, 0.22f), stone = new(0.62f, 0.6f, 0.57f), plaster = new(0.9f, 0.84f, 0.7f);

    /// <summary>A fir of three storeys.</summary>
    public static Mesh Tree()
    {
        var mesh = new Mesh { Name = "tree" };
        AddTaper(mesh, default, 0.09f, 0.07f, 0.4f, 6, wood);
        // Each cone is smaller and starts 0.36 higher, but is taller than that, so it hides the
        // tip of the one below: the first ends at 0.92 and the second starts at 0.66.
        for (int i = 0; i < 3; i++)
            AddTaper(mesh, new(0, 0.3f + i * 0.36f, 0), 0.5f - i * 0.12f, 0, 0.62f - i * 0.06f, 8, new(0.24f + i * 0.05f, 0.45f + i * 0.06f, 0.27f));
        return Finish(mesh);
    }

    public static Mesh Rock()
    {
        var mesh = new Mesh { Name = "rock" };
        AddTaper(mesh, default, 0.36f, 0.3f, 0.18f, 7, stone);
        AddTaper(mesh, new(0.02f, 0.18f, 0), 0.3f, 0.1f, 0.16f, 7, stone * 1.1f);
        return Finish(mesh);
    }

    /// <summary>Firewood that stands on its end.</summary>
    public static Mesh Log()
    {
        var mesh = new Mesh { Name = "log" };
        AddTaper(mesh, default, 0.09f, 0.07f, 0.62f, 6, wood * 0.7f);
        return Finish(mesh);
    }

    /// <summary>Paved ground.</summary>
    public static Mesh Disc(float radius, Color color)
    {
        var mesh = new Mesh { Name = "disc" };
        AddTaper(mesh, default, radius, radius, 0.03f, 24, color);
        return Finish(mesh);
    }

    /// <summary>A round wall with water in it.</summary>
    public static Mesh Basin()
    {
        const int Sides = 16;
        const float Inner = 1.75f, Outer = 2.05f, Height = 0.42f;
        var mesh = new Mesh { Name = "basin" };
        // The water is 0.05 wider than the inner wall, so that no gap shows, and 0.12 lower than
        // the rim. Its surface is the lid that AddTaper adds.
        AddTaper(mesh, default, Inner + 0.05f, Inner + 0.05f, 0.3f, Sides, new(0.3f, 0.56f, 0.68f));
        AddTaper(mesh, default, 0.16f, 0.12f, 0.5f, 8, stone * 1.1f);
        for (int i = 0; i < Sides; i++)
        {
            Vector3 from = Around(i), to = Around(i + 1), up = new(0, Height, 0);
            AddFace(mesh, [from * Outer, from * Outer + up, to * Outer + up, to * Outer], stone);
            AddFace(mesh, [from * Outer + up, from * Inner + up, to * Inner + up, to * Outer + up], stone * 1.15f);
            // The corners run the other way round than on the outer face, so that this one looks
            // inwards.
            AddFace(mesh, [to * Inner, to * Inner + up, from * Inner + up, from * Inner], stone * 0.9f);
        }
        return Finish(mesh);

        static Vector3 Around(int i) => new(Maths.Cos(i * 2 * MathF.PI / Sides), 0, Maths.Sin(i * 2 * MathF.PI / Sides));
    }

    /// <summary>A watch tower with a red roof.</summary>
    public static Mesh Tower()
    {
        var mesh = new Mesh { Name = "tower" };
        AddTaper(mesh, default, 0.62f, 0.5f, 0.3f, 8, stone);
        // Each part stands on the one below, so a new height moves all feet above it: 0.3 + 1.3 =
        // 1.6, then 1.88, and the tip at 2.63.
        AddTaper(mesh, new(0, 0.3f, 0), 0.46f, 0.4f, 1.3f, 8, plaster);
        AddTaper(mesh, new(0, 1.6f, 0), 0.55f, 0.55f, 0.28f, 8, wood);
        AddTaper(mesh, new(0, 1.88f, 0), 0.68f, 0, 0.75f, 8, new(0.72f, 0.27f, 0.2f));
        return Finish(mesh);
    }

    /// <summary>Gentle hills, the same for the same position, with a colour for their height.</summary>
    public static Mesh Land(int cells, float size, float height)
    {
        var mesh = new Mesh { Name = "land" };
        for (int i = 0; i < cells * cells; i++)
        {
            // The corners go around the cell, and both triangles share the diagonal from a to c.
            Vector3 a = At(i % cells, i / cells), b = At(i % cells, i / cells + 1), c = At(i % cells + 1, i / cells + 1), d = At(i % cells + 1, i / cells);
            AddFace(mesh, [a, b, c], Grass(a, b, c));
            AddFace(mesh, [a, c, d], Grass(a, c, d));
        }
        return Finish(mesh);

        Vector3 At(int x, int z)
        {
            // Centres the land on the origin: from -size / 2 to size / 2.
            float wx = (x / (float)cells - 0.5f) * size, wz = (z / (float)cells - 0.5f) * size;
            return new(wx, HeightAt(wx, wz) * height, wz);
        }

        // Divides the height out again, so the colour follows HeightAt alone: 0 lies 0.42 of the
        // way between the two colours, and -0.7 is the first of them. Max prevents 0 / 0 on flat
        // land, which gets 0.42 everywhere.
        Color Grass(Vector3 a, Vector3 b, Vector3 c) =>
            Color.Lerp(new(0.4f, 0.53f, 0.29f), new(0.66f, 0.65f, 0.42f), ((a.Y + b.Y + c.Y) / 3 / Math.Max(height, 0.01f) + 0.7f) * 0.6f);
    }

    /// <summary>
    /// Stays within (1 + 1 + 1.5) * 0.33 = 1.155 of zero. WorldMap also calls it to decide where
    /// woods grow, so a change here moves them too.
    /// </summary>
    public static float HeightAt(float x, float z) =>
        (Maths.Sin(x * 0.31f) + Maths.Sin(z * 0.27f + 1) + Maths.Sin((x + z) * 0.17f) * 1.5f) * 0.33f;

    /// <summary>A column that narrows towards its top, flat faces all around.</summary>
    public static void AddTaper(Mesh mesh, Vector3 foot, float lower, float upper, float height, int sides, Color color)
    {
        // The radius lower must be above 0, or a side's first and last corner would coincide and
        // leave it without a normal. The underside stays open.
        for (int i = 0; i < sides; i++)
        {
            // For the shade below, i * 5 % 7 runs 0, 5, 3, 1, 6, 4, 2, so the factor jumps about
            // between 0.96 and 1.04.
            Vector3 from = Around(i), to = Around(i + 1), up = new(0, height, 0);
            // Neighbouring faces differ a little, as if each had been cut by hand.
            Color face = color * (0.96f + 0.08f * (i * 5 % 7 / 6f));
            // With upper at 0, corners 1 and 2 meet in the tip: the first triangle is empty, the
            // second is the whole side, and no lid is needed.
            AddFace(mesh, [foot + from * lower, foot + from * upper + up, foot + to * upper + up, foot + to * lower], face);
            if (upper > 0)
                AddFace(mesh, [foot + up, foot + to * upper + up, foot + from * upper + up], color * 1.05f);
        }

        Vector3 Around(int i) => new(Maths.Cos(i * 2 * MathF.PI / sides), 0, Maths.Sin(i * 2 * MathF.PI / sides));
    }

    private static void AddFace(Mesh mesh, ReadOnlySpan<Vector3> corners, Color color)
    {
        int first = mesh.Positions.Count;
        // The corners must be flat, convex and in order, as their order decides which way the face
        // looks. First, second and last are used because these stay apart even at a cone's tip.
        Vector3 normal = Vector3.Cross(corners[1] - corners[0], corners[^1] - corners[0]).Normalized;
        foreach (Vector3 corner in corners)
        {
            // Faces share no vertices, so each keeps its own normal and the edges stay hard.
            mesh.Positions.Add(corner);
            mesh.Normals.Add(normal);
            // Alpha is 1 whatever the shade factors have made of it.
            mesh.Colors.Add(color.WithAlpha(1));
        }
        // A fan from the first corner: four corners give 0, 1, 2 and 0, 2, 3.
        for (int i = 2; i < corners.Length; i++)
            mesh.Indices.AddRange([first, first + i - 1, first + i]);
    }

    private static Mesh Finish(Mesh mesh)
    {
        mesh.ComputeBounds();
        return mesh;
    }
}
