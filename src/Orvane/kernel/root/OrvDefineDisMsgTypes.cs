namespace Orvane;

public static class OrvDefineDisMsgTypes
{
    /// <summary>All kinds of messages: streams have a stack for each, dispatchers a handler slot.</summary>
    public static readonly IReadOnlyList<OrvDefineDisMsgEnum> MsgTypes = Enum.GetValues<OrvDefineDisMsgEnum>();
}
