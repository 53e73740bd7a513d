namespace Engine;

/// <summary>What a label does with a text that doesn't fit into it.</summary>
public enum Overflow
{
    /// <summary>Writes smaller.</summary>
    Shrink,

    /// <summary>Leaves out the rest, with dots.</summary>
    Truncate,

    /// <summary>Becomes as large as its text, which breaks no lines by itself.</summary>
    Grow,

    /// <summary>Keeps its width and becomes as high as its text.</summary>
    GrowHeight,
}
