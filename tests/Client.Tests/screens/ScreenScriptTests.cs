/*
 * Checks message boxes, floating notes, buttons, the back key and right-to-left texts by what a
 * player reads, hears or sees closing, not by the state of the scripts. Each test begins the
 * screens in a language before it opens a menu, then acts through Menus, the simulated pointer or
 * a call into the scripts. Shown reads a label by its path within an open menu, and Click sends a
 * click and waits for what follows from it.
 */
namespace Client.Tests;

/// <summary>What the scripts of the screens do, as players notice it.</summary>
public class ScreenScriptTests : ScreenTest
{
    /// <summary>
    /// The menu has to be open: FindMenu gives null for a closed one, and the test then ends with
    /// an exception instead of a failed comparison.
    /// </summary>
    private static string Shown(string menu, string path) => Menus.FindMenu(menu)!.Owner.FindChild(path)!.Get<Label>()!.Text;

    /// <summary>
    /// Sends the click to the object itself, past the pointer, so it doesn't matter where the
    /// object lies or what covers it. The 15 frames let a box close and the next one take its
    /// place.
    /// </summary>
    private static void Click(string menu, string path)
    {
        Menus.FindMenu(menu)!.Owner.FindChild(path)!.Send("OnClick");
        Frames(15);
    }

    [Fact]
    public void QuestionsWaitForOneAnother()
    {
        Startup.BeginScreens("EN");
        var answers = new List<string>();
        // The last two arguments caption the buttons. Null for the first gives "OK", and null for
        // the second hides the cancel button, as the next question shows.
        Menus.MessageBox("First?", () => answers.Add("yes"), () => answers.Add("no"), null, "Never");
        // Asked while the first is still open, this one has to wait. Its answer asks the third
        // from inside the handler, so the queue must accept a question while it deals with an
        // answer.
        Menus.MessageBox("Second.", () => Menus.MessageBox("Third.", null, null, null, null), null, "Go on", null);
        Assert.Equal(("First?", "OK", "Never"), (Shown("MessageBox", "window/text"), Shown("MessageBox", "window/ok/text"), Shown("MessageBox", "window/cancel/text")));

        Click("MessageBox", "window/cancel");
        Assert.Equal(("Second.", "Go on"), (Shown("MessageBox", "window/text"), Shown("MessageBox", "window/ok/text")));
        Assert.False(Menus.FindMenu("MessageBox")!.Owner.FindChild("window/cancel")!.Active);

        Click("MessageBox", "window/ok");
        Assert.Equal("Third.", Shown("MessageBox", "window/text"));
        Click("MessageBox", "window/ok");
        Assert.Null(Menus.FindMenu("MessageBox"));
        Assert.Equal(["no"], answers);
    }

    [Fact]
    public void NewsFloatUpMakeRoomAndGo()
    {
        Startup.BeginScreens("GM");
        Open("MainCityUI");
        foreach (string text in new[] { "one", "two", "two", (string)Run("return require('ui').number(1250000)")! })
            Menus.FloatText(text, Color.White);
        Frames();

        SceneObject notes = Menus.FindMenu("Global")!.Owner.FindChild("notes")!;
        // The repeated "two" adds no note of its own, so four calls leave three notes. The newest
        // stands at 0 and pushes the older ones up by 50 each, to 50 and 100. The number is
        // grouped with dots, as this language wants.
        Assert.Equal(["one 100", "two 50", "1.250.000 0"], notes.Children.Select(static note => $"{note.GetInChildren<Label>()!.Text} {note.LocalPosition.Y}"));
        Assert.True(Menus.IsInMainCityUI());
        Frames(90);
        Assert.Empty(notes.Children);
    }

    [Fact]
    public void AButtonIsHeardAlsoWhenItHidesItself()
    {
        Startup.BeginScreens("EN");
        SceneObject screen = Open("MainCityUI"), button = Game.Content.Load<SceneObject>("ui/button")!.Instantiate(screen);
        button.SetLayerRecursively(screen.Layer);
        UiEventHandler.Add(button.Get<Button>()!.Clicked, () => button.Active = false);
        // Drops the sounds made so far, so that the comparison at the end sees those of the click
        // alone.
        Device.Sounds.Clear();

        Device.Input.Pointer = new(640, 360);
        Frames();
        Device.Input.Press(Key.LeftButton);
        Frames();
        Device.Input.Release(Key.LeftButton);
        Frames();

        Assert.False(button.Active);
        Assert.Equal(["click"], Device.Sounds.Values.Select(static sound => sound.Sound.Name));
    }

