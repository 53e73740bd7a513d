/*
 * Plans the plants and stones that every chunk shares. Scatter chooses Count tiles, puts one thing
 * on each, and hands places, kinds and a small shade texture to TerrainSpriteTool. Each thing
 * refers to its model by its index in Prototypes, and LandRecipe writes the models in that same
 * order, so the two stay in step through the array alone. The random seed is fixed, which makes
 * the result repeatable.
 */
using ContentTool.Models;
using Engine;
using Qorlith;

namespace ContentTool.Map;

/// <summary>The small things that repeat in every chunk. They stay low, because they come and go with the camera's chunk.</summary>
internal static class DecorationPlan
{
    /// <summary>A quarter of a chunk's capacity: all that the lowest quality keeps.</summary>
    private const int Count = 300;

    private const int ShadePixels = 64;

    /// <summary>
    /// The weights add up to 16, so a bush comes with a chance of 4 in 16 and stones with 2 in 16.
    /// </summary>
    public static readonly (string Name, int Weight, Action<Sculptor> Build)[] Prototypes =
    [
        ("bush", 4, static s => Nature.Bush(s, Paint.Leaf.Lit(1.08f))), ("thicket", 2, Thicket), ("stones", 2, Stones),
        ("fir", 3, static s => s.At(new(0, -0.3f, 0), default, 0.68f, static s => Nature.Fir(s, Paint.Fir.Lit(1.1f)))),
        ("saplings", 2, Saplings), ("tree", 3, Tree),
    ];

    /// <summary>
    /// One random source serves the tile order, then place, kind and size for each tile, and last
    /// the shades. Another draw anywhere shifts all that follow it.
    /// </summary>
    public static TerrainSpriteData[] Scatter()
    {
        const int Tiles = ObstacleLayout.ChunkTiles;
        var random = new Random(5);
        // Each index stands here as often as its weight, so an even pick from the array is a
        // weighted pick of prototypes.
        int[] lots = [.. Prototypes.SelectMany(static (prototype, index) => Enumerable.Repeat(index, prototype.Weight))];
        // A tile has one at most, well inside it; they gather where the clumping is high.
        TreeInstance[] trees =
        [
            .. Enumerable.Range(0, Tiles * Tiles)
                .OrderBy(tile => Clumping(tile % Tiles, tile / Tiles) + 1.5f * random.NextSingle()).Take(Count)
                .Select(tile => new Vector2(tile % Tiles + random.Between(0.22f, 0.78f), tile / Tiles + random.Between(0.22f, 0.78f)) / Tiles)
                .Select(at => new TreeInstance(at, lots[random.Next(lots.Length)], random.Between(0.7f, 1.15f))),
        ];
        Color[] shades = [.. Enumerable.Range(0, ShadePixels * ShadePixels).Select(_ => new Color(0, random.Between(0.465f, 0.545f), 0))];
        // The range is centred on the chunk, while the places above are fractions of its side,
        // from 0 to 1.
        var range = new Rect(-MapGrid.Chunk / 2, -MapGrid.Chunk / 2, MapGrid.Chunk, MapGrid.Chunk);
        return TerrainSpriteTool.CreateSpriteFactory(
            new(range.Width, 0, range.Height), trees, new(ShadePixels, ShadePixels, shades), new(MapGrid.Tile, Tiles, Tiles, range));
    }

    /// <summary>
    /// Lies between -1 and 1. Scatter sorts upwards and keeps the first tiles, so low values
    /// attract plants, and the random part of up to 1.5 loosens the groups. Stepping x or y by
    /// ChunkTiles adds whole turns to both sines, so the pattern meets itself at the chunk's
    /// borders.
    /// </summary>
    private static float Clumping(int x, int y) =>
        MathF.Sin((3 * x + y) * MathF.Tau / ObstacleLayout.ChunkTiles) * MathF.Sin((4 * y - x) * MathF.Tau / ObstacleLayout.ChunkTiles);

    private static void Thicket(Sculptor s) => s
        .At(default, default, 1.15f, static s => Nature.Bush(s, Paint.Leaf))
        .At(new(0.4f, 0, -2.4f), new Vector3(0, 40, 0), 0.7f, static s => Nature.Bush(s, Paint.YellowLeaf))
        .At(new(-2.1f, 0, 1.2f), new Vector3(0, 20, 0), 0.8f, static s => Nature.Bush(s, Paint.Leaf.Lit(1.12f)));

    private static void Stones(Sculptor s) => s
        .At(default, default, 0.8f, static s => Nature.Boulder(s, Nature.Stone, new(1)))
        .At(new(-1.9f, 0, 0.9f), default, 0.42f, static s => Nature.Boulder(s, Nature.Stone.Lit(1.08f), new(2)));

    private static void Saplings(Sculptor s) => s
        .At(new(0.8f, -0.3f, 0.8f), default, 0.62f, static s => Nature.Fir(s, Paint.Fir))
        .At(new(-2, -0.3f, 0.4f), new Vector3(0, 30, 0), 0.42f, static s => Nature.Fir(s, Paint.Fir.Lit(1.15f)));

    private static void Tree(Sculptor s) => s.At(default, default, 0.62f, static s => Nature.Broad(s, Paint.Leaf));
}
