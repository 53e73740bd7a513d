using System.Buffers;

namespace Protocol;

/// <summary>
/// A message, or a record in one. The classes are made from the .proto files; a new one holds its declared defaults.
/// </summary>
public abstract class Contract
{
    private ArrayBufferWriter<byte>? _unknown;

    /// <summary>The category and type id of a message that travels on its own; none for a record.</summary>
    public virtual Address? Address => null;

    /// <summary>Members that this version doesn't know, as they were read. They are written back after the known ones.</summary>
    public ArrayBufferWriter<byte>? GetExtensionObject(bool createIfMissing) =>
        createIfMissing ? _unknown ??= new ArrayBufferWriter<byte>() : _unknown;

    internal virtual void WriteMembers(ref WireWriter to) { }

    internal virtual void ReadMembers(ref WireReader from)
    {
        while (from.Next())
            KeepUnknown(ref from);
    }

    private protected void KeepUnknown(ref WireReader from) => GetExtensionObject(true)!.Write(from.Skipped());
}
