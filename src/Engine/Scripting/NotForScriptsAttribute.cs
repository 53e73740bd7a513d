namespace Engine;

/// <summary>
/// Scripts can't use this public member of a class that they know: it would give them something that they must not have,
/// such as files.
/// </summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Event)]
public sealed class NotForScriptsAttribute : Attribute;
