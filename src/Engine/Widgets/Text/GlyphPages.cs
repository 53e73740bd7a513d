namespace Engine;

/// <summary>The glyph cache. A label takes all of its glyphs from one page.</summary>
internal sealed class GlyphPages
{
    private const int QuietFrames = 300;

    private readonly List<GlyphPage> pages = [];
    private int keptPages = 4, tidied;

    public int Count => pages.Count;

    /// <summary>Increments when all pages have been dropped: glyphs must then be fetched again.</summary>
    public int Version { get; private set; }

    /// <summary>One of the pages; the one after the last is created on demand.</summary>
    public GlyphPage Get(int index)
    {
        if (index == pages.Count)
            pages.Add(new());
        return pages[index];
    }

    /// <summary>
    /// Drops pages full of sizes and characters that are no longer shown, at a moment when no widget has been drawn yet.
    /// </summary>
    /// <param name="sizesHaveChanged">The window has another height, so no old glyph fits any more.</param>
    public void Trim(bool sizesHaveChanged)
    {
        if (pages.Count == 0 || !sizesHaveChanged && pages.Count <= keptPages)
            return;
        // A game that shows so much text at once gets the room for it; one that has filled them in an hour doesn't need it.
        if (!sizesHaveChanged && Clock.FrameCount - tidied < QuietFrames)
            keptPages++;
        tidied = Clock.FrameCount;
        // At once: while a window is being resized, this happens in every frame.
        foreach (GlyphPage page in pages)
            page.Texture.Destroy();
        pages.Clear();
        Version++;
    }
}
