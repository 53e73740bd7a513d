using Protocol;
using ProtoMsg;

/// <summary>Envelopes to frames and back: encoded, perhaps compressed, then perhaps encrypted, behind a <see cref="PackageHead"/>.</summary>
internal static class FrameCodec
{
    /// <param name="envelope">Encoded.</param>
    /// <returns>Null when the body is too long for a head to tell its length.</returns>
    public static byte[]? Write(byte[] envelope, bool compress, MsgEncryptKeyData? cipher)
    {
        byte[] plain = compress ? CompressUtils.CompressBytes(envelope)! : envelope;
        byte[] body = cipher is { encrypt: true } ? AES.AESEncrypt(plain, cipher.key!, cipher.iv!) : plain;
        if (body.Length > ushort.MaxValue)
            return null;
        var head = new PackageHead
        {
            Flags = compress ? PackageHeadFlags.Zip : PackageHeadFlags.Partial,
            EncryptPaddingSize = (byte)(body.Length - plain.Length),
            MessageLength = (ushort)body.Length,
        };
        byte[] frame = new byte[PackageHead.SizeOf + body.Length];
        head.WriteTo(frame, 0);
        body.CopyTo(frame, PackageHead.SizeOf);
        return frame;
    }

    public static byte[] Decrypt(byte[] body, MsgEncryptKeyData? cipher) =>
        cipher is { encrypt: true } ? AES.AESDecrypt(body, cipher.key!, cipher.iv!) : body;

    /// <param name="body">Decrypted.</param>
    /// <exception cref="InvalidDataException">The body holds no envelope with a message.</exception>
    public static MessagePackage Read(PackageHead head, byte[] body)
    {
        if (head.EncryptPaddingSize > body.Length)
            throw new InvalidDataException("The frame's padding is longer than its body.");
        ReadOnlyMemory<byte> bytes = body.AsMemory(..^head.EncryptPaddingSize);
        if (head.Flags.HasFlag(PackageHeadFlags.Zip))
            bytes = CompressUtils.DecompressBytes(bytes.ToArray()) ?? throw new InvalidDataException("The frame can't be inflated.");
        MessagePackage envelope = Codec.Decode<MessagePackage>(bytes);
        return envelope.msg is null ? throw new InvalidDataException("The envelope holds no message.") : envelope;
    }
}
