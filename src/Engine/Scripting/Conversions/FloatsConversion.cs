using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Vectors and colours: in scripts plain tables with one number per field, such as <c>{x = 1, y = 2}</c>.</summary>
internal sealed class FloatsConversion<T>(string fields) : Conversion<T> where T : unmanaged
{
    /// <summary>Longer vectors fit better: a table with x, y and z is also one with x and y.</summary>
    public override int Score(ScriptStack stack, int index) => TryRead(stack, index, out _) ? Well + fields.Length - 2 : No;

    public override T Read(ScriptStack stack, int index) =>
        TryRead(stack, index, out T value)
            ? value
            : throw stack.Wrong(index, $"a table with the numbers {string.Join(", ", fields.AsEnumerable())}");

    public override void Push(ScriptStack stack, T value)
    {
        Span<float> numbers = MemoryMarshal.Cast<T, float>(new Span<T>(ref value));
        stack.PushNewTable(0, fields.Length);
        for (int i = 0; i < fields.Length; i++)
        {
            stack.PushRef(stack.State.FieldName(fields[i]));
            stack.Push(numbers[i]);
            stack.Set(-3);
        }
    }

    private bool TryRead(ScriptStack stack, int index, out T value)
    {
        value = default;
        if (stack.Type(index) != LuaType.Table)
            return false;
        index = stack.Absolute(index);
        Span<float> numbers = MemoryMarshal.Cast<T, float>(new Span<T>(ref value));
        for (int i = 0; i < fields.Length; i++)
        {
            stack.PushRef(stack.State.FieldName(fields[i]));
            stack.Get(index);
            bool isNumber = stack.Type(-1) == LuaType.Number;
            // A colour without alpha is opaque.
            numbers[i] = isNumber ? (float)stack.Number(-1) : 1;
            stack.Pop();
            if (!isNumber && fields[i] != 'a')
                return false;
        }
        return true;
    }
}
