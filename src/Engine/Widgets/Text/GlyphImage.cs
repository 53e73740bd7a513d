namespace Engine;

/// <summary>A rasterized glyph: the coverage of each pixel, from the upper left.</summary>
/// <param name="left">From the glyph's origin to the image's left edge, in pixels.</param>
/// <param name="bottom">From the baseline up to the image's bottom edge.</param>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
internal sealed class GlyphImage(int left, int bottom, int width, int height)
{
    public int Left => left;
    public int Bottom => bottom;
    public int Width => width;
    public int Height => height;
    public byte[] Coverage { get; } = new byte[checked(width * height)];

    /// <summary>The glyph dilated on all sides, with round corners: what an outline draws behind it.</summary>
    /// <param name="by">In pixels.</param>
    public GlyphImage Thickened(float by)
    {
        int edge = (int)MathF.Ceiling(by);
        if (Coverage.Length == 0)
            return this;
        var thick = new GlyphImage(left - edge, bottom - edge, width + edge * 2, height + edge * 2);
        for (int dy = -edge; dy <= edge; dy++)
        {
            for (int dx = -edge; dx <= edge; dx++)
            {
                // The brush's edge is antialiased too.
                float strength = Math.Clamp(by + 0.5f - MathF.Sqrt(dx * dx + dy * dy), 0, 1);
                if (strength > 0)
                    Stamp(thick, edge + dx, edge + dy, (int)(strength * 256));
            }
        }
        return thick;
    }

    /// <summary>Crops it to its lower left if it exceeds a size.</summary>
    public GlyphImage CutTo(int size)
    {
        if (width <= size && height <= size)
            return this;
        var cropped = new GlyphImage(left, bottom, Math.Min(width, size), Math.Min(height, size));
        for (int row = 0; row < cropped.Height; row++)
            Coverage.AsSpan((height - cropped.Height + row) * width, cropped.Width).CopyTo(cropped.Coverage.AsSpan(row * cropped.Width));
        return cropped;
    }

    private void Stamp(GlyphImage onto, int x, int y, int strength)
    {
        for (int row = 0; row < height; row++)
        {
            ReadOnlySpan<byte> from = Coverage.AsSpan(row * width, width);
            Span<byte> to = onto.Coverage.AsSpan((y + row) * onto.Width + x, width);
            for (int i = 0; i < from.Length; i++)
                to[i] = Math.Max(to[i], (byte)(from[i] * strength >> 8));
        }
    }
}
