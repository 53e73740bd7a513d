namespace Engine;

/// <summary>What a camera takes away before it draws.</summary>
public enum ClearMode
{
    /// <summary>Everything: its area gets the background colour.</summary>
    Color,

    /// <summary>Only the depth: it draws over what is there.</summary>
    Depth,

    Nothing,
}
