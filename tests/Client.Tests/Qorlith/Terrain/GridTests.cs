/*
 * Checks the arithmetic that links world positions, map tiles, repeating patterns and array
 * indexes, plus the rectangles, terrain tags and tree sprites built on it. The tests call the map
 * classes directly on small hand-made data, without starting a client. Two rules recur:
 * coordinates outside the map wrap around, also below zero, and tile indexes run down columns with
 * x mirrored.
 */
namespace Client.Tests;

public class GridTests
{
    private static readonly WorldData terrain = new() { heighRange = new(-256, -256, 512, 512) };
    private static readonly LogicBlockMap map = new(16, 32, 32);

    /// <summary>
    /// The index is (511 - x) * 512 + y after both are wrapped to 0..511. So (0, 0) gives 511 * 512
    /// = 261632, and (-1, -1) becomes (511, 511) and gives 511.
    /// </summary>
    [Theory]
    [InlineData(511, 0, 0)]
    [InlineData(0, 0, 261632)]
    [InlineData(0, 511, 262143)]
    [InlineData(-1, -1, 511)]
    [InlineData(1023, 512, 0)]
    public void TilesLieInColumnsWithXMirrored(int x, int y, int index)
    {
        var world = new LogicBlockWorldMap(512, 512);
        world.SetBuild(new Vec2Int(x, y), 7);
        Assert.Equal(7, world.GetBuild(index));
    }

    /// <summary>
    /// Division rounds down, not towards zero: -33 is -2 * 32 + 31, hence place 31 in pattern -2.
    /// </summary>
    [Theory]
    [InlineData(31, 31, 0)]
    [InlineData(32, 0, 1)]
    [InlineData(-1, 31, -1)]
    [InlineData(-32, 0, -1)]
    [InlineData(-33, 31, -2)]
    public void AWorldTileIsAPatternTileAndWholePatterns(int tile, int inPattern, int patterns)
    {
        map.LogicPos2WScale(tile, 0, out Vec2Int scale);
        Assert.Equal((inPattern, patterns), (map.WorldPos2LogicPos(tile, 0).x, scale.x));
    }

    [Fact]
    public void ATilesCentreLeadsBackToItAndJustBeforeItTheRoundingsDiffer()
    {
        // The range spans several 32-tile patterns on both sides of zero, where rounding mistakes
        // would show.
        for (int tile = -400; tile <= 800; tile++)
        {
            var center = new Vector3(0, 5, 0);
            map.WLogicPos2WorldPos(ref center, tile, -tile, terrain);
            // Only X and Z are written through the ref argument; the height is kept.
            Assert.Equal(5, center.Y);
            Assert.Equal(new(tile, -tile), map.WorldPos2WLogicPos(center, terrain));
            // One unit before the centre, WorldPos2WLogicPos already gives the previous tile,
            // while WorldPos2LogicPos below still gives the same one. The two must not be swapped
            // for each other.
            Assert.Equal(new(tile - 1, -tile - 1), map.WorldPos2WLogicPos(center - Vector3.One, terrain));
            Assert.Equal(map.WorldPos2LogicPos(tile, -tile), map.WorldPos2LogicPos(center - Vector3.One, terrain));
        }
    }

    /// <summary>
    /// With a world of 100 by 100, (110, -60) wraps to (10, 40). These lie on the limits 10 and 40
    /// of the core area, so the limits belong to it.
    /// </summary>
    [Theory]
    [InlineData(-1, 5, 5, false)]
    [InlineData(5, 100, 4, false)]
    [InlineData(100, -1, 1, false)]
    [InlineData(5, 5, -1, false)]
    [InlineData(110, -60, -1, true)]
    [InlineData(31, 40, -1, false)]
    public void TheEdgeAndTheCoreAreFoundInEveryCopyOfTheWorld(int x, int y, int piece, bool isCore)
    {
        var world = new WorldData { LogicServerSizeX = 100, LogicServerSizeY = 100, CoreAreaSetting = new(10, 20, 30, 40) };
        Assert.Equal(isCore, HMMeshTool.isInCoreArea(x, y, world));
        // The coordinates are passed by ref and the border piece is looked up with whatever this
        // call leaves in them, so the order of these checks matters.
        Assert.Equal(piece >= 0, HMMeshTool.isMainServerBorder(ref x, ref y, world));
        Assert.Equal(piece, WorldData.GetFixedBorder(x, y, world));
    }

