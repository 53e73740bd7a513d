/*
 * Computes the picture pixel by pixel: Make turns each pixel into a point in units of 80 pixels,
 * with x from -8 to 8 and y from 0 at the ground to 9, and At returns its colour. At paints from
 * back to front, blending each layer over the result so far by the coverage that Inside gives.
 * Stars, firs and windows get their variety from Chance, which depends only on the cell it is
 * given. The rows are computed in parallel, and the methods here share only static fields that are
 * not written again.
 */
using Engine;

namespace ContentTool.Pictures;

/// <summary>"ui/evening": the city before its mountains as the sun goes down, for screens that have nothing else behind them.</summary>
public sealed class BackdropRecipe : Recipe
{
    private const int Width = 1280, Height = 720;

    private const float Unit = 80;

    private static readonly Color glow = new(1, 0.66f, 0.36f), far = new(0.55f, 0.38f, 0.48f);

    private static readonly Shape city = BuildCity();

    public override ContentFiles Make()
    {
        var canvas = new Canvas(Width, Height);
        Parallel.For(0, Height, y =>
        {
            for (int x = 0; x < Width; x++)
                canvas[x, y] = At(new((x - Width / 2f) / Unit, y / Unit));
        });
        var made = new ContentFiles();
        made.Add("ui/evening", ".png", canvas.ToPng());
        return made;
    }

    private static Color At(Vector2 p)
    {
        Color seen = Sky(p);
        // Each ridge stands before the last one, darker and lower.
        for (int i = 0; i < 4; i++)
        {
            float fraction = i / 3f;
            Color ridge = Color.Lerp(far, Paint.Night.Lit(0.75f), fraction);
            // The city comes after three ridges and before the last, which hides its foot. That
            // ridge never sinks below 1.34 - 0.37 * 0.4, about 1.19, while the strip that joins
            // the houses starts at 0.55.
            if (i == 3)
                seen = Color.Lerp(seen, Windows(p), Inside(city.DistanceTo(p)));
            float top = 3.5f - i * 0.72f + Ridge(p.X, i) * (1.1f - fraction * 0.7f) + (i >= 2 ? Firs(p.X, i) : 0);
            // Mist lies in the valleys.
            seen = Color.Lerp(seen, Color.Lerp(ridge, Color.Lerp(ridge, glow, 0.35f * (1 - fraction)), Math.Clamp((top - p.Y) * 0.7f, 0, 1)), Inside(p.Y - top));
        }
        return seen.WithAlpha(1);
    }

    private static Color Sky(Vector2 p)
    {
        float high = Math.Clamp((p.Y - 2.5f) / 6.5f, 0, 1), sun = MathF.Exp(-(p - new Vector2(0, 3.6f)).LengthSquared * 0.11f);
        // The root turns orange to dusk quickly, and the square keeps the night for the top: at
        // high = 0.25 they are 0.5 and 0.06.
        Color sky = Color.Lerp(Color.Lerp(new(0.93f, 0.52f, 0.36f), Paint.Dusk, MathF.Sqrt(high)), Paint.Night, high * high);
        sky = Color.Lerp(sky, glow, sun * 0.75f);
        // Stars, where it is dark already.
        var cell = new Vector2(MathF.Floor(p.X * 5), MathF.Floor(p.Y * 5));
        float chance = Chance(cell), size = Chance(cell + new Vector2(7, 3));
        // The star keeps to the middle 60% of its cell, at least 0.04 from the border. Its radius
        // is at most 0.016, so the border does not cut it off, although the neighbouring cell
        // knows nothing of it.
        Vector2 star = (cell + new Vector2(0.2f + 0.6f * size, 0.2f + 0.6f * Chance(cell + new Vector2(1, 9)))) / 5;
        float light = chance > 0.8f ? Inside((p - star).Length - 0.006f - size * 0.01f) * high * 0.8f : 0;
        return Color.Lerp(sky, Color.White, light);
    }

