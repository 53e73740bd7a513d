using System.Buffers;
using ProtoBuf;
using ProtoBuf.Meta;
using ProtoBuf.Serializers;

namespace Protocol;

/// <summary>Makes contracts known to the protobuf library.</summary>
internal sealed class ContractModel : TypeModel, ISerializer<Contract>
{
    /// <summary>Records may stand in records: deeper than any message goes, shallower than the stack.</summary>
    public static readonly ContractModel Instance = new() { MaxDepth = 100 };

    public SerializerFeatures Features => SerializerFeatures.CategoryMessage | SerializerFeatures.WireTypeString;

    public void Write(ref ProtoWriter.State to, Contract contract)
    {
        contract.WriteMembers(ref to);
        if (contract.GetExtensionObject(createIfMissing: false) != null)
            to.AppendExtensionData(contract);
    }

    public Contract Read(ref ProtoReader.State from, Contract into)
    {
        for (long start = from.GetPosition(); from.ReadFieldHeader() > 0; start = from.GetPosition())
        {
            if (from.WireType == WireType.String)
                CheckLength(Message(ref from)[(int)from.GetPosition()..]);
            if (into.ReadMember(ref from))
                continue;
            // The library would keep the member's value, but not the bytes that stood for it.
            from.SkipField();
            into.GetExtensionObject(createIfMissing: true)!.Write(Message(ref from)[(int)start..(int)from.GetPosition()]);
        }
        return into;
    }

    private static ReadOnlySpan<byte> Message(ref ProtoReader.State from) => ((ReadOnlyMemory<byte>)from.Context.UserState).Span;

    /// <summary>The library allocates what a length prefix asks for before it looks whether the bytes are there.</summary>
    /// <param name="rest">The message from the prefix on.</param>
    private static void CheckLength(ReadOnlySpan<byte> rest)
    {
        const int longestPrefix = 10;
        ulong length = 0;
        for (int i = 0; i < Math.Min(rest.Length, longestPrefix); i++)
        {
            length |= (ulong)(rest[i] & 0x7F) << 7 * i;
            if (rest[i] >= 0x80)
                continue;
            if (length <= (ulong)(rest.Length - i - 1))
                return;
            break;
        }
        throw new EndOfStreamException("A member is longer than the rest of its message.");
    }
}
