namespace Gallery;

/// <summary>Fills an atlas, picture after picture, in rows.</summary>
internal sealed class Painter(Texture texture, Atlas atlas)
{
    private int x = 1, y = 1, rowHeight;

    /// <param name="color">The colour at a place; both of its sides go from -1 to 1.</param>
    public void Paint(string name, int width, int height, Func<Vector2, Color> color, Edges border = default)
    {
        if (x + width >= texture.Width)
            (x, y, rowHeight) = (1, y + rowHeight + 2, 0);
        for (int row = 0; row < height; row++)
        {
            for (int column = 0; column < width; column++)
                texture.Pixels[(y + row) * texture.Width + x + column] = color(new((column + 0.5f) / width * 2 - 1, (row + 0.5f) / height * 2 - 1)).ToBytes();
        }
        atlas.Sprites[name] = new() { Area = new(x, y, width, height), Border = border };
        x += width + 2;
        rowHeight = Math.Max(rowHeight, height);
    }

    /// <summary>A box with round corners and a rim, lighter at the top, to be drawn in nine parts.</summary>
    public void Frame(string name, int size, float radius, int border, Color top, Color bottom, Color rim, float rimWidth) =>
        Paint(name, size, size, p =>
        {
            float half = size / 2f, px = MathF.Abs(p.X) * half - half + radius, py = MathF.Abs(p.Y) * half - half + radius;
            float away = MathF.Min(MathF.Max(px, py), 0) + new Vector2(MathF.Max(px, 0), MathF.Max(py, 0)).Length - radius;
            Color inner = Color.Lerp(bottom, top, p.Y * 0.5f + 0.5f);
            Color color = rimWidth > 0 ? Color.Lerp(inner, rim, SampleAtlas.Inside(-rimWidth - away, 1)) : inner;
            return color.WithAlpha(SampleAtlas.Inside(away + 0.5f, 1));
        }, new(border, border, border, border));
}
