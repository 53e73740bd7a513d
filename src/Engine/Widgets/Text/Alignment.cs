namespace Engine;

/// <summary>To which side the lines of a text keep.</summary>
public enum Alignment
{
    /// <summary>That of the label's pivot.</summary>
    ByPivot,

    Left,
    Center,
    Right,
}
