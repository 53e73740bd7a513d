namespace Engine;

/// <summary>A table of the scripts: a module, a list, a record.</summary>
public sealed class ScriptTable : ScriptReference
{
    internal ScriptTable(ScriptState state, int reference) : base(state, reference)
    {
    }

    /// <summary>What the table has under a name. Setting null removes the key.</summary>
    public object? this[string name]
    {
        get => Get<object>(name);
        set => Set(name, value);
    }

    /// <summary>How many items it has as a list.</summary>
    public int Length
    {
        get
        {
            if (!TryPush(State.Stack))
                return 0;
            int length = (int)LuaJit.Length(State.Stack.Lua, -1);
            State.Stack.Pop();
            return length;
        }
    }

    /// <param name="key">A name, or a position from 1 on.</param>
    public void Set(object key, object? value)
    {
        ScriptStack stack = State.Stack;
        if (!TryPush(stack))
            return;
        int index = stack.Top;
        try
        {
            Conversion<object>.Instance.Push(stack, key);
            Conversion<object>.Instance.Push(stack, value);
            stack.Set(index);
        }
        finally
        {
            stack.Top = index - 1;
        }
    }

    /// <summary>What the table itself has under a name or position; null when that is missing or of another type.</summary>
    public T? At<T>(object key) where T : class
    {
        ScriptStack stack = State.Stack;
        if (!TryPush(stack))
            return null;
        int index = stack.Top;
        try
        {
            Conversion<object>.Instance.Push(stack, key);
            stack.Get(index);
            return Conversion<T>.Instance.Score(stack, index + 1) > 0 ? Conversion<T>.Instance.Read(stack, index + 1) : null;
        }
        finally
        {
            stack.Top = index - 1;
        }
    }

    /// <summary>All its keys as strings, in no order.</summary>
    public IReadOnlyCollection<string> Keys() => To<Dictionary<string, object>>()?.Keys ?? (IReadOnlyCollection<string>)[];

    /// <summary>What the table has under a name or a path of names, or null when that is missing or of another type.</summary>
    public T? Get<T>(string path)
    {
        if (!TryPush(State.Stack))
            return default;
        State.TryReadAt(path, out T? value);
        return value;
    }

    /// <summary>
    /// A copy of the whole table as a list, an array or a dictionary, such as <c>Dictionary&lt;string, object&gt;</c>.
    /// </summary>
    public T? To<T>() where T : class
    {
        ScriptStack stack = State.Stack;
        if (!TryPush(stack))
            return null;
        int index = stack.Top;
        try
        {
            return Conversion<T>.Instance.Read(stack, index);
        }
        catch (WrongValueException wrong)
        {
            throw new ScriptException($"A value in a script's table {wrong.Message}.");
        }
        finally
        {
            stack.Top = index - 1;
        }
    }
}
