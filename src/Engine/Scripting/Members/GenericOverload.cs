using System.Reflection;

namespace Engine;

/// <summary>
/// A method with a type parameter. Scripts give the class as first argument: <c>object:Get(Label)</c> is
/// <c>Get&lt;Label&gt;()</c>.
/// </summary>
internal sealed class GenericOverload(MethodInfo method, int first) : Overload(method, first + 1)
{
    private readonly Dictionary<Type, Overload> closed = [];

    public override int Fit(ScriptStack stack) => Conversion<Type>.Instance.Fit(stack, first) == 0 ? 0 : base.Fit(stack);

    public override int Call(ScriptStack stack)
    {
        Type type = Conversion<Type>.Instance.Read(stack, first) ?? throw stack.Wrong(first, "a class");
        if (!closed.TryGetValue(type, out Overload? overload))
            closed.Add(type, overload = new Overload(((MethodInfo)Method).MakeGenericMethod(type), first + 1));
        return overload.Call(stack);
    }
}
