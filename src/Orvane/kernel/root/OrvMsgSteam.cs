/*
 * Sorts a tick's messages by their dispose type into stacks, which readers get through MsgPack.
 * After Destroy the array is empty, so AddMsg drops what still arrives.
 */
namespace Orvane;

/// <summary>The messages of a tick: one stack a kind.</summary>
public class OrvMsgSteam
{
    private Stack<IOrvMsgBase>[] mMsgSet = NewStacks();

    public Stack<IOrvMsgBase>[] MsgPack => mMsgSet;

    public void AddMsg(IOrvMsgBase msg)
    {
        int kind = (int)msg.GetDisposeType();
        // A kind outside the array is dropped without an error.
        if (kind >= 0 && kind < mMsgSet.Length)
            mMsgSet[kind].Push(msg);
    }

    public void Clear()
    {
        foreach (Stack<IOrvMsgBase> stack in mMsgSet)
            stack.Clear();
    }

    public void Destroy()
    {
        Clear();
        mMsgSet = [];
    }

    private static Stack<IOrvMsgBase>[] NewStacks() =>
        [.. OrvDefineDisMsgTypes.MsgTypes.Select(_ => new Stack<IOrvMsgBase>())];
}
