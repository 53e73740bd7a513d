namespace Engine.Desktop.Tests;

/// <summary>A screenshot of the window; points are pixels from its upper left corner, as image viewers show them.</summary>
public sealed class Screenshot
{
    private const int Width = 1280, Height = 720;

    private readonly uint[] pixels;

    public Screenshot(string path) => pixels = PngFile.Decode(File.ReadAllBytes(path), Width, Height)!;

    /// <summary>The mean colour of a square of so many pixels around a point.</summary>
    public Color Around(int x, int y, int size = 9)
    {
        Color sum = Color.Clear;
        for (int i = 0; i < size * size; i++)
            sum += At(x - size / 2 + i % size, y - size / 2 + i / size);
        return sum * (1f / (size * size));
    }

    /// <summary>The fraction of a rectangle's pixels that meet a condition.</summary>
    public float Share(int left, int top, int right, int bottom, Func<Color, bool> isSo)
    {
        int count = 0;
        for (int y = top; y < bottom; y++)
        {
            for (int x = left; x < right; x++)
                count += isSo(At(x, y)) ? 1 : 0;
        }
        return count / (float)((right - left) * (bottom - top));
    }

    public float Share(Func<Color, bool> isSo) => Share(0, 0, Width, Height, isSo);

    public static float Brightness(Color color) => (color.R + color.G + color.B) / 3;

    private Color At(int x, int y)
    {
        uint pixel = pixels[(Height - 1 - y) * Width + x];
        return Color.FromBytes((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16));
    }
}
