namespace Engine;

/// <summary>A table of the scripts: a module, a list, a record.</summary>
public sealed class ScriptTable : ScriptReference
{
    internal ScriptTable(ScriptState state, int reference) : base(state, reference)
    {
    }

    /// <summary>What the table has under a name. Setting null takes the name out.</summary>
    public object? this[string name]
    {
        get => Get<object>(name);
        set
        {
            ScriptStack stack = State.Stack;
            if (!TryPush(stack))
                return;
            stack.Push(name);
            Conversion<object>.Instance.Push(stack, value);
            stack.Set(-3);
            stack.Pop();
        }
    }

    /// <summary>What the table has under a name or a path of names, or none when that is missing or of another kind.</summary>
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
