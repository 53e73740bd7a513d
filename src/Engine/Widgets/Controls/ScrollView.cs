namespace Engine;

/// <summary>
/// Lets the player move the widgets of the panel beside it: by dragging any of them, by the wheel, and by bars. Beyond its
/// ends it gives way a little and comes back.
/// </summary>
public sealed class ScrollView : Control
{
    private const float WheelUnits = 900, SpringBack = 13, BeyondEnds = 0.55f;

    public ScrollDirection Direction;

    /// <summary>Goes on for a while when it is let go.</summary>
    public bool HasMomentum = true;

    /// <summary>Comes back from beyond its ends by itself.</summary>
    public bool SpringsBack = true;

    /// <summary>Told after each step of a drag.</summary>
    public Action? DragMoved;

    /// <summary>Told when the player lets go.</summary>
    public Action? DragFinished;

    /// <summary>For rows that can be opened: <see cref="ResetRows"/> closes them all.</summary>
    public readonly List<Action> RowResets = [];

    private Vector2 speed, draggedBy;
    private bool isDragged, isMovingBars;
    private Rect? bounds;
    private ScrollBar? verticalBar, horizontalBar;

    [Serialized]
    public ScrollBar? VerticalBar
    {
        get => verticalBar;
        set => Join(ref verticalBar, value);
    }

    [Serialized]
    public ScrollBar? HorizontalBar
    {
        get => horizontalBar;
        set => Join(ref horizontalBar, value);
    }

    public Panel Panel { get; private set; } = null!;

    /// <summary>The area of all rows in the panel's space, when not all of them are there as widgets.</summary>
    public Rect? FullArea { get; set; }

    /// <summary>Around all of its widgets, in the panel's space.</summary>
    public Rect Bounds => FullArea ?? (bounds ??= WidgetBounds.Of(Owner) ?? new(Panel.ClipRegion.X, Panel.ClipRegion.Top, 0, 0));

    /// <summary>The part of the panel's space that is clearly seen.</summary>
    private Rect Seen
    {
        get
        {
            Rect region = Panel.ClipRegion;
            Vector2 soft = Panel.Clipping == ClipMode.Soft ? Panel.Softness : default;
            return new(region.X + soft.X, region.Y + soft.Y, region.Width - soft.X * 2, region.Height - soft.Y * 2);
        }
    }

    protected internal override bool HandlesDrags => true;

    /// <summary>Moves the widgets.</summary>
    /// <param name="by">In the space of the object above.</param>
    public void MoveBy(Vector3 by)
    {
        Panel.Scroll(by);
        FollowOnBars();
    }

    /// <summary>Measures its widgets anew, after some have come, gone or moved, and brings the rest back into view.</summary>
    public void RefreshBounds()
    {
        bounds = null;
        if (IsActive && SpringsBack && !isDragged && Get<PanelSpring>() is not { IsRunning: true })
            RestrictBounds(immediately: !IsStarted);
        FollowOnBars();
    }

    /// <summary>Shows the beginning, at once.</summary>
    public void GoToStart() => GoTo(0, 0);

    /// <summary>Shows a part of the way from the upper left, 0, to the lower right, 1.</summary>
    public void GoTo(float x, float y)
    {
        bounds = null;
        speed = default;
        Get<PanelSpring>()?.Stop();
        Rect all = Bounds, seen = Seen;
        float left = seen.X - all.X - MathF.Max(0, all.Width - seen.Width) * x;
        float up = seen.Top - all.Top + MathF.Max(0, all.Height - seen.Height) * y;
        Vector3 scale = Owner.LocalScale;
        MoveBy(new(Direction == ScrollDirection.Vertical ? 0 : left * scale.X, Direction == ScrollDirection.Horizontal ? 0 : up * scale.Y, 0));
    }

    /// <summary>Brings the widgets back if they have left the part that can be seen.</summary>
    /// <returns>Whether they had.</returns>
    public bool RestrictBounds(bool immediately = false)
    {
        Vector2 offset = FindOffset();
        if (offset.LengthSquared < 0.1f)
            return false;
        Vector3 scale = Owner.LocalScale, by = new(offset.X * scale.X, offset.Y * scale.Y, 0);
        if (immediately)
            MoveBy(by);
        else
            PanelSpring.Begin(Owner, Owner.LocalPosition + by, SpringBack);
        return true;
    }

    public void ResetRows()
    {
        foreach (Action reset in RowResets.ToArray())
            Guard.Call(reset, static reset => reset());
    }

    protected internal override void OnCreate()
    {
        Panel = Get<Panel>() ?? Add<Panel>();
        if (verticalBar is not null)
            UiEventHandler.Add(verticalBar.Changed, FollowBars);
        if (horizontalBar is not null)
            UiEventHandler.Add(horizontalBar.Changed, FollowBars);
    }

