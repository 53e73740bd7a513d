using System.Buffers.Binary;

namespace Engine;

/// <summary>An image that shaders sample; the bottom row comes first.</summary>
public class Texture : Asset
{
    /// <summary>A texture from a PNG file. Its size is known at once; the device decodes it when it is first drawn.</summary>
    /// <exception cref="FormatException">It isn't a PNG file.</exception>
    public Texture(byte[] png)
    {
        // The signature's eight bytes, the first chunk's length and its name come before width and height.
        if (png.Length < 24 || !png.AsSpan(1, 3).SequenceEqual("PNG"u8) || !png.AsSpan(12, 4).SequenceEqual("IHDR"u8))
            throw new FormatException("This is not a PNG file.");
        Width = BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(16));
        Height = BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(20));
        File = png;
    }

    /// <summary>An empty one, to be filled through <see cref="Pixels"/>.</summary>
    public Texture(int width, int height) : this(width, height, new uint[width * height])
    {
    }

    private protected Texture(int width, int height, uint[] pixels) => (Width, Height, Pixels) = (width, height, pixels);

    public int Width { get; }
    public int Height { get; }

    /// <summary>The bytes of its PNG file; empty for one created in code.</summary>
    public byte[] File { get; } = [];

    /// <summary>
    /// Row by row from the bottom, as <see cref="Color.ToBytes"/> gives them; empty for files and render targets. After a change
    /// call <see cref="MarkDirty()"/>.
    /// </summary>
    public uint[] Pixels { get; } = [];

    /// <summary>Uses nearest-neighbour filtering instead of linear.</summary>
    public bool PointFiltered { get; set; }

    /// <summary>Wraps at its edges instead of clamping.</summary>
    public bool Repeats { get; set; }

    /// <summary>The rows still to be uploaded, end exclusive; the device resets both to 0.</summary>
    public (int From, int To) DirtyRows { get; set; }

    public void MarkDirty() => MarkDirty(0, Height);

    /// <summary>Only these rows have changed.</summary>
    public void MarkDirty(int firstRow, int count)
    {
        (int from, int to) = DirtyRows;
        DirtyRows = from == to ? (firstRow, firstRow + count) : (Math.Min(from, firstRow), Math.Max(to, firstRow + count));
    }
}
