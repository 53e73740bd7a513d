using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A Lua 5.1 state with its own globals. C# classes are registered with <see cref="Expose"/>; scripts get the standard libraries
/// except for files, processes, native code and debugging. Script errors arrive as <see cref="ScriptException"/> and never crash
/// the program. Only the thread that created a state may use it.
/// </summary>
public sealed partial class ScriptState : IDisposable
{
    /// <summary>How deep scripts and C# may call one another: each level takes room on the thread's own stack.</summary>
    private const int MostNestedCalls = 200;

    private const int SlotsSweptPerStep = 64;

    private readonly int thread = Environment.CurrentManagedThreadId;
    private readonly ConcurrentQueue<int> released = new();
    private int depth;

    /// <summary>False from <see cref="Dispose"/> on. Functions and callbacks of a closed state do nothing.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Bytes that the scripts' values take.</summary>
    public long MemoryUsed => CanUse() ? LuaJit.Collect(Stack.Lua, CollectorTask.CountKilobytes, 0) * 1024L : 0;

    /// <summary>How many C# objects scripts hold, including some recently dropped ones.</summary>
    public int ObjectCount => Objects.Count;

    internal ScriptStack Stack { get; }
    internal ScriptBridge Bridge { get; }
    internal ScriptObjects Objects { get; }
    internal ScriptClasses Classes { get; }
    internal ScriptCallbacks Callbacks { get; }
    internal NativeFunctions Functions { get; }

    /// <summary>
    /// Exposes C# types to scripts: each as a table with its own name in a module such as "Orvane.Unit", or among the globals
    /// when that is empty. Members are resolved on first use.
    /// </summary>
    public void Expose(string module, params ReadOnlySpan<Type> types)
    {
        if (!CanUse())
            return;
        foreach (Type type in types)
            Classes.Add(module, type);
    }

    /// <summary>Makes all scripts treat the values of a type as numbers; call it before any state is created.</summary>
    public static void AddNumber<T>(Func<double, T> read, Func<T, double> write) where T : struct =>
        Conversions.AddNumber(read, write);

    /// <summary>
    /// Adds extension methods to a class for all scripts. They share one handler, which receives the method's name.
    /// </summary>
    public static void AddMethods(Type type, IEnumerable<string> names, Func<string, object?> call)
    {
        foreach (string name in names)
        {
            ClassMembers.Of(type).Add(name, new Member(stack =>
            {
                Conversion<object>.Instance.Push(stack, call(name));
                return 1;
            }));
        }
    }

    /// <summary>Runs source code and returns its results.</summary>
    /// <param name="name">The chunk name in error messages.</param>
    public object?[] Run(string text, string name = "text")
    {
        if (!CanUse())
            return [];
        using ScriptFunction main = Compile(text, name);
        return main.Call();
    }

    /// <summary>Runs a module, unless it has run before, and returns what it returned.</summary>
    public object? Require(string id)
    {
        if (!CanUse())
            return null;
        Stack.PushRef(Bridge.Require);
        using var require = new ScriptFunction(this, Stack.Ref());
        return require.Call<object>(id);
    }

    /// <summary>
    /// The global at a dotted path, such as "MessageBox.Show": a <see cref="ScriptFunction"/>, a <see cref="ScriptTable"/>, or
    /// whatever a value can be read as. Null when it is missing or of another type.
    /// </summary>
    public T? Find<T>(string path)
    {
        TryFind(path, out T? found);
        return found;
    }

    /// <summary>As <see cref="Find{T}"/>, but logs when it is missing.</summary>
    public T? Get<T>(string path)
    {
        if (!TryFind(path, out T? found) && !IsClosed)
            Log.Warning($"The scripts have no {path}.");
        return found;
    }

    /// <summary>An empty table, for C# to fill.</summary>
    public ScriptTable NewTable()
    {
        ObjectDisposedException.ThrowIf(!CanUse(), this);
        Stack.PushNewTable(0, 0);
        return new ScriptTable(this, Stack.Ref());
    }

    /// <summary>One incremental step of Lua's garbage collector, for every frame.</summary>
    public void CollectStep(int size = 10)
    {
        if (!CanUse())
            return;
        ReleaseWaiting();
        Objects.Sweep(SlotsSweptPerStep);
        LuaJit.Collect(Stack.Lua, CollectorTask.Step, size);
    }

