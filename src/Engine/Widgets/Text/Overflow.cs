namespace Engine;

/// <summary>What a label does with text that doesn't fit into it.</summary>
public enum Overflow
{
    /// <summary>Reduces the font size.</summary>
    Shrink,

    /// <summary>Cuts it off with an ellipsis.</summary>
    Truncate,

    /// <summary>Grows to fit the text, without wrapping.</summary>
    Grow,

    /// <summary>Keeps its width and grows in height to fit the text.</summary>
    GrowHeight,
}
