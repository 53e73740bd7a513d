using ContentTool.Map;

namespace LocalServer;

/// <summary>A place on a map, with the blocks by which clients ask for it.</summary>
public readonly record struct Tile(int X, int Y)
{
    public const int WorldSize = ObstacleLayout.WorldSize;

    private const int BlockSize = 16, HalfBlockSize = BlockSize / 2;

    public uint Block => (uint)(X / BlockSize + Y / BlockSize * (WorldSize / BlockSize));

    /// <summary>Territory is asked for by these.</summary>
    public uint HalfBlock => (uint)(X / HalfBlockSize + Y / HalfBlockSize * (WorldSize / HalfBlockSize));

    public Position Position => new() { x = (uint)X, y = (uint)Y };

    public static Tile Of(Position position) => new((int)position.x, (int)position.y);

    public Tile Offset(int x, int y) => new(X + x, Y + y);

    public double DistanceTo(Tile other) => double.Hypot(other.X - X, other.Y - Y);

    /// <summary>The square from one offset to another on both axes, bounds included.</summary>
    public IEnumerable<Tile> Square(int from, int to)
    {
        for (int x = from; x <= to; x++)
        {
            for (int y = from; y <= to; y++)
                yield return Offset(x, y);
        }
    }
}
