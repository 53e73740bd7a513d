using Engine;

namespace Orvane;

/// <summary>
/// Delivers messages to the handlers of their kind: kind by kind, and within one the newest first. A handler that fails, as when
/// it calls a faulty script, misses only that message.
/// </summary>
public class OrvDisDaCenter : IOrvMsgDispose
{
    private DisposeMsgHandle?[] mDisposeHandles = new DisposeMsgHandle?[OrvDefineDisMsgTypes.MsgTypes.Count];

    public delegate void DisposeMsgHandle(OrvDefineDisMsgEnum tenum, IOrvMsgBase msg);

    public void AddDisposeHandle(OrvDefineDisMsgEnum tenum, DisposeMsgHandle? handle)
    {
        if (mDisposeHandles.Length > 0)
            mDisposeHandles[(int)tenum] += handle;
    }

    public void SubDisposeHandle(OrvDefineDisMsgEnum tenum, DisposeMsgHandle? handle)
    {
        if (mDisposeHandles.Length > 0)
            mDisposeHandles[(int)tenum] -= handle;
    }

    /// <summary>Messages without a handler stay in the stream.</summary>
    public void DisposeMsg(OrvMsgSteam? stream)
    {
        if (stream is null)
            return;
        // Both are asked again each time: a handler may end the battle, and with it the stream, or this dispatcher.
        for (int kind = 0; kind < stream.MsgPack.Length && kind < mDisposeHandles.Length; kind++)
        {
            Stack<IOrvMsgBase> stack = stream.MsgPack[kind];
            if (mDisposeHandles[kind] is not { } handlers)
                continue;
            while (stack.TryPop(out IOrvMsgBase? msg))
                Guard.Raise(handlers, (Kind: (OrvDefineDisMsgEnum)kind, msg), static (handler, told) => handler(told.Kind, told.msg));
        }
    }

    /// <summary>Drops every handler for good.</summary>
    public void Clear() => mDisposeHandles = [];
}
