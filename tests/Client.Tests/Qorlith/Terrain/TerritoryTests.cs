/*
 * Covers the borders drawn around territories, from the choice of strips for a tile, through the
 * vertex buffers of TerrainBorderMarkerBox, to what a running map shows while the view moves. It
 * also covers the marker that writes borders into a texture instead. A tile has eight strips
 * around its middle, each a quad of four vertices, and a strip that isn't wanted is hidden by a
 * transparent colour.
 */
namespace Client.Tests;

public class TerritoryTests : LandTest
{
    private static readonly Color red = new(1, 0, 0);

    /// <param name="around">Three rows from the highest y; the middle tile is asked about.</param>
    [Theory]
    [InlineData("... .1. ...", new[] { 1, 8, 7, 2, 6, 3, 4, 5 })]
    [InlineData("222 111 111", new[] { 2, 0, 0, 2, 0, 2, 0, 0 })]
    [InlineData("11. 11. 11.", new[] { 0, 0, 0, 0, 0, 4, 4, 4 })]
    [InlineData(".11 111 111", new[] { 13, 0, 0, 0, 0, 0, 0, 0 })]
    [InlineData("11. 111 .1.", new[] { 0, 0, 11, 0, 0, 15, 0, 9 })]
    [InlineData(".1. .11 ...", new[] { 8, 8, 7, 0, 6, 15, 0, 6 })]
    [InlineData("111 111 111", new[] { 0, 0, 0, 0, 0, 0, 0, 0 })]
    public void ATilesStripsFollowItsNeighbours(string around, int[] strips)
    {
        var map = new LogicBlockWorldMap(8, 8);
        for (int i = 0; i < around.Length; i++)
        {
            // The space after each row makes it four characters long: the middle, at 5, becomes x
            // = 2 + 1 and y = 4 - 1.
            if (char.IsDigit(around[i]))
                map.SetTerritory(new Vec2Int(2 + i % 4, 4 - i / 4), around[i] - '0');
        }
        // The -5 shows up any strip that is left unwritten.
        int[] neighbors = new int[9], found = [.. Enumerable.Repeat(-5, 8)];
        map.GetTerrintoryAndNeighbors(new(3, 3), neighbors, new Vec2Int[8]);
        WorldMapTerritory.ExprotBorderBox(neighbors, found);
        Assert.Equal(strips, found);
    }

    [Fact]
    public void ABoxKnowsWhatMustBeUploaded()
    {
        // At 32 vertices a tile this is room for 2,031 tiles, not for all 2,400 of 40 by 60, which
        // would take 76,800 vertices.
        Assert.Equal(64992, new TerrainBorderMarkerBox(40, 60, 16).Vs.Length);
        var box = new TerrainBorderMarkerBox(2, 2, 6);
        Assert.Equal([32, 35, 33, 35, 34, 33], box.Ts[48..54]);
        // A tile outside the box is ignored and leaves nothing to upload.
        box.Set(new Vec2Int(-1, 0), default, new int[8], red);
        Assert.Equal(MarkerState.Unchanged, box.State);

        box.Set(new Vec2Int(1, 1), new(100, 9, 200), [1, 0, 0, 0, 0, 0, 0, 0], red);
        // Tile 1 is centred 6 from the origin on both axes. Its north-west strip is a third of the
        // tile, 2 units, from 106 - 3 = 103 and up to 206 + 3 = 209; the origin's height is
        // dropped.
        Assert.Equal([new(103, 0, 207), new(105, 0, 207), new(105, 0, 209), new Vector3(103, 0, 209)], box.Vs[32..36]);
        // Strip 1 is the first cell of a 4 by 4 atlas, drawn in by 1/128 at each edge: 1/128 to
        // 31/128 across.
        Assert.True(box.Us[32] == new Vector2(0.0078125f, 0.7578125f) * 1.0002f);
        Assert.True(box.Us[34] == new Vector2(0.2421875f, 0.9921875f) * 1.0002f);
        Assert.Equal([red, Color.Clear], box.Cs[35..37]);
        box.Clear();
        Assert.Equal(MarkerState.AllChanged, box.State);

        box.Set(1, 1, new(100, 0, 200), [1, 8, 7, 2, 6, 3, 4, 5], red);
        Assert.Equal(new Vector3(100, 0, 204), box.Vs[32]);
        box.ResetState();
        // Hiding the strips touches their colours alone, so the positions need no new upload.
        box.Set(1, 1, default, new int[8], red);
        Assert.Equal((MarkerState.ColorsChanged, Color.Clear), (box.State, box.Cs[32]));
    }

