using System.Buffers.Binary;
using System.Numerics;

namespace Engine.Desktop;

/// <summary>
/// Finds codebooks that the library can't handle: with millions of entries, which take twelve bytes of a header, it overflows the
/// stack, and with no dimensions it never returns.
/// </summary>
internal static class VorbisCodebooks
{
    /// <summary>What begins a codebook, at any bit. The number of its dimensions follows, then that of its entries.</summary>
    private const uint Mark = 0x564342;

    /// <summary>The library refuses a codebook whose two numbers have more bits. So do nearly all that only look like a codebook.</summary>
    private const int MostBits = 24;

    /// <summary>Four times as many as encoders write.</summary>
    private const int MostValues = 1 << 18;

    public static bool AreHarmful(ReadOnlySpan<byte> header)
    {
        long values = 0;
        for (int at = 0; at + 9 <= header.Length; at++)
        {
            ulong bits = BinaryPrimitives.ReadUInt64LittleEndian(header[at..]);
            for (int bit = 0; bit < 8; bit++)
            {
                if ((bits >> bit & 0xFFFFFF) != Mark)
                    continue;
                uint dimensions = (uint)(bits >> bit + 24) & 0xFFFF;
                uint entries = BinaryPrimitives.ReadUInt32LittleEndian(header[(at + 5)..]) >> bit & 0xFFFFFF;
                if (dimensions == 0)
                    return true;
                if (BitLength(dimensions) + BitLength(entries) <= MostBits)
                    values += dimensions * entries;
            }
        }
        return values > MostValues;
    }

    private static int BitLength(uint number) => 32 - BitOperations.LeadingZeroCount(number);
}
