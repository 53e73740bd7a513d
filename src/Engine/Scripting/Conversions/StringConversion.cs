/*
 * Passes strings with nil for null, and accepts numbers with the lowest matching score.
 */
namespace Engine;

internal sealed class StringConversion : Conversion<string>
{
    public override int Score(ScriptStack stack, int index) => stack.Type(index) switch
    {
        LuaType.String => Exactly,
        LuaType.None or LuaType.Nil => Loosely,
        LuaType.Number => Barely,
        _ => No,
    };

    /// <summary>
    /// Reading a number turns it into a string in its stack slot, so a caller that needs the number
    /// afterwards must pass a copy.
    /// </summary>
    public override string? Read(ScriptStack stack, int index) => stack.IsNil(index) ? null : stack.String(index);

    public override void Push(ScriptStack stack, string? value)
    {
        if (value is null)
            stack.PushNil();
        else
            stack.Push(value);
    }
}
