namespace Engine;

/// <summary>The mouse or one finger: what it hovers over, presses and drags.</summary>
internal sealed class Pointer(int id)
{
    private const float DoubleClickSeconds = 0.35f;

    // In window pixels; a finger is never quite still.
    private const float MouseSlack = 5, FingerSlack = 16;

    private SceneObject? pressed, dragged, under;
    private Vector2 pressedAt;

    /// <summary>What the first of several quick presses at one spot was on; null for the world behind the UI.</summary>
    private SceneObject? target;

    /// <summary>When the first of them was released. Who keeps clicking means what has come there since.</summary>
    private float releasedAt;

    private SceneObject? clicked;
    private float clickedAt;
    private Vector2 clickedPosition;
    private bool mayClick;

    public int Id => id;
    public Vector2 Position { get; private set; }
    public bool IsDown { get; private set; }

    private float Slack => id < 0 ? MouseSlack : FingerSlack;

    /// <summary>
    /// Pressed again where it has just clicked. What a click opens often takes a slow frame, and the press may have come at its
    /// beginning.
    /// </summary>
    private bool IsRepeated =>
        mayClick && Clock.RealSeconds - Clock.RealDelta - releasedAt < DoubleClickSeconds && (Position - pressedAt).Length < Slack;

    /// <summary>The object under it now, or null.</summary>
    public SceneObject? Over { get; private set; }

    /// <summary>
    /// The object that handles drags begun on another: that one itself, or the nearest ancestor that handles them.
    /// </summary>
    /// <param name="direction">In which the drag begins; null for the wheel.</param>
    public static SceneObject? FindDragTarget(SceneObject from, Vector2? direction = null)
    {
        for (SceneObject? at = from; at is not null; at = at.Parent)
        {
            for (int i = 0; i < at.Components.Count; i++)
            {
                if (at.Components[i] is Control { IsActive: true } control
                    && (direction is { } dragged ? control.HandlesDrag(dragged) : control.HandlesDrags))
                    return at;
            }
        }
        return null;
    }

    public void MoveTo(Vector2 position)
    {
        Vector2 moved = position - Position;
        Position = position;
        Over = PointerHitTest.Find(position);
        (UiEvents.Position, UiEvents.UnderPointer) = (position, Over);
        if (IsDown)
            Drag(moved);
    }

    public void Press()
    {
        // An impatient player still means the first button, not the one that has come into its place.
        UiEvents.IsPressRepeated = IsRepeated;
        if (!UiEvents.IsPressRepeated)
            target = Over;
        else if (Clock.RealDelta > DoubleClickSeconds)
            releasedAt = Clock.RealSeconds; // What has come is seen only from now on.
        IsDown = mayClick = true;
        pressed = Over == target ? Over : null;
        pressedAt = Position;
        UiEvents.IsPressOnScreen = target is not null;
        UiEvents.Selected = pressed;
        if (pressed != null)
            UiEvents.Send(pressed!, true, UiEvents.Press, static (control, isDown) => control.OnPress(isDown));
    }

    /// <param name="isCancelled">The system took the pointer away: nothing is clicked or dropped.</param>
    public void Release(bool isCancelled = false)
    {
        IsDown = false;
        if (!UiEvents.IsPressRepeated)
            releasedAt = Clock.RealSeconds;
        SceneObject? was = pressed;
        pressed = null;
        if (was != null)
            UiEvents.Send(was!, false, UiEvents.Press, static (control, isDown) => control.OnPress(isDown));
        if (dragged is not null)
            Drop(isCancelled);
        else if (was != null && was == Over && mayClick && !isCancelled)
            Click(was!);
    }

    private void Click(SceneObject target)
    {
        UiEvents.Send(target, UiEvents.Click, static control => control.OnClick());
        bool isSecond = clicked == target && Clock.RealSeconds - clickedAt < DoubleClickSeconds && (Position - clickedPosition).Length < Slack;
        // A third click starts a new count.
        clicked = isSecond ? null : target;
        (clickedAt, clickedPosition) = (Clock.RealSeconds, Position);
        if (isSecond && target != null)
            UiEvents.Send(target, UiEvents.DoubleClick, static control => control.OnDoubleClick());
    }

    private void Drag(Vector2 moved)
    {
        if (dragged is null && mayClick && pressed != null && (Position - pressedAt).Length > Slack)
            StartDrag(pressed!);
        if (dragged is null || moved.LengthSquared == 0)
            return;
        if (dragged != null)
            UiEvents.Send(dragged!, moved * UnitsPerPixel(dragged!), UiEvents.Drag, static (control, moved) => control.OnDrag(moved));
        if (Over == under)
            return;
        LeaveUnder();
        under = Over;
        if (under != null && under != dragged && dragged != null)
            UiEvents.Send(under!, dragged!, UiEvents.DragOver, static (control, dragged) => control.OnDragOver(dragged));
    }

    private void StartDrag(SceneObject from)
    {
        // An object that isn't draggable can still be clicked: a hand may shake.
        if (FindDragTarget(from, Position - pressedAt) is not { } target)
            return;
        mayClick = false;
        dragged = UiEvents.Dragged = target;
        under = Over;
        UiEvents.Send(target, UiEvents.DragStart, static control => control.OnDragStart());
    }

    private void LeaveUnder()
    {
        if (under != null && under != dragged && dragged != null)
            UiEvents.Send(under!, dragged!, UiEvents.DragOut, static (control, dragged) => control.OnDragOut(dragged));
    }

    private void Drop(bool isCancelled)
    {
        SceneObject? sceneObject = dragged;
        LeaveUnder();
        dragged = UiEvents.Dragged = under = null;
        if (sceneObject == null)
            return;
        if (Over != null && Over != sceneObject && !isCancelled)
            UiEvents.Send(Over!, sceneObject, UiEvents.Drop, static (control, dragged) => control.OnDrop(dragged));
        UiEvents.Send(sceneObject, UiEvents.DragEnd, static control => control.OnDragEnd());
    }

    private static float UnitsPerPixel(SceneObject sceneObject) =>
        (sceneObject.GetInParents<UiRoot>()?.Height ?? Screen.Height) / Math.Max(1, Screen.Height);
}
