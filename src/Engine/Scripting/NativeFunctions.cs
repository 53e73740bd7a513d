using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The C# functions that one script state can call. They must never raise an error themselves, since it would unwind through our
/// frames: they return a failure marker and its message, and the Lua function around them raises it.
/// </summary>
internal sealed unsafe class NativeFunctions(ScriptStack stack) : IDisposable
{
    private readonly List<GCHandle> entries = [];
    private int failureMarker;

    /// <summary>Creates the marker by which the Lua side recognises a failure; leaves a copy on the stack.</summary>
    public void PushNewFailureMarker()
    {
        stack.PushNewTable(0, 0);
        stack.PushCopy(-1);
        failureMarker = stack.Ref();
    }

    /// <summary>Pushes a function that scripts can call. It returns the number of results that it has pushed.</summary>
    public void Push(Func<ScriptStack, int> function)
    {
        var handle = GCHandle.Alloc(new Entry(this, function));
        entries.Add(handle);
        // An address fits into the 53 bits of a number, and a number needs no object of its own.
        stack.Push((double)GCHandle.ToIntPtr(handle));
        LuaJit.PushFunction(stack.Lua, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&Enter, 1);
    }

    public void Dispose()
    {
        foreach (GCHandle entry in entries)
            entry.Free();
        entries.Clear();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Enter(nint lua)
    {
        var handle = GCHandle.FromIntPtr((nint)LuaJit.ToNumber(lua, LuaJit.FirstUpvalue));
        var entry = Unsafe.As<Entry>(handle.Target!);
        ScriptStack stack = entry.Owner.Stack;
        nint outer = stack.Lua;
        stack.Lua = lua;
        try
        {
            return entry.Function(stack);
        }
        catch (Exception failure)
        {
            return entry.Owner.Fail(failure);
        }
        finally
        {
            stack.Lua = outer;
        }
    }

    private ScriptStack Stack => stack;

    private int Fail(Exception failure)
    {
        // An error from a script that C# called already has its location; any other gets that of the call.
        bool hasLocation = failure is ScriptException { ScriptTrace.Length: > 0 };
        string message = failure is ScriptException or WrongValueException
            ? failure.Message
            : $"{failure.GetType().Name}: {failure.Message}";
        stack.State.LastFailure = (message, failure);
        stack.Top = 0;
        stack.PushRef(failureMarker);
        stack.Push(message);
        stack.Push(hasLocation ? 0 : 2);
        return 3;
    }

    private sealed record Entry(NativeFunctions Owner, Func<ScriptStack, int> Function);
}
