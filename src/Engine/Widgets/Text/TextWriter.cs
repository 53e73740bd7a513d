namespace Engine;

/// <summary>Generates the quads of laid-out text.</summary>
/// <param name="label">The text's label.</param>
/// <param name="size">Units per em.</param>
/// <param name="scale">Pixels per unit.</param>
internal readonly ref struct TextWriter(Label label, TextLayout layout, float size, float scale)
{
    private const float LargestGlyphs = 160;

    /// <summary>In pixels. An outline costs the square of its thickness for each pixel of a glyph.</summary>
    private const float ThickestOutline = 24;

    /// <summary>Pixels per em; eighths are precise enough, and let labels share their glyphs.</summary>
    private float Pixels => Math.Clamp(MathF.Round(size * scale * 8) / 8, 4, LargestGlyphs);

    /// <returns>False when the page has no room for all of its glyphs.</returns>
    public bool TryWrite(GlyphPage page, QuadList quads)
    {
        float pixel = size / Pixels;
        float away = MathF.Max(1, MathF.Round(label.EffectSize / pixel)) * pixel;
        float thickness = Math.Clamp(MathF.Round(label.EffectSize / pixel * 2) / 2, 1, MathF.Min(Pixels, ThickestOutline));
        bool fits = label.Effect switch
        {
            TextEffect.Shadow => TryWrite(page, quads, 0, new(away, -away), isBehind: true),
            TextEffect.Outline => TryWrite(page, quads, thickness, default, isBehind: true),
            _ => true,
        };
        return fits && TryWrite(page, quads, 0, default, isBehind: false);
    }

    private bool TryWrite(GlyphPage page, QuadList quads, float thickness, Vector2 offset, bool isBehind)
    {
        for (int i = 0; i < layout.Lines.Length; i++)
        {
            if (!TryWrite(layout.Lines[i], label.LineStart(i) + offset, page, quads, thickness, isBehind))
                return false;
        }
        return true;
    }

    /// <param name="start">The line's upper left.</param>
    private bool TryWrite(TextLine line, Vector2 start, GlyphPage page, QuadList quads, float thickness, bool isBehind)
    {
        float pixels = Pixels, pixel = size / pixels, baseline = start.Y - layout.Style.Font.Ascent * size;
        foreach (ref readonly PlacedGlyph glyph in layout.Glyphs[line.First..line.End])
        {
            if (glyph.Order >= label.VisibleCharacters)
                continue;
            if (!page.TryGet(glyph.Glyph, pixels, thickness, out GlyphSlot slot))
                return false;
            if (slot.Width == 0)
                continue;
            float left = start.X + glyph.X + slot.Left * pixel, bottom = baseline + slot.Bottom * pixel;
            var quad = new Rect(left, bottom, slot.Width * pixel, slot.Height * pixel);
            float source = WidgetSource.FirstChannel + slot.Channel;
            if (isBehind)
            {
                quads.Add(quad, slot.Uv, label.EffectColor, source);
                continue;
            }
            Color color = glyph.Color.A > 0 ? glyph.Color : label.Color.WithAlpha(1);
            quads.Add(quad, slot.Uv, color * Gradient(start.Y - quad.Y), color * Gradient(start.Y - quad.Top), source);
        }
        return true;
    }

    /// <param name="depth">Below the line's top.</param>
    private Color Gradient(float depth) => Color.Lerp(label.GradientTop, label.GradientBottom, depth / layout.Style.LineHeight);
}
