namespace Engine;

/// <summary>What a track of a clip changes.</summary>
public enum ClipChannel
{
    /// <summary>An object's local position.</summary>
    Position,

    /// <summary>Its local turn.</summary>
    Rotation,

    /// <summary>Its local scale.</summary>
    Scale,

    /// <summary>A number or colour of one of its components.</summary>
    Member,
}
