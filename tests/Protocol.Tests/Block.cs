namespace ProtocolTests;

public static class Block
{
    /// <summary>A member that holds bytes, a text or a record.</summary>
    public static byte[] Field(int tag, byte[] value)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write7BitEncodedInt(tag << 3 | 2);
        writer.Write7BitEncodedInt(value.Length);
        writer.Write(value);
        return bytes.ToArray();
    }
}
