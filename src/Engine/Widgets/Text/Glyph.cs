namespace Engine;

/// <summary>A character's glyph in a font.</summary>
/// <param name="face">Null when no system font was found at all: then it is an empty box.</param>
/// <param name="index">Its index in the face.</param>
/// <param name="advance">The distance to the next glyph, in ems.</param>
/// <param name="stretch">The factor on its width.</param>
internal sealed class Glyph(FontFace? face, int index, float advance, float stretch)
{
    private FontFace? Face => face;
    private int Index => index;

    public float Advance => advance;

    public GlyphImage Draw(float pixels) => face?.Draw(index, pixels, stretch) ?? Box(pixels);

    /// <summary>The kerning after the previous glyph, in ems; mostly negative.</summary>
    public float KerningAfter(Glyph before) =>
        face is not null && ReferenceEquals(face, before.Face) ? face.Kerning(before.Index, index) * stretch : 0;

    private static GlyphImage Box(float pixels)
    {
        int width = Math.Max(3, (int)(pixels * 0.5f)), height = Math.Max(3, (int)(pixels * 0.7f));
        var box = new GlyphImage(1, 0, width, height);
        box.Coverage.AsSpan().Fill(255);
        for (int row = 1; row < height - 1; row++)
            box.Coverage.AsSpan(row * width + 1, width - 2).Clear();
        return box;
    }
}
