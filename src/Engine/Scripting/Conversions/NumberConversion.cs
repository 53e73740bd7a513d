using System.Numerics;

namespace Engine;

/// <summary>
/// Numbers of all sizes. Whole ones are cut towards zero, and wrap around where they are too small for the value, so that
/// a script can give flags signed or not. Among overloads signed ones are preferred.
/// </summary>
internal sealed class NumberConversion<T> : Conversion<T> where T : unmanaged, INumber<T>
{
    private static readonly bool isWhole = T.CreateTruncating(0.5) == T.Zero;
    private static readonly bool isSigned = T.CreateTruncating(-1) < T.Zero;
    private static readonly bool isUsual = typeof(T) == typeof(int) || typeof(T) == typeof(double);

    public override int Fit(ScriptStack stack, int index)
    {
        if (stack.Type(index) != LuaType.Number)
            return No;
        int rank = isUsual ? 2 : isSigned ? 1 : 0;
        return (double.IsInteger(stack.Number(index)) == isWhole ? Well : Loosely) + rank;
    }

    public override T Read(ScriptStack stack, int index)
    {
        double number = stack.Number(index);
        if (!isWhole)
            return T.CreateTruncating(number);
        return number < long.MaxValue ? T.CreateTruncating((long)number) : T.CreateTruncating((ulong)number);
    }

    public override void Push(ScriptStack stack, T value) => stack.Push(double.CreateTruncating(value));
}
