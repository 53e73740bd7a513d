/*
 * Sculpts the scenery for the patches of one obstacle kind into the given Sculptor. The public
 * Build walks the layout's patches, stores each one's centre and radius in fields, and lets the
 * private Build pick a builder by cover; positions inside the builders count from that centre.
 * Trees and loose boulders get their spots from Scatter and are set down by Put, while mountains
 * and mesas are made face by face. The builders share one generator seeded by the kind, so adding,
 * dropping or reordering a draw shifts the draws after it.
 */
using ContentTool.Models;
using Engine;
using Cover = ContentTool.Map.ObstacleLayout.Cover;
using Kind = ContentTool.Map.ObstacleLayout.Kind;

namespace ContentTool.Map;

/// <summary>Woods, mountains and rocks. Each stays on the tiles that its kind covers.</summary>
internal sealed class ObstacleModels(Kind kind, Sculptor s)
{
    /// <summary>The client places obstacles a little above the ground.</summary>
    private const float Foot = MapGrid.GroundHeight - 0.3f;

    private const float MountainCell = 5.5f;

    private static readonly Color[] firs = [Paint.Fir, Paint.DarkFir, Paint.Fir.Lit(1.12f)];
    private static readonly Color[] leaves = [Paint.Leaf, Paint.Leaf.Lit(0.86f), Paint.Leaf.Lit(1.08f), Paint.YellowLeaf];
    private static readonly Color[] autumn = [Paint.YellowLeaf, Paint.Gold.Lit(0.92f), Paint.OrangeRoof.Lit(0.95f), Paint.Leaf];

    private readonly Random random = new(100 + (int)kind);

    /// <summary>Of the patch that is being built, from the model's origin.</summary>
    private Vector3 center;

    /// <summary>
    /// In world units, as center is: Build multiplies the layout's tiles by MapGrid.Tile.
    /// </summary>
    private float radius;

    public void Build()
    {
        foreach (ObstacleLayout.Patch patch in ObstacleLayout.PatchesOf(kind))
        {
            (center, radius) = (new Vector3(patch.X, 0, patch.Y) * MapGrid.Tile, patch.Radius * MapGrid.Tile);
            // The builder reads center and radius, so both have to be set before this call.
            s.At(center, 0, _ => Build(patch.Cover));
        }
    }

    private void Build(Cover cover)
    {
        // Massif has six peaks where other kinds have four, and its guarded case must precede the
        // plain one. Covers without a case of their own become a wood: Mixed is half firs, the
        // rest 15% firs and more widely spaced.
        switch (cover)
        {
            case Cover.Mountain when kind == Kind.Massif:
                Mountain(new(5, 33, 10), new(-23, 24, 19), new(26, 26, -12), new(-10, 19, -22), new(-31, 12, -8), new(10, 12, -34));
                break;
            case Cover.Mountain:
                Mountain(new(3, 28, 5), new(-14, 17, -5), new(13, 15, -14), new(-8, 13, 20));
                break;
            case Cover.Mesas:
                Mesas();
                break;
            case Cover.Rocks:
                Rocks();
                break;
            case Cover.Firs:
                Wood(7.2f, firShare: 0.95f, leaves);
                break;
            case Cover.Autumn:
                Wood(8.2f, firShare: 0.25f, autumn);
                break;
            default:
                Wood(cover == Cover.Mixed ? 7.4f : 8.4f, firShare: cover == Cover.Mixed ? 0.5f : 0.15f, leaves);
                break;
        }
    }

    private void Wood(float spacing, float firShare, Color[] broad)
    {
        foreach (Vector3 at in Scatter(spacing))
        {
            // The tallest stand in the middle, as on a hill.
            float size = random.Between(0.8f, 1.1f) * (1.3f - 0.45f * at.Length / radius);
            // One draw decides the species: with a firShare of 0.25, about one tree in four is a
            // fir.
            if (random.NextSingle() < firShare)
                Put(at, size, s => Nature.Fir(s, OneOf(firs)));
            else
                Put(at, size, s => Nature.Broad(s, OneOf(broad)));
        }
    }

