namespace Orvane;

public static class OrvDefineDisMsgTypes
{
    /// <summary>How many kinds of messages there are: one stack and one handler slot each.</summary>
    public static readonly int Count = Enum.GetValues<OrvDefineDisMsgEnum>().Length;
}
