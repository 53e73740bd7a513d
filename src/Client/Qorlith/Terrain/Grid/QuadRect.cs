namespace Qorlith;

/// <summary>A rectangle on the ground, given by its centre: X is the world's x, Y its z.</summary>
public struct QuadRect
{
    public float X, Y, Width, Height;
    public float MinX, MinY, MaxX, MaxY;

    public QuadRect(float x, float y, float width, float height)
    {
        (Width, Height) = (width, height);
        SetPos(x, y);
    }

    public readonly Vector3 MinPoint => new(MinX, 0, MinY);
    public readonly Vector3 MaxPoint => new(MaxX, 0, MaxY);
    public readonly Vector3 CenterPoint => new(X, 0, Y);

    /// <summary>Derives the bounds from centre and size.</summary>
    public void Refrush()
    {
        (MinX, MaxX) = (X - Width / 2, X + Width / 2);
        (MinY, MaxY) = (Y - Height / 2, Y + Height / 2);
    }

    public void SetPos(float x, float y)
    {
        (X, Y) = (x, y);
        Refrush();
    }

    /// <summary>Rectangles that only touch don't intersect.</summary>
    public readonly bool Intersects(in QuadRect other) => MinX < other.MaxX && MinY < other.MaxY && MaxX > other.MinX && MaxY > other.MinY;

    public readonly bool Contains(in QuadRect other) =>
        other.MinX >= MinX && other.MinY >= MinY && other.MaxX <= MaxX && other.MaxY <= MaxY;
}
