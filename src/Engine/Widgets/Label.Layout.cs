namespace Engine;

public sealed partial class Label
{
    private const int LeastSize = 6, SteadyFrames = 2;

    /// <summary>
    /// Glyphs in the world aren't pixel-aligned. They stay sharp when they are oversampled by a factor in this range; beyond it,
    /// they would flicker.
    /// </summary>
    private const float LeastOversampling = 1.35f, MostOversampling = 2.25f;

    private readonly TextLayout layout = new();
    private bool isDirty = true;
    private float shownSize;
    private GlyphPage? glyphs;
    private int glyphsVersion;
    private float drawnScale, lastScale;
    private int lastScaleFrame;

    internal override GlyphPage? Glyphs => glyphs;

    internal TextLayout Layout
    {
        get
        {
            Arrange();
            return layout;
        }
    }

    /// <summary>The upper left of a line, where its first glyph begins.</summary>
    internal Vector2 LineStart(int line)
    {
        Rect area = LocalArea;
        Vector2 side = PivotOffset;
        float beside = alignment == Alignment.ByPivot ? side.X : ((int)alignment - 1) / 2f;
        float width = line < layout.Lines.Length ? layout.Lines[line].Width : 0;
        float top = area.Top - (area.Height - layout.Height) * (1 - side.Y);
        return new(area.X + (area.Width - width) * beside, top - line * layout.Style.LineHeight);
    }

    /// <summary>Pixels per unit where the label is shown.</summary>
    private float Scale => Panel!.PixelsPerUnitOf(TransformInPanel);

    internal override void Draw(QuadList quads)
    {
        Arrange();
        drawnScale = Panel!.IsOnScreen ? ScaleOnScreen() : ScaleInWorld();
        glyphsVersion = Game.Widgets.Glyphs.Version;
        Write(quads, drawnScale);
    }

    /// <summary>While it scales up, its glyphs are rasterized for the normal size and shrunk.</summary>
    private float ScaleOnScreen()
    {
        float scale = Scale;
        bool isSteady = scale == lastScale && Clock.FrameCount - lastScaleFrame > SteadyFrames;
        return isSteady ? scale : MathF.Max(scale, Panel!.DefaultPixelsPerUnit);
    }

    /// <summary>Two sizes to an octave, so that labels at all distances share few glyphs.</summary>
    private float ScaleInWorld()
    {
        const float Finest = 2.1f;
        float pixels = MathF.Pow(2, MathF.Floor(MathF.Log2(shownSize * Scale * Finest) * 2) / 2);
        return pixels / shownSize;
    }

    /// <summary>All its glyphs come from one page: the first that has them, or room for them.</summary>
    private void Write(QuadList quads, float scale)
    {
        for (int page = 0; ; page++)
        {
            glyphs = Game.Widgets.Glyphs.Get(page);
            bool isWholePage = glyphs.IsEmpty;
            quads.Clear();
            if (new TextWriter(this, layout, shownSize, scale).TryWrite(glyphs, quads))
                return;
            // This many large glyphs fit on no page: they are rasterized smaller, and stretched.
            if (isWholePage)
                scale *= 0.7f;
        }
    }

    private protected override void CheckDirty()
    {
        if (glyphsVersion != Game.Widgets.Glyphs.Version)
            Change(WidgetChanges.Shape);
        float scale = Scale;
        if (!Panel!.IsOnScreen)
        {
            // One that is hidden by a scale of 0 keeps its glyphs.
            if (scale > 0 && drawnScale / scale is < LeastOversampling or > MostOversampling)
                Change(WidgetChanges.Shape);
            return;
        }
        if (scale != lastScale)
            (lastScale, lastScaleFrame) = (scale, Clock.FrameCount);
        if (scale == drawnScale)
            return;
        // Rasterizing glyphs for every step of an animation would cost too much.
        if (scale > drawnScale * 1.4f || Clock.FrameCount - lastScaleFrame > SteadyFrames)
            Change(WidgetChanges.Shape);
    }

    private protected override void Resize(float newWidth, float newHeight)
    {
        isDirty = true;
        base.Resize(newWidth, newHeight);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isDirty = true;
        if (overflow >= Overflow.Grow)
            MarkResized();
        Change(WidgetChanges.Shape);
    }

    private void Paint<T>(ref T field, T value)
    {
        field = value;
        Change(WidgetChanges.Shape);
    }

    private TextStyle Style(float size, float width, int lines) => new(font ?? Font.Default, size, spacing, width, lines, hasMarkup);

    /// <summary>Lays the text out if anything has changed.</summary>
    private void Arrange()
    {
        if (!isDirty)
            return;
        // Code that reacts to the new size, such as a collider's, reads it at once.
        isDirty = false;
        float width = base.Width, height = base.Height;
        shownSize = fontSize;
        switch (overflow)
        {
            case Overflow.Shrink:
                Shrink(width, height);
                break;
            case Overflow.Truncate:
                int lines = Math.Max(1, (int)((height + spacing.Y) / Style(fontSize, 0, 0).LineHeight + 0.05f));
                layout.Arrange(text, Style(fontSize, width, maxLines > 0 ? Math.Min(lines, maxLines) : lines));
                break;
            default:
                layout.Arrange(text, Style(fontSize, overflow == Overflow.Grow ? 0 : width, maxLines));
                base.Resize(overflow == Overflow.Grow ? layout.Width : width, layout.Height);
                break;
        }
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
            return !layout.IsTruncated && layout.Height <= height + 0.5f && layout.Width <= width + 0.5f && !layout.BreaksWords;
        }
    }
}
