/*
 * Draws a map from five meshes that have no scene objects: OnCreate builds them with their
 * materials, and OnLateUpdate queues them anew each frame. Scatter bakes many copies of a tree or
 * tower into one mesh, and AddStrip makes the bands for the marching line and the territory's
 * edge. Painted and Palette belong together, since one picks the texture column that the other
 * fills.
 */
namespace Gallery.Demos;

/// <summary>
/// How the world map is rendered: queued meshes without objects, a land that bends away, decoration with flat shadows in one
/// mesh, marching lines, chosen tiles and a territory's edge.
/// </summary>
public sealed class WorldMap : Demo
{
    private const int Lines = 17;

    /// <summary>
    /// The plane in land is only a start: MakeGround empties it and puts in a finer grid.
    /// </summary>
    private readonly Mesh land = Primitives.Plane(), trees = new() { Name = "trees" }, towers = new() { Name = "towers" }, line = new() { Name = "line" };
    private readonly Mesh edge = new() { Name = "edge" };
    /// <summary>
    /// All four are set during OnCreate, before OnLateUpdate uses them.
    /// </summary>
    private Material ground = null!, obj = null!, march = null!, marker = null!;

    protected override void OnCreate()
    {
        AddSun();
        Camera camera = LookAt(new(0, 0, 2), 26, down: 42);
        Uniforms.Global.Set("_FogLineMax", 90f);
        // One colour for fog and background, so that distant land fades into what lies behind it.
        Uniforms.Global.Set("_FogColor", camera.Background = new(0.72f, 0.82f, 0.9f));
        Uniforms.Global.Set("_SELECT_ON", true);
        Uniforms.Global.Set("_SelectSetting", new Vector4(-2, -1, 2, 2));
        WorldBend bend = Add<WorldBend>();
        (bend.Pivot, bend.BendX, bend.BiasX, bend.BendZ, bend.BiasZ) = (camera.Owner, -2, 2, -3, 1);

        MakeGround();
        obj = Paint("tarsk/Terrain/Diffuse", Color.White);
        obj.MainTexture = Palette();
        Scatter(trees, Tree(), 420, 0);
        Scatter(towers, Tower(), 9, 1);
        MakeLine(new(-9, 0.15f, -6), new(8, 0.15f, 7));
        MakeEdge(new(3, 0.03f, -3), 5);
    }

    protected override void OnLateUpdate()
    {
        // The grid is 1 across, so this makes the land 160 wide and each of its 64 cells 2.5.
        RenderPipeline.QueueMesh(land, Matrix.FromTransform(default, Quaternion.Identity, new(160, 1, 160)), ground, 0);
        RenderPipeline.QueueMesh(trees, Matrix.Identity, obj, 0);
        RenderPipeline.QueueMesh(towers, Matrix.Identity, obj, 0);
        RenderPipeline.QueueMesh(line, Matrix.Identity, march, Lines);
        RenderPipeline.QueueMesh(edge, Matrix.Identity, marker, 0);
    }

    /// <summary>
    /// The switch is global and would otherwise stay on for whatever is shown next.
    /// </summary>
    protected override void OnDestroyed() => Uniforms.Global.Set("_SELECT_ON", false);

    private void MakeGround()
    {
        // A bend needs vertices that can move.
        land.Clear();
        // Height 0 makes the hills flat. Their grass colours are dropped below, as the material
        // and its texture bring the colour.
        land.Append(Props.Land(64, 1, 0), Matrix.Identity);
        land.Colors.Clear();
        land.ComputeBounds();
        ground = Paint("tarsk/Terrain/Ground", new(0.55f, 0.66f, 0.38f));
        ground.MainTexture = Meadow();
    }

