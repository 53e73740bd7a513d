namespace Engine;

/// <summary>An error in a script. The message begins with file and line.</summary>
public sealed class ScriptException(string message, string trace = "", Exception? inner = null) : Exception(message, inner)
{
    /// <summary>The Lua stack trace, innermost frame first.</summary>
    public string ScriptTrace => trace;

    public override string ToString() => trace.Length == 0 ? base.ToString() : $"{Message}\n{trace}\n{base.ToString()}";
}
