using System.Reflection;

namespace Engine;

/// <summary>
/// A method with a type parameter. Scripts pass the class as first argument: <c>object:Get(Label)</c> is
/// <c>Get&lt;Label&gt;()</c>.
/// </summary>
internal sealed class GenericOverload(MethodInfo method, int first) : Overload
{
    private readonly Dictionary<Type, MethodOverload> closed = [];

    public override string Signature => $"(a class, then what {method} takes)";

    public override int Score(ScriptStack stack) => stack.State.Classes.TypeAt(first) is { } type ? For(type).Score(stack) : 0;

    public override int Call(ScriptStack stack) =>
        For(stack.State.Classes.TypeAt(first) ?? throw stack.Wrong(first, "a class")).Call(stack);

    private MethodOverload For(Type type)
    {
        if (!closed.TryGetValue(type, out MethodOverload? overload))
            closed.Add(type, overload = new MethodOverload(method.MakeGenericMethod(type), first + 1));
        return overload;
    }
}