    /// <summary>Copies one model to many positions in one mesh, as decoration is drawn.</summary>
    private static void Scatter(Mesh into, Mesh model, int count, int seed)
    {
        // The count is of tries, as rejected places are skipped. A seed always gives the same
        // places; seed 0 also turns on the test for woods, which the towers, with seed 1, pass by.
        // Both stay out of a circle of radius 3 around (-2, -1), the numbers that also begin
        // _SelectSetting.
        var chance = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            float x = chance.NextSingle() * 60 - 30, z = chance.NextSingle() * 60 - 20;
            // Woods, and clearings between them.
            if (seed == 0 && Props.HeightAt(x * 1.6f, z * 1.6f) < 0.1f || new Vector2(x + 2, z + 1).Length < 3)
                continue;
            // Turn and size are drawn only for places that are kept, so a change to the test above
            // shifts all later ones.
            into.Append(model, Matrix.FromTransform(new(x, 0, z), Quaternion.FromEuler(new(0, chance.Next(360), 0)), Vector3.One * (0.8f + chance.NextSingle() * 0.6f)));
        }
        into.ComputeBounds();
    }

    private static Mesh Tree() => Painted(Props.Tree());
    private static Mesh Tower() => Painted(Props.Tower());

    /// <summary>On the map, vertex colours are shades; the paint comes from a texture with one column a colour.</summary>
    private static Mesh Painted(Mesh mesh)
    {
        // Changes the given mesh itself, which must have no Uvs yet, or the ones added here would
        // not line up with its vertices.
        for (int i = 0; i < mesh.Colors.Count; i++)
        {
            Color c = mesh.Colors[i];
            // Tells the colours of Props apart. The roof (0.72, 0.27, 0.2) would also pass the
            // test for wood, so its own comes first; even at its brightest shade, 1.04, its red is
            // 0.75 and stays below the 0.8 for plaster. Stone passes none and gets column 4.
            int column = c.G > c.R ? 0 : c.R > 0.8f ? 1 : c.R > c.G * 1.6f ? 2 : c.R > c.B * 1.3f ? 3 : 4;
            // Half a column in, to hit its middle: column 2 gives 0.5.
            mesh.Uvs.Add(new((column + 0.5f) / 5, 0.5f));
            mesh.Colors[i] = Color.White;
        }
        return mesh;
    }

    private static Texture Palette()
    {
        var texture = new Texture(5, 1) { PointFiltered = true };
        // In the order of Painted's columns: leaves, plaster, roof, wood, stone. Point filtering
        // keeps neighbours from mixing.
        Color[] colors = [new(0.3f, 0.5f, 0.28f), new(0.92f, 0.86f, 0.72f), new(0.75f, 0.3f, 0.22f), new(0.45f, 0.33f, 0.24f), new(0.64f, 0.62f, 0.6f)];
        for (int i = 0; i < colors.Length; i++)
            texture.Pixels[i] = colors[i].ToBytes();
        return texture;
    }

    /// <summary>Soft patches of three sizes that tile seamlessly.</summary>
    private static Texture Meadow()
    {
        const int Size = 256;
        var texture = new Texture(Size, Size) { Repeats = true };
        var chance = new Random(5);
        var shades = new float[Size * Size];
        // Patches of 32, 8 and 2 pixels. Each size adds at most 0.06 either way, so a shade stays
        // within 0.18 of zero.
        foreach (int cells in (ReadOnlySpan<int>)[8, 32, 128])
        {
            float[] values = [.. Enumerable.Range(0, cells * cells).Select(_ => chance.NextSingle() - 0.5f)];
            for (int i = 0; i < shades.Length; i++)
                shades[i] += 0.12f * Between(values, cells, i % Size * cells / (float)Size, i / Size * cells / (float)Size);
        }
        for (int i = 0; i < shades.Length; i++)
            texture.Pixels[i] = new Color(0.9f + shades[i] * 1.1f, 0.9f + shades[i], 0.86f + shades[i]).ToBytes();
        return texture;

        static float Between(float[] values, int cells, float x, float y)
        {
            // The modulo joins the last cell to the first, which makes the texture tile: with 8
            // cells, pixel 255 gives x = 7.97, so left is 7 and right is 0.
            int left = (int)x, low = (int)y, right = (left + 1) % cells, high = (low + 1) % cells;
            float u = x - left, v = y - low;
            (u, v) = (u * u * (3 - 2 * u), v * v * (3 - 2 * v));
            // The easing above gives u and v a slope of 0 at the cells' borders, where creases
            // would show otherwise.
            return Maths.Lerp(
                Maths.Lerp(values[low * cells + left], values[low * cells + right], u),
                Maths.Lerp(values[high * cells + left], values[high * cells + right], u), v);
        }
    }

    private void MakeLine(Vector3 from, Vector3 to)
    {
        // Turns way by a quarter within the ground plane. The side has length 1 only while both
        // ends are equally high, as here; the ends must differ, or there is no direction.
        Vector3 way = (to - from).Normalized, side = new(way.Z, 0, -way.X);
        AddStrip(line, from, to, side * 0.35f, new(1, 0.35f, 0.25f), speed: 0.8f);
        march = Paint("tarsk/Terrain/March Line", Color.White);
        var arrows = new Texture(64, 32) { Repeats = true };
        for (int i = 0; i < arrows.Pixels.Length; i++)
        {
            // Each row away from the middle shifts the stripe back by 2 pixels, which makes an
            // arrow that points along the line: opaque at x 21 to 43 in the middle row, and at 1
            // to 23 ten rows away.
            int x = i % 64, y = Math.Abs(i / 64 - 16), along = (x + y * 2) % 64;
            arrows.Pixels[i] = Color.White.WithAlpha(y > 14 ? 0 : along is > 20 and < 44 ? 1 : 0.25f).ToBytes();
        }
        march.MainTexture = arrows;
    }

    private void MakeEdge(Vector3 center, float size)
    {
        Color color = new(0.25f, 0.55f, 1, 0.8f);
        for (int i = 0; i < 4; i++)
        {
            // Turns one side of the square by four quarters. With size 5 the square is 10 wide,
            // and the strip reaches 0.12 to either side of its border.
            Quaternion rotation = Quaternion.FromEuler(new(0, i * 90, 0));
            AddStrip(edge, center + rotation * new Vector3(-size, 0, size), center + rotation * new Vector3(size, 0, size), rotation * new Vector3(0, 0, 0.12f), color, 0);
        }
        marker = Paint("tarsk/Terrain/Marker", Color.White);
    }

    /// <summary>A flat strip in many pieces, so that it can bend; the normals carry the speed at which its texture runs.</summary>
    private static void AddStrip(Mesh mesh, Vector3 from, Vector3 to, Vector3 side, Color color, float speed)
    {
        const int Pieces = 24;
        // Indices count from here, so that several strips can share a mesh, as the four edges do.
        int first = mesh.Positions.Count;
        for (int i = 0; i <= Pieces; i++)
        {
            Vector3 middle = Vector3.Lerp(from, to, (float)i / Pieces);
            mesh.Positions.AddRange([middle - side, middle + side]);
            // U is the distance from the start, so a longer line continues the pattern instead of
            // stretching it.
            mesh.Uvs.AddRange([new((middle - from).Length, 0), new((middle - from).Length, 1)]);
            mesh.Normals.AddRange([new(speed, 0, 0), new(speed, 0, 0)]);
            mesh.Colors.AddRange([color, color]);
            // The indices reach into the pair that the next turn adds, so the last of the 25 pairs
            // starts no piece.
            if (i < Pieces)
                mesh.Indices.AddRange([first + i * 2, first + i * 2 + 1, first + i * 2 + 3, first + i * 2, first + i * 2 + 3, first + i * 2 + 2]);
        }
        mesh.ComputeBounds();
    }
}
