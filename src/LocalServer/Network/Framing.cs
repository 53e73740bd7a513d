using System.Buffers.Binary;
using System.IO.Compression;

namespace LocalServer;

/// <summary>
/// Envelopes on the wire: two bytes of length, one of padding, one of flags, then the body, compressed before it is encrypted.
/// It shares no code with the client's framing, so that each checks the other.
/// </summary>
public static class Framing
{
    private const int HeadSize = 4;
    private const byte ZipFlag = 64;
    private const int LongestUncompressed = 8192;

    /// <summary>Requests are far shorter. Messages take many times as much memory as their bytes, and anybody may send some.</summary>
    private const int LongestInflated = 1 << 20;

    /// <exception cref="InvalidDataException">The envelope is too long for a frame, even compressed.</exception>
    public static byte[] Write(MessagePackage envelope, Cipher? cipher, bool alwaysCompress = false)
    {
        byte[] plain = Codec.Encode(envelope);
        bool isCompressed = alwaysCompress || plain.Length > LongestUncompressed;
        if (isCompressed)
            plain = Deflate(plain);
        byte[] body = cipher?.Encrypt(plain) ?? plain;
        if (body.Length > ushort.MaxValue)
            throw new InvalidDataException($"The message ({envelope.msg?.category_id}, {envelope.msg?.type_id}) is too long for a frame.");
        return [(byte)body.Length, (byte)(body.Length >> 8), (byte)(body.Length - plain.Length), isCompressed ? ZipFlag : (byte)0, .. body];
    }

    /// <returns>Null when the stream ends between two frames.</returns>
    /// <exception cref="InvalidDataException">The frame is damaged, or encrypted with another key.</exception>
    public static async Task<MessagePackage?> Read(Stream stream, Cipher? cipher, CancellationToken cancel = default)
    {
        byte[] head = new byte[HeadSize];
        if (await stream.ReadAtLeastAsync(head, HeadSize, throwOnEndOfStream: false, cancel).ConfigureAwait(false) < HeadSize)
            return null;
        byte[] body = new byte[BinaryPrimitives.ReadUInt16LittleEndian(head)];
        await stream.ReadExactlyAsync(body, cancel).ConfigureAwait(false);
        if (head[2] > body.Length)
            throw new InvalidDataException("The frame's padding is longer than its body.");
        byte[] plain = (cipher?.Decrypt(body) ?? body)[..^head[2]];
        MessagePackage envelope = Codec.Decode<MessagePackage>((head[3] & ZipFlag) != 0 ? Inflate(plain) : plain);
        return envelope.msg?.message is null ? throw new InvalidDataException("The envelope holds no message.") : envelope;
    }

    private static byte[] Deflate(byte[] bytes)
    {
        var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal))
            zlib.Write(bytes);
        return packed.ToArray();
    }

    private static byte[] Inflate(byte[] bytes)
    {
        using var zlib = new ZLibStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var unpacked = new MemoryStream();
        Span<byte> chunk = stackalloc byte[4096];
        for (int count; (count = zlib.Read(chunk)) > 0;)
        {
            unpacked.Write(chunk[..count]);
            if (unpacked.Length > LongestInflated)
                throw new InvalidDataException("The frame inflates beyond all measure.");
        }
        return unpacked.ToArray();
    }
}
