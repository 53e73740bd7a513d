using ProtoMsg;

namespace Protocol;

/// <summary>Where a message goes: type ids are unique within their category only.</summary>
public readonly partial record struct Address(MsgCategory Category, uint TypeId);
