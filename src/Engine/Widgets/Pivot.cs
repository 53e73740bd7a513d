namespace Engine;

/// <summary>The point of a widget that lies at its object's position, and to which its text aligns.</summary>
public enum Pivot
{
    BottomLeft, Bottom, BottomRight,
    Left, Center, Right,
    TopLeft, Top, TopRight,
}
