using System.Linq.Expressions;

namespace Engine;

/// <summary>
/// One way from a script into C#, as an expression. Most are used a few times in a run, so it is interpreted at first,
/// which starts at once, and compiled beside the game when it turns out to be used often.
/// </summary>
internal sealed class Wrapper(Expression<Func<ScriptStack, int>> expression)
{
    private const int CallsBeforeCompiling = 100;

    private volatile Func<ScriptStack, int> run = expression.Compile(preferInterpretation: true);
    private int calls;

    public int Call(ScriptStack stack)
    {
        if (calls < CallsBeforeCompiling && ++calls == CallsBeforeCompiling)
            Task.Run(() => run = expression.Compile());
        return run(stack);
    }
}
