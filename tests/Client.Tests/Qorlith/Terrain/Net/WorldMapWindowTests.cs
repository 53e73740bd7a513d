/*
 * Runs the whole client in a window on a virtual screen, photographs the map and judges it by the
 * share of pixels in certain colours. The ranges are wide on purpose, so they tell that grass,
 * roofs, border and name plate are there, not how they look exactly. The fixed rectangles fit a
 * view centred on home in a picture 720 pixels high.
 */
using Engine.Desktop.Tests;

namespace Client.Tests;

/// <summary>The map in a real window, whose picture is looked at.</summary>
public sealed class WorldMapWindowTests(VirtualScreen screen) : WholeClientTest, IClassFixture<VirtualScreen>
{
    private const int Height = 720;

    [Fact]
    public void HomeIsSeenOnItsLandWithItsNameAndTheGuildsBorder()
    {
        var window = new ScriptedWindow(screen, Device);
        Game.Start(window, Game.Folders);
        StartClient();
        ScriptHost.Call("WorldMap.Enter", "world");
        // A path version above 0 means the server's first answer on marches is in; a picture taken
        // earlier could lack them.
        FramesUntil(static () => WorldMapMgr.instance?.PathVersion() > 0);
        FramesUntilAnswered();
        // The curtain lifts.
        Frames(60);
        string file = Path.Combine(Folder, "map.png");
        window.Photograph(file);

        var picture = new Screenshot(file);
        Label name = WorldMapMgr.instance!.Owner.GetAll<Label>()
            .Single(label => label.Text == "[GVL]" + OnServer(static player => player.Account.Name));
        // The camera measures height from the bottom and the picture from the top, hence Height
        // minus Y.
        Vector3 plate = Camera.Main!.ToScreen(name.Owner.Position);
        (int x, int y) = ((int)plate.X, Height - (int)plate.Y);
        Assert.InRange(picture.Share(static c => c.G > c.R * 1.1f && c.G > c.B * 1.6f), 0.4f, 0.9f); // grass
        Assert.InRange(picture.Share(580, 290, 700, 390, static c => c.R > 0.6f && c.G < c.R * 0.7f && c.B < c.R * 0.5f), 0.03f,
            0.5f); // roofs
        Assert.InRange(picture.Share(150, 480, 340, 660, static c => c.B > 0.8f && c.R < 0.6f), 0.005f, 0.2f); // the border
        Assert.InRange(picture.Share(x - 40, y - 8, x + 40, y + 8, static c => Screenshot.Brightness(c) > 0.7f), 0.05f, 0.6f); // letters
        Assert.InRange(picture.Share(x - 40, y - 8, x + 40, y + 8, static c => Screenshot.Brightness(c) < 0.25f), 0.2f, 0.9f); // their plate
        Assert.Equal(0, picture.Share(static c => c is { R: > 0.99f, G: < 0.01f, B: > 0.99f })); // what can't be drawn

        WorldMapMgr map = WorldMapMgr.instance;
        map.SelectTile(107, 201);
        window.Photograph(file);
        Vector3 tile = Camera.Main.ToScreen(map.world!.CW!.Displace(map.GetCurPosToWorldPos(107, 201, 0)));
        (x, y) = ((int)tile.X, Height - (int)tile.Y);
        // Compares the same spot before and after selection, so the colour of the ground itself
        // doesn't matter.
        Assert.True(new Screenshot(file).Around(x, y).R > picture.Around(x, y).R * 1.1f, "A selected tile glows.");
    }
}
