/*
 * Passes an enum as its underlying integer, so values that no member names get through as well.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Members of enumerations are plain numbers in scripts.</summary>
internal sealed class EnumConversion<T, TNumber> : Conversion<T> where T : struct, Enum where TNumber : struct
{
    public override int Score(ScriptStack stack, int index) => stack.Type(index) == LuaType.Number ? Loosely : No;

    /// <summary>
    /// BitCast throws if the sizes differ, so TNumber must be the underlying type of T.
    /// </summary>
    public override T Read(ScriptStack stack, int index) =>
        Unsafe.BitCast<TNumber, T>(Conversion<TNumber>.Instance.Read(stack, index));

    public override void Push(ScriptStack stack, T value) =>
        Conversion<TNumber>.Instance.Push(stack, Unsafe.BitCast<T, TNumber>(value));
}
