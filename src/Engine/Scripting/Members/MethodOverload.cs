/*
 * Rates one method or constructor against the arguments on the stack and calls it through a
 * wrapper, which is built on the first call, so that overloads that are only rated don't need one.
 */
using System.Reflection;

namespace Engine;

/// <summary>A method, or a constructor.</summary>
/// <param name="first">Where the arguments begin on the stack.</param>
internal sealed class MethodOverload(MethodBase method, int first) : Overload
{
    private const int ForValidCount = 1000, ForEqualCount = 100;

    private Argument[]? arguments;
    private Wrapper? wrapper;

    public override string Signature =>
        $"({string.Join(", ", method.GetParameters().Select(parameter => $"{parameter.ParameterType.Name} {parameter.Name}"))})";

    /// <summary>The argument count matters most. Missing arguments are nil, as everywhere in scripts.</summary>
    public override int Score(ScriptStack stack)
    {
        arguments ??= [.. method.GetParameters().Where(parameter => !parameter.IsOut).Select(parameter => new Argument(parameter))];
        int given = stack.Top - first + 1;
        bool takesRest = arguments is [.., { TakesRest: true }];
        bool isValid = given <= arguments.Length || takesRest;
        // Given one argument, f(a) gets 1100 plus the fit of a, and f(a, b = 5) gets 1002 plus
        // that fit, so the equal count wins. If b had no default, the 1000 would be missing, but
        // the method could still be chosen where nil fits b.
        int sum = given == arguments.Length && !takesRest ? ForEqualCount : 1;
        for (int i = 0; i < arguments.Length; i++)
        {
            int fit = arguments[i].Score(stack, first + i);
            if (fit == 0)
                return 0;
            sum += fit;
            isValid &= i < given || arguments[i].IsOptional;
        }
        return isValid ? sum + ForValidCount : sum;
    }

    public override int Call(ScriptStack stack) => (wrapper ??= WrapperWriter.Method(method, first)).Call(stack);
}
