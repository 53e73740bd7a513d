using Engine;

namespace Qorlith;

/// <summary>Authoring: turns the trees of a terrain into decoration, with height and shade from its height map.</summary>
internal static class TerrainSpriteTool
{
    /// <summary>So many pixels from the edge a sample is blended with the opposite side's, where the pattern goes on.</summary>
    private const float BlendPixels = 5;

    private static readonly (int X, int Y)[] samples = [(0, 0), (1, 0), (0, 1), (-1, 0), (0, -1)];

    /// <param name="size">Of the terrain, which is centred on the origin; y is its greatest height.</param>
    /// <returns>The factory's items.</returns>
    public static TerrainSpriteData[] CreateSpriteFactory(
        Vector3 size, IReadOnlyList<TreeInstance> trees, HeightMap hm, TerrainPattern pattern)
    {
        var sprites = new TerrainSpriteData[trees.Count];
        var counts = new Dictionary<int, int>();
        for (int i = 0; i < sprites.Length; i++)
        {
            Vector2 at = trees[i].Position;
            var wpos = new Vector3(size.X * (at.X - 0.5f), 0, size.Z * (0.5f - at.Y));
            TerrainSpriteData sprite = sprites[i] = CreateSpriteData(trees[i], hm, size.Y, pattern, wpos);
            sprite.posIndex = TileMath.Index(new(size.X * at.X, 0, size.Z * (1 - at.Y)), pattern.TileSize, pattern.Width, pattern.Height);
            sprite.localIndex = counts.GetValueOrDefault(sprite.posIndex);
            counts[sprite.posIndex] = sprite.localIndex + 1;
        }
        foreach (TerrainSpriteData sprite in sprites)
            sprite.count = counts[sprite.posIndex];
        return sprites;
    }

    public static TerrainSpriteData CreateSpriteData(TreeInstance tree, HeightMap hm, float maxh, TerrainPattern pattern, Vector3 wpos)
    {
        Vector2 uv = GetWorldToUV(pattern, wpos);
        float green = samples.Average(step => GetHeightAndShadow(hm, uv, step.X, step.Y).G);
        return new()
        {
            wPos = new(wpos.X, GetHeightAndShadow(hm, uv, 0, 0).R * maxh, wpos.Z),
            Color = new(0, Math.Clamp(5 * (green - 0.5f) + 1, 0.6f, 1.5f), 0, 0),
            prototypeIndex = tree.PrototypeIndex,
            scale = tree.HeightScale,
        };
    }

    public static Vector2 GetWorldToUV(TerrainPattern pattern, Vector3 wpos)
    {
        Rect range = pattern.Range;
        return new(
            TileMath.Fraction((wpos.X + 1.5f * range.Width) / range.Width),
            TileMath.Fraction((wpos.Z + 1.5f * range.Height) / range.Width));
    }

    /// <summary>The place that a sample is blended with: its mirror image near an edge, elsewhere itself.</summary>
    public static Vector2 GetWorldToBlendUV(HeightMap hm, Vector2 uv)
    {
        return new(Mirrored(uv.X, hm.Width), Mirrored(uv.Y, hm.Height));

        static float Mirrored(float at, int pixels) => MathF.Min(at, 1 - at) < BlendPixels / pixels ? 1 - at : at;
    }

    public static Color GetHeightAndShadow(HeightMap hm, Vector2 uv, int dx, int dy)
    {
        Color own = hm.Pixels[GetHeightAndShadowIndex(hm, uv, dx, dy)];
        Color other = hm.Pixels[GetHeightAndShadowIndex(hm, GetWorldToBlendUV(hm, uv), dx, dy)];
        return (own + other) * 0.5f;
    }

    public static int GetHeightAndShadowIndex(HeightMap hm, Vector2 uv, int dx, int dy) =>
        TileMath.Index((int)((1 - uv.X) * hm.Width) + dx, (int)((1 - uv.Y) * hm.Height) + dy, hm.Width, hm.Height);
}
