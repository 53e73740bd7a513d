/*
 * Lays out the owner's children as a table, starting at the owner's origin. Enabling the component
 * or requesting a reposition only sets a flag, which the next late update turns into one pass.
 * That pass first measures every cell to get column widths and row heights, then moves the
 * children by them.
 */
namespace Engine;

/// <summary>Arranges its children in rows and columns, each column as wide and each row as tall as it needs.</summary>
public sealed class Table : Component
{
    /// <summary>0 puts all into one row.</summary>
    public int Columns = 1;

    /// <summary>Added around every object.</summary>
    public Vector2 Padding;

    /// <summary>Builds rows upwards.</summary>
    public bool GrowsUp;

    /// <summary>
    /// An inactive child has no measured bounds, so its cell counts as an empty rectangle and adds
    /// only padding.
    /// </summary>
    public bool IncludesInactive;

    public List<UiEventHandler> Repositioned = [];

    private readonly List<(SceneObject Child, Rect Area)> cells = [];
    private readonly List<float> widths = [], heights = [];
    private bool isDirty = true;

    /// <summary>Measures again after this frame's work, however often it is asked for.</summary>
    public void RequestReposition() => isDirty = true;

    public void Reposition()
    {
        // Cleared first, so a request made by a handler of Repositioned still leads to another
        // pass.
        isDirty = false;
        Measure();
        float top = 0;
        for (int row = 0; row < heights.Count; row++)
        {
            float left = 0;
            // Here top is the row's upper edge: heights 20 and 30 give 20 and 50 upwards, but 0
            // and -20 downwards.
            if (GrowsUp)
                top += heights[row];
            for (int column = 0; column < widths.Count && row * widths.Count + column < cells.Count; column++)
            {
                (SceneObject sceneObject, Rect area) = cells[row * widths.Count + column];
                Vector3 at = sceneObject.LocalPosition;
                // Shifts the child by the gap between its measured corner and the cell's, as its
                // position needn't be that corner.
                sceneObject.LocalPosition = new(at.X + left + Padding.X - area.X, at.Y + top - Padding.Y - area.Top, at.Z);
                left += widths[column];
            }
            if (!GrowsUp)
                top -= heights[row];
        }
        Owner.GetInParents<ScrollView>()?.RefreshBounds();
        UiEventHandler.Raise(Repositioned, Owner);
    }

    protected internal override void OnEnabled() => isDirty = true;

    protected internal override void OnLateUpdate()
    {
        if (isDirty)
            Reposition();
    }

    private void Measure()
    {
        cells.Clear();
        for (int i = 0; i < Owner.ChildCount; i++)
        {
            if (Owner.Child(i) is { IsDestroyed: false } child && (IncludesInactive || child.Active))
                cells.Add((child, WidgetBounds.Of(child, Owner) ?? new(child.LocalPosition.X, child.LocalPosition.Y, 0, 0)));
        }
        widths.Clear();
        heights.Clear();
        // Without cells this may be 0, but then the loop that divides by it doesn't run.
        int columns = Columns > 0 ? Columns : cells.Count;
        for (int i = 0; i < cells.Count; i++)
        {
            int column = i % columns, row = i / columns;
            if (column == widths.Count)
                widths.Add(0);
            if (row == heights.Count)
                heights.Add(0);
            widths[column] = MathF.Max(widths[column], cells[i].Area.Width + Padding.X * 2);
            heights[row] = MathF.Max(heights[row], cells[i].Area.Height + Padding.Y * 2);
        }
    }
}
