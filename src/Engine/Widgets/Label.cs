namespace Engine;

/// <summary>
/// Shows a text, sharp at any size of the window. Codes colour parts of it: see <see cref="TextCodes"/>. Its size can be
/// asked for as soon as the text is set, without a window too.
/// </summary>
public sealed class Label : Widget
{
    private const int LeastSize = 6, SteadyFrames = 2;

    private readonly TextLayout layout = new();
    private string text = "";
    private Font? font;
    private float fontSize = 20;
    private Overflow overflow;
    private Alignment alignment;
    private Vector2 spacing;
    private int maxLines;
    private bool hasCodes = true;
    private Color gradientTop = Color.White, gradientBottom = Color.White;
    private TextEffect effect;
    private Color effectColor = new(0, 0, 0, 0.7f);
    private float effectSize = 1;
    private int shownLetters = int.MaxValue;
    private bool isOld = true;
    private float shownSize;
    private GlyphPage? glyphs;
    private int glyphsVersion;
    private float drawnScale, lastScale;
    private int lastScaleFrame;

    [Saved]
    public string Text
    {
        get => text;
        set
        {
            if (text != (value ??= ""))
                Set(ref text, value);
        }
    }

    /// <summary>The system's plain font unless set.</summary>
    [Saved]
    public Font? Font
    {
        get => font;
        set => Set(ref font, value);
    }

    /// <summary>Units to the em; a line is a little higher.</summary>
    [Saved]
    public float FontSize
    {
        get => fontSize;
        set => Set(ref fontSize, value);
    }

    [Saved]
    public Overflow Overflow
    {
        get => overflow;
        set => Set(ref overflow, value);
    }

    [Saved]
    public Alignment Alignment
    {
        get => alignment;
        set => Set(ref alignment, value);
    }

    /// <summary>Added between letters, and between lines.</summary>
    [Saved]
    public Vector2 Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    /// <summary>0 has no limit.</summary>
    [Saved]
    public int MaxLines
    {
        get => maxLines;
        set => Set(ref maxLines, value);
    }

    /// <summary>Whether colour codes are followed, or shown as they are.</summary>
    [Saved]
    public bool HasCodes
    {
        get => hasCodes;
        set => Set(ref hasCodes, value);
    }

    /// <summary>Tints the top of each line, and <see cref="GradientBottom"/> its lower end.</summary>
    [Saved]
    public Color GradientTop
    {
        get => gradientTop;
        set => Paint(ref gradientTop, value);
    }

    [Saved]
    public Color GradientBottom
    {
        get => gradientBottom;
        set => Paint(ref gradientBottom, value);
    }

    [Saved]
    public TextEffect Effect
    {
        get => effect;
        set => Paint(ref effect, value);
    }

    [Saved]
    public Color EffectColor
    {
        get => effectColor;
        set => Paint(ref effectColor, value);
    }

    /// <summary>How far the shadow lies away, or how thick the outline is.</summary>
    [Saved]
    public float EffectSize
    {
        get => effectSize;
        set => Paint(ref effectSize, value);
    }

    /// <summary>How many letters can be seen so far, from where a reader begins.</summary>
    public int ShownLetters
    {
        get => shownLetters;
        set => Paint(ref shownLetters, value);
    }

    /// <summary>How many letters there are to read.</summary>
    public int LetterCount
    {
        get
        {
            Arrange();
            return layout.Glyphs.Length;
        }
    }

    public override float Width
    {
        get
        {
            if (overflow == Overflow.Grow)
                Arrange();
            return base.Width;
        }
        set => base.Width = value;
    }

    public override float Height
    {
        get
        {
            if (overflow >= Overflow.Grow)
                Arrange();
            return base.Height;
        }
        set => base.Height = value;
    }

    /// <summary>The size of the text itself, whatever the label's.</summary>
    public Vector2 TextSize
    {
        get
        {
            Arrange();
            return new(layout.Width, layout.Height);
        }
    }

    /// <summary>The width that the text would take on unbroken lines.</summary>
    public float PreferredWidth
    {
        get
        {
            layout.Arrange(text, Style(fontSize, 0, 0));
            isOld = true;
            return layout.Width;
        }
    }

    internal override GlyphPage? Glyphs => glyphs;

