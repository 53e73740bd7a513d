using Engine;

namespace ContentTool.Pictures;

/// <summary>
/// An image made of layered shapes, antialiased at any size. Its origin is in the middle; lengths are in
/// units of its own, so that the same drawing can be made larger or smaller.
/// </summary>
/// <param name="unit">Pixels per unit.</param>
public sealed class Drawing(int width, int height, float unit)
{
    private static readonly Vector2 light = new Vector2(-0.45f, 0.9f).Normalized;

    private readonly Color[] pixels = new Color[width * height];

    public int Width => width;
    public int Height => height;

    public Color this[int x, int y] => pixels[y * width + x];

    /// <summary>Paints a shape.</summary>
    /// <param name="bottom">The bottom colour of a vertical gradient.</param>
    /// <param name="bevel">The width of its lit and shaded bevel.</param>
    public Drawing Fill(Shape shape, Color top, Color? bottom = null, float bevel = 0)
    {
        float[] distances = Measure(shape);
        (int low, int high) = Rows(distances);
        for (int y = 0; y < height; y++)
        {
            Color color = Color.Lerp(bottom ?? top, top, high > low ? Math.Clamp((y - low) / (float)(high - low), 0, 1) : 1);
            for (int x = 0; x < width; x++)
            {
                float distance = distances[y * width + x];
                float lit = bevel > 0 && distance < 1 ? Slope(distances, x, y) * (1 - Smooth(-distance / (bevel * unit))) * 0.3f : 0;
                Put(x, y, new Color(color.R + lit, color.G + lit, color.B + lit, color.A), Math.Clamp(0.5f - distance, 0, 1));
            }
        }
        return this;
    }

    /// <summary>Strokes a shape on the inside of its edge.</summary>
    public Drawing Rim(Shape shape, float thick, Color top, Color? bottom = null) => Fill(shape - shape.Grow(-thick), top, bottom);

    /// <summary>Paints a soft shadow, or with a bright colour a glow, which fades away from the shape.</summary>
    /// <param name="soft">The blur radius.</param>
    /// <param name="down">Its offset downwards.</param>
    public Drawing Shadow(Shape shape, float soft, float down = 0, Color? color = null)
    {
        Color dark = color ?? new Color(0.03f, 0.05f, 0.1f, 0.45f);
        float[] distances = Measure(shape.Move(0, -down));
        for (int i = 0; i < pixels.Length; i++)
            Put(i % width, i / width, dark, 1 - Smooth(distances[i] / (soft * unit)));
        return this;
    }

    /// <summary>A gloss highlight on the upper part of a shape, as on glass.</summary>
    public Drawing Gloss(Shape shape, float strength = 0.16f)
    {
        float[] distances = Measure(shape);
        (int low, int high) = Rows(distances);
        for (int i = 0; i < pixels.Length; i++)
        {
            float up = (i / width - low) / MathF.Max(1, high - low);
            Put(i % width, i / width, Color.White.WithAlpha(strength), Math.Clamp(0.5f - distances[i], 0, 1) * Smooth(up * 2 - 0.9f));
        }
        return this;
    }

    private void Put(int x, int y, Color color, float covered)
    {
        ref Color below = ref pixels[y * width + x];
        float alpha = color.A * covered, left = below.A * (1 - alpha), all = alpha + left;
        // Transparent pixels take the colour too: filtering blends them into the edge.
        below = all <= 0 ? color.WithAlpha(0) : (color * alpha + below * left).WithAlpha(0) * (1 / all) + new Color(0, 0, 0, all);
    }

    /// <summary>In pixels.</summary>
    private float[] Measure(Shape shape)
    {
        float[] distances = new float[width * height];
        for (int i = 0; i < distances.Length; i++)
            distances[i] = shape.DistanceTo(new Vector2(i % width + 0.5f - width / 2f, i / width + 0.5f - height / 2f) / unit) * unit;
        return distances;
    }

    private (int Low, int High) Rows(float[] distances)
    {
        int first = Array.FindIndex(distances, static distance => distance < 0), last = Array.FindLastIndex(distances, static distance => distance < 0);
        return (first / width, last / width);
    }

    /// <summary>How much the edge near there faces the light, from -1 to 1.</summary>
    private float Slope(float[] distances, int x, int y)
    {
        int left = Math.Max(0, x - 1), right = Math.Min(width - 1, x + 1), low = Math.Max(0, y - 1), high = Math.Min(height - 1, y + 1);
        var away = new Vector2(distances[y * width + right] - distances[y * width + left], distances[high * width + x] - distances[low * width + x]);
        return Vector2.Dot(away.Normalized, light);
    }

    private static float Smooth(float fraction) => Easing.EaseInOut.At(Math.Clamp(fraction, 0, 1));
}