    /// <summary>Runs a full Lua garbage collection.</summary>
    public void Collect()
    {
        if (!CanUse())
            return;
        ReleaseWaiting();
        LuaJit.Collect(Stack.Lua, CollectorTask.All, 0);
        Objects.Sweep(int.MaxValue);
    }

    /// <summary>Closes the state. When one of its scripts is running, that one finishes first.</summary>
    public void Dispose()
    {
        if (!CanUse())
            return;
        IsClosed = true;
        if (depth == 0)
            Close();
    }

    internal bool CanUse()
    {
        if (IsClosed)
            return false;
        if (thread != Environment.CurrentManagedThreadId)
            throw new InvalidOperationException("Scripts can be used only on the thread that they were started on.");
        return true;
    }

    internal void Push(object obj) => Objects.Push(obj, Classes);

    internal void ReleaseLater(int reference) => released.Enqueue(reference);

    /// <summary>
    /// Calls the function that is below its arguments, with the error handler below that. Afterwards the results are on top,
    /// until <see cref="Return"/>; an error leaves nothing and is thrown.
    /// </summary>
    /// <param name="called">
    /// The script's function in it, if there is one: an error that has no location gets this function's.
    /// </param>
    internal void Run(int arguments, int results, ScriptFunction? called = null)
    {
        int bottom = Stack.Top - arguments - 2;
        if (depth == 0)
            ReleaseWaiting();
        if (TryCall(arguments, results, bottom + 1))
            return;
        ScriptException failure = ReadFailure(called);
        Return(bottom);
        throw failure;
    }

    /// <summary>Ends a call: pops everything above an index.</summary>
    internal void Return(int bottom)
    {
        Stack.Top = bottom;
        if (IsClosed && depth == 0)
            Close();
    }

    /// <summary>Pops the top value, and reads what it has at a dotted path.</summary>
    internal bool TryReadAt<T>(string path, out T? value)
    {
        int index = Stack.Top;
        try
        {
            foreach (Range name in path.AsSpan().Split('.'))
                Enter(path.AsSpan()[name]);
            Conversion<T> conversion = Conversion<T>.Instance;
            bool isThere = !Stack.IsNil(index) && conversion.Score(Stack, index) > 0;
            value = isThere ? conversion.Read(Stack, index) : default;
            return isThere;
        }
        catch (WrongValueException wrong)
        {
            throw new ScriptException($"A value in {path} {wrong.Message}.");
        }
        finally
        {
            Return(index - 1);
        }
    }

    private bool TryFind<T>(string path, out T? found)
    {
        found = default;
        if (!CanUse())
            return false;
        Stack.PushRef(globals);
        return TryReadAt(path, out found);
    }

    /// <summary>Calls the function below its arguments. If that fails, the error is on top.</summary>
    private bool TryCall(int arguments, int results, int handler)
    {
        if (depth == MostNestedCalls || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
        {
            Stack.Push("scripts and C# call one another too deeply");
            return false;
        }
        depth++;
        int problem = LuaJit.Call(Stack.Lua, arguments, results, handler);
        depth--;
        return problem == 0;
    }

    /// <summary>
    /// Replaces the value on top by what it has under a name. That may run scripts, such as a module's that looks into
    /// its base, or one that forbids unknown globals: an error there means that there is nothing.
    /// </summary>
    private void Enter(ReadOnlySpan<char> name)
    {
        if (Stack.Type(-1) == LuaType.Table)
        {
            Stack.Push(name);
            Stack.Get(-2);
            if (!Stack.IsNil(-1))
            {
                LuaJit.Remove(Stack.Lua, -2);
                return;
            }
            Stack.Pop();
        }
        int container = Stack.Top;
        Stack.PushRef(Bridge.Index);
        Stack.PushCopy(container);
        Stack.Push(name);
        if (!TryCall(2, 1, 0))
            Stack.PushNil();
        while (Stack.Top > container)
            LuaJit.Remove(Stack.Lua, -2);
    }

    private void ReleaseWaiting()
    {
        while (released.TryDequeue(out int reference))
        {
            Callbacks.Forget(reference);
            Stack.Release(reference);
        }
    }

    private void Close()
    {
        Objects.Clear();
        LuaJit.Close(Stack.Lua);
        Functions.Dispose();
    }
}
