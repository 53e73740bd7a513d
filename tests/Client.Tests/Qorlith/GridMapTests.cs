/*
 * Runs QorGridMap frame by frame on a small grid, driven by keys and clicks or by direct calls.
 * The grid's corner lies at (100, 0, 50) with cells of size 1, so cell (20, 0) is at x = 120. In
 * the first test the left button sends the movers off, D stops them and S removes the first.
 */
namespace Client.Tests;

public class GridMapTests : ClientTest
{
    [Fact]
    public void AGroupWalksToTheClickedCellAndKeysStopAndRemoveIt()
    {
        QorGridMap grid = Grid(40);
        // The camera looks straight down, so the middle of the screen hits (133.5, 0, 84.5), in
        // cell (33, 34). The ground box reaches from -1 to 0 in height, which puts its top on the
        // grid.
        var eye = new SceneObject("camera") { Position = new(133.5f, 50, 84.5f), Euler = new(90, 0, 0) };
        eye.Add<Camera>().IsMain = true;
        new SceneObject("ground") { Position = new(120, -0.5f, 70) }.Add<BoxCollider>().Size = new(40, 1, 40);
        Device.Input.Pointer = new(Device.Width / 2f, Device.Height / 2f);
        Tap(Key.W);
        Tap(Key.A);
        Assert.Equal(10, grid.Movers.Count);

        Tap(Key.LeftButton);
        Assert.Contains(grid.Movers, static mover => mover.needMoved);
        Tap(Key.D);
        Assert.DoesNotContain(grid.Movers, static mover => mover.needMoved);
        Tap(Key.LeftButton);
        // 900 frames of 1/30 s make 30 s, enough for 60 units at the 2 units a second that the
        // next test measures.
        Frames(900);
        Assert.Contains(grid.Movers, static mover => (mover.gameObj.Position - new Vector3(133, 0, 84)).Length < 5);
        Assert.All(grid.Movers, static mover => Assert.InRange((mover.gameObj.Position - new Vector3(133, 0, 84)).Length, 0, 16));

        QorGridObj oldest = grid.Movers[0];
        (int x, int y) = (oldest.GriObj.lb_x, oldest.GriObj.lb_y);
        Tap(Key.S);
        Assert.True(oldest.gameObj == null && !grid.Movers.Contains(oldest) && grid.map.FindObj(x, y) != oldest.GriObj);
    }

    [Fact]
    public void AMarkerMovesAtAQuarterOfItsSpeedAndStopsTwoCellsShort()
    {
        QorGridMap grid = Grid(40);
        grid.AddObj(0, 0, 1, 1, 1);
        QorGridObj mover = grid.Movers[0];
        Assert.True(mover.SetTargetPoint(0, 0));
        mover.SetTargetPoint(20, 0);
        Frames(5);
        float before = mover.gameObj.Position.X;
        Frames();
        // Speed 8 over a frame of 1/30 s, divided by 4, is about 0.067.
        Assert.Equal(8 / 30f / 4, mover.gameObj.Position.X - before, 0.001f);

        Frames(600);
        // The target is x = 100 + 20, and two cells short of it is 118.
        Assert.Equal(new Vector3(118, 0, 50), mover.gameObj.Position);
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(1, 1)]
    [InlineData(1, 2)]
    public void AddingEndsWhenTheGridIsFull(int w, int h)
    {
        QorGridMap grid = Grid(4);
        // Forty are asked for, but 4 * 4 cells hold only 16 of size 1, so the call must also end
        // by itself.
        grid.AddObjs(2, 2, w, h, count: 40, size: 1);

        Assert.Equal(16, grid.Movers.Count);
    }

    private static QorGridMap Grid(int cells)
    {
        // The object stays inactive until the fields are set, so that the map wakes with them.
        var corner = new SceneObject("grid") { Active = false, Position = new(100, 0, 50) };
        QorGridMap grid = corner.Add<QorGridMap>();
        (grid.width, grid.height, grid.unit_size, grid.speed, grid.mouseLayer) = (cells, cells, 1, 8, Layers.All);
        corner.Active = true;
        return grid;
    }

    private void Tap(Key key)
    {
        Device.Input.Press(key);
        Frames();
        // Without the release, a second tap of the same key would not be a new press.
        Device.Input.Release(key);
        Frames();
    }
}
