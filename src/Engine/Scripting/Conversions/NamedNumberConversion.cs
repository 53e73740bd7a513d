namespace Engine;

/// <summary>A type of the game's own that scripts take for a number.</summary>
internal sealed class NamedNumberConversion<T>(Func<double, T> read, Func<T, double> write) : Conversion<T>
{
    public override int Fit(ScriptStack stack, int index) => stack.Type(index) == LuaType.Number ? Well : No;

    public override T Read(ScriptStack stack, int index) => read(stack.Number(index));

    public override void Push(ScriptStack stack, T? value) => stack.Push(write(value!));
}
