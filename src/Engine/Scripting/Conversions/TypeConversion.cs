/*
 * Maps class tables in scripts to C# types and back through the state's class registry, with nil
 * standing for null both ways.
 */
namespace Engine;

/// <summary>C# types are the tables of classes in scripts: <c>object:Add(Label)</c>.</summary>
internal sealed class TypeConversion : Conversion<Type>
{
    public override int Score(ScriptStack stack, int index) =>
        stack.IsNil(index) ? Loosely : stack.State.Classes.TypeAt(index) is null ? No : Exactly;

    public override Type? Read(ScriptStack stack, int index) =>
        stack.IsNil(index) ? null : stack.State.Classes.TypeAt(index) ?? throw stack.Wrong(index, "a class");

    public override void Push(ScriptStack stack, Type? value)
    {
        // A type for which no table can be pushed also reaches the script as nil.
        if (value is null || !stack.State.Classes.TryPushTable(value))
            stack.PushNil();
    }
}