    private void Rocks()
    {
        Put(new(1, 0, 2), radius / 5, s => Nature.Boulder(s, Nature.Stone, random));
        // The inner third is left to the big boulder above.
        foreach (Vector3 at in Scatter(7).Where(at => at.Length > radius / 3))
        {
            float size = random.Between(0.6f, 1.1f);
            if (random.Next(3) == 0)
                Put(at, size * 0.9f, s => Nature.Fir(s, OneOf(firs)));
            else
                Put(at, size * (3.4f - 2.6f * at.Length / radius), s => Nature.Boulder(s, OneOf([Nature.Stone]), random));
        }
    }

    /// <param name="peaks">Y is the height.</param>
    private void Mountain(params Vector3[] peaks)
    {
        int cells = (int)(2 * radius / MountainCell);
        // One more point than cells each way, as neighbouring cells share their corners; that
        // keeps the surface free of gaps.
        var points = new Vector3[cells + 1, cells + 1];
        for (int i = 0; i <= cells; i++)
        {
            for (int j = 0; j <= cells; j++)
            {
                // The jitter stays below half a cell, so neighbouring points can't change places:
                // at worst they are 0.4 of a cell apart, and the cells don't fold over.
                Vector3 at = new Vector3(i + random.Between(-0.3f, 0.3f), 0, j + random.Between(-0.3f, 0.3f)) * MountainCell;
                at -= new Vector3(radius, 0, radius);
                // A slope that barely leaves the ground would lie under its own flat shadow.
                float height = HeightAt(at) * random.Between(0.85f, 1.15f);
                points[i, j] = at with { Y = Foot + (height < 1.5f ? 0 : height) };
            }
        }
        // The reordering below only rotates the four corners, so the winding stays the same and a
        // to c is always the shared edge.
        for (int i = 0; i < cells; i++)
        {
            for (int j = 0; j < cells; j++)
            {
                (Vector3 a, Vector3 b, Vector3 c, Vector3 d) = (points[i, j], points[i, j + 1], points[i + 1, j + 1], points[i + 1, j]);
                // Cutting along the higher diagonal keeps ridges sharp.
                if (a.Y + c.Y < b.Y + d.Y)
                    (a, b, c, d) = (b, c, d, a);
                Slope(a, b, c);
                Slope(a, c, d);
            }
        }
        // Put sets things at Foot and not on the slope, so higher up they would be buried; hence
        // the limit of 3.5. Of the spots that pass, three in five are used, and one in five of
        // those gets a boulder.
        foreach (Vector3 at in Scatter(7).Where(at => HeightAt(at) < 3.5f && random.Next(5) < 3))
        {
            if (random.Next(5) == 0)
                Put(at, random.Between(0.9f, 1.8f), s => Nature.Boulder(s, Nature.Stone, random));
            else
                Put(at, random.Between(0.65f, 1), s => Nature.Fir(s, OneOf(firs)));
        }

        // Each peak is a cone, and the highest one counts, so cones merge without adding up. A
        // peak of 28 reaches 0.7 * 28 + 7 = 26.6 units out; halfway there it is 14 high.
        float HeightAt(Vector3 at) =>
            peaks.Max(peak => peak.Y * MathF.Max(0, 1 - float.Hypot(at.X - peak.X, at.Z - peak.Z) / (0.7f * peak.Y + 7)));
    }

