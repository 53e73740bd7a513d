/*
 * Turns the fields of the table on top of the stack into registry references while the object is
 * constructed, so that the table must be there first. Callers push a field later with PushRef; the
 * table itself stays on the stack.
 */
namespace Engine;

/// <summary>References to what Bridge.lua returns; that file says what each is for.</summary>
internal sealed class ScriptBridge(ScriptStack stack)
{
    public int Call { get; } = Take(stack, "call");
    public int Gather { get; } = Take(stack, "gather");
    public int Spread { get; } = Take(stack, "spread");
    public int Index { get; } = Take(stack, "index");
    public int Explain { get; } = Take(stack, "explain");
    public int Location { get; } = Take(stack, "location");
    public int Require { get; } = Take(stack, "require");
    public int Objects { get; } = Take(stack, "objects");
    public int Disposed { get; } = Take(stack, "disposed");
    public int Class { get; } = Take(stack, "class");
    public int Numbers { get; } = Take(stack, "numbers");
    public int Functions { get; } = Take(stack, "functions");

    /// <summary>
    /// Leaves the stack as it found it, which lets the initialisers run one after another: the name
    /// goes above the table, Get replaces it by the field's value, and Ref pops that.
    /// </summary>
    private static int Take(ScriptStack stack, string name)
    {
        stack.Push(name);
        stack.Get(-2);
        return stack.Ref();
    }
}
