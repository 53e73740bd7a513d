namespace Engine;

/// <summary>A line of laid-out text.</summary>
/// <param name="First">Its first glyph.</param>
/// <param name="End">The index after its last glyph.</param>
/// <param name="Width">In the text's units.</param>
/// <param name="Index">Where it begins in the string; needed for empty lines.</param>
public readonly record struct TextLine(int First, int End, float Width, int Index);
