/*
 * Lets nil stand for a missing value and leaves the rest to the conversion of T.
 */
namespace Engine;

internal sealed class NullableConversion<T> : Conversion<T?> where T : struct
{
    /// <summary>
    /// Nil matches here even where T alone refuses it, as int does.
    /// </summary>
    public override int Score(ScriptStack stack, int index) =>
        stack.IsNil(index) ? Loosely : Conversion<T>.Instance.Score(stack, index);

    public override T? Read(ScriptStack stack, int index) =>
        stack.IsNil(index) ? null : Conversion<T>.Instance.Read(stack, index);

    public override void Push(ScriptStack stack, T? value)
    {
        if (value is { } some)
            Conversion<T>.Instance.Push(stack, some);
        else
            stack.PushNil();
    }
}
