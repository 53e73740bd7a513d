namespace Engine.Desktop;

/// <summary>Decodes a texture file into its mip chain: each level half the size of the last, down to one pixel.</summary>
internal static class Mipmaps
{
    private const uint EverySecondByte = 0x00FF00FF;

    /// <summary>Null when the file is damaged.</summary>
    public static uint[][]? Decode(Texture texture)
    {
        (int width, int height) = (texture.Width, texture.Height);
        if (PngFile.Decode(texture.File, width, height) is not { } whole)
            return null;
        var levels = new List<uint[]> { whole };
        while (width > 1 || height > 1)
        {
            levels.Add(Halve(levels[^1], width, height));
            (width, height) = (Half(width), Half(height));
        }
        return [.. levels];
    }

    public static int Half(int size) => Math.Max(1, size / 2);

    private static uint[] Halve(uint[] pixels, int width, int height)
    {
        var half = new uint[Half(width) * Half(height)];
        int at = 0;
        for (int y = 0; y < Half(height); y++)
        {
            ReadOnlySpan<uint> lower = pixels.AsSpan(2 * y * width, width);
            ReadOnlySpan<uint> upper = pixels.AsSpan(Math.Min(2 * y + 1, height - 1) * width, width);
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
