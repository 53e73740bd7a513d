using System.Reflection;

namespace Engine;

/// <summary>What overload resolution needs to know about a parameter.</summary>
internal readonly struct Argument
{
    private readonly Conversion conversion;

    public Argument(ParameterInfo parameter)
    {
        Type type = parameter.ParameterType;
        TakesRest = parameter.IsDefined(typeof(ParamArrayAttribute), false);
        IsOptional = TakesRest || parameter.HasDefaultValue;
        conversion = Conversions.Of(TakesRest || type.IsByRef ? type.GetElementType()! : type);
    }

    public bool IsOptional { get; }

    /// <summary>Whether it takes all remaining arguments.</summary>
    public bool TakesRest { get; }

    /// <summary>How well the value at an index fits, or the worst of all from there on.</summary>
    public int Score(ScriptStack stack, int index)
    {
        if (!TakesRest)
            return IsOptional && stack.IsNil(index) ? 1 : conversion.Score(stack, index);
        int worst = 1;
        for (; index <= stack.Top; index++)
            worst = Math.Min(worst, conversion.Score(stack, index));
        return worst;
    }
}
