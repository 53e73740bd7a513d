/*
 * Tests QorPostEffect by the shader passes it draws. Begin starts the game at a quality and hooks
 * Record to the device's drawing; PassesOfAFrame then runs a frame and returns the pass indexes
 * that Record noted, in drawing order. Record also counts the views, which tells whether the mask
 * camera runs. Begin must come first, since it creates the camera and sets the hook.
 */
namespace Client.Tests;

public class QorPostEffectTests : ClientTest
{
    private readonly List<int> passes = [];
    private Camera camera = null!;
    private int cameras;

    /// <summary>
    /// Pass 0 alone is the grade. Each row drops the strongest effect of the row before: blur (2 2)
    /// hides bloom (4 3 3 5), which hides the mask (0 6 7), which hides destroy (8). With "plain"
    /// the grade is closed: bloom still runs, but the mask row draws nothing.
    /// </summary>
    [Theory]
    [InlineData("", "0")]
    [InlineData("blur bloom mask destroy", "0 2 2")]
    [InlineData("bloom mask destroy", "0 4 3 3 5")]
    [InlineData("mask destroy", "0 0 6 7")]
    [InlineData("destroy", "0 8")]
    [InlineData("bloom mask destroy plain", "4 3 3 5")]
    [InlineData("mask destroy plain", "")]
    public void OneEffectAtMostComesOnTopOfTheGrade(string effects, string expected)
    {
        QorPostEffect post = Begin(quality: 2);
        var switches = new Dictionary<string, Action>
        {
            ["blur"] = () => post.OpenBlurEffect(false),
            ["bloom"] = post.OpenBloomEffect,
            ["mask"] = post.AddMask,
            ["destroy"] = post.EnableDestroyEffect,
            ["plain"] = post.CloseColorEffect,
        };
        foreach (string effect in effects.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switches[effect]();
        Assert.Equal(expected, PassesOfAFrame());
    }

    [Fact]
    public void AHeldBlurIsMadeOnceAndAnewAfterItWasClosedOrOptionsWereSaved()
    {
        QorPostEffect post = Begin(quality: 1);
        // Three rounds, each ended in its own way; "0 2 2" at the start of the next proves that
        // the blur was made anew.
        foreach (Action end in (Action[])[post.CloseBlurEffect, GameSetting.instance.SaveOption, post.CloseBlurEffect])
        {
            post.OpenBlurEffect(true);
            Assert.Equal("0 2 2", PassesOfAFrame());
            // The blur is already made and held, so this call renews nothing and the frame needs
            // no pass.
            post.OpenBlurEffect(false);
            Assert.Equal("", PassesOfAFrame());
            end();
            Assert.Equal("0", PassesOfAFrame());
        }
    }

    [Fact]
    public void QualityGatesTheEffects()
    {
        QorPostEffect post = Begin(quality: 0);
        post.OpenBloomEffect();
        post.TweenGary(true, 0);
        Assert.Equal(("", 0), (PassesOfAFrame(), post.Color_Gray));

        SaveQuality(2);
        post.OpenBloomEffect();
        Assert.Equal("0 4 3 3 5", PassesOfAFrame());

        SaveQuality(1);
        post.AddMask();
        // Neither the bloom opened at quality 2 nor the new mask is drawn at quality 1.
        Assert.Equal("0", PassesOfAFrame());
    }

    [Fact]
    public void TheMaskCameraRunsOnlyWhileItHasUsers()
    {
        QorPostEffect post = Begin(quality: 2);
        Assert.Equal(0, camera.CullingMask & Layers.Mask("PostMask"));
        // A removal without a user must not count below zero. Otherwise two adds and one removal
        // would leave no user, and the mask camera would be off where two views are expected.
        post.RemoveMask();
        post.AddMask();
        post.AddMask();
        post.RemoveMask();
        Frames();
        Assert.Equal(2, cameras);
        post.RemoveMask();
        Frames();
        Assert.Equal(1, cameras);
    }

    [Fact]
    public void TheFirstGradeAppliesAtOnceAndLaterOnesEase()
    {
        QorPostEffect post = Begin(quality: 1);
        post.SetColorEffect("noon");
        // Both grades are set before the first frame; the later one counts and is there without
        // easing.
        post.SetColorEffect("neight");
        Frames();
        Assert.Equal(0.45f, post.Color_Brightness);
        post.SetColorEffect("morning");
        Frames(15);
        // The way from 0.45 to 1 is 0.55. Halfway through a second only a sixteenth of it is done,
        // as with t^4 at t = 0.5.
        Assert.Equal(0.45f + 0.55f / 16, post.Color_Brightness, 0.002f);
        Frames(16);
        Assert.Equal((1, 1, 1), (post.Color_Brightness, post.Color_Contrast, post.Color_Saturate));
    }

    [Fact]
    public void GreyComesInRealTime()
    {
        QorPostEffect post = Begin(quality: 1);
        QorGrayEffectController gray = camera.Add<QorGrayEffectController>();
        GameTime.timeScale = 0.1f;
        post.TweenGary(true, 1);
        gray.ToGary(false, 1);
        Frames(10);
        // Ten frames are a third of a second in real time, but only a thirtieth in scaled time,
        // which would stay far below 0.2.
        Assert.InRange(post.Color_Gray, 0.2f, 0.6f);
        Assert.Equal(1 - post.Color_Gray, gray.grayScaleAmount, 0.001f);
        Frames(21);
        Assert.Equal((1, 0), (post.Color_Gray, gray.grayScaleAmount));
    }

    private static void SaveQuality(int quality)
    {
        GameSetting.instance.option.mQualityLevel = quality;
        GameSetting.instance.SaveOption();
    }

    private QorPostEffect Begin(int quality)
    {
        Game.Start(Device, Game.Folders with { Content = Path.Combine(AppContext.BaseDirectory, "content") });
        // The quality is set before the component is added, so the effect starts with it.
        GameSetting.instance.option.mQualityLevel = quality;
        Device.OnDraw = Record;
        camera = new SceneObject("camera").Add<Camera>();
        return camera.Add<QorPostEffect>();
    }

    private void Record(DrawList frame)
    {
        cameras = frame.Views.Length;
        // Cleared for each frame, so the list holds only the latest one.
        passes.Clear();
        foreach (DrawCommand command in frame.Commands)
        {
            // Commands without a pass are skipped; the index within the shader is what the
            // expected strings name.
            if (command.Pass is { } pass)
                passes.Add(Shader.Find("PostEffect")!.Passes.IndexOf(pass));
        }
    }

    private string PassesOfAFrame()
    {
        Frames();
        return string.Join(' ', passes);
    }
}
