/*
 * Starts the whole client and checks it at its turning points: the start itself, a long pause,
 * failures, a reload and a change of scene. StartClient has to run before Main.Instance, the menus
 * or the scripts are used. From there Frames and FramesUntil drive the client on. Where a test
 * expects entries in the log, it collects them with TakeProblems.
 */
namespace Client.Tests;

public class MainTests : WholeClientTest
{
    [Fact]
    public void TheStartLeadsIntoTheCity()
    {
        StartClient();
        Assert.True(Main.Instance.IsInMainState());
        Assert.True(GUIMgr.Instance.IsMainCityUIOpen());
        Assert.Equal(Constants.Frame_Limitation, Game.FrameRate);
    }

    /// <summary>
    /// The shape is kept and fractions are cut off: 800x480 is enlarged to a height of 640, and 800
    /// * 640 / 480 = 1066.67 becomes 1066. Large screens come down to a height of 1080, while
    /// 2340x1080 and 1280x800 stay as they are.
    /// </summary>
    [Theory]
    [InlineData(2340, 1080, 2340, 1080)]
    [InlineData(2560, 1440, 1920, 1080)]
    [InlineData(3200, 1440, 2400, 1080)]
    [InlineData(1600, 900, 1280, 720)]
    [InlineData(1280, 800, 1280, 800)]
    [InlineData(1024, 768, 960, 719)]
    [InlineData(800, 480, 1066, 640)]
    public void TheWorldIsDrawnInASizeThatMachinesCanFill(int width, int height, int drawnWidth, int drawnHeight) =>
        Assert.Equal((drawnWidth, drawnHeight), Main.ChooseResolution(width, height));

    [Theory]
    [InlineData(SystemLanguage.German, "GM")]
    [InlineData(SystemLanguage.Japanese, "EN")] // there are no texts for it
    [InlineData(SystemLanguage.Other, "EN")]
    public void TheFirstStartSpeaksTheMachinesLanguageIfItCan(SystemLanguage machine, string language)
    {
        // This has to be set before the start, because the language is chosen while the client
        // starts.
        Game.Machine.Language = machine;
        StartClient();
        Assert.Equal(language, GameSetting.instance.option.mLanguage);
    }

    /// <summary>
    /// An allowance of 0 turns the question off, however long the absence. Otherwise the limit
    /// itself is still allowed: 600 seconds pass, 601 don't.
    /// </summary>
    [Theory]
    [InlineData(0, 10_000, false)]
    [InlineData(600, 600, false)]
    [InlineData(600, 601, true)]
    public void WhoWasAwayForLongSignsInAgain(int allowed, int away, bool isAsked)
    {
        StartClient();
        Main.Instance.mAppPauseConfigTime = allowed;
        var clock = new StandingClock();
        // The clock is replaced before the pause begins, so that both ends of the absence are read
        // from it and differ by exactly the given seconds.
        GameTime.DeviceClock = clock;
        Game.Pause(true);
        clock.Now += TimeSpan.FromSeconds(away);
        Game.Pause(false);
        Assert.Equal(isAsked, Menus.FindMenu("MessageBox") is not null);
    }

    [Fact]
    public void WhatFailsInEveryFrameIsToldOnce()
    {
        StartClient();
        ScriptHost.Scripts.Run("Boxes = 0 function MessageBox.Show() Boxes = Boxes + 1 end");
        // Each round logs one exception and then runs frames, so the three failures fall into
        // different frames. All three reach the log, but the replaced Show counts one box.
        for (int i = 0; i < 3; i++, Frames())
            Log.Exception(new InvalidOperationException("broken"));
        Assert.Equal(1.0, ScriptHost.Scripts.Run("return Boxes")[0]);
        Assert.Equal(3, TakeProblems().Length);
    }

    [Fact]
    public void TheErrorBoxCanBeReadWithoutTextsAndComesBackAfterItWasRemoved()
    {
        StartClient();
        // With no texts loaded, the box has to fall back on wording of its own.
        TextManager.Instance.GetTextHeader().Clear();
        for (int i = 0; i < 2; i++)
        {
            Main.Instance.HandleLog("broken", "", LogLevel.Exception);
            SceneObject window = Menus.FindMenu("MessageBox")!.Owner.FindChild("window")!;
            Assert.StartsWith("Something went wrong", window.FindChild("text")!.Get<Label>()!.Text);
            Assert.Equal("OK", window.FindChild("ok/text")!.Get<Label>()!.Text);
            Menus.CloseAllMenu();
            Frames();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AReloadLeavesOneOfEverything(bool isRootLost)
    {
        StartClient();
        // Both are fetched now, because Main may be destroyed before the reload, and the old city
        // is needed to prove that a new one was built.
        SceneObject root = Main.Instance.Owner, oldCity = City!;
        if (isRootLost)
            Main.Instance.Destroy();
        root.Add<Reload>();
        FramesUntil(() => root.Get<Reload>() == null);
        SignIn();

        Assert.Single(Game.SceneGraph.FindComponents<Main>());
        Assert.Single(Game.SceneGraph.FindComponents<GUIMgr>());
        Assert.Single(Game.SceneGraph.FindComponents<ScriptHost>());
        Assert.NotSame(oldCity, Assert.Single(Game.SceneGraph.FindComponents<MainCity>()).Owner);
        Assert.True(Menus.IsMainCityUIOpen());
    }

    [Fact]
    public void ScenesChangeByWayOfAnEmptyOne()
    {
        StartClient();
        // The routine runs on this object, so it must outlive the scene it leaves. It is also the
        // one root left at the end.
        var traveller = new SceneObject("traveller") { Persistent = true };
        bool isThere = false;
        traveller.Add<EventListener>().StartRoutine(ChangeSceneUtility.ChangeNewScene(() => isThere = true));
        FramesUntil(() => isThere);
        Assert.Equal([traveller], Game.SceneGraph.Roots);
        Assert.Equal(AmbientMode.Flat, RenderSettings.AmbientMode);
        Assert.StartsWith("Scene changed in frame", Assert.Single(TakeProblems()));
    }

    private sealed class StandingClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UnixEpoch.AddDays(20_000);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
