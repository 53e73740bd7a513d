namespace Engine;

/// <summary>
/// Hides a public member of an exposed class from scripts: it would give them access that they must not have, such as to files.
/// </summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Event)]
public sealed class NotForScriptsAttribute : Attribute;
