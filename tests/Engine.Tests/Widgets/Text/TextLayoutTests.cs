/*
 * Checks where TextLayout breaks text, how wide the result is and which glyphs it has, and how
 * TextMarkup removes and escapes colour tags. Widths are given in letters "m", measured with the
 * font itself, so the expected lines don't depend on its exact metrics. A test reuses one layout,
 * and as Arrange replaces the result, a width has to be read before the next call.
 */
namespace Engine.Tests;

public class TextLayoutTests
{
    private const float Size = 20;

    private readonly TextLayout layout = new();

    private static float LetterWidth
    {
        get
        {
            var one = new TextLayout();
            one.Arrange("m", Style(0));
            return one.Width;
        }
    }

    /// <summary>The lines as they are drawn, in a width that has room for so many letters "m".</summary>
    private string[] Lines(string text, float letters, int maxLines = 0)
    {
        layout.Arrange(text, Style(letters * LetterWidth, maxLines));
        var lines = new List<string>();
        foreach (TextLine line in layout.Lines)
        {
            Assert.True(line.Width <= letters * LetterWidth + 0.1f);
            // A glyph's Index is its place in the text, so the slice runs from the first glyph's
            // character to the last one's. An empty line has no last glyph and needs its own case.
            lines.Add(line.First == line.End ? "" : text[layout.Glyphs[line.First].Index..(layout.Glyphs[line.End - 1].Index + 1)]);
        }
        return [.. lines];
    }

    private static TextStyle Style(float width, int maxLines = 0) => new(Font.Default, Size, default, width, maxLines, HasMarkup: true);

    [Theory]
    [InlineData("mm mm mm", 5, "mm mm|mm")]
    [InlineData("mmmmmmmm mm", 5, "mmmmm|mmm|mm")]
    [InlineData("mm\n\nmm", 5, "mm||mm")]
    [InlineData("mm-mm-mm", 4, "mm-|mm-|mm")]
    // Signs break anywhere, but no line begins with a full stop or ends with an opening bracket.
    [InlineData("我们今天出发。", 7, "我们今天出|发。")]
    [InlineData("我们今天「出发", 6, "我们今天|「出发")]
    // Korean breaks between words.
    [InlineData("안녕 하세요 여러분", 4, "안녕|하세요|여러분")]
    public void LongLinesAreBrokenWhereAReaderExpectsIt(string text, float letters, string lines) =>
        Assert.Equal(lines.Split('|'), Lines(text, letters));

    [Fact]
    public void ARightToLeftTextBeginsWithItsEnd()
    {
        string word = RightToLeft.Shape("باب");
        // Once shaped, the text has 3 at its left end and 1 at its right, so the first line has to
        // be cut from the end of the string.
        string text = RightToLeft.Shape("باب 1 باب 2 باب 3");

        string[] lines = Lines(text, 3.2f);

        Assert.Equal([$"1 {word}", $"2 {word}", $"3 {word}"], lines);
        // The digit stands left of the word but is read after it, hence the higher Order.
        Assert.True(layout.Glyphs[0].Order > layout.Glyphs[1].Order);
    }

    [Fact]
    public void MarkupColoursButTakesNoRoom()
    {
        layout.Arrange("a[ff0000]b[00ff00]c[-]d[-]e", Style(0));
        float width = layout.Width;
        Color[] colors = [.. layout.Glyphs.ToArray().Select(static glyph => glyph.Color)];
        layout.Arrange("abcde", Style(0));

        // "[-]" returns to the colour around it: d is red again, and e has the default.
        Assert.Equal([default, new(1, 0, 0), new(0, 1, 0), new(1, 0, 0), default], colors);
        Assert.Equal(layout.Width, width, 0.001f);
    }

    [Theory]
    [InlineData("[ABC]Ann", "[ABC]Ann")]
    [InlineData("[[c]ff0000]x", "[ff0000]x")]
    [InlineData("[ff0000]x[-]", "x")]
    [InlineData("[gg0000]x", "[gg0000]x")]
    [InlineData("[", "[")]
    public void OnlyMarkupDisappears(string text, string seen)
    {
        Assert.Equal(seen, TextMarkup.Remove(text));
        // Escaped text has to come back unchanged, even if it looks like markup itself.
        Assert.Equal(text, TextMarkup.Remove(TextMarkup.Escape(text)));
    }

    [Theory]
    [InlineData("ab\r", "ab")]
    // Soft hyphens, direction marks, variation selectors: pasted text is full of them.
    [InlineData("a\u00ADb", "ab")]
    [InlineData("\u2066ab\u2069\u200E", "ab")]
    [InlineData("a\uFE0F\U000E0100b\u0085", "ab")]
    public void InvisibleCharactersTakeNoRoom(string text, string seen)
    {
        layout.Arrange(seen, Style(0));
        float width = layout.Width;
        layout.Arrange(text, Style(0));

        Assert.Equal(width, layout.Width, 0.001f);
    }

    [Fact]
    public void TruncatedTextEndsInAnEllipsis()
    {
        string[] lines = Lines("mm mm mm mm", 5.5f, maxLines: 1);

        Assert.True(layout.IsTruncated);
        Assert.Equal(["mm mm"], lines);
        // The five characters of "mm mm" and the ellipsis.
        Assert.Equal(6, layout.Glyphs.Length);
    }
}
