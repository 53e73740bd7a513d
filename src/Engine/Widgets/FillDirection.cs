namespace Engine;

/// <summary>Which way a filled sprite grows.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,

    /// <summary>Radially around its centre, from the top.</summary>
    Clockwise,
    CounterClockwise,
}
