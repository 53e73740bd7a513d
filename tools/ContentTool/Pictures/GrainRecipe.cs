/*
 * Makes one square texture whose three colour channels come from three differently seeded noise
 * functions. Spots draws the random grids once and returns a function of the pixel, which sums
 * what Between interpolates from each grid.
 */
using Engine;

namespace ContentTool.Pictures;

/// <summary>Tileable noise of several octaves, different in each channel: shaders make ground and waves of them.</summary>
public sealed class GrainRecipe : Recipe
{
    private const int Size = 256;

    public override ContentFiles Make()
    {
        var canvas = new Canvas(Size, Size);
        Func<int, int, float>[] layers = [Spots(1), Spots(2), Spots(3)];
        for (int y = 0; y < Size; y++)
        {
            for (int x = 0; x < Size; x++)
                canvas[x, y] = new(layers[0](x, y), layers[1](x, y), layers[2](x, y));
        }
        var made = new ContentFiles();
        made.Add("textures/grain", ".png", canvas.ToPng());
        return made;
    }

    private static Func<int, int, float> Spots(int seed)
    {
        // The query below is spread into an array at once, so the random values are drawn here and
        // not again for each pixel.
        var chance = new Random(seed);
        (int Cells, float Weight, float[] Values)[] layers =
        [
            .. new[] { (8, 0.4f), (16, 0.3f), (32, 0.2f), (96, 0.18f) }.Select(layer =>
                (layer.Item1, layer.Item2, Enumerable.Range(0, layer.Item1 * layer.Item1).Select(_ => chance.NextSingle() - 0.5f).ToArray())),
        ];
        return (x, y) => 0.5f + layers.Sum(layer => layer.Weight * Between(layer.Values, layer.Cells, x * layer.Cells / (float)Size, y * layer.Cells / (float)Size));
    }

    private static float Between(float[] values, int cells, float x, float y)
    {
        // Neighbours wrap round, which makes the texture tile: with 8 cells, pixel 255 is at 7.97,
        // between value 7 and value 0.
        int left = (int)x, low = (int)y, right = (left + 1) % cells, high = (low + 1) % cells;
        float u = x - left, v = y - low;
        (u, v) = (Easing.EaseInOut.At(u), Easing.EaseInOut.At(v));
        return Maths.Lerp(
            Maths.Lerp(values[low * cells + left], values[low * cells + right], u),
            Maths.Lerp(values[high * cells + left], values[high * cells + right], u), v);
    }
}
