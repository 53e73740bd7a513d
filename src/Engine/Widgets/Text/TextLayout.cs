using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Breaks a string into lines and positions each glyph. It needs no window, and is reused for the next string. Characters are
/// drawn in string order, also in right-to-left text, which is shaped beforehand (see <see cref="RightToLeft"/>): the first line
/// of such text is what fits from its end.
/// </summary>
public sealed class TextLayout
{
    private const int Ellipsis = 0x2026;

    private readonly List<Letter> letters = [];
    private readonly List<PlacedGlyph> glyphs = [];
    private readonly List<TextLine> lines = [];
    private TextStyle style;
    private bool isBackwards;
    private int paragraph, paragraphEnd;

    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);
    public TextStyle Style => style;
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>Of the widest line.</summary>
    public float Width { get; private set; }

    public float Height => lines.Count == 0 ? 0 : lines.Count * style.LineHeight - style.Spacing.Y;

    /// <summary>Whether something didn't fit into the lines allowed.</summary>
    public bool IsTruncated { get; private set; }

    /// <summary>Whether a word was longer than a line and had to be broken.</summary>
    public bool BreaksWords { get; private set; }

    public void Arrange(string text, in TextStyle style)
    {
        this.style = style;
        Read(text);
        glyphs.Clear();
        lines.Clear();
        Width = 0;
        IsTruncated = BreaksWords = false;
        for (paragraph = 0; paragraph <= letters.Count && !IsTruncated; paragraph = paragraphEnd + 1)
        {
            paragraphEnd = paragraph;
            while (paragraphEnd < letters.Count && letters[paragraphEnd].Character != '\n')
                paragraphEnd++;
            isBackwards = IsRightToLeft();
            BreakParagraph(text.Length);
        }
    }

    private void Read(string text)
    {
        TextMarkup.Read(text, style.HasMarkup, letters);
        Span<Letter> all = CollectionsMarshal.AsSpan(letters);
        for (int i = 0; i < all.Length; i++)
        {
            ref Letter letter = ref all[i];
            int character = letter.Character;
            bool isInvisible = IsInvisible(character);
            letter.Glyph = style.Font.Find(character == '\t' || isInvisible ? ' ' : character);
            letter.Advance = isInvisible ? 0 : letter.Glyph.Advance * (character == '\t' ? 4 : 1) * style.Size + style.Spacing.X;
            if (i > 0 && all[i - 1].Character > ' ')
                all[i - 1].Advance += letter.Glyph.KerningAfter(all[i - 1].Glyph) * style.Size;
        }
    }

    /// <summary>Invisible formatting characters. They come with pasted text, and fonts show boxes for them.</summary>
    private static bool IsInvisible(int character) =>
        character != '\t' && CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.Format or UnicodeCategory.Control ||
        character is >= 0xFE00 and <= 0xFE0F or >= 0xE0100 and <= 0xE01EF;

    private bool IsRightToLeft()
    {
        int balance = 0;
        for (int i = paragraph; i < paragraphEnd; i++)
            balance += RightToLeft.Pull(letters[i].Character);
        return balance > 0;
    }

    /// <summary>The character at an index in the paragraph's reading order.</summary>
    private ref Letter Read(int index) => ref CollectionsMarshal.AsSpan(letters)[isBackwards ? paragraphEnd - 1 - index : paragraph + index];

    private void BreakParagraph(int textLength)
    {
        int count = paragraphEnd - paragraph, start = 0;
        do
        {
            int end = FindLineEnd(start, count);
            bool isLast = style.MaxLines > 0 && lines.Count == style.MaxLines - 1;
            IsTruncated = isLast && (end < count || paragraphEnd < letters.Count);
            AddLine(start, end, end < count, textLength);
            start = end;
            // The space at which a line was broken belongs to no line.
            while (start < count && LineBreaks.IsSpace(Read(start).Character))
                start++;
        }
        while (start < count && !IsTruncated);
    }

    /// <summary>The end of a line that starts at an index.</summary>
    private int FindLineEnd(int start, int count)
    {
        if (style.MaxWidth <= 0)
            return count;
        float width = 0;
        int lastBreak = start;
        for (int at = start; at < count; at++)
        {
            ref Letter letter = ref Read(at);
            if (at > start && LineBreaks.IsAllowed(Read(at - 1).Character, letter.Character))
                lastBreak = at;
            width += letter.Advance;
            // Rounding must not break a label that is exactly as wide as its text.
            if (width - style.Spacing.X <= style.MaxWidth + 0.01f || LineBreaks.IsSpace(letter.Character))
                continue;
            // A word that is longer than a line is broken where the line ends.
            BreaksWords |= lastBreak == start;
            return lastBreak > start ? lastBreak : Math.Max(start + 1, at);
        }
        return count;
    }

    private void AddLine(int start, int end, bool isBroken, int textLength)
    {
        while (isBroken && end > start && LineBreaks.IsSpace(Read(end - 1).Character))
            end--;
        if (IsTruncated)
            end = MakeRoomForEllipsis(start, end);
        int first = glyphs.Count, order = first, from = paragraph + start, to = paragraph + end;
        if (isBackwards)
            (from, to) = (paragraphEnd - end, paragraphEnd - start);
        float x = 0;
        if (IsTruncated && isBackwards)
            x += AddEllipsis(x, order + end - start);
        for (int i = from; i < to; i++)
        {
            ref Letter letter = ref CollectionsMarshal.AsSpan(letters)[i];
            glyphs.Add(new()
            {
                Glyph = letter.Glyph,
                X = x,
                Advance = letter.Advance,
                Color = letter.Color,
                Index = letter.Index,
                Order = order + (isBackwards ? to - 1 - i : i - from),
            });
            x += letter.Advance;
        }
        if (IsTruncated && !isBackwards)
            x += AddEllipsis(x, order + end - start);
        float width = MathF.Max(0, x - style.Spacing.X);
        lines.Add(new(first, glyphs.Count, width, from < letters.Count ? letters[from].Index : textLength));
        Width = MathF.Max(Width, width);
    }

    private int MakeRoomForEllipsis(int start, int end)
    {
        float width = style.Font.Find(Ellipsis).Advance * style.Size;
        for (int i = start; i < end; i++)
            width += Read(i).Advance;
        while (end > start && style.MaxWidth > 0 && width > style.MaxWidth)
            width -= Read(--end).Advance;
        while (end > start && LineBreaks.IsSpace(Read(end - 1).Character))
            end--;
        return end;
    }

    private float AddEllipsis(float x, int order)
    {
        Glyph glyph = style.Font.Find(Ellipsis);
        float advance = glyph.Advance * style.Size;
        glyphs.Add(new() { Glyph = glyph, X = x, Advance = advance, Order = order, Index = glyphs.Count > 0 ? glyphs[^1].Index : 0 });
        return advance;
    }
}