    [Fact]
    public void WhatArrivesForAScreenInTheFrameOfItsClosingIsIgnored()
    {
        Startup.BeginScreens("EN");
        Open("MainCityUI");
        Open("BattleResult");
        // No frame runs between the closing and the script, so both calls reach screens that have
        // just gone. They must neither fail nor log a problem.
        Menus.CloseAllMenu();
        Run("MainCityUI.Refresh() BattleResult.ShowReward({ item = { item = { { baseid = 1, num = 5 } } } })");
        Assert.Empty(TakeProblems());
    }

    [Fact]
    public void TheBackKeyLeadsOutOfTheGameStepByStep()
    {
        Startup.BeginScreens("EN");
        Open("MainCityUI");
        Click("MainCityUI", "options");
        Assert.NotNull(Menus.FindMenu("Options"));

        GoBack();
        Assert.Null(Menus.FindMenu("Options"));
        GoBack();
        Assert.NotNull(Menus.FindMenu("MessageBox"));
        // Going back from the question counts as a no: the box closes and the game runs on. It
        // takes another step back and an OK to quit.
        GoBack();
        Assert.Null(Menus.FindMenu("MessageBox"));
        Assert.False(Game.HasQuit);
        GoBack();
        Click("MessageBox", "window/ok");
        Assert.True(Game.HasQuit);

        static void GoBack()
        {
            ScriptHost.Call("ExitGame");
            Frames(15);
        }
    }

    /// <summary>
    /// Each case looks for one of the two arguments in the finished text. Arranging a text from
    /// right to left reorders its characters, and "3.00M" must still come out in its own order.
    /// </summary>
    [Theory]
    [InlineData("update_ui8", "3.00M")]
    [InlineData("Code_Login_AccountForbid", "first")]
    public void TheLoginsTextsFromRightToLeftKeepTheirPlaceholders(string key, string value)
    {
        Startup.BeginScreens("FA");
        Assert.Contains(value, (string?)Run($"return require('ui').text('{key}', 'first', '3.00M')"));
    }

    [Fact]
    public void ATextFromRightToLeftRunsOnInItsSecondLine()
    {
        const string written = "برای ساختن این برج به [ffd060]1,250[-] سکه طلا و کارگرانی نیاز است که از بلندی نترسند.";
        Startup.BeginScreens("FA");
        Menus.MessageBox(RightToLeft.Shape(written), null, null, null, null);
        Frames(15);

        Label label = Menus.FindMenu("MessageBox")!.Owner.FindChild("window/text")!.Get<Label>()!;
        var layout = new TextLayout();
        // Repeats the label's own arrangement with its size, spacing and width, so the lines are
        // those on the screen.
        layout.Arrange(label.Text, new(Font.Default, label.FontSize, label.Spacing, label.Width, 0, HasMarkup: true));
        string[] words = TextMarkup.Remove(written).Split(' ');
        string[] lines = [.. layout.Lines.ToArray().Select(line => Read(layout.Glyphs[line.First..line.End]))];
        Assert.Equal(2, lines.Length);
        // The number of words on the first line tells where the sentence was broken. That line
        // must hold the sentence's first words and the second line the rest, each shaped by
        // itself; breaking a text that was shaped as a whole would put its end on top.
        int first = lines[0].Split(' ').Length;
        Assert.Equal([RightToLeft.Shape(string.Join(' ', words[..first])), RightToLeft.Shape(string.Join(' ', words[first..]))], lines);
        // Glyphs outside the colour tag have an alpha of zero here, so what remains is exactly the
        // coloured number.
        Assert.Equal("1,250", Read([.. layout.Glyphs.ToArray().Where(static glyph => glyph.Color.A > 0)]));

        string Read(ReadOnlySpan<PlacedGlyph> glyphs) => string.Concat(glyphs.ToArray().Select(glyph => label.Text[glyph.Index]));
    }
}
