/*
 * Checks two kinds of widget animation: UIAnimManager, which takes a label's number or a bar's
 * value to a target through a controller, and PliqAnimation, which plays a clip and passes its
 * tint to the sprite on the same object. The tests advance time themselves, by Frames or by
 * Game.Frame with a chosen step, so the values in between can be worked out beforehand.
 */
namespace Client.Tests;

public class UiAnimationTests : ClientTest
{
    private static UIAnimManager Animations => UIAnimManager.instance;

    /// <summary>A clip of one second that takes the tint from black to red.</summary>
    private static PliqAnimation Animated(ClipWrap wrap)
    {
        // The owner stays inactive until it is complete, so that its components are enabled with
        // the clip and the default already in place.
        var owner = new SceneObject("widget") { Active = false };
        owner.Add<Sprite>();
        ClipPlayer player = owner.Add<ClipPlayer>();
        player.Clips["glow"] = new ClipBuilder("glow", 1, wrap).Animate("", "PliqAnimation.colorTint", (0, Color.Black), (1, new Color(1, 0, 0))).Build();
        (player.Default, player.PlaysOnEnable) = ("glow", false);
        PliqAnimation animation = owner.Add<PliqAnimation>();
        owner.Active = true;
        return animation;
    }

    [Fact]
    public void ANumberRollsUpAndEndsExactly()
    {
        Label label = new SceneObject("money").Add<Label>();
        const long end = 1000;
        Animations.AddUILabelTextAnim(label, 0, end, 1, "+", " g");
        var shown = new List<string> { label.Text };
        for (int i = 0; i < 6; i++)
        {
            Game.Frame(0.25f);
            shown.Add(label.Text);
        }

        // Steps of 0.25 seconds in a roll-up of one second give 250 each. The start shows at once,
        // before a frame has run, and the frames after the end leave the text at 1000.
        Assert.Equal(["+0 g", "+250 g", "+500 g", "+750 g", "+1000 g", "+1000 g", "+1000 g"], shown);
        Assert.Null(label.Get<UILabelAnimController>());
    }

    [Fact]
    public void AnUnchangedNumberEndsARunningRollUp()
    {
        Label label = new SceneObject("money").Add<Label>();
        Animations.IncreaseUILabelTextAnim(label, 0, 5000);

        // Equal start and end need no animation: the text is written at once and null is returned.
        // The roll-up to 5000 has to end too, or the next frames would write over "<100>".
        Assert.Null(Animations.AddUILabelTextAnim(label, 100, 100, 1, "<", ">"));
        Frames(3);

        Assert.Equal("<100>", label.Text);
        label.Owner.Destroy();
        Assert.Null(Animations.IncreaseUILabelTextAnim(label, 0, 1));
    }

    [Fact]
    public void ARunningBarTakesOnlyTheNewTargetAndAStoppedOneStays()
    {
        ProgressBar bar = new SceneObject("bar").Add<ProgressBar>();
        Animations.AddUIProgressBarAnim(bar, 0, 0.2f, 1, 0);
        Game.Frame(0.25f);

        // The running bar keeps its start of 0, its duration of one second and the 0.25 seconds
        // gone by, and takes over just the target 1. After another 0.25 seconds it stands at 0.5;
        // the 0.9, 10 and 5 have no effect.
        UIPBAnimController controller = Animations.AddUIProgressBarAnim(bar, 0.9f, 1, 10, 5)!;
        Game.Frame(0.25f);
        Assert.Equal(0.5f, bar.Value);
        controller.Stop();
        Frames(30);
        Assert.Equal(0.5f, bar.Value);

        // Stopping what has ended doesn't block the next one.
        controller.Stop();
        // A duration of zero has to reach the target in the next frame, even when that frame
        // itself lasts no time.
        Animations.AddUIProgressBarAnim(bar, 0.1f, 0.7f, 0, 0);
        Game.Frame(0);
        Assert.Equal(0.7f, bar.Value);
    }

    [Fact]
    public void AClipTintsItsWidgetWhileTheGameIsPaused()
    {
        Clock.TimeScale = 0;
        PliqAnimation animation = Animated(ClipWrap.Once);
        int finished = 0;
        animation.onFinish = _ => finished++;
        Frames();

        // A frame of 0.3 seconds takes the clip of one second to 0.1 and not to 0.3, so a long
        // frame doesn't make it leap.
        Game.Frame(0.3f);
        Assert.Equal(0.1f, animation.currentState!.NormalizedTime);
        Frames(13);
        Assert.Equal(0.5f, animation.Get<Sprite>()!.Color.R, 0.1f);
        Frames(30);
        Assert.Equal((1, false, new Color(1, 0, 0)), (finished, animation.isPlaying, animation.Get<Sprite>()!.Color));

        animation.Owner.Active = false;
        animation.Owner.Active = true;
        Assert.Equal((true, Color.White), (animation.isPlaying, animation.Get<Sprite>()!.Color));
    }

    [Fact]
    public void ALoopPausesResumesAndStops()
    {
        PliqAnimation animation = Animated(ClipWrap.Loop);
        var told = new HashSet<string>();
        animation.onLoop = _ => told.Add("loop");
        animation.onStop = _ => told.Add("stop");
        animation.onFinish = _ => told.Add("finish");
        Frames(16);

        animation.Pause();
        Frames(30);
        animation.Play("glow");
        Frames(30);
        // The normalized time counts on past 1 in a loop: half a second before the pause and one
        // second after the resume make 1.5, and the 30 frames in between add nothing.
        Assert.Equal(1.5f, animation.currentState!.NormalizedTime, 0.01f);
        animation.Stop();
        Assert.Equal(["loop", "stop"], told);

        // After the stop this shows the clip at its middle and holds it there; the ten frames must
        // not play it on.
        animation.ManuallySetNormalizedTime("glow", 0.5f);
        Frames(10);
        Assert.Equal(0.5f, animation.colorTint.R, 0.01f);
    }
}
