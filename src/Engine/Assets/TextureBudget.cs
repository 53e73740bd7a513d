namespace Engine;

/// <summary>
/// Limits the textures that are read from files. A PNG of a few kilobytes can unpack to a gigabyte, most of which the device takes
/// where no other limit holds.
/// </summary>
internal static class TextureBudget
{
    /// <summary>Ten times all that the game has.</summary>
    private const long MostPixels = 128 * 1024 * 1024;

    private static readonly List<WeakReference<Texture>> known = [];

    /// <exception cref="InvalidDataException">It doesn't fit beside those in use.</exception>
    public static void Add(Texture texture)
    {
        long sum = PixelsOf(texture);
        known.RemoveAll(static entry => !entry.TryGetTarget(out Texture? other) || other.IsDestroyed);
        foreach (WeakReference<Texture> entry in known)
            sum += entry.TryGetTarget(out Texture? other) ? PixelsOf(other) : 0;
        if (sum > MostPixels)
            throw new InvalidDataException($"With its {texture.Width} × {texture.Height} pixels, the textures in use would have more than {MostPixels}.");
        known.Add(new(texture));
    }

    private static long PixelsOf(Texture texture) => (long)texture.Width * texture.Height;
}
