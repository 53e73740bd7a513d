namespace Engine;

/// <summary>Shows which range of some long content is visible, and lets the player drag it.</summary>
public sealed class ScrollBar : Slider
{
    private float size = 0.25f, grabbedAt;

    /// <summary>The visible fraction of the content, from 0 to 1: the foreground's length.</summary>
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

    /// <summary>Hides the bar when there is nothing to scroll.</summary>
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
        // It stays wide enough for a finger, however long the content is.
        float length = MathF.Max(size, 0.08f), from = Value * (1 - length);
        Foreground!.DrawRegion = PartTo(from, from + length);
        if (HidesWhenFull)
            Foreground.Alpha = size < 0.999f ? 1 : 0;
    }

    /// <summary>A grabbed thumb stays under the pointer; after a press beside it, its centre jumps there.</summary>
    private protected override void GoTo(Vector3 point, Rect area)
    {
        float along = IsVertical ? (point.Y - area.Y) / area.Height : (point.X - area.X) / area.Width;
        if (Direction is FillDirection.Left or FillDirection.Down)
            along = 1 - along;
        float length = MathF.Max(size, 0.08f), travel = 1 - length, from = Value * travel;
        if (float.IsNaN(grabbedAt))
            grabbedAt = along >= from && along <= from + length ? along - from : length / 2;
        if (travel > 0)
            Value = (along - grabbedAt) / travel;
    }
}
