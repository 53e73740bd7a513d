/*
 * Carries C# strings to and from scripts, with nil as null in both directions.
 */
namespace Engine;

internal sealed class TextConversion : Conversion<string>
{
    /// <summary>
    /// A number matches with 1, below the 3 of nil and the 10 of text.
    /// </summary>
    public override int Fit(ScriptStack stack, int index) => stack.Type(index) switch
    {
        LuaType.Text => Exactly,
        LuaType.None or LuaType.Nil => Loosely,
        LuaType.Number => Barely,
        _ => No,
    };

    public override string? Read(ScriptStack stack, int index) => stack.IsNil(index) ? null : stack.Text(index);

    public override void Push(ScriptStack stack, string? value)
    {
        if (value is null)
            stack.PushNil();
        else
            stack.Push(value);
    }
}
