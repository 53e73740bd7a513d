namespace Engine;

/// <summary>Objects of any class, and structs without a native form in scripts.</summary>
internal sealed class ObjectConversion<T> : Conversion<T>
{
    public override bool IsObject => true;

    public override int Score(ScriptStack stack, int index)
    {
        if (stack.IsNil(index))
            return default(T) is null ? Loosely : No;
        return stack.Object(index) is not T obj ? No : obj.GetType() == typeof(T) ? Exactly : Well;
    }

    public override T? Read(ScriptStack stack, int index)
    {
        if (stack.Object(index) is T obj)
            return obj;
        // A disposed object is nil for scripts, and so for the C# code that they pass it to.
        bool isNone = stack.IsNil(index) || stack.Type(index) == LuaType.UserData && stack.Object(index) is null;
        return isNone && default(T) is null ? default : throw stack.Wrong(index, $"a {ScriptClasses.NameOf(typeof(T))}");
    }

    public override void Push(ScriptStack stack, T? value)
    {
        if (value is null)
            stack.PushNil();
        else
            stack.State.Push(value);
    }
}
