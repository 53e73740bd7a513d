namespace Qorlith;

/// <summary>The world's obstacles, as a k-d tree in one array.</summary>
public class World3D : DataAsset
{
    /// <summary>The world's side, in tiles.</summary>
    [Serialized] private short size;

    /// <summary>Object units in a tile.</summary>
    [Serialized] private byte tileSize;

    [Serialized] private WorldObject[] objects = [];

    /// <summary>The largest extent along x and along z, in object units.</summary>
    [Serialized] private short[] maxObjectSize = [0, 0];

    public int width => size;
    public int height => size;

    internal void Build(short size, WorldObject[] objects, short maxObjectWidth, short maxObjectHeight, byte tileSize)
    {
        (this.size, this.objects, this.tileSize) = (size, objects, tileSize);
        maxObjectSize = [maxObjectHeight, maxObjectWidth];
        ObjectTree.Build(objects);
    }

    /// <summary>Finds the objects that touch a rectangle, which may reach across the world's seam.</summary>
    /// <returns>How many were written; what doesn't fit is left out.</returns>
    internal int GetObjects(int minX, int minY, int maxX, int maxY, Span<WorldObject> array)
    {
        if (objects.Length == 0)
            return 0;
        int count = 0;
        ReadOnlySpan<(int Min, int Max)> columns = Intervals(minX, maxX, stackalloc (int, int)[2]);
        ReadOnlySpan<(int Min, int Max)> rows = Intervals(minY, maxY, stackalloc (int, int)[2]);
        foreach ((int left, int right) in columns)
        {
            foreach ((int low, int high) in rows)
                count += Walk(objects, 0, [left, low], [right, high], array[count..]);
        }
        return count;
    }

    /// <summary>A range wrapped into the world: two pieces if the seam cuts it.</summary>
    private Span<(int, int)> Intervals(int from, int to, Span<(int, int)> pieces)
    {
        int extent = size * tileSize, min = TileMath.Mod(from, extent), max = TileMath.Mod(to, extent);
        bool wraps = max < min;
        pieces[0] = (min, wraps ? extent : max);
        pieces[1] = (0, max);
        return wraps ? pieces : pieces[..1];
    }

    private int Walk(ReadOnlySpan<WorldObject> range, int dim, ReadOnlySpan<int> min, ReadOnlySpan<int> max, Span<WorldObject> found)
    {
        if (range.IsEmpty || found.IsEmpty)
            return 0;
        int middle = (range.Length - 1) / 2, count = 0;
        WorldObject node = range[middle];
        if (node.IsOverlapped(min, max, tileSize))
            found[count++] = node;
        int reach = maxObjectSize[dim] / 2;
        if (node.At(dim) >= min[dim] - reach)
            count += Walk(range[..middle], 1 - dim, min, max, found[count..]);
        if (node.At(dim) <= max[dim] + reach)
            count += Walk(range[(middle + 1)..], 1 - dim, min, max, found[count..]);
        return count;
    }
}
