namespace Engine;

/// <summary>A rectangle from its lower left corner, y up.</summary>
public struct Rect(float x, float y, float width, float height)
{
    public float X = x;
    public float Y = y;
    public float Width = width;
    public float Height = height;

    public readonly float Right => X + Width;
    public readonly float Top => Y + Height;
    public readonly Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public readonly bool Contains(Vector2 p) => p.X >= X && p.X < Right && p.Y >= Y && p.Y < Top;

    /// <summary>A point in it, given from 0 to 1.</summary>
    public readonly Vector2 PointAt(float x, float y) => new(X + x * Width, Y + y * Height);

    /// <summary>A part of it, given from 0 to 1.</summary>
    public readonly Rect SubRect(Rect part) => new(X + part.X * Width, Y + part.Y * Height, part.Width * Width, part.Height * Height);

    /// <summary>What two rectangles share; nothing has width and height 0.</summary>
    public readonly Rect Intersection(Rect other)
    {
        float x = MathF.Max(X, other.X), y = MathF.Max(Y, other.Y);
        return new(x, y, MathF.Max(0, MathF.Min(Right, other.Right) - x), MathF.Max(0, MathF.Min(Top, other.Top) - y));
    }

    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Width} × {Height})");
}
