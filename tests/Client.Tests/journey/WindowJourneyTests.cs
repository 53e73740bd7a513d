/*
 * Compares what a real window draws with what the journey should show at that moment. The test
 * starts the travel, and each stop reaches Look with the stop's name, which is the key into the
 * table of places. Look photographs the window into a file, reads it back and measures shares of
 * pixels: typical colours in the view, light letters inside one label, and the colour of things
 * that can't be drawn. The names it collects are compared at the end, so a stop that was never
 * reached fails too.
 */
using Engine.Desktop.Tests;

namespace Client.Tests;

/// <summary>The journey in a real window. One frame of each place is drawn, and must show that place and its screen.</summary>
public sealed class WindowJourneyTests(VirtualScreen screen) : JourneyTest, IClassFixture<VirtualScreen>
{
    /// <summary>The rows of pixels between the bars at the screen's upper and lower edge.</summary>
    private const int Top = 110, Bottom = 570;

    /// <summary>A text of the place's screen, and the least shares of the view that colours have there: half of the usual.</summary>
    private static readonly Dictionary<string, (string Menu, string Label, (Func<Color, bool> Is, float Least)[] Colors)> places = new()
    {
        ["login"] = ("login", "choice/zone/name", [(IsNight, 0.18f), (IsOrange, 0.01f)]),
        ["deploy"] = (BattleMenu, "controls/tray/troops/number", [(IsGrass, 0.25f), (IsBlue, 0.015f)]),
        ["city"] = ("MainCityUI", "gold/number", [(IsGrass, 0.16f), (IsRed, 0.03f)]),
        ["battle"] = (BattleMenu, "controls/tray/troops/number", [(IsGrass, 0.23f), (IsBlue, 0.005f), (IsRed, 0.002f)]),
        ["army"] = ("PVP_SLG", "controls/top/round", [(IsGrass, 0.23f), (IsBlue, 0.014f), (IsRed, 0.018f)]),
        ["duel"] = (BattleMenu, "controls/tray/troops/number", [(IsGrass, 0.23f), (IsBlue, 0.005f)]),
        ["map"] = ("WorldMap", "place/title", [(IsGrass, 0.37f), (IsStone, 0.02f), (IsOwnMarch, 0.0008f)]),
        ["arena"] = ("WorldMap", "place/title", [(IsGrass, 0.1f), (IsStone, 0.03f)]),
        ["guildarena"] = ("WorldMap", "place/title", [(IsGrass, 0.1f), (IsStone, 0.03f)]),
        ["campaign list"] = ("Campaign", "window/valley/name", [(IsNight, 0.2f), (IsOrange, 0.005f)]),
    };

    private readonly List<string> seen = [];
    private ScriptedWindow window = null!;

    [Fact]
    public void ANewPlayerSeesEveryPlace()
    {
        Travel();
        // The order counts as well: the table's entries must stand in the order in which the
        // journey comes to them.
        Assert.Equal(places.Keys, seen);
    }

    protected override IDevice OpenDevice() => window = new ScriptedWindow(screen, Device);

    protected override void Look(string what)
    {
        // Stops without an entry in the table are passed over, with neither a picture nor a
        // failure.
        if (!places.TryGetValue(what, out var place))
            return;
        string file = Path.Combine(Folder, what + ".png");
        window.Photograph(file);
        seen.Add(what);

        var picture = new Screenshot(file);
        foreach ((Func<Color, bool> isMeant, float least) in place.Colors)
        {
            float share = picture.Share(0, Top, Device.Width, Bottom, isMeant);
            Assert.True(share >= least, $"In the picture of \"{what}\", {isMeant.Method.Name} holds for {share} of the view.");
        }
        // A screen that isn't open, or has no such label, already fails here on the null.
        float letters = ShareOfLetters(picture, Menus.FindMenu(place.Menu)!.Owner.FindChild(place.Label)!.Get<Label>()!);
        // Too few light pixels mean that the text is missing, too many that something light covers
        // the label's area.
        Assert.True(letters is > 0.02f and < 0.6f, $"In the picture of \"{what}\", letters are {letters} of {place.Label}.");
        Assert.Equal(0, picture.Share(static c => c is { R: > 0.99f, G: < 0.01f, B: > 0.99f })); // what can't be drawn
    }

    private static bool IsGrass(Color c) => c.G > c.R && c.G > c.B * 1.4f;

    private static bool IsBlue(Color c) => c.B > 0.45f && c.B > c.R * 2 && c.B > c.G * 1.3f;

    private static bool IsRed(Color c) => c.R > 0.45f && c.R > c.G * 2 && c.R > c.B * 2;

    /// <summary>
    /// With R at 0.8, G must lie between 0.36 and 0.64 and B below 0.36, which keeps out both red
    /// and yellow.
    /// </summary>
    private static bool IsOrange(Color c) => c.R > 0.7f && c.G > c.R * 0.45f && c.G < c.R * 0.8f && c.B < c.R * 0.45f;

    private static bool IsOwnMarch(Color c) => c.G > 0.6f && c.G > c.R * 2.5f && c.G > c.B * 2.5f;

    private static bool IsStone(Color c) => c.B > 0.6f && c.B > c.R && c.B > c.G;

    /// <summary>
    /// The limit on B keeps this apart from IsStone, which begins above 0.6.
    /// </summary>
    private static bool IsNight(Color c) => c.B < 0.5f && c.B > c.R && c.B > c.G;

    /// <summary>They are light, and stand on something dark.</summary>
    private float ShareOfLetters(Screenshot picture, Label label)
    {
        Rect area = label.LocalArea;
        // Screen points count upwards from the lower edge, rows of a picture downwards from the
        // upper one. At a height of 720, a label that starts at 100 and is 30 high covers the rows
        // 590 to 620. Its size is used as pixels without scaling.
        Vector3 low = CameraOf(label.Owner)!.ToScreen(label.Owner.ToWorldPoint(new(area.X, area.Y, 0)));
        (int left, int bottom) = ((int)low.X, Device.Height - (int)low.Y);
        return picture.Share(left, bottom - (int)area.Height, left + (int)area.Width, bottom, static c => Screenshot.Brightness(c) > 0.7f);
    }
}
