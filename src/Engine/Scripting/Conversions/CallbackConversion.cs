/*
 * Wraps a script function in a delegate of type T when C# reads it, and unwraps such a delegate
 * when it goes back; other delegates travel as objects.
 */
namespace Engine;

/// <summary>Delegates of one type. A script function returns to scripts as itself, so it can be compared.</summary>
internal sealed class CallbackConversion<T> : Conversion<T> where T : Delegate
{
    public override bool IsObject => true;

    public override int Score(ScriptStack stack, int index) => stack.Type(index) switch
    {
        LuaType.Function => Well,
        LuaType.None or LuaType.Nil => Loosely,
        LuaType.UserData => stack.Object(index) is T ? Exactly : stack.Object(index) is FunctionList ? Well : No,
        _ => No,
    };

    public override T? Read(ScriptStack stack, int index)
    {
        if (stack.IsNil(index))
            return null;
        if (stack.Type(index) == LuaType.Function)
            return (T)CallbackShape.Of(typeof(T)).Bind(stack.State.Callbacks.FunctionAt(index));
        // An empty FunctionList gives null, as there is nothing to combine.
        return stack.Object(index) switch
        {
            T callback => callback,
            FunctionList list => (T?)CallbackShape.Of(typeof(T)).Bind(list),
            _ => throw stack.Wrong(index, "a function"),
        };
    }

    public override void Push(ScriptStack stack, T? value)
    {
        // The Target of a combined delegate is that of its last part, so unwrapping it would lose
        // the others. If TryPush fails, the delegate itself is pushed as an object.
        if (value is null)
            stack.PushNil();
        else if (value.HasSingleTarget && value.Target is ScriptFunction function && function.TryPush(stack))
            return;
        else
            stack.State.Push(value);
    }
}
