using Engine.Desktop;
using Engine.Desktop.Tests;

namespace Client.Tests;

/// <summary>Ground and obstacles come from different assets: only a picture shows that they lie where the blocked tiles are.</summary>
public sealed class LandWindowTests(VirtualScreen screen) : LandTest, IClassFixture<VirtualScreen>
{
    [Fact]
    public void PondRocksAndWoodAreSeenOnTheirBlockedTiles()
    {
        GC.KeepAlive(screen);
        var device = new DesktopDevice("Tarsk", 1280, 720);
        Game.Start(device, Game.Folders);
        StartClient();
        Menus.FindMenu("MainCityUI")!.Owner.Active = false;
        OpenLand(105, 203, quality: 0);
        string file = Path.Combine(Folder, "land.png");
        device.SaveScreenshot(file);

        var picture = new Screenshot(file);
        Assert.True(Around(105, 199, static c => c.B > c.R * 1.4f && c.B > 0.55f) > 0.7f); // water
        Assert.True(Around(106, 208, static c => MathF.Abs(c.G - c.B) < 0.1f) > 0.5f); // stone
        Assert.True(Around(102, 205, static c => Screenshot.Brightness(c) < 0.35f) > 0.3f); // dark trees
        Assert.Equal(0, picture.Share(static c => c is { R: > 0.99f, G: < 0.01f, B: > 0.99f })); // what can't be drawn

        float Around(int x, int y, Func<Color, bool> isSo)
        {
            Assert.NotEqual(0, Main.Instance.GetBlockInfo(x, y));
            Vector3 at = World.WCamera!.ToScreen(CenterOf(x, y));
            return picture.Share((int)at.X - 25, 720 - (int)at.Y - 25, (int)at.X + 25, 720 - (int)at.Y, isSo);
        }
    }
}