    internal TextLayout Layout
    {
        get
        {
            Arrange();
            return layout;
        }
    }

    /// <summary>The upper left of a line, where its first letter begins.</summary>
    internal Vector2 LineStart(int line)
    {
        Rect area = LocalArea;
        Vector2 side = PivotPart;
        float beside = alignment == Alignment.ByPivot ? side.X : ((int)alignment - 1) / 2f;
        float width = line < layout.Lines.Length ? layout.Lines[line].Width : 0;
        float top = area.Top - (area.Height - layout.Height) * (1 - side.Y);
        return new(area.X + (area.Width - width) * beside, top - line * layout.Style.LineHeight);
    }

    /// <summary>Pixels that a unit takes where the label is shown.</summary>
    private float Scale => PlaceInPanel.Direction(Vector3.Up).Length * Panel!.PixelsPerUnit;

    internal override void Draw(QuadList quads)
    {
        Arrange();
        // While it grows to its size, its letters are made for the usual one and shrunk.
        float scale = Scale;
        bool isSteady = scale == lastScale && Clock.FrameCount - lastScaleFrame > SteadyFrames;
        drawnScale = isSteady ? scale : MathF.Max(scale, Panel!.UsualPixelsPerUnit);
        glyphsVersion = Game.Widgets.Glyphs.Version;
        var writer = new TextWriter(this, layout, shownSize, drawnScale);
        for (int page = 0; ; page++)
        {
            glyphs = Game.Widgets.Glyphs.Get(page);
            quads.Clear();
            if (writer.TryWrite(glyphs, quads))
                return;
        }
    }

    private protected override void Look()
    {
        if (glyphsVersion != Game.Widgets.Glyphs.Version)
            Change(WidgetChanges.Shape);
        float scale = Scale;
        if (scale != lastScale)
            (lastScale, lastScaleFrame) = (scale, Clock.FrameCount);
        if (scale == drawnScale || !Panel!.IsOnScreen && scale > drawnScale * 0.7f && scale < drawnScale * 1.4f)
            return;
        // New letters for every step of a movement would cost too much.
        if (scale > drawnScale * 1.4f || Clock.FrameCount - lastScaleFrame > SteadyFrames)
            Change(WidgetChanges.Shape);
    }

    private protected override void Resize(float newWidth, float newHeight)
    {
        isOld = true;
        base.Resize(newWidth, newHeight);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isOld = true;
        if (overflow >= Overflow.Grow)
            MarkResized();
        Change(WidgetChanges.Shape);
    }

    private void Paint<T>(ref T field, T value)
    {
        field = value;
        Change(WidgetChanges.Shape);
    }

    private TextStyle Style(float size, float width, int lines) => new(font ?? Font.Default, size, spacing, width, lines, hasCodes);

    /// <summary>Lays the text out if anything has changed.</summary>
    private void Arrange()
    {
        if (!isOld)
            return;
        float width = base.Width, height = base.Height;
        shownSize = fontSize;
        switch (overflow)
        {
            case Overflow.Shrink:
                Shrink(width, height);
                break;
            case Overflow.Cut:
                int lines = Math.Max(1, (int)((height + spacing.Y) / Style(fontSize, 0, 0).LineHeight + 0.05f));
                layout.Arrange(text, Style(fontSize, width, maxLines > 0 ? Math.Min(lines, maxLines) : lines));
                break;
            default:
                layout.Arrange(text, Style(fontSize, overflow == Overflow.Grow ? 0 : width, maxLines));
                base.Resize(overflow == Overflow.Grow ? layout.Width : width, layout.Height);
                break;
        }
        isOld = false;
    }

    /// <summary>Finds the largest size that fits, the wanted one first.</summary>
    private void Shrink(float width, float height)
    {
        int low = LeastSize, high = (int)fontSize;
        if (Fits(fontSize) || high <= low)
            return;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (Fits(middle + 1))
                low = middle + 1;
            else
                high = middle;
        }
        Fits(low);

        bool Fits(float size)
        {
            shownSize = size;
            layout.Arrange(text, Style(size, width, maxLines));
            return !layout.IsCut && layout.Height <= height + 0.5f && layout.Width <= width + 0.5f && !layout.BreaksWords;
        }
    }
}
