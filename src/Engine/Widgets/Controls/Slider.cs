namespace Engine;

/// <summary>A bar whose value the player sets by dragging, clicking, the wheel or the arrow keys.</summary>
public class Slider : ProgressBar
{
    private const float KeyStep = 0.05f;

    /// <summary>The handle, positioned at the value.</summary>
    public Widget? Thumb;

    /// <summary>The track that the value moves along; defaults to the widget on its object.</summary>
    public Widget? Background;

    /// <summary>The number of discrete values, including both ends; fewer than 2 is continuous.</summary>
    public int Steps;

    /// <summary>Raised when the drag ends.</summary>
    public List<UiEventHandler> DragFinished = [];

    protected internal override bool HandlesDrags => true;

    private Widget? Track => Background != null ? Background : Get<Widget>();

    protected internal override void OnPress(bool isDown)
    {
        if (isDown)
            GoToPointer();
        else
            UiEventHandler.Raise(DragFinished, Owner);
    }

    protected internal override void OnDrag(Vector2 moved) => GoToPointer();

    protected internal override void OnScroll(float notches) => Value += MathF.Sign(notches) * Step;

    protected internal override void OnNavigate(Key key)
    {
        bool isMore = key == (IsVertical ? Key.Up : Key.Right), isLess = key == (IsVertical ? Key.Down : Key.Left);
        bool isReversed = Direction is FillDirection.Left or FillDirection.Down;
        if (isMore || isLess)
            Value += isMore != isReversed ? Step : -Step;
    }

    private float Step => Steps > 1 ? 1f / (Steps - 1) : KeyStep;

    private protected override float Adjust(float wanted) => Steps > 1 ? MathF.Round(wanted * (Steps - 1)) / (Steps - 1) : wanted;

    private protected override void Show()
    {
        base.Show();
        if (Thumb == null || Track is not { } track)
            return;
        Rect area = track.LocalArea;
        float along = Direction is FillDirection.Left or FillDirection.Down ? 1 - Value : Value;
        Vector3 position = IsVertical
            ? new(area.Center.X, area.Y + area.Height * along, 0)
            : new(area.X + area.Width * along, area.Center.Y, 0);
        if (Thumb!.Owner.Parent is { } parent)
            Thumb.Owner.LocalPosition = RelativeTransform.Between(track.Owner, parent).TransformPoint(position);
    }

    private void GoToPointer()
    {
        if (Track is { LocalArea: { Width: > 0, Height: > 0 } area } track)
            GoTo(track.Owner.ToLocalPoint(UiEvents.WorldPosition), area);
    }

    private protected virtual void GoTo(Vector3 point, Rect area)
    {
        float along = IsVertical ? (point.Y - area.Y) / area.Height : (point.X - area.X) / area.Width;
        Value = Direction is FillDirection.Left or FillDirection.Down ? 1 - along : along;
    }
}