    [Fact]
    public void BordersStayOnTheirTileWhileTheViewMovesAndWaitUntilTheyAreShown()
    {
        StartClient();
        OpenLand(106, 202);
        OrvUnionBadgeColorData row = Main.Instance.TableMgr.GetUnionBadgeColorList()[1];
        Assert.True(Color.TryParse(row.color2, out Color color));
        // The low byte selects the badge colour; the 3 above it must not disturb the lookup.
        Terrain.WBlockMap.SetTerritory(new Vec2Int(110, 203), 3 << 8 | (int)row.id);
        Terrain.WBlockMap.SetTerritory(new Vec2Int(104, 203), 250);
        MoveTo(107, 202, frames: 5);
        Assert.Empty(Marks());

        Terrain.NeedShowMarkerBox = true;
        for (int x = 107; x < 110; x++)
        {
            MoveTo(x, 202, frames: 0);
            for (int frame = 0; frame < 4; frame++)
            {
                // The check runs after each single frame, so a border that lags behind the moving
                // view is caught.
                Frames();
                Assert.Equal(Enumerable.Repeat(color, 32), Marks().Select(static mark => mark.Color));
                Assert.True(BoundingBox.FromPoints([.. Marks().Select(static mark => mark.At)]).Center == CenterOf(110, 203));
            }
        }
        MoveTo(130, 202, frames: 5);
        Assert.Empty(Marks());
    }

    [Fact]
    public void TheTextureMarkerWritesThreeByThreeTexelsATile()
    {
        var marker = new TerrainBorderMarker(new WorldData { LogicWCount = 4, LogicBlockSize = 12, MarkerTypeCount = 10 });
        Texture texture = Uniforms.Global.GetTexture("_BorderMarkersPositionData")!;
        Assert.Equal(new Vector4(4, 4, 12, 4), Uniforms.Global.GetVector("_BorderMarkerSettings"));
        marker.SetMarkerType(new(1, 2), [1, 2, 3, 4, 5, 6, 7, 8, 9], red);
        marker.SetMarkerType(new(0, 0), [1, 2, 3, 4, 5, 6, 7, 8, 9], red);
        marker.SetMarkerType(new(0, 0));
        marker.Update();
        // Tile (1, 2) covers columns 3 to 5 and rows 6 to 8. Column 5 of row 7 is its sixth texel,
        // type 6, and 6 of 10 types gives alpha 0.6.
        Assert.Equal(red.WithAlpha(0.6f).ToBytes(), texture.Pixels[7 * 12 + 5]);
        Assert.Equal((9, (0, 12)), (texture.Pixels.Count(static pixel => pixel != 0), texture.DirtyRows));
        marker.ClearAllMarkers();
        Assert.All(texture.Pixels, static pixel => Assert.Equal(0u, pixel));
    }

    /// <summary>
    /// Hidden strips stay in the mesh with alpha 0, so they are filtered out here.
    /// </summary>
    private (Vector3 At, Color Color)[] Marks() =>
        [.. Terrain.BoxDrawer!.Mesh.Positions.Zip(Terrain.BoxDrawer.Mesh.Colors).Where(static mark => mark.Second.A > 0)];
}
