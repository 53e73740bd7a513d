/*
 * Passes numbers through double, with the two functions that its creator supplies.
 */
namespace Engine;

/// <summary>One numeric type, with its match scores for integers and fractions.</summary>
internal sealed class NumberConversion<T>(int forWhole, int forFraction, Func<double, T> read, Func<T, double> write)
    : Conversion<T> where T : struct
{
    public override int Score(ScriptStack stack, int index)
    {
        if (stack.Type(index) != LuaType.Number)
            return No;
        // 2.0 counts as whole, like 2; NaN and the infinities count as fractions.
        return double.IsInteger(stack.Number(index)) ? forWhole : forFraction;
    }

    public override T Read(ScriptStack stack, int index) => read(stack.Number(index));

    public override void Push(ScriptStack stack, T value) => stack.Push(write(value));
}
