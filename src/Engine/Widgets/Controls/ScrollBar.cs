namespace Engine;

/// <summary>Shows which part of something long can be seen, and lets the player drag it.</summary>
public sealed class ScrollBar : Slider
{
    private float size = 0.25f, grabbedAt;

    /// <summary>The part of the whole that can be seen, from 0 to 1: so long is the foreground.</summary>
    [Serialized]
    public float Size
    {
        get => size;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (size == value)
                return;
            size = value;
            Show();
        }
    }

    /// <summary>Nobody sees a bar that has nothing to scroll.</summary>
    public bool HidesWhenFull = true;

    protected internal override void OnPress(bool isDown)
    {
        grabbedAt = float.NaN;
        base.OnPress(isDown);
    }

    private protected override void Show()
    {
        if (Foreground == null)
            return;
        // A finger's breadth remains, however long the whole is.
        float seen = MathF.Max(size, 0.08f), from = Value * (1 - seen);
        Foreground!.DrawRegion = PartTo(from, from + seen);
        if (HidesWhenFull)
            Foreground.Alpha = size < 0.999f ? 1 : 0;
    }

    /// <summary>Where it is grabbed, it stays under the pointer; beside it, its middle jumps there.</summary>
    private protected override void GoTo(Vector3 point, Rect area)
    {
        float along = IsVertical ? (point.Y - area.Y) / area.Height : (point.X - area.X) / area.Width;
        if (Direction is FillDirection.Left or FillDirection.Down)
            along = 1 - along;
        float seen = MathF.Max(size, 0.08f), way = 1 - seen, from = Value * way;
        if (float.IsNaN(grabbedAt))
            grabbedAt = along >= from && along <= from + seen ? along - from : seen / 2;
        if (way > 0)
            Value = (along - grabbedAt) / way;
    }
}
