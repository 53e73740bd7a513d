namespace Engine;

/// <summary>
/// The script functions in use as delegates. Each has one <see cref="ScriptFunction"/> for as long as that is referenced, so that
/// its delegates are equal.
/// </summary>
internal sealed class ScriptCallbacks
{
    private readonly ScriptStack stack;
    private readonly Dictionary<int, WeakReference<ScriptFunction>> functions = [];

    /// <summary>A weak table from script functions to their references.</summary>
    private readonly int references;

    public ScriptCallbacks(ScriptStack stack)
    {
        this.stack = stack;
        stack.PushNewWeakTable("k");
        references = stack.Ref();
    }

    public ScriptFunction FunctionAt(int index)
    {
        index = stack.Absolute(index);
        stack.PushRef(references);
        stack.PushCopy(index);
        stack.Get(-2);
        int reference = (int)LuaJit.ToNumber(stack.Lua, -1);
        stack.Pop();
        // A released reference may belong to another function by now.
        if (!functions.TryGetValue(reference, out var known) || !known.TryGetTarget(out ScriptFunction? function) ||
            function.Identity != stack.IdentityAt(index))
        {
            stack.PushCopy(index);
            reference = stack.Ref();
            function = new ScriptFunction(stack.State, reference);
            functions[reference] = new(function);
            stack.PushCopy(index);
            stack.Push((double)reference);
            stack.Set(-3);
        }
        stack.Pop();
        return function;
    }

    /// <summary>Must be called for every reference that is released.</summary>
    public void Forget(int reference) => functions.Remove(reference);

    /// <summary>What <c>a + b</c> means for callbacks, functions and events.</summary>
    public int Add(ScriptStack _) => Combine(isAdded: true);

    /// <summary>What <c>a - b</c> means for them.</summary>
    public int Subtract(ScriptStack _) => Combine(isAdded: false);

    private int Combine(bool isAdded)
    {
        if (stack.Object(1) is ScriptEvent change)
            stack.State.Push(new ScriptEvent.Change(change, ReadCallback(change.Event.EventHandlerType!, 2), isAdded));
        else if (stack.IsNil(2) || stack.IsNil(1) && !isAdded)
            stack.PushCopy(1);
        else if (stack.IsNil(1))
            stack.PushCopy(2);
        else if ((stack.Object(1) ?? stack.Object(2)) is Delegate typed)
            PushCombined(ReadCallback(typed.GetType(), 1), ReadCallback(typed.GetType(), 2), isAdded);
        else
            PushCombined(ReadFunctions(1), ReadFunctions(2), isAdded);
        return 1;
    }

    private void PushCombined(Delegate a, Delegate b, bool isAdded)
    {
        Delegate? result = isAdded ? Delegate.Combine(a, b) : Delegate.Remove(a, b);
        Conversion<object>.Instance.Push(stack, result);
    }

    private void PushCombined(ScriptFunction[] a, ScriptFunction[] b, bool isAdded)
    {
        ScriptFunction[] result = isAdded ? [.. a, .. b] : [.. a.Where(function => !b.Contains(function))];
        if (result.Length < 2)
            Conversion<ScriptFunction>.Instance.Push(stack, result.FirstOrDefault());
        else
            stack.State.Push(new FunctionList(result));
    }

    private Delegate ReadCallback(Type type, int index) =>
        (Delegate?)Conversions.Of(type).ReadObject(stack, index) ?? throw stack.Wrong(index, "a function");

    private ScriptFunction[] ReadFunctions(int index) =>
        stack.Object(index) is FunctionList list ? list.Functions
        : stack.Type(index) == LuaType.Function ? [FunctionAt(index)]
        : throw stack.Wrong(index, "a function");
}
