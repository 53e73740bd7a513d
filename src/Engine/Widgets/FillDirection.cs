namespace Engine;

/// <summary>Which way a filled sprite grows.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,

    /// <summary>Round its middle, from the top.</summary>
    Clockwise,
    CounterClockwise,
}
