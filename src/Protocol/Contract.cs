using System.Buffers;
using ProtoBuf;

namespace Protocol;

/// <summary>
/// A message, or a record in one. The classes are made from the .proto files; a new one holds its declared defaults.
/// </summary>
public abstract class Contract : IExtensible
{
    private ArrayBufferWriter<byte>? unknown;

    /// <summary>The category and type id of a message that travels on its own; null for a record.</summary>
    public virtual Address? Address => null;

    /// <summary>Members that this version doesn't know, as they were read. They are written back after the known ones.</summary>
    public ArrayBufferWriter<byte>? GetExtensionObject(bool createIfMissing) =>
        createIfMissing ? unknown ??= new ArrayBufferWriter<byte>() : unknown;

    /// <summary>The same members, for the library to write.</summary>
    IExtension? IExtensible.GetExtensionObject(bool createIfMissing)
    {
        if (unknown == null)
            return null;
        IExtension copy = new BufferExtension();
        Stream bytes = copy.BeginAppend();
        bytes.Write(unknown.WrittenSpan);
        copy.EndAppend(bytes, commit: true);
        return copy;
    }

    internal virtual void WriteMembers(ref ProtoWriter.State to) { }

    /// <summary>Reads the value behind a header that was read; false when the contract has no such member.</summary>
    internal virtual bool ReadMember(ref ProtoReader.State from) => false;

    private protected static T ReadRecord<T>(ref ProtoReader.State from, T into) where T : Contract
    {
        from.ReadMessage(default, into, ContractModel.Instance);
        return into;
    }

    private protected delegate T Reader<T>(ref ProtoReader.State from);

    /// <summary>Numbers of a list come one by one, or several in one block.</summary>
    private protected static void ReadNumbers<T>(ref ProtoReader.State from, List<T> into, WireType type, Reader<T> read)
    {
        if (from.WireType != WireType.String)
        {
            from.Assert(type);
            into.Add(read(ref from));
            return;
        }
        SubItemToken block = from.StartSubItem();
        while (from.HasSubValue(type))
            into.Add(read(ref from));
        from.EndSubItem(block);
    }
}
