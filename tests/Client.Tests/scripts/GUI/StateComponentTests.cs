/*
 * Checks small components that change the state of widgets: repeating a held button, selecting by
 * press, graying, dimming by quality and relaying events, along with the opening of web addresses.
 * The tests build widgets below Root, move a simulated pointer and run frames, then read the
 * widgets' properties. Some of these components work through static state such as UiEvents and
 * GameSetting.instance.
 */
namespace Client.Tests;

public sealed class StateComponentTests : UiTest
{
    /// <summary>
    /// xUnit makes a new instance for every test, so this runs before each of them.
    /// </summary>
    public StateComponentTests() => EarlierRun.Forget();

    [Fact]
    public void AHeldControlRepeatsAfterItsDelayAndNotAfterItWasHidden()
    {
        SceneObject button = AddSolid(Root.Owner, "button").Owner;
        EventListener.Of(button);
        UIHoldClick hold = button.Add<UIHoldClick>();
        int calls = 0;
        (hold.DelayTime, hold.Interval, hold.OnHoldClick) = (0.49f, 0.19f, _ => calls++);

        PointTo(0, 0);
        Press();
        Frames(18);
        Assert.Equal(0, calls);
        Frames(11);
        // Nothing has come after 18 frames, but two calls after 29: the first waits for the delay,
        // the next for the interval.
        Assert.Equal(2, calls);

        // The release happens while the button is hidden and can't reach it, so hiding must itself
        // end the hold. Otherwise the calls would go on once it is shown again.
        button.Active = false;
        Release();
        button.Active = true;
        Frames(60);
        Assert.Equal(2, calls);

        Press();
        // The same with the listener switched off before the release.
        EventListener.Of(button).Enabled = false;
        Release();
        Frames(60);
        Assert.Equal(2, calls);
    }

    [Fact]
    public void TheSelectionFollowsAPressAcrossItsTargets()
    {
        Sprite a = AddTarget("a", 0), b = AddTarget("b", 100);
        AddSolid(Root.Owner, "other", 200);
        SceneObject marker = AddObject(Root.Owner, "marker");
        List<string?> chosen = [];
        // This one has Sender set and holds the targets, the marker and the callback. The
        // components on the two sprites hold the names to switch between.
        UIPressSelected sender = Configure<UIPressSelected>(AddObject(Root.Owner, "sender"), sender =>
            (sender.Sender, sender.Targets, sender.PressObj, sender.OnPSelectedEndCallBack) = (true, [a.Owner, b.Owner], marker, go => chosen.Add(go?.Name)));

        PointTo(0, 0);
        Assert.False(marker.Active);
        Press();
        Assert.Equal(("on", "off"), (a.SpriteName, b.SpriteName));
        // The pointer is now over "other", which is no target, so the selection is dropped though
        // the button is still held.
        PointTo(200, 0);
        Assert.Equal(("off", "off"), (a.SpriteName, b.SpriteName));
        PointTo(100, 0);
        Assert.Equal(("off", "on", true), (a.SpriteName, b.SpriteName, marker.Active));
        Assert.Equal(100, marker.LocalPosition.X, 0.5f);
        Release();
        // The callback came once, at the release, and not for "a", which was merely passed over.
        Assert.Equal(["b"], chosen);

        sender.Reset();
        sender.Enable = false;
        Frames();
        Assert.Equal(("off", false), (b.SpriteName, sender.Enabled));
        sender.Destroy();
        Frames();
        // UiEvents.Press is static, so a handler left on it would outlive the destroyed component.
        Assert.Null(UiEvents.Press);
    }

    [Fact]
    public void ALabelGetsItsGradientBackAndATextureComesBackWhite()
    {
        Color red = new(1, 0, 0);
        Label label = Add<Label>(Root.Owner, "label");
        TextureWidget picture = Add<TextureWidget>(Root.Owner, "picture");
        (label.GradientTop, picture.Color, picture.Shader) = (red, red, Shader.Find("Vellum/Particles Additive Area Clip"));
        UILabel2GrayController grayLabel = label.Add<UILabel2GrayController>();
        UITexture2GrayController grayPicture = picture.Add<UITexture2GrayController>();

        // Setting gray twice must not store the gray look as the one to return to.
        for (int i = 0; i < 2; i++)
            grayLabel.IsGray = grayPicture.IsGray = true;
        Assert.Equal((new Color(0.5f, 0.5f, 0.5f), Color.Black, true), (label.GradientTop, picture.Color, grayPicture.IsGray));
        grayLabel.IsGray = grayPicture.IsGray = false;
        // The label gets back the red it had. The picture was red too but returns as white, with
        // its own shader.
        Assert.Equal((red, Color.White, "Vellum/Particles Additive Area Clip"), (label.GradientTop, picture.Color, picture.Shader!.Name));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0.1f)]
    public void AWidgetDimsAtTheHigherQualities(int quality, float alpha)
    {
        GameSetting.instance.option.mQualityLevel = quality;
        // The component acts as soon as it is added, without a frame, so the quality has to be set
        // before.
        Assert.Equal(alpha, Add<Sprite>(Root.Owner, "glow").Add<UIQualityController>().Get<Sprite>()!.Alpha);
    }

    [Fact]
    public void ATemplatesEventsReachScriptsAndComponentsThroughTheRelays()
    {
        Slider slider = AddSolid(Root.Owner, "slider").Add<Slider>();
        UISliderOnChangeEvent relay = slider.Add<UISliderOnChangeEvent>();
        UINotifyEnable enabler = slider.Add<UINotifyEnable>();
        float heard = 0;
        (relay.OnChange, enabler.behaviour) = ((_, value) => heard = value, slider.Add<AlphaTween>());
        // Switched off first, so that the relay's effect can be seen.
        enabler.behaviour.Enabled = false;
        slider.Changed = [new() { Target = relay, Method = "OnSliderChange" }, new() { Target = enabler, Method = "Notify" }];

        slider.Value = 0.25f;
        Assert.Equal((0.25f, true), (heard, enabler.behaviour.Enabled));
    }

    [Theory]
    [InlineData("https://example.org/help", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    public void ScriptsOpenOnlyWebAddresses(string url, bool opens)
    {
        string? launched = null;
        // Takes the place of the system's browser and records the address it would have opened.
        WebView.Launch = address => launched = address;
        // Tuple items are evaluated from left to right, so the address and the problems are read
        // after Open has run.
        Assert.Equal((opens, opens ? url : null, opens ? 0 : 1), (WebView.Open(url), launched, TakeProblems().Length));
    }

    /// <summary>
    /// Makes a sprite that the pointer can hit and that shows "off" or "on" depending on whether it
    /// is selected.
    /// </summary>
    private Sprite AddTarget(string name, float x)
    {
        Sprite sprite = Add<Sprite>(Root.Owner, name, x);
        sprite.Add<BoxCollider>();
        sprite.RefitCollider();
        UIPressSelected target = sprite.Add<UIPressSelected>();
        (target.Normal, target.PressSelected, sprite.SpriteName) = ("off", "on", "off");
        return sprite;
    }
}
