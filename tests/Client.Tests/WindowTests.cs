/*
 * Signs in with a real desktop window on a virtual screen, photographs the city and judges the
 * picture by shares of coloured pixels. The label areas are taken from the live menu and turned
 * into picture coordinates, so that each text can be checked where it should stand.
 */
using Engine.Desktop;
using Engine.Desktop.Tests;

namespace Client.Tests;

/// <summary>The client in a real window, whose picture is looked at.</summary>
public sealed class WindowTests(VirtualScreen screen) : WholeClientTest, IClassFixture<VirtualScreen>
{
    private const int Width = 1280, Height = 720;

    [Fact]
    public void TheCityAndTheTextsOfItsScreenAreSeen()
    {
        // Done before the device is created, in the same order as in `ScriptedWindow`.
        screen.RemoveSoundCard();
        var device = new DesktopDevice("Tarsk", Width, Height) { SkipsFrames = true };
        Game.Start(device, Game.Folders);
        StartClient();
        Frames(20);
        // Frames are skipped up to here to save time; the one to be saved must really be drawn.
        device.SkipsFrames = false;
        string file = Path.Combine(Folder, "city.png");
        device.SaveNextFrame(file);
        Frames();
        Rect[] texts = [.. GUIMgr.Instance.FindMenu("MainCityUI")!.Owner.GetAll<Label>().Select(AreaOf)];

        var picture = new Screenshot(file);
        Assert.InRange(picture.Share(static c => c.G > c.R * 1.1f && c.G > c.B * 1.6f), 0.2f, 0.8f); // grass
        Assert.InRange(picture.Share(static c => c.R > 0.6f && c.G < c.R * 0.6f && c.B < c.R * 0.5f), 0.01f, 0.3f); // roofs
        Assert.Equal(0, picture.Share(static c => c is { R: > 0.99f, G: < 0.01f, B: > 0.99f })); // what can't be drawn
        Assert.True(texts.Length >= 10);
        // The lower bound catches missing text, the upper one an area that is bright all over.
        Assert.All(texts, text => Assert.InRange(ShareOfLetters(picture, text), 0.02f, 0.6f));
    }

    /// <summary>In pixels from the upper left corner.</summary>
    private static Rect AreaOf(Label label)
    {
        Vector3 low = UiCamera.Main!.ToScreen(label.Owner.ToWorldPoint(new(label.LocalArea.X, label.LocalArea.Y, 0)));
        // Screen points count upwards and pictures downwards: a label 20 high at 100 starts at 720
        // - 100 - 20 = 600.
        return new(low.X, Height - low.Y - label.LocalArea.Height, label.LocalArea.Width, label.LocalArea.Height);
    }

    /// <summary>They are light, and stand on something dark or have a dark edge.</summary>
    private static float ShareOfLetters(Screenshot picture, Rect area) =>
        picture.Share((int)area.X, (int)area.Y, (int)(area.X + area.Width), (int)(area.Y + area.Height), static c => Screenshot.Brightness(c) > 0.7f);
}
