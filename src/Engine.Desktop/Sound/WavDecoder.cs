/*
 * Reads samples straight from the file's bytes and converts them to 16 bits on request. The
 * constructor looks up the format and data chunks and keeps the range from start to end. Read
 * moves next through that range, and Rewind sets it back.
 */
using System.Buffers.Binary;

namespace Engine.Desktop;

/// <summary>Decodes WAV files that aren't compressed: integers of 8 to 32 bits, or floats.</summary>
internal sealed class WavDecoder : SoundDecoder
{
    private const int Integer = 1, Float = 3, Extended = 0xFFFE;

    private readonly byte[] file;
    private readonly bool isFloat;
    private readonly int sampleSize, start, end;
    private int next;

    /// <summary>A damaged file leaves <see cref="SoundDecoder.Channels"/> at 0.</summary>
    public WavDecoder(byte[] file)
    {
        this.file = file;
        // A missing chunk gives an empty range, which the length check then refuses.
        ReadOnlySpan<byte> format = file.AsSpan(FindChunk("fmt "u8));
        if (format.Length < 16)
            return;
        int kind = BinaryPrimitives.ReadUInt16LittleEndian(format), bits = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]);
        // The extended format keeps the actual kind further back, at bytes 24 and 25.
        if (kind == Extended && format.Length >= 26)
            kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
        isFloat = kind == Float;
        if (!(kind == Integer && bits is 8 or 16 or 24 or 32) && !(isFloat && bits == 32))
            return;
        (Channels, Rate) = (BinaryPrimitives.ReadUInt16LittleEndian(format[2..]), BinaryPrimitives.ReadInt32LittleEndian(format[4..]));
        sampleSize = bits / 8;
        (start, int length) = FindChunk("data"u8).GetOffsetAndLength(file.Length);
        next = start;
        // Drops an incomplete last frame: of 1003 bytes in 16-bit stereo, 1000 remain. Max avoids
        // a division by zero when the header names no channels.
        end = start + length - length % Math.Max(sampleSize * Channels, 1);
    }

    public override int Read(Span<short> samples)
    {
        int count = Math.Min(samples.Length, (end - next) / sampleSize);
        for (int i = 0; i < count; i++, next += sampleSize)
        {
            ReadOnlySpan<byte> sample = file.AsSpan(next, sampleSize);
            // Samples of 8 bits are unsigned around 128, so 0 becomes -32768 and 255 becomes
            // 32512. Wider integers keep their two highest bytes, which come last.
            samples[i] = isFloat ? ToSample(BinaryPrimitives.ReadSingleLittleEndian(sample))
                : sampleSize == 1 ? (short)((sample[0] - 128) << 8)
                : BinaryPrimitives.ReadInt16LittleEndian(sample[^2..]);
        }
        return count;
    }

    public override void Rewind() => next = start;

    private Range FindChunk(ReadOnlySpan<byte> name)
    {
        const int HeaderLength = 8;
        // The chunks follow the 12 bytes of the RIFF header. A chunk's length can exceed an int,
        // hence the long.
        for (long at = 12; at + HeaderLength <= file.Length;)
        {
            ReadOnlySpan<byte> chunk = file.AsSpan((int)at);
            long length = BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]), content = at + HeaderLength;
            if (chunk.StartsWith(name))
                return (int)content..(int)Math.Min(content + length, file.Length);
            // Each begins at an even place.
            at = content + length + length % 2;
        }
        return default;
    }
}
