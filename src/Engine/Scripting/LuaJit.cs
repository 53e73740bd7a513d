using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The functions of the LuaJIT library that the bridge uses. An error raised inside one of them would unwind through our frames
/// and end the process, so only those are here that raise none, and scripts run through <see cref="Call"/> alone. The quick ones
/// suppress the GC transition, which would cost more than they do.
/// </summary>
internal static unsafe class LuaJit
{
    public const int Registry = -10000;
    public const int Globals = -10002;

    /// <summary>The pseudo-index of a native function's first upvalue.</summary>
    public const int FirstUpvalue = Globals - 1;

    private const string Library = "luajit";

    private static readonly string[] libraryNames =
        OperatingSystem.IsWindows() ? ["lua51.dll", "luajit.dll"]
        : OperatingSystem.IsMacOS() ? ["libluajit-5.1.2.dylib", "libluajit-5.1.dylib"]
        : ["libluajit-5.1.so.2"];

    private static nint library;

    /// <summary>
    /// Creates a state. This also loads the library, so it must have returned before a method runs that calls any other function
    /// here: the quick ones are looked up when their caller is compiled.
    /// </summary>
    public static nint Start()
    {
        if (library == 0)
            Load();
        nint lua = NewState();
        return lua != 0 ? lua : throw new OutOfMemoryException("There is not enough memory for a script state.");
    }

    private static void Load()
    {
        foreach (string name in libraryNames)
        {
            if (NativeLibrary.TryLoad(name, out library))
            {
                NativeLibrary.SetDllImportResolver(
                    typeof(LuaJit).Assembly, static (wanted, _, _) => wanted == Library ? library : 0);
                return;
            }
        }
        throw new DllNotFoundException(
            $"LuaJIT 2.1 is missing ({libraryNames[0]}). On Debian and Ubuntu, install the package libluajit-5.1-2.");
    }

    /// <summary>The address of one of the library's functions.</summary>
    public static nint Address(string function) => NativeLibrary.GetExport(library, function);

    [DllImport(Library, EntryPoint = "luaL_newstate")]
    private static extern nint NewState();

    [DllImport(Library, EntryPoint = "lua_close")]
    public static extern void Close(nint lua);

    [DllImport(Library, EntryPoint = "lua_atpanic")]
    public static extern nint AtPanic(nint lua, delegate* unmanaged[Cdecl]<nint, int> function);

    /// <summary>Compiles source code and pushes a function; with a status other than 0, an error message.</summary>
    [DllImport(Library, EntryPoint = "luaL_loadbufferx")]
    public static extern int LoadBuffer(nint lua, byte* text, nint length, byte* name, byte* mode);

    /// <summary>Calls a function in protected mode. With a status other than 0, the only result is the error.</summary>
    [DllImport(Library, EntryPoint = "lua_pcall")]
    public static extern int Call(nint lua, int arguments, int results, int handler);

    [DllImport(Library, EntryPoint = "lua_gc")]
    public static extern int Collect(nint lua, CollectorTask task, int size);

    [DllImport(Library, EntryPoint = "luaL_ref")]
    public static extern int Ref(nint lua, int table);

    [DllImport(Library, EntryPoint = "luaL_unref")]
    public static extern void Unref(nint lua, int table, int reference);

    [DllImport(Library, EntryPoint = "lua_gettop"), SuppressGCTransition]
    public static extern int Top(nint lua);

    [DllImport(Library, EntryPoint = "lua_settop"), SuppressGCTransition]
    public static extern void SetTop(nint lua, int top);

    [DllImport(Library, EntryPoint = "lua_remove"), SuppressGCTransition]
    public static extern void Remove(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_type"), SuppressGCTransition]
    public static extern LuaType Type(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_rawequal"), SuppressGCTransition]
    public static extern int RawEqual(nint lua, int index, int other);

    [DllImport(Library, EntryPoint = "lua_topointer"), SuppressGCTransition]
    public static extern nint ToPointer(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_toboolean"), SuppressGCTransition]
    public static extern int ToBoolean(nint lua, int index);

    /// <summary>Whether the value is a number or a numeric string.</summary>
    [DllImport(Library, EntryPoint = "lua_isnumber"), SuppressGCTransition]
    public static extern int IsNumber(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_tonumber"), SuppressGCTransition]
    public static extern double ToNumber(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_touserdata"), SuppressGCTransition]
    public static extern int* ToUserData(nint lua, int index);

    /// <summary>The bytes of a string. A number at this index is converted in place.</summary>
    [DllImport(Library, EntryPoint = "lua_tolstring")]
    public static extern byte* ToLuaString(nint lua, int index, out nint length);

    /// <summary>The length of a string or table.</summary>
    [DllImport(Library, EntryPoint = "lua_objlen"), SuppressGCTransition]
    public static extern nint Length(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_pushnil"), SuppressGCTransition]
    public static extern void PushNil(nint lua);

    [DllImport(Library, EntryPoint = "lua_pushboolean"), SuppressGCTransition]
    public static extern void PushBoolean(nint lua, int value);

    [DllImport(Library, EntryPoint = "lua_pushnumber"), SuppressGCTransition]
    public static extern void PushNumber(nint lua, double value);

    [DllImport(Library, EntryPoint = "lua_pushvalue"), SuppressGCTransition]
    public static extern void PushCopy(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_pushlstring")]
    public static extern void PushString(nint lua, byte* text, nint length);

    [DllImport(Library, EntryPoint = "lua_pushcclosure")]
    public static extern void PushFunction(nint lua, nint function, int upvalues);

    [DllImport(Library, EntryPoint = "lua_newuserdata")]
    public static extern int* PushNewUserData(nint lua, nint size);

    [DllImport(Library, EntryPoint = "lua_createtable")]
    public static extern void PushNewTable(nint lua, int items, int fields);

    [DllImport(Library, EntryPoint = "lua_rawget"), SuppressGCTransition]
    public static extern void Get(nint lua, int table);

    [DllImport(Library, EntryPoint = "lua_rawgeti"), SuppressGCTransition]
    public static extern void Get(nint lua, int table, int key);

    [DllImport(Library, EntryPoint = "lua_rawset")]
    public static extern void Set(nint lua, int table);

    [DllImport(Library, EntryPoint = "lua_rawseti")]
    public static extern void Set(nint lua, int table, int key);

    [DllImport(Library, EntryPoint = "lua_setmetatable"), SuppressGCTransition]
    public static extern int SetMetatable(nint lua, int index);

    /// <summary>Replaces the key on top by the table's next key and value, or by nothing after the last.</summary>
    [DllImport(Library, EntryPoint = "lua_next"), SuppressGCTransition]
    public static extern int Next(nint lua, int table);
}