    [Fact]
    public void RectanglesThatTouchDontIntersect()
    {
        // The arguments are centre and size: x runs from 10 - 2 to 10 + 2. A rectangle centred at
        // 14 starts at 12 and only touches, while one at 13.9 starts at 11.9 and overlaps.
        var rect = new QuadRect(10, 20, 4, 6);
        Assert.Equal((8, 12, 17, 23), (rect.MinX, rect.MaxX, rect.MinY, rect.MaxY));
        Assert.False(rect.Intersects(new(14, 20, 4, 6)));
        Assert.True(rect.Intersects(new(13.9f, 20, 4, 6)));
        Assert.True(rect.Contains(rect));
        Assert.True(WorldData.RectContains(rect, 12, 23));
        // Unlike RectContains, this one leaves out the upper edge, here x = 12.
        Assert.False(WorldData.RectContainsGreater(rect, 12, 20));
    }

    [Fact]
    public void LowTilesAreTaggedBeforeSteepOnes()
    {
        // Three tiles along x: a pit, a slope, a plateau. The image's columns run along x.
        float[] heights = [0.9f, 0, 0, 0.9f, 0.3f, 0.4f, 0.6f, 0.8f, 0.8f, 0.8f, 0.8f, 0.8f];
        var image = new HeightMap(12, 1, [.. heights.Select(static height => new Color(height, 0, 0))]);
        int[] tags = LogicBlockTool.GenerateTerrainTags(new(48, 10, 16), new(16, 3, 1, default), image, new(1, 2));
        // Mirrored x puts the plateau first and the pit last. The pit also climbs from 0 to 0.9,
        // so it would be tagged steep if steepness were decided first.
        Assert.Equal([0, LogicBlockTool.SteepTag, LogicBlockTool.LowTag], tags);
    }

    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(0.54f, 1.2f)]
    [InlineData(1, 1.5f)]
    [InlineData(0.3f, 0.6f)]
    public void TreesAreNumberedWithinTheirTileAndShaded(float green, float shade)
    {
        var image = new HeightMap(2, 2, [.. Enumerable.Repeat(new Color(0.5f, green, 0), 4)]);
        TreeInstance[] trees = [new(new(0.1f, 0.1f), 0, 1), new(new(0.9f, 0.9f), 1, 2), new(new(0.2f, 0.3f), 0, 1)];
        TerrainSpriteData[] items = TerrainSpriteTool.CreateSpriteFactory(new(32, 10, 32), trees, image, new(16, 2, 2, new(0, 0, 32, 32)));
        // Z is mirrored as well: tree (0.1, 0.1) stands at x -12.8, z 12.8, in tile (0, 1), whose
        // index is (1 - 0) * 2 + 1 = 3. The third tree shares that tile, so both have count 2 and
        // local indexes 0 and 1.
        Assert.Equal([(3, 0, 2), (0, 0, 1), (3, 1, 2)], items.Select(static item => (item.posIndex, item.localIndex, item.count)));
        // 0.9 * 32 - 16 = 12.8, and the height is the image's red 0.5 times 10.
        Assert.True(items[1].wPos == new Vector3(12.8f, 5, -12.8f));
        Assert.Equal(shade, items[0].Color.G, 0.001f);
    }

    /// <summary>
    /// Close to an edge the result is 1 - u, the mirrored place at the other side; at 0.01 the
    /// sample is far enough inside to keep its own coordinate.
    /// </summary>
    [Theory]
    [InlineData(0.002f, 0.998f)]
    [InlineData(0.999f, 0.001f)]
    [InlineData(0.01f, 0.01f)]
    public void SamplesAtThePatternsEdgeAreBlendedWithTheOtherSide(float u, float other) =>
        Assert.Equal(other, TerrainSpriteTool.GetWorldToBlendUV(new(1024, 1024, []), new(u, 0.5f)).X, 0.0001f);
}