    protected internal override void OnStart() => RefreshBounds();

    protected internal override void OnDragStart()
    {
        isDragged = true;
        speed = draggedBy = default;
        Get<PanelSpring>()?.Stop();
        RefreshBounds();
    }

    protected internal override void OnDrag(Vector2 moved)
    {
        moved = OnlyAllowed(moved);
        draggedBy += moved;
        Vector2 beyond = FindOffset();
        moved = new(moved.X * beyond.X < 0 ? moved.X * BeyondEnds : moved.X, moved.Y * beyond.Y < 0 ? moved.Y * BeyondEnds : moved.Y);
        MoveBy(new(moved.X, moved.Y, 0));
        DragMoved?.Invoke();
    }

    protected internal override void OnDragEnd()
    {
        isDragged = false;
        if (SpringsBack && RestrictBounds() || !HasMomentum)
            speed = default;
        DragFinished?.Invoke();
    }

    protected internal override void OnScroll(float notches)
    {
        float way = notches * WheelUnits;
        RefreshBounds();
        PanelSpring? running = Get<PanelSpring>();
        Vector3 at = Owner.LocalPosition, planned = running is { IsRunning: true } ? running.Target - at : default;
        planned += Direction == ScrollDirection.Horizontal ? new(way, 0, 0) : new(0, -way, 0);
        Vector3 scale = Owner.LocalScale;
        Vector2 back = FindOffset(new(planned.X / scale.X, planned.Y / scale.Y));
        speed = default;
        PanelSpring.Begin(Owner, at + planned + new Vector3(back.X * scale.X, back.Y * scale.Y, 0), SpringBack);
    }

    protected internal override void OnUpdate()
    {
        if (isDragged)
        {
            // Also while the hand rests: who stops before letting go wants no momentum.
            speed = Vector2.Lerp(speed, draggedBy / MathF.Max(Clock.RealDelta, 0.001f), 0.5f);
            draggedBy = default;
        }
        else if (speed.LengthSquared > 0)
        {
            GoOn(Clock.RealDelta);
        }
    }

    protected internal override void OnDisabled()
    {
        // A window that closes under the player's hand hears nothing of the drag's end.
        isDragged = false;
        speed = default;
    }

    /// <summary>Runs out of momentum, in one long frame as in many short ones.</summary>
    private void GoOn(float seconds)
    {
        if (Game.Input.Pressed.Contains(Key.LeftButton))
            speed = default;
        float friction = FindOffset().LengthSquared > 0 ? 25 : 4, left = MathF.Exp(-friction * seconds);
        Vector2 way = speed * ((1 - left) / friction);
        MoveBy(new(way.X, way.Y, 0));
        speed *= left;
        if (speed.Length > 15)
            return;
        speed = default;
        if (SpringsBack)
            RestrictBounds();
    }

    private Vector2 OnlyAllowed(Vector2 move) =>
        new(Direction == ScrollDirection.Vertical ? 0 : move.X, Direction == ScrollDirection.Horizontal ? 0 : move.Y);

    /// <summary>How far its widgets are from where they may rest. What is shorter than the view rests at its beginning.</summary>
    /// <param name="moved">As if they had been moved so far.</param>
    private Vector2 FindOffset(Vector2 moved = default)
    {
        Rect all = Bounds, seen = Seen;
        all = new(all.X + moved.X, all.Y + moved.Y, all.Width, all.Height);
        Vector2 offset = Panel.OffsetInto(all);
        return OnlyAllowed(new(
            all.Width <= seen.Width ? seen.X - all.X : offset.X,
            all.Height <= seen.Height ? seen.Top - all.Top : offset.Y));
    }

    private void Join(ref ScrollBar? bar, ScrollBar? now)
    {
        if (IsCreated && bar is not null)
            UiEventHandler.Remove(bar.Changed, FollowBars);
        bar = now;
        // Before, a copy's lists of notices are still being filled.
        if (!IsCreated)
            return;
        if (bar is not null)
            UiEventHandler.Add(bar.Changed, FollowBars);
        FollowOnBars();
    }

    private void FollowOnBars()
    {
        if (verticalBar is null && horizontalBar is null)
            return;
        Rect all = Bounds, seen = Seen;
        isMovingBars = true;
        Show(verticalBar, all.Height, seen.Height, all.Top - seen.Top);
        Show(horizontalBar, all.Width, seen.Width, seen.X - all.X);
        isMovingBars = false;

        static void Show(ScrollBar? bar, float all, float seen, float passed)
        {
            if (bar == null)
                return;
            bar!.Size = all > 0 ? seen / all : 1;
            bar.Value = all > seen ? passed / (all - seen) : 0;
        }
    }

    private void FollowBars()
    {
        if (!isMovingBars)
            GoTo(horizontalBar?.Value ?? 0, verticalBar?.Value ?? 0);
    }
}
