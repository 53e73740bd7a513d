/*
 * Photographs the land in a real window and compares water-coloured spots with the map's block
 * data. The game starts on the window before the client does, and the city's menu is hidden so
 * that it doesn't cover the land.
 */
using Engine.Desktop.Tests;

namespace Client.Tests;

/// <summary>Only the ground's shader knows where it paints water: it takes a picture to see that those are the blocked tiles.</summary>
public sealed class LandWindowTests(VirtualScreen screen) : LandTest, IClassFixture<VirtualScreen>
{
    [Fact]
    public void APondIsSeenOnBlockedTilesOnlyAlsoInAnotherCopyOfTheWorld()
    {
        var window = new ScriptedWindow(screen, Device);
        Game.Start(window, Game.Folders);
        StartClient();
        Menus.FindMenu("MainCityUI")!.Owner.Active = false;
        OpenLand(105 - 352, 199 + 352, quality: 0, frames: 2);
        string file = Path.Combine(Folder, "land.png");
        window.Photograph(file);

        var picture = new Screenshot(file);
        int wetTiles = 0;
        for (int i = 0; i < 25; i++)
        {
            (int x, int y) = (104 + i % 5, 197 + i / 5);
            // The camera is one world to the side, while block data is asked for the plain tile.
            Vector3 at = World.WCamera!.ToScreen(CenterOf(x - 352, y + 352));
            // Screen points count upwards from the bottom, picture rows downwards.
            Color seen = picture.Around((int)at.X, 720 - (int)at.Y);
            if (seen.B < seen.R * 1.4f)
                continue;
            Assert.NotEqual(0, Main.Instance.GetBlockInfo(x, y));
            wetTiles++;
        }
        // The lower limit keeps a picture without water from passing.
        Assert.InRange(wetTiles, 2, 6);
    }
}