    private static float Ridge(float x, int layer)
    {
        float at = x * (0.55f + layer * 0.18f) + layer * 13.7f;
        // Sharp on top, wide below.
        return 1 - MathF.Abs(MathF.Sin(at * 0.8f)) * 0.9f - MathF.Abs(MathF.Sin(at * 1.9f + 1)) * 0.35f - MathF.Abs(MathF.Sin(at * 4.3f + 2)) * 0.12f;
    }

    private static float Firs(float x, int layer)
    {
        // Here from is 0 in a tree's middle and 1 at its cell's edge. The slope below reaches 0 at
        // 1 / 1.15 = 0.87, which leaves a gap between neighbours.
        float at = x * (9 - layer), tree = MathF.Floor(at), from = MathF.Abs(at - tree - 0.5f) * 2;
        float height = 0.12f + 0.16f * Chance(new(tree, layer));
        return Chance(new(tree, layer + 5)) < 0.35f ? 0 : MathF.Max(0, 1 - from * 1.15f) * height * (1 + layer * 0.3f);
    }

    private static Color Windows(Vector2 p)
    {
        Color wall = Color.Lerp(Paint.Night, new(0.32f, 0.22f, 0.35f), Math.Clamp((p.Y - 1.5f) / 3, 0, 1));
        var cell = new Vector2(MathF.Floor(p.X * 7), MathF.Floor(p.Y * 6));
        var middle = new Vector2((cell.X + 0.5f) / 7, (cell.Y + 0.5f) / 6);
        // The cell decides for the whole window. Its corners lie 0.053 from its middle, so asking
        // for a middle more than 0.07 inside the city keeps windows off the outline.
        bool isLit = Chance(cell) > 0.72f && MathF.Abs(p.X - middle.X) < 0.028f && MathF.Abs(p.Y - middle.Y) < 0.045f && city.DistanceTo(middle) < -0.07f;
        return isLit ? Paint.LitGlass : wall;
    }

    private static Shape BuildCity()
    {
        Shape all = Shape.Box(0, 1.2f, 18, 1.3f);
        (float X, float Width, float Height)[] houses =
        [
            (-6.6f, 0.9f, 2.5f), (-5.3f, 0.7f, 2.2f), (-4.2f, 1.1f, 2.6f), (-2.9f, 0.8f, 2.3f),
            (3, 0.9f, 2.4f), (4.2f, 0.8f, 2.7f), (5.5f, 1.2f, 2.3f), (6.9f, 0.8f, 2.6f),
        ];
        foreach ((float x, float width, float height) in houses)
            all |= Shape.Box(x, height / 2, width, height) | Shape.Polygon((x - width / 2 - 0.08f, height - 0.05f), (x, height + 0.42f), (x + width / 2 + 0.08f, height - 0.05f));
        // The headquarters, with its dome.
        all |= Shape.Box(0, 1.3f, 3.2f, 2.6f) | Shape.Box(0, 1.7f, 1, 3.4f) | Shape.Disc(0, 3.4f, 0.44f) | Shape.Line(0.05f, (0, 3.6f), (0, 4.4f));
        foreach (float x in (ReadOnlySpan<float>)[-7.6f, -1.95f, 1.95f, 7.7f])
            all |= Shape.Box(x, 1.5f, 0.5f, 3) | Shape.Polygon((x - 0.36f, 2.95f), (x, 3.65f), (x + 0.36f, 2.95f));
        return all;
    }

    /// <summary>
    /// Turns a signed distance in units, negative inside, into coverage with an edge one pixel
    /// wide: 0 gives 0.5, and half a pixel inwards, -0.00625, gives 1.
    /// </summary>
    private static float Inside(float away) => Math.Clamp(0.5f - away * Unit, 0, 1);

    /// <summary>A hash from 0 to 1.</summary>
    private static float Chance(Vector2 cell)
    {
        float value = MathF.Sin(cell.X * 12.9898f + cell.Y * 78.233f) * 43758.547f;
        return value - MathF.Floor(value);
    }
}
