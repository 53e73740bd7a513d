namespace Engine;

/// <summary>
/// On a field or property: templates fill it and copies take it over. Public fields of components and data assets need
/// no mark. On a class or struct: it is a plain record of such values, and may stand in the fields of others.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SerializedAttribute : Attribute;
