using System.Reflection;

namespace Engine;

/// <summary>One of the methods that share a name, or one of the constructors.</summary>
internal class Overload
{
    private const int ForEqualCount = 1000;

    private readonly MethodBase method;
    private readonly int first;
    private readonly ParameterInfo[] parameters;
    private Wrapper? wrapper;

    /// <param name="first">Where the arguments begin on the stack.</param>
    public Overload(MethodBase method, int first)
    {
        this.method = method;
        this.first = first;
        parameters = [.. method.GetParameters().Where(parameter => !parameter.IsOut)];
    }

    protected MethodBase Method => method;

    /// <summary>The arguments as C# writes them, for messages.</summary>
    public string Signature => $"({string.Join(", ", method.GetParameters().Select(part => $"{part.ParameterType.Name} {part.Name}"))})";

    /// <summary>
    /// How well the arguments on the stack fit, or 0 when they don't. The right number of them counts most; missing ones
    /// are nil, as everywhere in scripts.
    /// </summary>
    public virtual int Fit(ScriptStack stack)
    {
        int given = stack.Top - first + 1;
        int sum = given == parameters.Length ? ForEqualCount : 1;
        for (int i = 0; i < parameters.Length; i++)
        {
            int fit = Fit(stack, parameters[i], first + i, given - i);
            if (fit == 0)
                return 0;
            sum += fit;
        }
        return sum;
    }

    public virtual int Call(ScriptStack stack) => (wrapper ??= WrapperWriter.Method(method, first)).Call(stack);

    private static int Fit(ScriptStack stack, ParameterInfo parameter, int index, int given)
    {
        Type type = parameter.ParameterType;
        if (type.IsByRef)
            type = type.GetElementType()!;
        if (parameter.IsDefined(typeof(ParamArrayAttribute)))
        {
            Conversion item = Conversions.Of(type.GetElementType()!);
            int worst = 1;
            for (int i = 0; i < given; i++)
                worst = Math.Min(worst, item.Fit(stack, index + i));
            return worst;
        }
        return parameter.HasDefaultValue && stack.IsNil(index) ? 1 : Conversions.Of(type).Fit(stack, index);
    }
}
