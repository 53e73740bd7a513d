using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// The Lua stack, which carries arguments and results between C# and scripts. Indices count from 1 at the bottom, or from -1 at
/// the top. Nothing here runs a metamethod. A C# function is given room for 20 values more than its arguments, and must not use
/// more.
/// </summary>
internal sealed unsafe class ScriptStack(ScriptState state)
{
    private const int LongestTextOnStack = 256;

    /// <summary>The coroutine that runs now; values are on its stack.</summary>
    public nint Lua;

    public ScriptState State => state;

    public int Top
    {
        get => LuaJit.Top(Lua);
        set => LuaJit.SetTop(Lua, value);
    }

    public LuaType Type(int index) => LuaJit.Type(Lua, index);

    public bool IsNil(int index) => Type(index) <= LuaType.Nil;

    /// <summary>Neither nil, which includes disposed objects, nor NaN can be a table key.</summary>
    public bool IsKey(int index) => !IsNil(index) && LuaJit.RawEqual(Lua, index, index) != 0;

    public void Pop(int count = 1) => LuaJit.SetTop(Lua, -count - 1);

    /// <summary>A number, or a numeric string.</summary>
    public double Number(int index)
    {
        double number = LuaJit.ToNumber(Lua, index);
        if (number == 0 && LuaJit.IsNumber(Lua, index) == 0)
            throw Wrong(index, "a number");
        return number;
    }

    public bool Boolean(int index) => LuaJit.ToBoolean(Lua, index) != 0;

    public string String(int index) => Encoding.UTF8.GetString(Bytes(index));

    /// <summary>The bytes of a string, valid while it is on the stack.</summary>
    public ReadOnlySpan<byte> Bytes(int index)
    {
        byte* text = LuaJit.ToLuaString(Lua, index, out nint length);
        return text == null ? throw Wrong(index, "a string") : new(text, (int)length);
    }

    /// <summary>The C# object behind a script value; null when it isn't one or is disposed.</summary>
    public object? Object(int index)
    {
        int* slot = LuaJit.ToUserData(Lua, index);
        return slot == null ? null : state.Objects[*slot];
    }

    /// <summary>The object that a method is called on, or that a member is read from.</summary>
    public object Self(Type type) =>
        Object(1) is { } obj && type.IsInstanceOfType(obj) ? obj : throw Wrong(1, $"a {ScriptClasses.NameOf(type)}");

    /// <summary>All values from an index on; or the items of the one that is there, if it is a list.</summary>
    public T[] Rest<T>(int index)
    {
        int count = Top - index + 1;
        if (count == 1 && Conversion<T>.Instance.Score(this, index) == 0)
            return Conversion<T[]>.Instance.Read(this, index)!;
        var rest = new T[Math.Max(count, 0)];
        for (int i = 0; i < rest.Length; i++)
            rest[i] = Conversion<T>.Instance.Read(this, index + i)!;
        return rest;
    }

    public void PushNil() => LuaJit.PushNil(Lua);

    public void Push(bool value) => LuaJit.PushBoolean(Lua, value ? 1 : 0);

    public void Push(double value) => LuaJit.PushNumber(Lua, value);

    public void Push(ReadOnlySpan<byte> text)
    {
        fixed (byte* bytes = &MemoryMarshal.GetReference(text))
            LuaJit.PushString(Lua, bytes, text.Length);
    }

    [SkipLocalsInit]
    public void Push(ReadOnlySpan<char> text)
    {
        if (text.Length <= LongestTextOnStack)
        {
            Span<byte> bytes = stackalloc byte[LongestTextOnStack * 3];
            Push(bytes[..Encoding.UTF8.GetBytes(text, bytes)]);
            return;
        }
        byte[] rented = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetByteCount(text));
        Push(rented.AsSpan(0, Encoding.UTF8.GetBytes(text, rented)));
        ArrayPool<byte>.Shared.Return(rented);
    }

    public void PushCopy(int index) => LuaJit.PushCopy(Lua, index);

    /// <summary>Pushes the value of a reference from <see cref="Ref"/>.</summary>
    public void PushRef(int reference) => LuaJit.Get(Lua, LuaJit.Registry, reference);

    /// <summary>Pops the top value and keeps a reference to it until <see cref="Release"/>.</summary>
    public int Ref() => LuaJit.Ref(Lua, LuaJit.Registry);

    public void Release(int reference) => LuaJit.Unref(Lua, LuaJit.Registry, reference);

    /// <summary>A number that uniquely identifies a referenced table, function or object.</summary>
    public nint IdentityOf(int reference)
    {
        PushRef(reference);
        nint identity = IdentityAt(-1);
        Pop();
        return identity;
    }

    /// <inheritdoc cref="IdentityOf"/>
    public nint IdentityAt(int index) => LuaJit.ToPointer(Lua, index);

    public void PushNewTable(int items, int fields) => LuaJit.PushNewTable(Lua, items, fields);

    /// <summary>A table that doesn't keep its keys ("k") or values ("v") alive.</summary>
    public void PushNewWeakTable(string mode)
    {
        PushNewTable(0, 0);
        PushNewTable(0, 1);
        Push("__mode");
        Push(mode);
        Set(-3);
        LuaJit.SetMetatable(Lua, -2);
    }

    /// <summary>Replaces the key on top by what the table at an index has under it.</summary>
    public void Get(int table) => LuaJit.Get(Lua, table);

    public void Get(int table, int key) => LuaJit.Get(Lua, table, key);

    /// <summary>Pops a key and its value into the table at an index.</summary>
    public void Set(int table) => LuaJit.Set(Lua, table);

    public void Set(int table, int key) => LuaJit.Set(Lua, table, key);

    public bool Next(int table) => LuaJit.Next(Lua, table) != 0;

    /// <summary>Converts a top-relative index to one that stays valid when more is pushed.</summary>
    public int Absolute(int index) => index < 0 ? Top + index + 1 : index;

    /// <summary>The exception for a value of another type than C# expects.</summary>
    public WrongValueException Wrong(int index, string wanted) => new(Absolute(index), wanted, Describe(index));

    private string Describe(int index) => Type(index) switch
    {
        LuaType.None or LuaType.Nil => "nil",
        LuaType.UserData => Object(index) is { } obj ? $"a {obj.GetType().Name}" : "a destroyed object",
        var type => $"a {type.ToString().ToLowerInvariant()}",
    };
}
