namespace Engine;

/// <summary>Lets an object outside a scroll view, such as the background of a list, be dragged to scroll it.</summary>
public sealed class DragScroll : Control
{
    public ScrollView? View;

    protected internal override bool HandlesDrags => View is { IsActive: true };

    protected internal override void OnDragStart() => View?.OnDragStart();
    protected internal override void OnDrag(Vector2 moved) => View?.OnDrag(moved);
    protected internal override void OnDragEnd() => View?.OnDragEnd();
    protected internal override void OnScroll(float notches) => View?.OnScroll(notches);
}
