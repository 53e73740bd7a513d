using ContentTool.Models;
using Engine;
using Kind = ContentTool.Map.ObstacleLayout.Kind;

namespace ContentTool.Map;

/// <summary>Woods, mountains and rocks. Each stays on the tiles that its kind covers.</summary>
internal sealed class ObstacleModels(Kind kind, Sculptor s)
{
    /// <summary>Obstacles are placed this far above the ground.</summary>
    private const float Foot = -0.55f;

    private const float MountainCell = 8;

    private static readonly Color[] firs = [Paint.Fir, Paint.DarkFir, Paint.Fir.Lit(1.12f)];
    private static readonly Color[] leaves = [Paint.Leaf, Paint.Leaf.Lit(0.86f), Paint.Leaf.Lit(1.08f), Paint.YellowLeaf];
    private static readonly Color[] autumn = [Paint.YellowLeaf, Paint.Gold.Lit(0.92f), Paint.OrangeRoof.Lit(0.95f), Paint.Leaf];
    private static readonly Color stone = new(0.62f, 0.6f, 0.59f);

    private readonly Random random = new(100 + (int)kind);
    private readonly float radius = ObstacleLayout.SizeOf(kind) * MapGrid.Tile / 2f;

    public void Build()
    {
        switch (kind)
        {
            case Kind.Massif:
                Mountain(new(4, 41, 8), new(-20, 27, 16), new(22, 29, -14), new(-12, 17, -20));
                break;
            case Kind.Peak:
                Mountain(new(3, 29, 4), new(-12, 16, -7), new(13, 14, -12));
                break;
            case Kind.Mesa:
                Mesas();
                break;
            case Kind.FirWood:
                Wood(7.6f, firShare: 0.93f, leaves);
                break;
            case Kind.LeafWood:
                Wood(9, firShare: 0.15f, leaves);
                break;
            case Kind.AutumnWood:
                Wood(8.6f, firShare: 0.3f, autumn);
                break;
            case Kind.Grove:
                Wood(7, firShare: 0.5f, leaves);
                break;
            case Kind.Rocks:
                Rocks();
                break;
        }
    }

    private void Wood(float spacing, float firShare, Color[] broad)
    {
        foreach (Vector3 at in Scatter(spacing))
        {
            // The tallest stand in the middle, as on a hill.
            float size = random.Between(0.8f, 1.1f) * (1.3f - 0.45f * at.Length / radius);
            if (random.NextSingle() < firShare)
                Put(at, size, s => Nature.Fir(s, OneOf(firs)));
            else
                Put(at, size, s => Nature.Broad(s, OneOf(broad)));
        }
    }

    private void Rocks()
    {
        Put(new(1, 0, 3), 4.6f, s => Nature.Boulder(s, stone, random));
        foreach (Vector3 at in Scatter(8).Where(static at => at.Length > 8))
        {
            if (random.Next(3) == 0)
                Put(at, random.Between(0.7f, 1), s => Nature.Fir(s, OneOf(firs)));
            else
                Put(at, random.Between(0.7f, 1.2f) * (3.6f - at.Length / 8), s => Nature.Boulder(s, stone.Lit(random.Between(0.9f, 1.1f)), random));
        }
    }

    /// <param name="peaks">Y is the height.</param>
    private void Mountain(params Vector3[] peaks)
    {
        int cells = (int)(2 * radius / MountainCell);
        var points = new Vector3[cells + 1, cells + 1];
        for (int i = 0; i <= cells; i++)
        {
            for (int j = 0; j <= cells; j++)
            {
                var at = new Vector3(i * MountainCell - radius + random.Between(-2.6f, 2.6f), 0, j * MountainCell - radius + random.Between(-2.6f, 2.6f));
                points[i, j] = at with { Y = Foot + HeightAt(at) * random.Between(0.86f, 1.14f) };
            }
        }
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
        foreach (Vector3 at in Scatter(8).Where(at => HeightAt(at) < 5 && random.Next(5) < 3))
            Put(at with { Y = 0.7f * HeightAt(at) }, random.Between(0.6f, 0.95f), s => Nature.Fir(s, OneOf(firs)));

        float HeightAt(Vector3 at) =>
            peaks.Max(peak => peak.Y * MathF.Pow(MathF.Max(0, 1 - float.Hypot(at.X - peak.X, at.Z - peak.Z) / (0.85f * peak.Y + 8)), 1.15f));
    }

    private void Slope(Vector3 a, Vector3 b, Vector3 c)
    {
        if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) <= Foot)
            return;
        float height = (a.Y + b.Y + c.Y) / 3 + random.Between(-1.5f, 1.5f);
        Color color = height > 20 ? Paint.Snow : Color.Lerp(Paint.Grass.Lit(0.9f), stone, Math.Clamp((height - 1) / 4, 0, 1));
        s.Face(color.Lit(random.Between(0.95f, 1.03f)), a, b, c);
    }

    private void Mesas()
    {
        Mesa(new(6, 0, 10), 22, 20);
        Mesa(new(-19, 0, -8), 13, 12);
        Mesa(new(15, 0, -21), 8, 15);
        foreach (Vector3 at in Scatter(13).Where(static at => at.Length > 24))
            Put(at, random.Between(0.8f, 1.6f), s => Nature.Boulder(s, Paint.Brick.Lit(1.05f), random));
    }

    private void Mesa(Vector3 at, float width, float height)
    {
        const int Sides = 9;
        Color sand = new(0.82f, 0.66f, 0.44f);
        (float Width, float Height, Color Color)[] strata =
            [(1, 0, sand), (0.74f, 0.25f, sand), (0.69f, 0.55f, Paint.Brick), (0.64f, 0.7f, sand), (0.62f, 1, Paint.Brick.Lit(1.06f))];
        float[] bulges = [.. Enumerable.Range(0, Sides).Select(_ => random.Between(0.82f, 1.12f))];
        Vector3[][] rings =
        [
            .. strata.Select(layer => Nature.Ring(Sides, layer.Width * width, 0, 0)
                .Select((point, i) => at + point * (bulges[i] * random.Between(0.96f, 1.04f)) + Vector3.Up * (Foot + layer.Height * height))
                .ToArray()),
        ];
        for (int i = 1; i < rings.Length; i++)
            Nature.Band(s, strata[i].Color, rings[i - 1], rings[i]);
        Nature.Cap(s, Color.Lerp(sand, Paint.DryGrass, 0.5f), rings[^1], at + Vector3.Up * (height + 0.3f));
    }

    /// <summary>Places all over the obstacle that keep a distance, with a ragged outline.</summary>
    private List<Vector3> Scatter(float spacing)
    {
        List<Vector3> places = [];
        for (int i = 0; i < 1500; i++)
        {
            var at = new Vector3(random.Between(-radius, radius), 0, random.Between(-radius, radius));
            float reach = radius * (0.92f + 0.08f * MathF.Sin(3 * MathF.Atan2(at.Z, at.X) + (int)kind)) - 2;
            bool isCovered = ObstacleLayout.Covers(kind, (int)((at.X + radius) / MapGrid.Tile), (int)((at.Z + radius) / MapGrid.Tile));
            if (isCovered && at.Length < reach && places.All(other => Vector3.Distance(other, at) > spacing * 0.85f))
                places.Add(at);
        }
        return places;
    }

    private void Put(Vector3 at, float size, Action<Sculptor> build) =>
        s.At(at + Vector3.Up * Foot, new Vector3(0, random.Next(360), 0), size, build);

    private Color OneOf(Color[] colors) => colors[random.Next(colors.Length)].Lit(random.Between(0.95f, 1.05f));
}
