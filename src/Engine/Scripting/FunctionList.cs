namespace Engine;

/// <summary>Functions that a script has added up, before it is known what kind of callback they are for.</summary>
internal sealed record FunctionList(ScriptFunction[] Functions);
