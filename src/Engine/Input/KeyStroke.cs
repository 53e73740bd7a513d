namespace Engine;

/// <summary>A key that went down, and how many characters of the frame had been typed before.</summary>
public readonly record struct KeyStroke(Key Key, int TypedBefore);
