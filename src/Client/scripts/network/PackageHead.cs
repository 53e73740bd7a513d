using System.Buffers.Binary;

/// <summary>The four bytes before each frame's body. They travel as length (little-endian), padding, flags.</summary>
public struct PackageHead
{
    public PackageHeadFlags Flags;

    /// <summary>How many zeros were appended to the body before it was encrypted.</summary>
    public byte EncryptPaddingSize;

    /// <summary>Of the body as it travels: compressed, padded and encrypted.</summary>
    public ushort MessageLength;

    public static int SizeOf => 4;

    public static void CheckBuf(byte[] buf, int index)
    {
        ArgumentNullException.ThrowIfNull(buf);
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(index, buf.Length - SizeOf);
    }

    public readonly void WriteTo(byte[] buf, int index)
    {
        CheckBuf(buf, index);
        BinaryPrimitives.WriteUInt16LittleEndian(buf.AsSpan(index), MessageLength);
        buf[index + 2] = EncryptPaddingSize;
        buf[index + 3] = (byte)Flags;
    }

    public readonly void WriteTo(Stream stream)
    {
        byte[] bytes = new byte[SizeOf];
        WriteTo(bytes, 0);
        stream.Write(bytes);
    }

    public void ReadFrom(byte[] buf, int offset)
    {
        CheckBuf(buf, offset);
        MessageLength = BinaryPrimitives.ReadUInt16LittleEndian(buf.AsSpan(offset));
        EncryptPaddingSize = buf[offset + 2];
        Flags = (PackageHeadFlags)buf[offset + 3];
    }

    public override readonly string ToString() => $"{{Flag=0x{(byte)Flags:X4},MessageLength={MessageLength}}}";
}
