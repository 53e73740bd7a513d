namespace Engine;

/// <summary>Functions that a script has combined with +, before their delegate type is known.</summary>
internal sealed record FunctionList(ScriptFunction[] Functions);
