namespace Engine;

/// <summary>A parsed character, before layout.</summary>
internal struct Letter
{
    public int Character;
    public Glyph Glyph;

    /// <summary>The distance to the next one in the text's units, including kerning.</summary>
    public float Advance;

    /// <summary>From the markup before it; alpha 0 means the label's colour.</summary>
    public Color Color;

    /// <summary>Its index in the string.</summary>
    public int Index;
}
