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
            if (into.ReadMember(ref from))
                continue;
            // The library would keep the member's value, but not the bytes that stood for it.
            from.SkipField();
            var message = (ReadOnlyMemory<byte>)from.Context.UserState;
            into.GetExtensionObject(createIfMissing: true)!.Write(message.Span[(int)start..(int)from.GetPosition()]);
        }
        return into;
    }
}
