namespace Engine;

/// <summary>
/// The text of a field as its label shows it: the part around the caret, with right-to-left letters joined. It knows where
/// each character of the text stands.
/// </summary>
internal sealed class FieldText
{
    private const float CaretWidth = 1.5f;

    private readonly TextLayout measure = new();
    private readonly List<int> sources = [];
    private Label label = null!;
    private string text = "";
    private int first;

    /// <summary>Whether the key to the right leads back in the text.</summary>
    public bool IsRightToLeft { get; private set; }

    public void Show(Label label, string text, int caret, bool isPassword, bool hasLines)
    {
        this.label = label;
        this.text = text;
        string seen = isPassword ? new('•', text.Length) : text;
        (first, int end) = hasLines ? (0, text.Length) : FindPart(seen, caret);
        seen = seen[first..end];
        sources.Clear();
        IsRightToLeft = RightToLeft.IsIn(seen);
        label.Text = IsRightToLeft ? RightToLeft.Join(seen, hasCodes: false, sources) : seen;
    }

    public Rect CaretAt(int caret)
    {
        TextLayout layout = label.Layout;
        float x = label.LineStart(0).X;
        int line = 0, nearest = -1;
        for (int i = 0; i < layout.Lines.Length; i++)
        {
            TextLine at = layout.Lines[i];
            // Behind a line's end, it stands at the beginning of the next.
            if (caret > 0 && caret <= text.Length && text[caret - 1] == '\n' && Source(at.Index) == caret)
                return Caret(label.LineStart(i).X, i);
            for (int g = at.First; g < at.End; g++)
            {
                int source = Source(layout.Glyphs[g].Index);
                bool isBefore = source < caret;
                if (isBefore ? source <= nearest : nearest >= 0 || source != first)
                    continue;
                (line, nearest) = (i, isBefore ? source : nearest);
                x = label.LineStart(i).X + layout.Glyphs[g].X + (isBefore != RunsBack(source) ? layout.Glyphs[g].Advance : 0);
            }
        }
        return Caret(x, line);
    }

    /// <summary>The place in the text that a point of the label is nearest to.</summary>
    public int PlaceAt(Vector2 point)
    {
        TextLayout layout = label.Layout;
        if (layout.Lines.Length == 0)
            return first;
        int line = Math.Clamp((int)((label.LineStart(0).Y - point.Y) / layout.Style.LineHeight), 0, layout.Lines.Length - 1);
        TextLine at = layout.Lines[line];
        if (at.First == at.End)
            return Source(at.Index);
        float x = point.X - label.LineStart(line).X;
        int g = at.First;
        while (g + 1 < at.End && x >= layout.Glyphs[g + 1].X)
            g++;
        PlacedGlyph glyph = layout.Glyphs[g];
        int source = Source(glyph.Index);
        bool isBehind = x > glyph.X + glyph.Advance / 2 != RunsBack(source);
        int length = char.IsHighSurrogate(text[source]) && source + 1 < text.Length ? 2 : 1;
        return isBehind ? source + length : source;
    }

    /// <summary>The place above or below another.</summary>
    public int PlaceBeside(int caret, bool isBelow)
    {
        Rect from = CaretAt(caret);
        float way = label.Layout.Style.LineHeight * (isBelow ? -1 : 1);
        return PlaceAt(new(from.Center.X, from.Center.Y + way));
    }

    /// <summary>The areas of the characters between two places.</summary>
    public void AddSelection(int start, int end, List<Rect> areas)
    {
        TextLayout layout = label.Layout;
        for (int i = 0; i < layout.Lines.Length; i++)
        {
            Vector2 corner = label.LineStart(i);
            float height = layout.Style.LineHeight;
            for (int g = layout.Lines[i].First; g < layout.Lines[i].End; g++)
            {
                PlacedGlyph glyph = layout.Glyphs[g];
                int source = Source(glyph.Index);
                if (source < start || source >= end)
                    continue;
                var area = new Rect(corner.X + glyph.X, corner.Y - height, glyph.Advance, height);
                if (areas.Count > 0 && areas[^1].Y == area.Y && MathF.Abs(areas[^1].Right - area.X) < 0.01f)
                    areas[^1] = new(areas[^1].X, area.Y, area.Right - areas[^1].X, height);
                else
                    areas.Add(area);
            }
        }
    }

    private Rect Caret(float x, int line)
    {
        TextStyle style = label.Layout.Style;
        float height = (style.Font.Ascent + style.Font.Descent) * style.Size;
        return new(x - CaretWidth / 2, label.LineStart(line).Y - height, CaretWidth, height);
    }

    /// <summary>The part of a single line that has room: it moves only as far as the caret pushes it.</summary>
    private (int First, int End) FindPart(string seen, int caret)
    {
        TextStyle style = label.Layout.Style with { MaxWidth = 0, MaxLines = 0, HasCodes = false, Size = label.FontSize };
        measure.Arrange(seen, style);
        float room = label.Width - CaretWidth;
        if (measure.Width <= room)
            return (0, seen.Length);
        int start = Math.Min(first, caret);
        while (start < caret && XOf(caret) - XOf(start) > room)
            start++;
        // After deleting, what lies before comes back.
        while (start > 0 && measure.Width - XOf(start - 1) <= room)
            start--;
        int end = caret;
        while (end < seen.Length && XOf(end + 1) - XOf(start) <= room)
            end++;
        return (start, end);
    }

    /// <summary>Where a character of the measured line begins.</summary>
    private float XOf(int index)
    {
        foreach (ref readonly PlacedGlyph glyph in measure.Glyphs)
        {
            if (glyph.Index >= index)
                return glyph.X;
        }
        return measure.Width;
    }

    private int Source(int shown) => shown < sources.Count ? first + sources[shown] : first + shown;

    private bool RunsBack(int source) => source < text.Length && IsRightToLeft && RightToLeft.Pull(text[source]) > 0;
}
