namespace Engine;

/// <summary>One of the methods that share a name.</summary>
internal abstract class Overload
{
    /// <summary>The parameters as C# writes them, for messages.</summary>
    public abstract string Signature { get; }

    /// <summary>How well the arguments on the stack fit, or 0 when they don't.</summary>
    public abstract int Score(ScriptStack stack);

    public abstract int Call(ScriptStack stack);
}
