using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>The C# types exposed to one script state, and how their instances behave there.</summary>
internal sealed class ScriptClasses(ScriptStack stack, int globals, int numbers, int classMetatable)
{
    private readonly List<Type> types = [];
    private readonly Dictionary<Type, int> tables = [];
    private readonly Dictionary<Type, int> metatables = [];

    /// <summary>
    /// Exposes a type under the path of its module, such as "Orvane.Unit", and its own name, with the outer class's in front if
    /// it has one. An enumeration becomes a table of numbers, a delegate type a function.
    /// </summary>
    public void Add(string module, Type type)
    {
        int bottom = stack.Top;
        stack.PushRef(globals);
        string path = module.Length == 0 ? NameOf(type) : $"{module}.{NameOf(type)}";
        foreach (Range part in path.AsSpan().Split('.'))
            EnterTable(path.AsSpan()[part]);
        if (type.IsEnum)
            AddValues(type);
        else
            AddClass(type);
        stack.Top = bottom;
    }

    /// <summary>The type whose table is at an index, if it is one.</summary>
    public Type? TypeAt(int index)
    {
        if (stack.Type(index) != LuaType.Table)
            return null;
        index = stack.Absolute(index);
        stack.PushRef(numbers);
        stack.PushCopy(index);
        stack.Get(-2);
        Type? type = stack.IsNil(-1) ? null : types[(int)stack.Number(-1)];
        stack.Pop(2);
        return type;
    }

    public bool TryPushTable(Type type)
    {
        if (!tables.TryGetValue(type, out int table))
            return false;
        stack.PushRef(table);
        return true;
    }

    /// <summary>The metatable for objects of a type: that of the nearest exposed class among its bases.</summary>
    public void PushMetatable(Type type)
    {
        if (!metatables.TryGetValue(type, out int metatable))
        {
            metatable = MakeMetatable(NearestKnown(type));
            metatables.Add(type, metatable);
        }
        stack.PushRef(metatable);
    }

    public void PushMetatableOfDisposed() => stack.PushRef(stack.State.Bridge.Disposed);

    /// <summary>Called from Lua: returns the functions of a member, given a class id, a name, and whether it is static.</summary>
    public int Find(ScriptStack _)
    {
        Type type = types[(int)stack.Number(1)];
        if (ClassMembers.Of(type).Find(stack.String(2), stack.Boolean(3)) is not { } member)
            return 0;
        PushFunction(member.Call);
        PushFunction(member.Read);
        PushFunction(member.Write);
        return 3;
    }

    /// <summary>Called from Lua: constructs an instance, given a class id and the arguments.</summary>
    public int Construct(ScriptStack _)
    {
        Type type = types[(int)stack.Number(1)];
        return ClassMembers.Of(type).Construct(stack);
    }

    /// <summary>A name as scripts can write it: <c>State&lt;GameState&gt;</c> is "State_GameState".</summary>
    public static string NameOf(Type type)
    {
        string name = type.Name.Replace("[]", "Array");
        if (type.IsGenericType)
            name = $"{name.AsSpan(0, name.IndexOf('`'))}_{string.Join('_', type.GetGenericArguments().Select(NameOf))}";
        return type.IsNested ? $"{NameOf(type.DeclaringType!)}.{name}" : name;
    }

    /// <summary>Replaces the table on top by its subtable of a name, creating that if it is missing.</summary>
    private void EnterTable(ReadOnlySpan<char> name)
    {
        stack.Push(name);
        stack.Get(-2);
        if (stack.Type(-1) != LuaType.Table)
        {
            stack.Pop();
            stack.PushNewTable(0, 0);
            stack.Push(name);
            stack.PushCopy(-2);
            stack.Set(-4);
        }
        LuaJit.Remove(stack.Lua, -2);
    }

    private void AddValues(Type type)
    {
        foreach (FieldInfo value in type.GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            stack.Push(value.Name);
            stack.Push(Convert.ToDouble(value.GetRawConstantValue(), CultureInfo.InvariantCulture));
            stack.Set(-3);
        }
    }

    private void AddClass(Type type)
    {
        stack.PushRef(numbers);
        stack.PushCopy(-2);
        stack.Push((double)types.Count);
        stack.Set(-3);
        stack.Pop();
        stack.PushRef(classMetatable);
        LuaJit.SetMetatable(stack.Lua, -2);
        tables[type] = stack.Ref();
        types.Add(type);
        // It may be the nearest exposed class of objects that scripts already hold.
        foreach (int metatable in metatables.Values)
            stack.Release(metatable);
        metatables.Clear();
    }

    private void PushFunction(Func<ScriptStack, int>? function)
    {
        if (function is null)
            stack.PushNil();
        else
            stack.State.Functions.Push(function);
    }

    /// <summary>Lists, dictionaries and delegates needn't be exposed.</summary>
    private Type? NearestKnown(Type type)
    {
        if (type.IsArray || type.Namespace == typeof(List<>).Namespace || type.IsAssignableTo(typeof(Delegate)))
            return type;
        Type? known = type;
        while (known is not null && !tables.ContainsKey(known))
            known = known.BaseType;
        return known;
    }

    private int MakeMetatable(Type? type)
    {
        stack.PushRef(stack.State.Bridge.Explain);
        stack.PushRef(stack.State.Bridge.Objects);
        stack.Push((double)types.Count);
        stack.Push(type?.Name ?? "this object");
        Conversion<string>.Instance.Push(stack, type is null ? null : ClassMembers.Of(type).LengthName);
        types.Add(type ?? typeof(Unknown));
        stack.State.Run(3, 1);
        int metatable = stack.Ref();
        stack.Pop();
        return metatable;
    }

    /// <summary>Stands for classes that aren't exposed: scripts see no members.</summary>
    private static class Unknown;
}
