namespace Engine;

/// <summary>The point of a widget that stands at its object's place, and to which its text keeps.</summary>
public enum Pivot
{
    BottomLeft, Bottom, BottomRight,
    Left, Center, Right,
    TopLeft, Top, TopRight,
}
