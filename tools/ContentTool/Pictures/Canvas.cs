/*
 * Holds packed pixels, lowest row first, and writes them as a PNG without an image library. Pixels
 * come in singly through the indexer or as a whole drawing through Add; ToPng then wraps the
 * header, the compressed rows and an end mark in checksummed blocks.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using Engine;
using ICSharpCode.SharpZipLib.Checksum;

namespace ContentTool.Pictures;

/// <summary>Pixels to paint on; the first row is the lowest.</summary>
public sealed class Canvas(int width, int height)
{
    private readonly uint[] pixels = new uint[width * height];

    public int Width => width;
    public int Height => height;

    public Color this[int x, int y]
    {
        // Keep x below the width: with a width of 128, (128, 0) would land on (0, 1).
        set => pixels[y * width + x] = value.ToBytes();
    }

    /// <summary>Copies a drawing, and extrudes its edge pixels, so that filtering doesn't bleed in its neighbours.</summary>
    public void Add(Drawing drawing, int left, int low, int around)
    {
        // Clamping repeats the edge: with 2 around a drawing 10 wide, x runs from -2 to 11 and
        // reads column 0 three times, then 9 three times. The canvas needs that much room on each
        // side.
        for (int y = -around; y < drawing.Height + around; y++)
        {
            for (int x = -around; x < drawing.Width + around; x++)
                this[left + x, low + y] = drawing[Math.Clamp(x, 0, drawing.Width - 1), Math.Clamp(y, 0, drawing.Height - 1)];
        }
    }

    /// <summary>As a PNG file.</summary>
    public byte[] ToPng()
    {
        var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 0x0d, 0x0a, 0x1a, 0x0a]);
        byte[] head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        // Eight bits each for red, green, blue and alpha.
        (head[8], head[9]) = (8, 6);
        WriteBlock(file, "IHDR"u8, head);
        WriteBlock(file, "IDAT"u8, Compress());
        WriteBlock(file, "IEND"u8, []);
        return file.ToArray();
    }

    private byte[] Compress()
    {
        const byte DifferenceFromAbove = 2;
        var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal))
        {
            byte[] line = new byte[width * 4 + 1];
            line[0] = DifferenceFromAbove;
            ReadOnlySpan<byte> above = new byte[width * 4];
            // PNG starts with the top row, so this goes backwards. Each byte is stored as its
            // difference from the one above, wrapping at 256; the top row is compared with zeros.
            for (int row = height - 1; row >= 0; row--)
            {
                ReadOnlySpan<byte> own = MemoryMarshal.AsBytes(pixels.AsSpan(row * width, width));
                for (int i = 0; i < own.Length; i++)
                    line[i + 1] = (byte)(own[i] - above[i]);
                zlib.Write(line);
                above = own;
            }
        }
        // Only after the using block: disposing the stream writes the end of the compressed data.
        return packed.ToArray();
    }

    private static void WriteBlock(MemoryStream file, ReadOnlySpan<byte> name, byte[] content)
    {
        byte[] block = [0, 0, 0, 0, .. name, .. content, 0, 0, 0, 0];
        BinaryPrimitives.WriteInt32BigEndian(block, content.Length);
        var check = new Crc32();
        // The checksum covers the name and the content, but not the length before them.
        check.Update(new ArraySegment<byte>(block, 4, content.Length + 4));
        BinaryPrimitives.WriteUInt32BigEndian(block.AsSpan(block.Length - 4), (uint)check.Value);
        file.Write(block);
    }
}
