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

    /// <summary>The point at normalized coordinates.</summary>
    public readonly Vector2 PointAt(float x, float y) => new(X + x * Width, Y + y * Height);

    /// <summary>The rectangle at normalized coordinates within this one.</summary>
    public readonly Rect SubRect(Rect unit) => new(X + unit.X * Width, Y + unit.Y * Height, unit.Width * Width, unit.Height * Height);

    /// <summary>The overlap of two rectangles; width and height are 0 if they don't overlap.</summary>
    public readonly Rect Intersection(Rect other)
    {
        float x = MathF.Max(X, other.X), y = MathF.Max(Y, other.Y);
        return new(x, y, MathF.Max(0, MathF.Min(Right, other.Right) - x), MathF.Max(0, MathF.Min(Top, other.Top) - y));
    }

    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Width} × {Height})");
}
