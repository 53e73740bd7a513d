namespace Engine;

/// <summary>What scripts can do with one name of a class: call it, read it, write it.</summary>
internal sealed record Member(
    Func<ScriptStack, int>? Call = null, Func<ScriptStack, int>? Read = null, Func<ScriptStack, int>? Write = null);
