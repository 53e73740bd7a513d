/*
 * Wraps a script's function or table in an object that refers to it, and pushes the referenced
 * value back, or nil if that fails.
 */
namespace Engine;

/// <summary>Functions and tables that C# holds by reference.</summary>
internal sealed class ReferenceConversion<T>(LuaType type, Func<ScriptState, int, T> make) : Conversion<T>
    where T : ScriptReference
{
    public override int Score(ScriptStack stack, int index) =>
        stack.Type(index) == type ? Well : stack.IsNil(index) ? Loosely : No;

    public override T? Read(ScriptStack stack, int index)
    {
        if (stack.IsNil(index))
            return null;
        if (stack.Type(index) != type)
            throw stack.Wrong(index, $"a {type.ToString().ToLowerInvariant()}");
        // Ref takes the value off the stack, so it gets a copy and the caller's value stays in
        // place.
        stack.PushCopy(index);
        return make(stack.State, stack.Ref());
    }

    public override void Push(ScriptStack stack, T? value)
    {
        if (value is null || !value.TryPush(stack))
            stack.PushNil();
    }
}
