namespace Engine;

/// <summary>A line of a laid out text.</summary>
/// <param name="First">Its first glyph.</param>
/// <param name="End">The first glyph that isn't in it any more.</param>
/// <param name="Width">In the text's units.</param>
/// <param name="Index">Where it begins in the text; what an empty line goes by.</param>
public readonly record struct TextLine(int First, int End, float Width, int Index);
