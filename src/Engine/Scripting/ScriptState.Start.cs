/*
 * Brings a Lua state up in a fixed order and supplies the C# half of the script bridge. The
 * constructor builds the helpers around one shared stack, caches the field names, opens the
 * libraries, runs Bridge.lua and last registers the engine's classes. Bridge.lua receives a table
 * of C# functions as an argument and returns what becomes the ScriptBridge. Each of those
 * functions reads its arguments from the stack by index from 1, pushes its results and returns how
 * many there are.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>How a state is set up, and the C# functions that Bridge.lua calls.</summary>
public sealed unsafe partial class ScriptState
{
    private readonly Func<string, byte[]?> source;
    /// <summary>
    /// Indexed by character code, so 128 entries cover ASCII: the reference for 'x' is at 120.
    /// Letters that the constructor doesn't cache stay 0.
    /// </summary>
    private readonly int[] fieldNames = new int[128];
    /// <summary>
    /// The reference to the globals table, where TryFind starts to walk a dotted path.
    /// </summary>
    private readonly int globals;

    /// <param name="source">Returns a module's source code, or null when there is no such module.</param>
    public ScriptState(Func<string, byte[]?> source) : this(source, LuaJit.Start())
    {
    }

    private ScriptState(Func<string, byte[]?> source, nint lua)
    {
        this.source = source;
        LuaJit.AtPanic(lua, &Panic);
        // The stack comes first because the helpers below all take it.
        Stack = new ScriptStack(this) { Lua = lua };
        Functions = new NativeFunctions(Stack);
        Objects = new ScriptObjects(Stack);
        Callbacks = new ScriptCallbacks(Stack);
        foreach (char name in "xyzwrgba")
        {
            Stack.Push([name]);
            fieldNames[name] = Stack.Ref();
        }
        // Without the library "jit" scripts are only interpreted. Its compiler needs memory near its own code, finds none in one
        // start of eighty, and then tries again at every iteration of every loop: calls took a hundred times as long. Bridge.lua
        // removes what scripts must not have.
        foreach (string library in (ReadOnlySpan<string>)["base", "table", "string", "math", "os", "debug"])
        {
            // Each library's open function is called with the library's name as its one argument
            // and no results wanted, so the stack is level again after each round.
            LuaJit.PushFunction(lua, LuaJit.Address($"luaopen_{library}"), 0);
            Stack.Push(library);
            MustSucceed(LuaJit.Call(lua, 1, 0, 0));
        }
        LuaJit.PushCopy(lua, LuaJit.Globals);
        globals = Stack.Ref();
        // The libraries must be open before Bridge.lua runs, and Classes needs both the globals
        // and what the bridge returns.
        Bridge = StartBridge();
        Classes = new ScriptClasses(Stack, globals, Bridge.Numbers, Bridge.Class);
        EngineClasses.Expose(this);
    }

    /// <summary>The reference to the cached name of a vector or colour field.</summary>
    internal int FieldName(char name) => fieldNames[name];

    /// <summary>
    /// Lua calls this for an error raised outside any protected call. It can't carry on after that,
    /// so the process ends here with the message.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Panic(nint lua)
    {
        string message = LuaJit.ToLuaString(lua, -1, out nint length) is var text && text != null
            ? Encoding.UTF8.GetString(text, (int)length)
            : "no message";
        Environment.FailFast($"The script bridge let an error out of a script: {Terminal.Clean(message)}");
        // Never reached, as FailFast doesn't return, but the signature needs a value.
        return 0;
    }

    private ScriptBridge StartBridge()
    {
        using Stream file = typeof(ScriptState).Assembly.GetManifestResourceStream("Bridge.lua")!;
        using var reader = new StreamReader(file);
        using ScriptFunction main = Compile(reader.ReadToEnd(), "bridge");
        main.TryPush(Stack);
        PushNativeFunctions();
        Functions.PushNewFailureMarker();
        // Takes the chunk and its two arguments, the function table and the failure marker, off
        // the stack and leaves one result. That must stay on top until ScriptBridge has been built
        // from it.
        MustSucceed(LuaJit.Call(Stack.Lua, 2, 1, 0));
        var bridge = new ScriptBridge(Stack);
        Stack.Pop();

        // All functions share one metatable.
        Stack.PushRef(bridge.Call);
        Stack.PushRef(bridge.Functions);
        // Pops the metatable, so the Pop that follows removes Call. Any function would do in its
        // place.
        LuaJit.SetMetatable(Stack.Lua, -2);
        Stack.Pop();
        return bridge;
    }

    private void PushNativeFunctions()
    {
        // Room for the ten named entries below; the size is only a hint, and the table can grow.
        Stack.PushNewTable(0, 10);
        // A lambda, because Classes is still null here: it is read when a script calls, not now.
        // Callbacks exists already, so its methods can be bound directly.
        Add("find", stack => Classes.Find(stack));
        Add("construct", stack => Classes.Construct(stack));
        Add("add", Callbacks.Add);
        Add("subtract", Callbacks.Subtract);
        Add("equal", AreEqual);
        Add("totext", ToText);
        Add("call", CallObject);
        Add("totable", ToTable);
        Add("source", ReadSource);
        Add("log", WriteLog);

        void Add(string name, Func<ScriptStack, int> function)
        {
            Stack.Push(name);
            Functions.Push(function);
            // The key and the function lie above the table, which is therefore at -3; both are
            // popped.
            Stack.Set(-3);
        }
    }

    private ScriptFunction Compile(string text, string name)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        // The "=" makes Lua show the name as it is in error messages, and mode "t" refuses
        // precompiled bytecode. Both are C strings, so they end in a zero.
        fixed (byte* start = bytes, title = Encoding.UTF8.GetBytes($"={name}\0"), mode = "t\0"u8)
        {
            if (LuaJit.LoadBuffer(Stack.Lua, start, bytes.Length, title, mode) == 0)
                return new ScriptFunction(this, Stack.Ref());
        }
        // The message is popped before the throw, so a failed compilation leaves the stack as it
        // was.
        string problem = Stack.String(-1);
        Stack.Pop();
        throw new ScriptException(problem);
    }

    private void MustSucceed(int problem)
    {
        if (problem != 0)
            throw new InvalidOperationException($"The script bridge can't start: {Stack.String(-1)}");
    }

    private static int AreEqual(ScriptStack stack)
    {
        // Goes through the objects' own Equals, so two boxed structs with the same content are
        // equal, and so are two nulls.
        stack.Push(Equals(stack.Object(1), stack.Object(2)));
        return 1;
    }

    private static int ToText(ScriptStack stack)
    {
        stack.Push(stack.Object(1)?.ToString() ?? "");
        return 1;
    }

    /// <summary>Scripts call C# delegates as they call their own functions.</summary>
    private static int CallObject(ScriptStack stack)
    {
        if (stack.Object(1) is not Delegate callback)
            throw new ScriptException("this object can't be called");
        // The stack is passed on unchanged: the delegate stays at 1, as the object whose Invoke is
        // called, with the arguments after it.
        return ClassMembers.Of(callback.GetType()).Find("Invoke", isStatic: false)!.Call!(stack);
    }

    /// <summary>A copy of a list or dictionary as a table, for loops.</summary>
    private static int ToTable(ScriptStack stack)
    {
        if (stack.Object(1) is not IEnumerable items)
            throw new ScriptException("only a list or dictionary can become a table");
        stack.PushNewTable(0, 0);
        int count = 0;
        // Must be tested before the plain loop: a dictionary is enumerable too, and would become a
        // list of its entries.
        if (items is IDictionary entries)
        {
            foreach (DictionaryEntry entry in entries)
            {
                Conversion<object>.Instance.Push(stack, entry.Key);
                // Lua refuses some keys, such as nil. Such an entry is skipped, and its key popped
                // so that the table is on top again.
                if (!stack.IsKey(-1))
                {
                    stack.Pop();
                    continue;
                }
                Conversion<object>.Instance.Push(stack, entry.Value);
                stack.Set(-3);
            }
            return 1;
        }
        foreach (object? item in items)
        {
            Conversion<object>.Instance.Push(stack, item);
            // Positions start at 1, and a null item still uses one up: "a", null, "c" fills 1 and
            // 3.
            stack.Set(-2, ++count);
        }
        return 1;
    }

    private int ReadSource(ScriptStack stack)
    {
        // Asks for the source anew at each call, as nothing is cached here, and passes on the
        // bytes undecoded.
        Conversion<byte[]>.Instance.Push(stack, source(stack.String(1)));
        return 1;
    }

    private static int WriteLog(ScriptStack stack)
    {
        Log.Info(stack.String(1));
        return 0;
    }
}
