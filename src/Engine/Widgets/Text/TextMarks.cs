namespace Engine;

/// <summary>Draws the caret and the selection of an input field.</summary>
internal sealed class TextMarks : Widget
{
    public Rect Caret { get; private set; }

    /// <summary>In the space of the label.</summary>
    public List<Rect> Selection { get; } = [];

    public Color SelectionColor { get; set; }

    public void Show(Rect caret)
    {
        Caret = caret;
        Change(WidgetChanges.Shape);
    }

    internal override void Draw(QuadList quads)
    {
        foreach (Rect rect in Selection)
            quads.Add(rect, default, SelectionColor, WidgetSource.Plain);
        if (Caret.Width > 0)
            quads.Add(Caret, default, Tint, WidgetSource.Plain);
    }
}
