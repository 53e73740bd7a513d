using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Reads and writes PNG files. They store the top row first, textures the bottom row.</summary>
public static unsafe class PngFile
{
    static PngFile() => Raylib.SetTraceLogLevel(TraceLogLevel.None);

    /// <summary>The pixels, or null if the file is damaged or has another size than expected.</summary>
    public static uint[]? Decode(byte[] file, int width, int height)
    {
        if (Load(file, width, height) is not { } image)
            return null;
        uint[] pixels = new ReadOnlySpan<uint>(image.Data, width * height).ToArray();
        Raylib.UnloadImage(image);
        return pixels;
    }

    public static void Write(string path, int width, int height, ReadOnlySpan<uint> pixels)
    {
        var rows = new uint[pixels.Length];
        for (int y = 0; y < height; y++)
            pixels.Slice(y * width, width).CopyTo(rows.AsSpan((height - 1 - y) * width));
        fixed (uint* data = rows)
        {
            var image = new Image { Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            if (!Raylib.ExportImage(image, path))
                throw new IOException($"{path} can't be written.");
        }
    }

    /// <summary>As <see cref="Decode"/>, but in native memory, which the caller frees.</summary>
    internal static Image? Load(byte[] file, int width, int height)
    {
        Image image = Raylib.LoadImageFromMemory(".png", file);
        if (image.Data == null || image.Width != width || image.Height != height)
        {
            Raylib.UnloadImage(image);
            return null;
        }
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        Raylib.ImageFlipVertical(ref image);
        return image;
    }
}
