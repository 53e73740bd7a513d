/// <summary>A list row that slides to the left and reveals what lies behind it. Vertical drags stay with the list.</summary>
public class ScrollItemEx : Control
{
    private const float OpenDistance = 100, SpringStrength = 13;

    /// <summary>Of the pointer's movement: how much counts towards <see cref="SlideThreshold"/>, and how much the row follows.</summary>
    private const float DragWeight = 0.1f, FollowRate = 0.3f;

    private const float SlideThreshold = 5;

    /// <summary>The list around it: a press on any of its rows closes them all.</summary>
    public ScrollView? scrollView;

    private float dragged, origPosX;

    /// <summary>The row is being slid, or springs to its rest.</summary>
    public bool IsScroll { get; private set; }

    /// <summary>Springs shut.</summary>
    public void Reset() => SpringTo(origPosX);

    public void Drag(float delt)
    {
        // The press has started a spring on every row; on this one it would pull against the hand.
        Get<PositionSpring>()?.Stop();
        dragged += DragWeight * delt;
        IsScroll |= MathF.Abs(dragged) >= SlideThreshold;
        if (IsScroll)
            Owner.LocalPosition = new(MathF.Min(Owner.LocalPosition.X + FollowRate * delt, origPosX), Owner.LocalPosition.Y, 0);
    }

    public void Press(bool press)
    {
        if (press)
            scrollView?.ResetRows();
        else if (Owner.LocalPosition.X < origPosX - OpenDistance)
            SpringTo(origPosX - OpenDistance);
        else if (Owner.LocalPosition.X < origPosX)
            Reset();
    }

    public void SpringFinish() => (IsScroll, dragged) = (false, 0);

    protected override bool HandlesDrag(Vector2 direction) => MathF.Abs(direction.X) > MathF.Abs(direction.Y);

    protected override void OnCreate()
    {
        scrollView?.RowResets.Add(Reset);
        origPosX = Owner.LocalPosition.X;
    }

    protected override void OnDestroyed() => scrollView?.RowResets.Remove(Reset);

    protected override void OnPress(bool isDown) => Press(isDown);

    protected override void OnDrag(Vector2 moved) => Drag(moved.X);

    /// <summary>A drag that began on one of the row's children comes without a press.</summary>
    protected override void OnDragEnd() => Press(false);

    private void SpringTo(float x) =>
        UiEventHandler.Add(PositionSpring.Begin(Owner, new(x, Owner.LocalPosition.Y, 0), SpringStrength).Finished, SpringFinish);
}
