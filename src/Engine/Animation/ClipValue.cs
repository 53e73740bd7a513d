namespace Engine;

/// <summary>What a track of a clip changes.</summary>
public enum ClipValue
{
    /// <summary>An object's local position.</summary>
    Position,

    /// <summary>Its local turn.</summary>
    Turn,

    /// <summary>Its local scale.</summary>
    Scale,

    /// <summary>A number or colour of one of its components.</summary>
    Member,
}
