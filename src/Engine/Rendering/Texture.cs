using System.Buffers.Binary;

namespace Engine;

/// <summary>An image that shaders sample; the bottom row comes first.</summary>
public class Texture : Asset
{
    /// <summary>Of a file: a few kilobytes can unpack to gigabytes.</summary>
    private const int MostPixels = 4096 * 4096;

    private static readonly byte[] signature = [0x89, .. "PNG\r\n\x1a\n"u8];

    /// <summary>A texture from a PNG file. Its size is known at once; the device decodes it when it is first drawn.</summary>
    /// <exception cref="FormatException">It isn't a PNG file, or too large.</exception>
    /// <exception cref="InvalidDataException">There is no room for it beside the textures in use.</exception>
    public Texture(byte[] png)
    {
        // The signature, the first chunk's length and its name come before width and height. Decoders know other formats too,
        // and go by what the bytes look like.
        if (png.Length < 24 || !png.AsSpan().StartsWith(signature) || !png.AsSpan(12, 4).SequenceEqual("IHDR"u8))
            throw new FormatException("This is not a PNG file.");
        uint width = BinaryPrimitives.ReadUInt32BigEndian(png.AsSpan(16)), height = BinaryPrimitives.ReadUInt32BigEndian(png.AsSpan(20));
        if ((ulong)width * height is 0 or > MostPixels)
            throw new FormatException($"This PNG file has {width} × {height} pixels; the limit is {MostPixels} in all.");
        (Width, Height, File) = ((int)width, (int)height, png);
        TextureBudget.Add(this);
    }

    /// <summary>An empty one, to be filled through <see cref="Pixels"/>.</summary>
    public Texture(int width, int height) : this(width, height, new uint[checked(width * height)])
    {
    }

    private protected Texture(int width, int height, uint[] pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(width);
        ArgumentOutOfRangeException.ThrowIfNegative(height);
        (Width, Height, Pixels) = (width, height, pixels);
    }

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
