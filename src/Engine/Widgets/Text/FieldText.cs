namespace Engine;

/// <summary>
/// The text of an input field as its label shows it: the range around the caret, with right-to-left text shaped. It maps
/// character indices to positions.
/// </summary>
internal sealed class FieldText
{
    private const float CaretWidth = 1.5f;

    private readonly TextLayout measure = new();
    private readonly List<int> sources = [];
    private Label label = null!;
    private string text = "";
    private int first;

    /// <summary>Whether the right arrow key moves backwards in the text.</summary>
    public bool IsRightToLeft { get; private set; }

    public void Show(Label label, string text, int caret, bool isPassword)
    {
        this.label = label;
        this.text = text;
        string display = isPassword ? new('•', text.Length) : text.Replace('\n', ' ');
        (first, int end) = FindRange(display, caret);
        display = display[first..end];
        sources.Clear();
        IsRightToLeft = RightToLeft.IsIn(display);
        label.Text = IsRightToLeft ? RightToLeft.Shape(display, hasMarkup: false, sources) : display;
    }

    /// <summary>Behind the character before it, or at the beginning of what is shown.</summary>
    public Rect CaretAt(int caret)
    {
        TextLayout layout = label.Layout;
        Vector2 corner = label.LineStart(0);
        float x = 0;
        int nearest = -1;
        foreach (ref readonly PlacedGlyph glyph in layout.Glyphs)
        {
            int source = Source(glyph.Index);
            bool isBefore = source < caret;
            if (isBefore ? source <= nearest : nearest >= 0 || source != first)
                continue;
            nearest = isBefore ? source : nearest;
            x = glyph.X + (isBefore != RunsBack(source) ? glyph.Advance : 0);
        }
        float height = (layout.Style.Font.Ascent + layout.Style.Font.Descent) * layout.Style.Size;
        return new(corner.X + x - CaretWidth / 2, corner.Y - height, CaretWidth, height);
    }

    /// <summary>The character index nearest to a point on the label.</summary>
    public int IndexAt(Vector2 point)
    {
        ReadOnlySpan<PlacedGlyph> glyphs = label.Layout.Glyphs;
        if (glyphs.IsEmpty)
            return first;
        float x = point.X - label.LineStart(0).X;
        int at = 0;
        while (at + 1 < glyphs.Length && x >= glyphs[at + 1].X)
            at++;
        int source = Source(glyphs[at].Index);
        bool isBehind = x > glyphs[at].X + glyphs[at].Advance / 2 != RunsBack(source);
        return isBehind ? source + 1 : source;
    }

    /// <summary>The rectangles of the characters between two indices.</summary>
    public void AddSelection(int start, int end, List<Rect> areas)
    {
        Vector2 corner = label.LineStart(0);
        float height = label.Layout.Style.LineHeight;
        foreach (ref readonly PlacedGlyph glyph in label.Layout.Glyphs)
        {
            int source = Source(glyph.Index);
            if (source < start || source >= end)
                continue;
            var area = new Rect(corner.X + glyph.X, corner.Y - height, glyph.Advance, height);
            if (areas.Count > 0 && MathF.Abs(areas[^1].Right - area.X) < 0.01f)
                areas[^1] = new(areas[^1].X, area.Y, area.Right - areas[^1].X, height);
            else
                areas.Add(area);
        }
    }

    /// <summary>The range that fits: it scrolls only as far as the caret pushes it.</summary>
    private (int First, int End) FindRange(string display, int caret)
    {
        TextStyle style = label.Layout.Style with { MaxWidth = 0, MaxLines = 0, HasMarkup = false, Size = label.FontSize };
        measure.Arrange(display, style);
        float room = label.Width - CaretWidth;
        if (measure.Width <= room)
            return (0, display.Length);
        int start = Math.Min(first, caret);
        while (start < caret && XOf(caret) - XOf(start) > room)
            start++;
        // After deleting, what lies before comes back.
        while (start > 0 && measure.Width - XOf(start - 1) <= room)
            start--;
        int end = caret;
        while (end < display.Length && XOf(end + 1) - XOf(start) <= room)
            end++;
        return (start, end);
    }

    /// <summary>Where a character of the measured line begins. A long text asks this for each of its characters.</summary>
    private float XOf(int index)
    {
        ReadOnlySpan<PlacedGlyph> glyphs = measure.Glyphs;
        int low = 0, high = glyphs.Length;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (glyphs[middle].Index < index)
                low = middle + 1;
            else
                high = middle;
        }
        return low < glyphs.Length ? glyphs[low].X : measure.Width;
    }

    private int Source(int shown) => shown < sources.Count ? first + sources[shown] : first + shown;

    private bool RunsBack(int source) => source < text.Length && IsRightToLeft && RightToLeft.Pull(text[source]) > 0;
}
