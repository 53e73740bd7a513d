namespace Engine;

/// <summary>
/// Scrolls the widgets of the panel on its object: by dragging any of them, by the wheel, and by scroll bars. It overscrolls a
/// little at its ends and springs back.
/// </summary>
public sealed class ScrollView : Control
{
    private const float WheelUnits = 900, SpringBack = 13, BeyondEnds = 0.55f;

    public ScrollDirection Direction;

    /// <summary>Keeps moving for a while after release.</summary>
    public bool HasMomentum = true;

    /// <summary>Springs back from overscroll.</summary>
    public bool SpringsBack = true;

    /// <summary>Raised after each step of a drag.</summary>
    public Action? DragMoved;

    /// <summary>Raised when the drag ends.</summary>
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

    /// <summary>The area of all rows in panel space, for lists whose rows don't all exist as widgets.</summary>
    public Rect? FullArea { get; set; }

    /// <summary>The bounds of all its widgets, in panel space.</summary>
    public Rect Bounds => FullArea ?? (bounds ??= WidgetBounds.Of(Owner) ?? new(Panel.ClipRegion.X, Panel.ClipRegion.Top, 0, 0));

    /// <summary>The clearly visible region, in panel space.</summary>
    private Rect VisibleRegion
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
    /// <param name="by">In the parent's space.</param>
    public void MoveBy(Vector3 by)
    {
        Panel.Scroll(by);
        FollowOnBars();
    }

    /// <summary>Measures its widgets again after some were added, removed or moved, and brings them back into view.</summary>
    public void RefreshBounds()
    {
        bounds = null;
        if (IsActive && SpringsBack && !isDragged && Get<PanelSpring>() is not { IsRunning: true })
            RestrictBounds(immediately: !IsStarted);
        FollowOnBars();
    }

    /// <summary>Jumps to the start.</summary>
    public void GoToStart() => GoTo(0, 0);

    /// <summary>Scrolls to a normalized position, from 0 at the upper left to 1 at the lower right.</summary>
    public void GoTo(float x, float y)
    {
        bounds = null;
        speed = default;
        Get<PanelSpring>()?.Stop();
        Rect all = Bounds, visible = VisibleRegion;
        float left = visible.X - all.X - MathF.Max(0, all.Width - visible.Width) * x;
        float up = visible.Top - all.Top + MathF.Max(0, all.Height - visible.Height) * y;
        Vector3 scale = Owner.LocalScale;
        MoveBy(new(Direction == ScrollDirection.Vertical ? 0 : left * scale.X, Direction == ScrollDirection.Horizontal ? 0 : up * scale.Y, 0));
    }

    /// <summary>Brings the widgets back if they have left the visible region.</summary>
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
        float distance = notches * WheelUnits;
        RefreshBounds();
        PanelSpring? running = Get<PanelSpring>();
        Vector3 at = Owner.LocalPosition, planned = running is { IsRunning: true } ? running.Target - at : default;
        planned += Direction == ScrollDirection.Horizontal ? new(distance, 0, 0) : new(0, -distance, 0);
        Vector3 scale = Owner.LocalScale;
        Vector2 back = FindOffset(new(planned.X / scale.X, planned.Y / scale.Y));
        speed = default;
        PanelSpring.Begin(Owner, at + planned + new Vector3(back.X * scale.X, back.Y * scale.Y, 0), SpringBack);
    }

    protected internal override void OnUpdate()
    {
        if (isDragged)
        {
            // Also while the pointer rests: a player who stops before releasing wants no momentum.
            speed = Vector2.Lerp(speed, draggedBy / MathF.Max(Clock.RealDelta, 0.001f), 0.5f);
            draggedBy = default;
        }
        else if (speed.LengthSquared > 0)
        {
            Coast(Clock.RealDelta);
        }
    }

    protected internal override void OnDisabled()
    {
        // A window that closes during a drag never receives the drag's end.
        isDragged = false;
        speed = default;
    }

    /// <summary>Applies and damps the momentum, independent of the frame rate.</summary>
    private void Coast(float seconds)
    {
        if (Game.Input.Pressed.Contains(Key.LeftButton))
            speed = default;
        float friction = FindOffset().LengthSquared > 0 ? 25 : 4, left = MathF.Exp(-friction * seconds);
        Vector2 distance = speed * ((1 - left) / friction);
        MoveBy(new(distance.X, distance.Y, 0));
        speed *= left;
        if (speed.Length > 15)
            return;
        speed = default;
        if (SpringsBack)
            RestrictBounds();
    }

    private Vector2 OnlyAllowed(Vector2 move) =>
        new(Direction == ScrollDirection.Vertical ? 0 : move.X, Direction == ScrollDirection.Horizontal ? 0 : move.Y);

    /// <summary>How far its widgets are outside their scroll limits. Content shorter than the view rests at its start.</summary>
    /// <param name="moved">As if they had been moved by this much.</param>
    private Vector2 FindOffset(Vector2 moved = default)
    {
        Rect all = Bounds, visible = VisibleRegion;
        all = new(all.X + moved.X, all.Y + moved.Y, all.Width, all.Height);
        Vector2 offset = Panel.OffsetInto(all);
        return OnlyAllowed(new(
            all.Width <= visible.Width ? visible.X - all.X : offset.X,
            all.Height <= visible.Height ? visible.Top - all.Top : offset.Y));
    }

    private void Join(ref ScrollBar? bar, ScrollBar? now)
    {
        if (IsCreated && bar is not null)
            UiEventHandler.Remove(bar.Changed, FollowBars);
        bar = now;
        // Before that, a clone's handler lists are still being filled.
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
        Rect all = Bounds, visible = VisibleRegion;
        isMovingBars = true;
        Show(verticalBar, all.Height, visible.Height, all.Top - visible.Top);
        Show(horizontalBar, all.Width, visible.Width, visible.X - all.X);
        isMovingBars = false;

        static void Show(ScrollBar? bar, float all, float visible, float passed)
        {
            if (bar == null)
                return;
            bar!.Size = all > 0 ? visible / all : 1;
            bar.Value = all > visible ? passed / (all - visible) : 0;
        }
    }

    private void FollowBars()
    {
        if (!isMovingBars)
            GoTo(horizontalBar?.Value ?? 0, verticalBar?.Value ?? 0);
    }
}
