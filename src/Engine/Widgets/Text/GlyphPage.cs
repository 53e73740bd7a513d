namespace Engine;

/// <summary>
/// A texture of rasterized glyphs. Each of its four colour channels is a separate sheet, so that a page holds a few thousand
/// glyphs and a second one is seldom needed.
/// </summary>
internal sealed class GlyphPage
{
    private const int Size = 1024, Channels = 4;

    private readonly record struct Key(Glyph Glyph, float Pixels, float Thickness);

    private struct Shelf
    {
        public int Channel, Bottom, Height, Used;
    }

    private readonly Dictionary<Key, GlyphSlot> spots = [];
    private readonly List<Shelf> shelves = [];
    private readonly int[] used = new int[Channels];

    public bool IsEmpty => spots.Count == 0;

    public Texture Texture { get; } = new(Size, Size) { Name = "glyphs" };

    /// <summary>Finds a glyph at a size, or rasterizes it now.</summary>
    /// <param name="pixels">Per em.</param>
    /// <param name="thickness">Pixels added on all sides, for outlines.</param>
    /// <returns>False when the page is full.</returns>
    public bool TryGet(Glyph glyph, float pixels, float thickness, out GlyphSlot spot)
    {
        var key = new Key(glyph, pixels, thickness);
        if (spots.TryGetValue(key, out spot))
            return true;
        GlyphImage image = glyph.Draw(pixels);
        if (thickness > 0)
            image = image.Thickened(thickness);
        // Some ligatures are whole sentences: better to crop one than never to find a page with room.
        image = image.CutTo(Size - 2);
        if (!TryPlace(image.Width + 1, image.Height + 1, out int channel, out int x, out int y))
            return false;
        Write(image, channel, x, y);
        spots[key] = spot = new(
            new((float)x / Size, (float)y / Size, (float)image.Width / Size, (float)image.Height / Size),
            channel, image.Left, image.Bottom, image.Width, image.Height);
        return true;
    }

    /// <summary>Glyphs are packed on shelves of about their height, one pixel apart.</summary>
    private bool TryPlace(int width, int height, out int channel, out int x, out int y)
    {
        for (int i = 0; i < shelves.Count; i++)
        {
            Shelf shelf = shelves[i];
            if (shelf.Height < height || shelf.Height > height + 3 + height / 4 || shelf.Used + width > Size)
                continue;
            (channel, x, y) = (shelf.Channel, shelf.Used, shelf.Bottom);
            shelf.Used += width;
            shelves[i] = shelf;
            return true;
        }
        int shelfHeight = height + 1;
        channel = Array.FindIndex(used, used => used + shelfHeight <= Size);
        if (channel < 0 || width > Size)
        {
            (x, y) = (0, 0);
            return false;
        }
        (x, y) = (0, used[channel]);
        shelves.Add(new() { Channel = channel, Bottom = y, Height = shelfHeight, Used = width });
        used[channel] += shelfHeight;
        return true;
    }

    private void Write(GlyphImage image, int channel, int x, int y)
    {
        if (image.Height == 0)
            return;
        int shift = channel * 8;
        for (int row = 0; row < image.Height; row++)
        {
            // Glyph images store the top row first, textures the bottom row.
            ReadOnlySpan<byte> from = image.Coverage.AsSpan((image.Height - 1 - row) * image.Width, image.Width);
            Span<uint> to = Texture.Pixels.AsSpan((y + row) * Size + x, image.Width);
            for (int i = 0; i < from.Length; i++)
                to[i] |= (uint)from[i] << shift;
        }
        Texture.MarkDirty(y, image.Height);
    }
}
