using System.IO.MemoryMappedFiles;
using static StbTrueTypeSharp.StbTrueType;

namespace Engine;

/// <summary>One face of a font file. All lengths are in ems: a face of 20 pixels has 20 pixels per em.</summary>
internal sealed unsafe class FontFace
{
    private static readonly Dictionary<string, FontFace?> opened = new(StringComparer.OrdinalIgnoreCase);

    private readonly stbtt_fontinfo info;
    private readonly Dictionary<(int, int), float> kernings = [];
    private readonly float em;

    private FontFace(stbtt_fontinfo info)
    {
        this.info = info;
        em = stbtt_ScaleForMappingEmToPixels(info, 1);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        Ascent = ascent * em;
        Descent = -descent * em;
    }

    /// <summary>From the baseline to the top of the line.</summary>
    public float Ascent { get; }

    /// <summary>From the baseline to the bottom of the line.</summary>
    public float Descent { get; }

    /// <summary>The first face of a font file, or null where this system doesn't have it.</summary>
    public static FontFace? Open(string fileName)
    {
        if (!opened.TryGetValue(fileName, out FontFace? face))
            opened[fileName] = face = FontFolders.Find(fileName) is { } path ? Read(path) : null;
        return face;
    }

    /// <summary>The glyph index of a character; 0 when the face lacks it.</summary>
    public int Find(int character) => stbtt_FindGlyphIndex(info, character);

    public float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * em;
    }

    /// <summary>The kerning between two glyphs.</summary>
    public float Kerning(int left, int right)
    {
        if (!kernings.TryGetValue((left, right), out float kerning))
            kernings[(left, right)] = kerning = stbtt_GetGlyphKernAdvance(info, left, right) * em;
        return kerning;
    }

    /// <summary>Rasterizes a glyph at a size in pixels per em.</summary>
    public GlyphImage Draw(int glyph, float pixels, float stretch)
    {
        float y = em * pixels, x = y * stretch;
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBox(info, glyph, x, y, &left, &top, &right, &bottom);
        var image = new GlyphImage(left, -bottom, Math.Max(0, right - left), Math.Max(0, bottom - top));
        if (image.Coverage.Length > 0)
        {
            fixed (byte* coverage = image.Coverage)
                stbtt_MakeGlyphBitmap(info, coverage, image.Width, image.Height, image.Width, x, y, glyph);
        }
        return image;
    }

    private static FontFace? Read(string path)
    {
        try
        {
            using FileStream file = File.OpenRead(path);
            if (file.Length > 0 && Parse(Map(file)) is { } info)
                return new(info);
            Log.Error($"{path} is not a usable font.");
        }
        catch (IOException failure)
        {
            Log.Error($"The font {path} can't be read: {failure.Message}");
        }
        return null;
    }

    /// <summary>For as long as the process lives. Of a font with tens of thousands of glyphs only a few pages are ever read.</summary>
    private static byte* Map(FileStream file)
    {
        using var mapped = MemoryMappedFile.CreateFromFile(file, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, true);
        byte* bytes = null;
        mapped.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read).SafeMemoryMappedViewHandle.AcquirePointer(ref bytes);
        return bytes;
    }

    private static stbtt_fontinfo? Parse(byte* file)
    {
        var info = new stbtt_fontinfo();
        int start = stbtt_GetFontOffsetForIndex(file, 0);
        return start >= 0 && stbtt_InitFont(info, file, start) != 0 ? info : null;
    }
}
