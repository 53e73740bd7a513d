namespace Engine;

/// <summary>What a track of a clip animates.</summary>
public enum ClipChannel
{
    /// <summary>An object's local position.</summary>
    Position,

    /// <summary>Its local rotation.</summary>
    Rotation,

    /// <summary>Its local scale.</summary>
    Scale,

    /// <summary>A float or colour member of one of its components.</summary>
    Member,
}
