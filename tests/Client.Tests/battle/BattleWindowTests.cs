/*
 * Fights in a window on a virtual screen, photographs it and judges the picture by the share of
 * pixels whose colour passes a test. Points of the world and of the menu are projected onto the
 * screen, and a small square around each is examined. The colour tests compare channels with each
 * other, so brightness may vary.
 */
using Engine.Desktop.Tests;

namespace Client.Tests;

/// <summary>A battle in a real window, whose picture is looked at.</summary>
public sealed class BattleWindowTests(VirtualScreen screen) : BattleTest, IClassFixture<VirtualScreen>
{
    [Fact]
    public void OwnTroopsTheFireLineAndTheCardsAreSeen()
    {
        var window = new ScriptedWindow(screen, Device);
        Game.Start(window, Game.Folders);
        StartClient();
        Enter();
        Play("army3", new(11, 0, 20));
        Step(60);
        string file = Path.Combine(Folder, "battle.png");
        window.Photograph(file);

        var picture = new Screenshot(file);
        Vector3 tank = Units.Single(static unit => unit.usePopulation).CurPosV3;
        float line = Root.UnitMgr.GetCurrentFirePoint(0).X;
        Vector3 card = UiCamera.Main!.ToScreen(Card("army1").Position);
        Assert.InRange(picture.Share(static c => c.G > c.R && c.G > c.B * 1.4f), 0.2f, 0.8f); // grass
        Assert.Equal(0, picture.Share(static c => c is { R: > 0.99f, G: < 0.01f, B: > 0.99f })); // what can't be drawn
        Assert.InRange(ShareAround(OnScreen(tank + Vector3.Up), IsBlue), 0.3f, 1);
        Assert.InRange(ShareAround(new(card.X, card.Y), IsBlue), 0.1f, 0.9f);
        // Red has to show just ahead of the line and be nearly absent 1.5 behind it, which pins
        // down its place.
        Assert.InRange(ShareAround(OnScreen(new(line + 0.7f, 0, 16)), IsRed), 0.15f, 1);
        Assert.InRange(ShareAround(OnScreen(new(line - 1.5f, 0, 16)), IsRed), 0, 0.05f);

        // Screen points count y from the bottom and pictures from the top: at a height of 720, y
        // 700 becomes row 20.
        float ShareAround(Vector2 point, Func<Color, bool> isMeant)
        {
            (int x, int y) = ((int)point.X, Device.Height - (int)point.Y);
            return picture.Share(x - 20, y - 20, x + 20, y + 20, isMeant);
        }
    }

    private static bool IsBlue(Color color) => color.B > color.R * 1.6f;

    private static bool IsRed(Color color) => color.R > color.G * 1.35f;
}
