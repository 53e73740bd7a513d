namespace Engine;

/// <summary>Shows a fraction by how much of a widget is visible.</summary>
public class ProgressBar : Control
{
    /// <summary>The fill: it is as large as the full bar.</summary>
    public Widget? Foreground;

    public FillDirection Direction;

    /// <summary>Raised after every change.</summary>
    public List<UiEventHandler> Changed = [];

    private float value = 1;

    /// <summary>From 0 to 1.</summary>
    [Serialized]
    public float Value
    {
        get => value;
        set
        {
            value = Adjust(Math.Clamp(value, 0, 1));
            if (value == this.value)
                return;
            this.value = value;
            Show();
            if (IsActive)
                UiEventHandler.Raise(Changed, Owner);
        }
    }

    protected bool IsVertical => Direction is FillDirection.Up or FillDirection.Down;

    protected internal override void OnCreate() => Show();

    private protected virtual float Adjust(float wanted) => wanted;

    private protected virtual void Show()
    {
        if (Foreground is Sprite { Kind: SpriteKind.Filled } filled)
            filled.FillAmount = value;
        else if (Foreground != null)
            Foreground!.DrawRegion = PartTo(0, value);
    }

    /// <summary>The region of the bar between two of its values.</summary>
    private protected Rect PartTo(float from, float to) => Direction switch
    {
        FillDirection.Left => new(1 - to, 0, to - from, 1),
        FillDirection.Up => new(0, from, 1, to - from),
        FillDirection.Down => new(0, 1 - to, 1, to - from),
        _ => new(from, 0, to - from, 1),
    };
}