    private void Slope(Vector3 a, Vector3 b, Vector3 c)
    {
        // Flattened points lie at exactly Foot, so this drops the triangles that are flat on the
        // ground and keeps those with even one raised corner.
        if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) <= Foot)
            return;
        // Only picks the colour; the shift of up to 1.5 frays the borders between grass, stone and
        // snow.
        float height = (a.Y + b.Y + c.Y) / 3 + random.Between(-1.5f, 1.5f);
        Color color = height > 19.5f ? Paint.Snow.Lit(0.84f) : height > 2.2f ? StoneAt(height) : Paint.Grass.Lit(0.8f);
        s.Face(color.Lit(random.Between(0.9f, 1.04f)), a, b, c);
    }

    /// <summary>Earthy at a mountain's foot, bare above.</summary>
    private static Color StoneAt(float height) => Color.Lerp(new(0.55f, 0.53f, 0.4f), Nature.Stone, MathF.Min(height / 11, 1));

    private void Mesas()
    {
        // Places and sizes are shares of the radius, so the group grows with its patch.
        Mesa(new Vector3(0.15f, 0, 0.25f) * radius, 0.55f * radius, 0.48f * radius);
        Mesa(new Vector3(-0.48f, 0, -0.2f) * radius, 0.33f * radius, 0.3f * radius);
        Mesa(new Vector3(0.38f, 0, -0.52f) * radius, 0.2f * radius, 0.37f * radius);
        foreach (Vector3 at in Scatter(13).Where(at => at.Length > 0.6f * radius))
            Put(at, random.Between(0.8f, 1.6f), s => Nature.Boulder(s, Paint.Earth.Lit(1.08f), random));
    }

    private void Mesa(Vector3 at, float width, float height)
    {
        const int Sides = 9;
        // From the bottom up, as shares of the mesa's width and height. Each band takes the colour
        // of its upper ring.
        Color sand = new(0.8f, 0.64f, 0.44f), clay = new(0.74f, 0.51f, 0.35f);
        (float Width, float Height, Color Color)[] strata =
            [(1, 0, sand), (0.74f, 0.25f, sand), (0.69f, 0.55f, clay), (0.63f, 0.7f, clay.Lit(1.1f)), (0.62f, 1, clay)];
        // One factor per side, shared by all rings, so that a bulge runs up the whole cliff.
        float[] bulges = [.. Enumerable.Range(0, Sides).Select(_ => random.Between(0.82f, 1.12f))];
        // The arrays matter: each inner ring is used by two bands, and a lazy sequence would draw
        // new random numbers the second time and tear the bands apart.
        Vector3[][] rings =
        [
            .. strata.Select(layer => Nature.Ring(Sides, layer.Width * width, 0, 0)
                .Select((point, i) => at + point * (bulges[i] * random.Between(0.91f, 1.09f)) + Vector3.Up * (Foot + layer.Height * height))
                .ToArray()),
        ];
        for (int i = 1; i < rings.Length; i++)
            Nature.Band(s, strata[i].Color, rings[i - 1], rings[i]);
        Nature.Cap(s, Color.Lerp(sand, Paint.DryGrass, 0.5f), rings[^1], at + Vector3.Up * (height + 0.3f));
    }

    /// <summary>Points all over the patch that keep a distance, with a ragged outline.</summary>
    private List<Vector3> Scatter(float spacing)
    {
        List<Vector3> places = [];
        // The number of tries is fixed, so a crowded patch just ends up with fewer points.
        for (int i = 0; i < 900; i++)
        {
            var at = new Vector3(random.Between(-radius, radius), 0, random.Between(-radius, radius));
            // Three lobes around the patch, from 0.76 to 1.04 of the radius, less one unit;
            // center.X turns them, so patches differ in outline.
            float reach = radius * (0.9f + 0.14f * MathF.Sin(3 * MathF.Atan2(at.Z, at.X) + center.X)) - 1;
            // Positions count from the model's origin in the middle, tiles from a corner, hence
            // the shift by half the size.
            Vector3 tile = (center + at) / MapGrid.Tile + Vector3.One * (ObstacleLayout.SizeOf(kind) / 2f);
            bool isCovered = ObstacleLayout.Covers(kind, (int)tile.X, (int)tile.Z);
            // The gap is 0.85 of the spacing: a spacing of 7 keeps points more than 5.95 apart.
            if (isCovered && at.Length < reach && places.All(other => Vector3.Distance(other, at) > spacing * 0.85f))
                places.Add(at);
        }
        return places;
    }

    /// <summary>
    /// Expects a position on the patch's plane, as it adds Foot itself, and turns the piece by a
    /// random whole number of degrees about the vertical.
    /// </summary>
    private void Put(Vector3 at, float size, Action<Sculptor> build) =>
        s.At(at + Vector3.Up * Foot, new Vector3(0, random.Next(360), 0), size, build);

    /// <summary>
    /// The brightness varies by up to 5%, so even a single colour gives pieces that differ.
    /// </summary>
    private Color OneOf(Color[] colors) => colors[random.Next(colors.Length)].Lit(random.Between(0.95f, 1.05f));
}
