namespace Engine;

/// <summary>
/// A log of text lines, the latest at the bottom. Put it on an object with a clipping panel, with its label as a child: the label
/// moves when the player scrolls.
/// </summary>
public sealed class TextList : Control
{
    private const float WheelLines = 30;

    public Label? Label;

    /// <summary>Older entries are dropped.</summary>
    public int MaxTexts = 100;

    public ScrollBar? Bar;

    private readonly List<string> texts = [];
    private float scrolled;
    private bool isDirty;

    /// <summary>How far the player has scrolled back, from 0 at the latest entry to 1 at the oldest.</summary>
    public float Scrolled
    {
        get => scrolled;
        set
        {
            scrolled = Math.Clamp(value, 0, 1);
            isDirty = true;
        }
    }

    protected internal override bool HandlesDrags => true;

    private Rect VisibleRegion => Get<Panel>()?.ClipRegion ?? Get<Widget>()?.LocalArea ?? default;

    /// <summary>The height that doesn't fit into the view.</summary>
    private float Hidden => MathF.Max(0, (Label?.Height ?? 0) - VisibleRegion.Height);

    public void Add(string text)
    {
        texts.Add(text);
        if (texts.Count > MaxTexts)
            texts.RemoveRange(0, texts.Count - MaxTexts);
        isDirty = true;
    }

    public void Clear()
    {
        texts.Clear();
        scrolled = 0;
        isDirty = true;
    }

    protected internal override void OnCreate()
    {
        if (Bar is not null)
            UiEventHandler.Add(Bar.Changed, () => Scrolled = 1 - Bar.Value);
        if (Label != null)
            (Label!.Overflow, Label.Pivot) = (Overflow.GrowHeight, Pivot.BottomLeft);
    }

    protected internal override void OnScroll(float notches) => MoveBy(notches * 10 * WheelLines);

    protected internal override void OnDrag(Vector2 moved) => MoveBy(-moved.Y);

    /// <summary>Many entries may be added in a frame: they are laid out once.</summary>
    protected internal override void OnLateUpdate()
    {
        if (!isDirty || Label == null)
            return;
        isDirty = false;
        Label!.Text = string.Join('\n', texts);
        Rect visible = VisibleRegion;
        // A short list begins at the top.
        float bottom = MathF.Max(visible.Y, visible.Top - Label.Height);
        Label.Owner.LocalPosition = new(visible.X, bottom - Hidden * scrolled, Label.Owner.LocalPosition.Z);
        if (Bar == null)
            return;
        Bar!.Size = Label.Height > 0 ? visible.Height / Label.Height : 1;
        Bar.Value = 1 - scrolled;
    }

    private void MoveBy(float units)
    {
        if (Hidden > 0)
            Scrolled += units / Hidden;
    }
}
