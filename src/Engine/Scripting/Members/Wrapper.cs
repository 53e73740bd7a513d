using System.Linq.Expressions;

namespace Engine;

/// <summary>
/// One call from a script into C#, as an expression tree. Most are used only a few times, so it is interpreted at first, which
/// starts at once, and compiled in the background when it turns out to be hot.
/// </summary>
internal sealed class Wrapper(Expression<Func<ScriptStack, int>> expression)
{
    /// <summary>Few enough that what runs once a second soon stops allocating: the interpreter boxes every value.</summary>
    private const int CallsBeforeCompiling = 8;

    /// <summary>Ample in real time. Frames that are stepped faster wait, so that what they allocate doesn't depend on the load.</summary>
    private const int FramesToCompile = 15;

    private volatile Func<ScriptStack, int> run = expression.Compile(preferInterpretation: true);
    private Task? compiling;
    private int calls, compilingSince;

    public int Call(ScriptStack stack)
    {
        if (calls < CallsBeforeCompiling && ++calls == CallsBeforeCompiling)
        {
            compiling = Task.Run(() => run = expression.Compile());
            compilingSince = Clock.FrameCount;
        }
        else if (compiling is not null && Math.Abs(Clock.FrameCount - compilingSince) >= FramesToCompile)
        {
            compiling.Wait();
            compiling = null;
        }
        return run(stack);
    }
}
