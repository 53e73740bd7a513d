namespace Engine;

/// <summary>A glyph with its place in a text.</summary>
public struct PlacedGlyph
{
    internal Glyph Glyph;

    /// <summary>Where it stands, from the text's left edge.</summary>
    public float X;

    public float Advance;

    /// <summary>Of a colour code before it; alpha 0 is the label's own.</summary>
    public Color Color;

    /// <summary>Where its character stands in the text.</summary>
    public int Index;

    /// <summary>The how manyth it is for a reader, who begins right-to-left texts at their end.</summary>
    public int Order;
}
