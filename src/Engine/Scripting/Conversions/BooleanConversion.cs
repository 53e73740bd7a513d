namespace Engine;

internal sealed class BooleanConversion : Conversion<bool>
{
    public override int Score(ScriptStack stack, int index) =>
        stack.Type(index) == LuaType.Boolean ? Exactly : stack.IsNil(index) ? Barely : No;

    /// <summary>Nil is false, as everywhere in scripts; but a number or string is an error.</summary>
    public override bool Read(ScriptStack stack, int index) =>
        stack.Type(index) <= LuaType.Boolean ? stack.Boolean(index) : throw stack.Wrong(index, "a boolean");

    public override void Push(ScriptStack stack, bool value) => stack.Push(value);
}
