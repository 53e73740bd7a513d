namespace Engine;

/// <summary>Byte arrays are strings in scripts, where a string may hold any bytes.</summary>
internal sealed class BytesConversion : Conversion<byte[]>
{
    public override int Score(ScriptStack stack, int index) =>
        stack.Type(index) == LuaType.String ? Well : stack.IsNil(index) ? Loosely : No;

    public override byte[]? Read(ScriptStack stack, int index) => stack.IsNil(index) ? null : stack.Bytes(index).ToArray();

    public override void Push(ScriptStack stack, byte[]? value)
    {
        if (value is null)
            stack.PushNil();
        else
            stack.Push(value.AsSpan());
    }
}
