namespace Engine;

/// <summary>A character of a text as it is read, before it has a place.</summary>
internal struct Letter
{
    public int Character;
    public Glyph Glyph;

    /// <summary>To the next one, in the text's units; closer neighbours are counted in.</summary>
    public float Advance;

    /// <summary>Of a colour code before it; alpha 0 is the label's own.</summary>
    public Color Color;

    /// <summary>Where it stands in the text.</summary>
    public int Index;
}
