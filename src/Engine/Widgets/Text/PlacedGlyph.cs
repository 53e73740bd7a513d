namespace Engine;

/// <summary>A glyph with its position in a layout.</summary>
public struct PlacedGlyph
{
    internal Glyph Glyph;

    /// <summary>From the text's left edge.</summary>
    public float X;

    public float Advance;

    /// <summary>From the markup before it; alpha 0 means the label's colour.</summary>
    public Color Color;

    /// <summary>Its character's index in the string.</summary>
    public int Index;

    /// <summary>Its index in reading order, which starts at the right in right-to-left text.</summary>
    public int Order;
}
