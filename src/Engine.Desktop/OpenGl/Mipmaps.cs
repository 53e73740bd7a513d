using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// A texture file's mip chain: each level half the size of the last, down to one pixel. The first level stays in native memory,
/// which returns to the system right after the upload instead of waiting for a full collection.
/// </summary>
internal sealed unsafe class Mipmaps : IDisposable
{
    private const uint EverySecondByte = 0x00FF00FF;

    private readonly List<uint[]> smaller = [];
    private Image whole;

    private Mipmaps(Image image)
    {
        whole = image;
        (int width, int height) = (image.Width, image.Height);
        while (width > 1 || height > 1)
        {
            smaller.Add(Halve(this[Count - 1], width, height));
            (width, height) = (Half(width), Half(height));
        }
    }

    // A texture may be loaded and never drawn.
    ~Mipmaps() => Raylib.UnloadImage(whole);

    public int Count => 1 + smaller.Count;

    public ReadOnlySpan<uint> this[int level] =>
        level == 0 ? new ReadOnlySpan<uint>(whole.Data, whole.Width * whole.Height) : smaller[level - 1];

    /// <summary>Null when the file is damaged, or the memory isn't enough for it.</summary>
    public static Mipmaps? Decode(Texture texture)
    {
        try
        {
            return PngFile.Load(texture.File, texture.Width, texture.Height) is { } image ? new(image) : null;
        }
        catch (OutOfMemoryException)
        {
            return null;
        }
    }

    public static int Half(int size) => Math.Max(1, size / 2);

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Raylib.UnloadImage(whole);
        whole = default;
    }

    private static uint[] Halve(ReadOnlySpan<uint> pixels, int width, int height)
    {
        var half = new uint[Half(width) * Half(height)];
        int at = 0;
        for (int y = 0; y < Half(height); y++)
        {
            ReadOnlySpan<uint> lower = pixels.Slice(2 * y * width, width);
            ReadOnlySpan<uint> upper = pixels.Slice(Math.Min(2 * y + 1, height - 1) * width, width);
            for (int x = 0; x < Half(width); x++)
            {
                int left = 2 * x, right = Math.Min(left + 1, width - 1);
                half[at++] = Mean(lower[left], lower[right], upper[left], upper[right]);
            }
        }
        return half;
    }

    /// <summary>Two of the four bytes at a time: their sums have room between them.</summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        uint even = (a & EverySecondByte) + (b & EverySecondByte) + (c & EverySecondByte) + (d & EverySecondByte) + 0x00020002;
        uint odd = (a >> 8 & EverySecondByte) + (b >> 8 & EverySecondByte) + (c >> 8 & EverySecondByte) + (d >> 8 & EverySecondByte) + 0x00020002;
        return even >> 2 & EverySecondByte | (odd >> 2 & EverySecondByte) << 8;
    }
}
