namespace Engine;

/// <summary>The horizontal alignment of lines.</summary>
public enum Alignment
{
    /// <summary>That of the label's pivot.</summary>
    ByPivot,

    Left,
    Center,
    Right,
}
