/*
 * Checks the map's search tree on a world of 64 by 64 tiles that wraps round at its edges. Random
 * queries are compared with a plain loop over all objects, and a small array shows where a query
 * stops.
 */
namespace Client.Tests;

public class ObjectTreeTests
{
    private const int Tile = 16, Extent = 64 * Tile;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(300)]
    public void TheTreeFindsWhatLookingAtEveryObjectFinds(int count)
    {
        // Seeded with the count, so a failure comes back on every run.
        var random = new Random(count);
        WorldObject[] objects =
        [
            .. Enumerable.Range(0, count).Select(i => new WorldObject(
                (byte)i, (byte)random.Next(1, 3), (byte)random.Next(1, 9), (short)(random.Next(64) * Tile), (short)random.Next(Extent))),
        ];
        var tree = new World3D();
        tree.Build(64, [.. objects], 2 * Tile, 8 * Tile, Tile);
        // Leaves room for four hits per object; the sets compared below ignore repeats.
        var found = new WorldObject[4 * count];
        for (int query = 0; query < 300; query++)
        {
            int x = random.Next(-Extent, 2 * Extent), y = random.Next(-Extent, 2 * Extent), size = query % 5 * 90;
            int written = tree.GetObjects(x, y, x + size, y + size, found);
            Assert.Equal(
                objects.Where(o => Touches(o.x, o.height, x, size) && Touches(o.y, o.width, y, size)).ToHashSet(),
                found[..written].ToHashSet());
        }

        static bool Touches(int center, int tiles, int from, int size)
        {
            // A query from -5 begins at 1019. With size 90 it ends at 1109, so objects up to 1109
            // - 1024 = 85 count as well.
            int min = TileMath.Mod(from, Extent), max = min + size, half = tiles * Tile / 2;
            return center + half >= min && center - half <= Math.Min(max, Extent) || max >= Extent && center - half <= max - Extent;
        }
    }

    [Fact]
    public void AFullArrayEndsTheQuery()
    {
        var tree = new World3D();
        tree.Build(64, [new(1, 1, 1, Extent - 2, 3), new(2, 1, 1, 2, 3), new(3, 1, 1, 4, 3)], Tile, Tile, Tile);
        // The query runs from 1019 over the seam to 5 and meets all three objects, at 1022, 2 and
        // 4.
        Assert.Equal(2, tree.GetObjects(Extent - 5, 0, 5, 10, new WorldObject[2]));
        Assert.Equal(3, tree.GetObjects(Extent - 5, 0, 5, 10, new WorldObject[9]));
    }
}
