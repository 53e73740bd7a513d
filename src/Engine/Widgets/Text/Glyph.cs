namespace Engine;

/// <summary>A character as a font shows it.</summary>
/// <param name="Face">None when no font of this system was found at all: then it is an empty box.</param>
/// <param name="Index">Its number in the face.</param>
/// <param name="Advance">To the place of the next one, in ems.</param>
/// <param name="Stretch">Its width, compared to how the face draws it.</param>
internal sealed record Glyph(FontFace? Face, int Index, float Advance, float Stretch)
{
    public GlyphImage Draw(float pixels) => Face?.Draw(Index, pixels, Stretch) ?? Box(pixels);

    /// <summary>How much further away it stands from the glyph before it, in ems; mostly less than 0.</summary>
    public float KerningAfter(Glyph before) =>
        Face is not null && ReferenceEquals(Face, before.Face) ? Face.Kerning(before.Index, Index) * Stretch : 0;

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
