/*
 * Plays the whole client through clicks, keys, scripts and frames, and reads the result from the
 * open menus and the device. The constructor starts the client, so each test begins in the city
 * and walks on from there. Tests that restart the client have to sign in or restart before they
 * look at it again. The two tests that provoke an error take its one log entry with TakeProblems.
 */
namespace Client.Tests;

/// <summary>What a player does at home: nothing of it may leave a line in the log that tells of something wrong.</summary>
public class PlayerTests : WholeClientTest
{
    public PlayerTests() => StartClient();

    /// <summary>
    /// Music is told from other sounds by its looping, so any looping sound counts as music here.
    /// </summary>
    private bool IsMusicPlaying => Device.Sounds.Values.Any(static sound => sound.Loops);

    private static string TextOf(string menu, string path) => Menus.FindMenu(menu)!.Owner.FindChild(path)!.Get<Label>()!.Text;

    [Fact]
    public void EveryScreenOpensAndCloses()
    {
        foreach (string name in Menus.menuList.Keys)
        {
            Assert.NotNull(Menus.CreateMenu(name, top: false));
            Frames(15);
            Menus.CloseMenu(name);
            // The menu is looked for only after more frames, so a screen may take a moment to
            // close.
            Frames(15);
            Assert.Null(Menus.FindMenu(name));
        }
    }

    [Fact]
    public void NoScreenStaysBehindTheCityWhenTheMapOpensOverIt()
    {
        Click("MainCityUI", "options");
        ScriptHost.Scripts.Run("WorldMap.Enter('offline')");
        Frames(15);
        Tap(Key.Escape);
        // Options was open when the map came; it must neither be on top after Escape nor remain
        // below the city.
        Assert.Equal("MainCityUI", Menus.GetTopMenuOnRoot()!.Name);
        Assert.Null(Menus.FindMenu("Options"));
    }

    [Fact]
    public void ReloadingTheMapOnTheWayToAnArenaLeavesAWayBackToTheCity()
    {
        Click("MainCityUI", "world");
        FramesUntilAnswered();
        // Both calls run in one script with no frame between them, so the reload comes while the
        // entry is still under way.
        ScriptHost.Scripts.Run("WorldMap.Enter('arena') ReloadUI('WorldMap')");
        FramesUntilAnswered();
        Frames(15);
        Click("WorldMap", "city");
        Assert.Equal("MainCityUI", Menus.GetTopMenuOnRoot()?.Name);
    }

    [Fact]
    public void EveryButtonOfTheCityAnswersAndTheBackKeyLeadsHome()
    {
        string[] buttons = [.. Menus.FindMenu("MainCityUI")!.Owner.GetAll<Button>().Select(static button => button.Name)];
        // Keeps the loop below from passing with hardly any button to try.
        Assert.True(buttons.Length >= 4);
        foreach (string button in buttons)
        {
            // Notes left by the button before would make isTold true for a button that does
            // nothing.
            Menus.CloseMenu("Global");
            Click("MainCityUI", button);
            FramesUntilAnswered();
            FramesUntil(static () => Menus.FindMenu("loading") == null);
            // Without a Global menu this compares null with 0, which is false, so only a note that
            // is there counts.
            bool isTold = Menus.FindMenu("Global")?.Owner.FindChild("notes")!.ChildCount > 0;
            bool isOpen = Menus.GetTopMenuOnRoot()!.Name != "MainCityUI";
            Assert.True(isTold || isOpen, button);
            if (isOpen)
                Tap(Key.Escape);
            // A box can still stand over the city, opened by the button or by Escape; it is
            // confirmed before the next button is tried.
            if (Menus.FindMenu("MessageBox") != null)
                Click("MessageBox", "window/ok");
            Assert.Equal("MainCityUI", Menus.GetTopMenuOnRoot()!.Name);
        }
    }

    [Fact]
    public void TheCityCanBeEnteredFromTheCityAndKeepsItsLight()
    {
        Surroundings light = Surroundings.Current;
        SceneObject before = City!;
        Main.Instance.ChangeGameState(GameStateMain.Instance, "", null);
        Frames(15);
        // A new city object proves that the state was entered again; without that, equal light
        // would say nothing.
        Assert.NotSame(before, City);
        Assert.Equal(light, Surroundings.Current);
    }

    [Fact]
    public void OptionsSurviveARestart()
    {
        Click("MainCityUI", "options");
        Assert.True(IsMusicPlaying);
        Click("Options", "window/page general/music/switch");
        Assert.False(IsMusicPlaying);
        // Checked while still on, so that its absence after the restart shows the saved quality at
        // work.
        Assert.True(Screen.Multisampling);
        Menus.FindMenu("Options")!.Owner.FindChild("window/page general/quality/slider")!.Get<Slider>()!.Value = 0;
        Click("Options", "window/languages");
        Click("Options", "window/page language/GM");
        Assert.Equal("Optionen", TextOf("Options", "window/title/text"));
        // The general tab must still be off: a change of language does not throw the player back
        // to the general page.
        Assert.False(Menus.FindMenu("Options")!.Owner.FindChild("window/general")!.Get<Toggle>()!.Value);

        RestartClient();
        Assert.False(IsMusicPlaying || Screen.Multisampling);
        Assert.Equal("Optionen", TextOf("MainCityUI", "options/text"));
        Click("MainCityUI", "options");
        Click("Options", "window/page general/music/switch");
        Assert.True(IsMusicPlaying);
    }

    [Fact]
    public void WhatCannotBeSavedIsToldToThePlayer()
    {
        string saves = PlatformUtils.SAVE_PATH;
        Directory.Delete(saves, recursive: true);
        // A file in the folder's place makes every write below that path fail.
        File.WriteAllText(saves, "a file where the folder should be");
        Click("MainCityUI", "options");
        Click("Options", "window/page general/music/switch");
        // The switch takes effect at once, even though the choice cannot be kept.
        Assert.False(IsMusicPlaying);
        Assert.Equal(TextManager.Instance.GetText("Options_NotSaved"), Menus.FindMenu("Global")!.Owner.FindChild("notes")!.GetInChildren<Label>()!.Text);
        Assert.Contains("options.bin", Assert.Single(TakeProblems()));
    }

    [Fact]
    public void DevelopersStartAgainByAButton()
    {
        Main first = Main.Instance;
        first.DrawRestartButton();
        Frames(2);
        Click(Menus.UITopRoot!.FindChild("clear all")!);
        SignIn();
        Assert.NotSame(first, Main.Instance);
    }

    [Fact]
    public void AnErrorThatNobodyCaughtLeadsBackToTheStart()
    {
        Main first = Main.Instance;
        Log.Exception(new InvalidOperationException("broken\e[2J"));
        // The escape character reaches the report as U+FFFD, while the printable "[2J" after it
        // stays.
        Assert.Contains("InvalidOperationException: broken\uFFFD[2J", File.ReadAllText(Path.Combine(Game.Folders.Data, CrashReports.FileName)));
        Frames(15);
        Click("MessageBox", "window/ok");
        SignIn();
        Assert.NotSame(first, Main.Instance);
        Assert.True(Main.Instance.IsInMainState());
        Assert.Single(TakeProblems());
    }
}
