namespace Engine;

/// <summary>
/// A function of the scripts. An error in it reaches the caller as a <see cref="ScriptException"/>. When its state has
/// been closed, calls do nothing.
/// </summary>
public sealed class ScriptFunction : ScriptReference
{
    /// <summary>More arguments than this go to the function in a table: the stack has room for 20 values.</summary>
    private const int MostArgumentsOnStack = 10;

    internal ScriptFunction(ScriptState state, int reference) : base(state, reference)
    {
    }

    private ScriptStack Stack => State.Stack;

    /// <summary>Calls it and returns all its results; numbers arrive as doubles.</summary>
    public object?[] Call(params ReadOnlySpan<object?> arguments)
    {
        if (!CanUse())
            return [];
        int bottom = PushCall(State.Bridge.Gather, arguments, out int count);
        State.Run(count, 2, this);
        try
        {
            int found = (int)Stack.Number(-2);
            object?[] results = found == 0 ? [] : new object?[found];
            for (int i = 0; i < found; i++)
            {
                Stack.Get(-1, i + 1);
                results[i] = Conversion<object>.Instance.Read(Stack, -1);
                Stack.Pop();
            }
            return results;
        }
        finally
        {
            State.Return(bottom);
        }
    }

    /// <summary>Calls it and returns its first result.</summary>
    public T? Call<T>(params ReadOnlySpan<object?> arguments)
    {
        if (!CanUse())
            return default;
        PushCall(State.Bridge.Call, arguments, out int count);
        return End<T>(count);
    }

    /// <summary>Begins a call from a delegate of any signature; see <see cref="CallbackShape"/>.</summary>
    internal bool Begin()
    {
        if (!CanUse())
            return false;
        Stack.PushRef(State.Bridge.Explain);
        return TryPush(Stack);
    }

    /// <summary>
    /// Pushes an argument of such a call. One that can't be pushed ends it and leaves nothing behind: a C# method may call many
    /// functions that fail, and the stack's room is limited.
    /// </summary>
    /// <param name="before">How many arguments are there already.</param>
    internal void Push<T>(T value, int before)
    {
        int bottom = Stack.Top - before - 2;
        try
        {
            Conversion<T>.Instance.Push(Stack, value);
        }
        catch
        {
            Stack.Top = bottom;
            throw;
        }
    }

    internal void End(int arguments)
    {
        int bottom = Stack.Top - arguments - 2;
        State.Run(arguments, 0, this);
        State.Return(bottom);
    }

    internal T? End<T>(int arguments)
    {
        int bottom = Stack.Top - arguments - 2;
        State.Run(arguments, 1, this);
        try
        {
            return Conversion<T>.Instance.Read(Stack, -1);
        }
        catch (WrongValueException wrong)
        {
            throw new ScriptException($"The result of a script's function {wrong.Message}.");
        }
        finally
        {
            State.Return(bottom);
        }
    }

    /// <summary>Pushes a call of this function through one of the bridge's, which gets the function and its arguments.</summary>
    private int PushCall(int through, ReadOnlySpan<object?> arguments, out int count)
    {
        int bottom = Stack.Top;
        try
        {
            count = PushCallWith(through, arguments);
        }
        catch
        {
            Stack.Top = bottom;
            throw;
        }
        return bottom;
    }

    /// <returns>How many arguments the pushed function has.</returns>
    private int PushCallWith(int through, ReadOnlySpan<object?> arguments)
    {
        bool isLong = arguments.Length > MostArgumentsOnStack;
        Stack.PushRef(State.Bridge.Explain);
        Stack.PushRef(isLong ? State.Bridge.Spread : through);
        if (isLong)
            Stack.PushRef(through);
        TryPush(Stack);
        if (isLong)
        {
            Stack.Push(arguments.Length);
            Stack.PushNewTable(arguments.Length, 0);
        }
        for (int i = 0; i < arguments.Length; i++)
        {
            Conversion<object>.Instance.Push(Stack, arguments[i]);
            if (isLong)
                Stack.Set(-2, i + 1);
        }
        return isLong ? 4 : arguments.Length + 1;
    }
}
