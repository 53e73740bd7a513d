namespace Engine;

/// <summary>
/// Limits the textures that content and scripts make of PNG files. One of a few kilobytes can unpack to a gigabyte, most of which
/// the device takes where no other limit holds.
/// </summary>
internal static class TextureBudget
{
    /// <summary>Ten times all that the game has.</summary>
    private const long MostPixels = 128 * 1024 * 1024;

    private static readonly List<WeakReference<Texture>> known = [];

    /// <exception cref="InvalidDataException">It doesn't fit beside those in use.</exception>
    public static void Add(Texture texture)
    {
        if (!HasRoomFor(texture))
        {
            // The last scene's textures count until they are collected, and a file that is refused once is never read again.
            GC.Collect();
            if (!HasRoomFor(texture))
                throw new InvalidDataException($"With its {texture.Width} × {texture.Height} pixels, the textures in use would have more than {MostPixels}.");
        }
        known.Add(new(texture));
    }

    private static bool HasRoomFor(Texture texture)
    {
        long sum = PixelsOf(texture);
        known.RemoveAll(static entry => !entry.TryGetTarget(out Texture? other) || other.IsDestroyed);
        foreach (WeakReference<Texture> entry in known)
            sum += entry.TryGetTarget(out Texture? other) ? PixelsOf(other) : 0;
        return sum <= MostPixels;
    }

    private static long PixelsOf(Texture texture) => (long)texture.Width * texture.Height;
}
