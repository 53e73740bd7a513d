namespace Engine;

/// <summary>
/// A fallback list of system font files: each character uses the first that has a glyph for it. No font ships with
/// the game. A content file names them: <code>{"type": "Font", "files": ["DejaVuSans-Bold.ttf", "wqy-microhei.ttc"]}</code>
/// </summary>
public sealed class Font : DataAsset
{
    private const float LeastStretch = 0.25f, MostStretch = 4;

    // Latin, Cyrillic, Greek and Arabic first, then what has Chinese, Japanese and Korean; for each, the usual files of every
    // operating system.
    private static readonly string[] plain = ["DejaVuSans.ttf", "segoeui.ttf", "Arial Unicode.ttf", "arial.ttf"];
    private static readonly string[] strong = ["DejaVuSans-Bold.ttf", "segoeuib.ttf", "Arial Bold.ttf", "arialbd.ttf"];
    private static readonly string[] eastern = ["wqy-microhei.ttc", "msyh.ttc", "malgun.ttf", "PingFang.ttc", "Arial Unicode.ttf"];

    /// <summary>Names of font files without folders. Those that the system lacks are skipped.</summary>
    public string[] Files = [];

    private readonly Dictionary<int, Glyph> glyphs = [];
    private List<FontFace>? faces;

    /// <summary>Scales the width of all glyphs.</summary>
    [Serialized]
    public float Stretch
    {
        get;
        set => field = Math.Clamp(value, LeastStretch, MostStretch);
    } = 1;

    public static Font Default { get; } = new() { Name = "default", Files = [.. plain, .. eastern] };

    public static Font Bold { get; } = new() { Name = "bold", Files = [.. strong, .. eastern] };

    /// <summary>From the baseline to the top of the line, in ems.</summary>
    internal float Ascent => Faces.Count > 0 ? Faces[0].Ascent : 0.9f;

    internal float Descent => Faces.Count > 0 ? Faces[0].Descent : 0.25f;

    private List<FontFace> Faces => faces ??= OpenFaces();

    internal Glyph Find(int character)
    {
        if (!glyphs.TryGetValue(character, out Glyph? glyph))
            glyphs[character] = glyph = Make(character);
        return glyph;
    }

    private Glyph Make(int character)
    {
        foreach (FontFace face in Faces)
        {
            int index = face.Find(character);
            if (index != 0)
                return new(face, index, face.Advance(index) * Stretch, Stretch);
        }
        // The first face's missing-glyph symbol.
        return Faces.Count > 0 ? new(Faces[0], 0, Faces[0].Advance(0) * Stretch, Stretch) : new(null, character, 0.6f, 1);
    }

    private List<FontFace> OpenFaces()
    {
        List<FontFace> found = [.. Files.Select(FontFace.Open).OfType<FontFace>()];
        if (found.Count == 0)
        {
            string names = string.Join(", ", Files);
            Log.Error($"This system has none of the fonts {names}: text is shown as boxes. Install the package fonts-dejavu-core.");
        }
        return found;
    }
}
