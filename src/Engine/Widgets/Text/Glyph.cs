namespace Engine;

/// <summary>A character as a font shows it.</summary>
/// <param name="face">None when no font of this system was found at all: then it is an empty box.</param>
/// <param name="index">Its number in the face.</param>
/// <param name="advance">To the place of the next one, in ems.</param>
/// <param name="stretch">Its width, compared to how the face draws it.</param>
internal sealed class Glyph(FontFace? face, int index, float advance, float stretch)
{
    private FontFace? Face => face;
    private int Index => index;

    public float Advance => advance;

    public GlyphImage Draw(float pixels) => face?.Draw(index, pixels, stretch) ?? Box(pixels);

    /// <summary>How much further away it stands from the glyph before it, in ems; mostly less than 0.</summary>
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
