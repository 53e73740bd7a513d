namespace Qorlith;

/// <summary>A tile: x runs along the world's x axis, y along its z axis.</summary>
public record struct Vec2Int
{
    public int x, y;

    public Vec2Int(int x, int y) => (this.x, this.y) = (x, y);
}
