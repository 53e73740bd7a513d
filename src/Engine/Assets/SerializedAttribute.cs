namespace Engine;

/// <summary>
/// On a field or property: templates fill it and instantiation copies it. Public fields of components and data assets don't need
/// it. On a class or struct: it is a plain record of such values, and may be the type of serialized fields.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SerializedAttribute : Attribute;
