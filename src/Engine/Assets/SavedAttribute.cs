namespace Engine;

/// <summary>Templates fill this field or property. Public fields of components and data assets need no mark.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SavedAttribute : Attribute;
