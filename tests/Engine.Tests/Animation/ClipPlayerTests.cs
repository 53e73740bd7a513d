/*
 * Checks ClipPlayer by the height of a single bone. Rising builds clips that lift it by one unit
 * in a second, each from its own start, so a height tells which clip shows and how far it has got:
 * 20.5 is "loop" at half its length. Frames advances the game by steps of 1/30 second. The first
 * frame after Play still shows the starting time, so n frames bring a clip to (n - 1) / 30. The
 * constructor builds the objects and clips anew for each test.
 */
namespace Engine.Tests;

/// <summary>Clips that move one object to heights by which they are known: "one" rises from 1 to 2 in a second, and so on.</summary>
public class ClipPlayerTests : GameTest
{
    private readonly SceneObject bone;
    private readonly ClipPlayer player;

    public ClipPlayerTests()
    {
        var root = new SceneObject("root");
        bone = new SceneObject("bone") { Parent = root };
        player = root.Add<ClipPlayer>();
        player.Clips["once"] = Rising("once", 10, ClipWrap.Once);
        player.Clips["loop"] = Rising("loop", 20, ClipWrap.Loop);
        player.Clips["swing"] = Rising("swing", 30, ClipWrap.PingPong);
        player.Clips["hold"] = Rising("hold", 40, ClipWrap.Hold);
        // A single key holds the bone at 100, far from the heights of the other clips, so that
        // blends with it are easy to tell.
        player.Clips["still"] = new ClipBuilder("still", 1).Move("bone", (0, new(0, 100, 0))).Build();
        Frames();
    }

    private float Height => bone.LocalPosition.Y;

    [Fact]
    public void AClipBeginsAtOnceAndEndsInItsLastPoseByItsWrap()
    {
        player.Play("once");
        // No frame has run yet: Play itself puts the bone into the first pose.
        Assert.Equal(10, Height, 4);
        Frames();
        Assert.Equal(10, Height, 4);
        Frames(15);
        Assert.Equal(10.5f, Height, 4);
        Assert.True(player.State("once")!.Enabled);
        // With the 15 before, 31 steps make more than a second, so the clip has ended: it is
        // disabled, and the bone stays at 11.
        Frames(16);
        Assert.Equal((11, false, false), (Height, player.State("once")!.Enabled, player.IsPlaying));

        player.Play("loop");
        // 45 steps are 1.5 seconds. The pose wraps round to 0.5, while NormalizedTime goes on
        // counting to 1.5.
        Frames(1 + 45);
        Assert.Equal(20.5f, Height, 3);
        Assert.Equal(1.5f, player.State("loop")!.NormalizedTime, 3);

        player.Play("swing");
        // 36 steps are 1.2 seconds, so the clip is on its way back, at 2 - 1.2 = 0.8.
        Frames(1 + 36);
        Assert.Equal(30.8f, Height, 3);

        player.Play("hold");
        Frames(50);
        // Unlike Once, Hold stays enabled after its end.
        Assert.Equal((41, true), (Height, player.State("hold")!.Enabled));
    }

    [Fact]
    public void TimeAndSpeedAreTheCallersToSet()
    {
        ClipState state = player.State("once")!;
        // A time set before Play is kept: the clip starts at a quarter, not at 0.
        state.NormalizedTime = 0.25f;
        player.Play("once");
        Frames();
        Assert.Equal(10.25f, Height, 4);

        state.Speed = 0;
        Frames(5);
        state.Time = 0.75f;
        Frames(5);
        Assert.Equal(10.75f, Height, 4);

        // Six steps at double speed backwards take off 6 * 2 / 30 = 0.4 and lead from 0.75 to
        // 0.35. Six more would pass 0, where the clip ends in its first pose.
        state.Speed = -2;
        Frames(6);
        Assert.Equal(10.35f, Height, 4);
        Frames(6);
        Assert.Equal((10, false), (Height, state.Enabled));
    }

    [Fact]
    public void AClipCanBeShownAtItsEndWithoutPlaying()
    {
        ClipState state = player.State("once")!;
        player.Play("once");
        Frames(40);

        (state.Time, state.Enabled) = (state.Length, true);
        // Clears the pose that the clip left, so that the 11 below can only come from Sample.
        bone.LocalPosition = default;
        player.Sample();
        // Disabled before the next frame, the clip neither advances nor ends, and the sampled pose
        // stays.
        state.Enabled = false;

        Frames(2);
        Assert.Equal(11, Height, 4);
        player.Play("once");
        Frames();
        Assert.Equal(10, Height, 4);
    }

    [Fact]
    public void ACrossFadeStartsFromTheCurrentPoseAndStopsTheOthers()
    {
        player.Play("still");
        Frames();
        // The 0.2 seconds are six frames. The fade moves on in the first of them already, as the
        // height must fall each time, but the clip's own time begins with the second: hence 5 / 30
        // at the end.
        player.CrossFade("loop", 0.2f);
        float last = 100;
        for (int i = 0; i < 6; i++)
        {
            Frames();
            Assert.True(Height < last, $"{Height} after {last}");
            last = Height;
        }
        Assert.Equal((20 + 5 / 30f, false), (Height, player.State("still")!.Enabled));

        // After a clip that has ended there is no other to come from, only its pose.
        player.Play("once");
        Frames(40);
        player.CrossFade("still", 0.2f);
        Frames(2);
        // Two of the six frames have passed. A third of the way from 11 to 100 would be about 41;
        // the wide range asks just for a pose in between.
        Assert.InRange(Height, 12, 70);
        Frames(5);
        Assert.Equal(100, Height, 3);
    }

    [Fact]
    public void NothingIsFadedFromBeforeItHasBeenShown()
    {
        player.Default = "still";
        // The second round shows that being activated again works like the first time.
        for (int life = 0; life < 2; life++)
        {
            player.Owner.Active = false;
            player.Owner.Active = true;
            player.CrossFade("hold", 0.2f);
            // The default clip has begun with the activation, but no frame has shown it. The fade
            // is therefore skipped: "hold" is there at once and "still" is off.
            Assert.Equal((40, false), (Height, player.State("still")!.Enabled));
            Frames(2);
            Assert.InRange(Height, 40, 40.1f);
        }
    }

    [Fact]
    public void FadingToTheRunningClipRestartsItAndPlayingItDoesNot()
    {
        player.Play("once");
        // 20 steps lead to 0.667. Playing the same clip again leaves its time alone, so one more
        // gives 21 / 30 = 0.7.
        Frames(21);
        player.Play("once");
        Frames();
        Assert.Equal(0.7f, player.State("once")!.Time, 3);

        player.CrossFade("once", 0.1f);
        // The restarted clip has gone three steps, 0.1 seconds, and the fade of the same length is
        // over.
        Frames(4);
        Assert.Equal((0.1f, 10.1f), (MathF.Round(player.State("once")!.Time, 4), MathF.Round(Height, 4)));
    }

    [Fact]
    public void AQueuedClipCountsAsEnabledAndStartsWhenTheOthersHaveEnded()
    {
        player.Play("once");
        player.Queue("loop");
        player.Queue("once");
        // 30 steps bring "once" to exactly its end, so "loop" is still waiting although it counts
        // as enabled.
        Frames(31);
        Assert.True(player.State("loop")!.Enabled);
        Assert.Equal(11, Height);
        Frames(16);
        // The loop never ends, so the second "once" is enabled merely as a waiting clip. Play then
        // empties the queue.
        Assert.Equal((20.5f, true), (MathF.Round(Height, 3), player.State("once")!.Enabled));

        player.Play("still");
        Assert.False(player.State("once")!.Enabled);
    }

    [Fact]
    public void HigherLayersCoverLowerOnesByTheirWeight()
    {
        player.Play("still");
        ClipState over = player.State("hold")!;
        (over.Layer, over.Time, over.Speed) = (1, 1, 0);
        player.Blend("hold", 0.25f, 0);
        Frames(2);
        // The upper layer takes its weight and leaves the rest to the one below: 75 + 10.25 =
        // 85.25.
        Assert.Equal(100 * 0.75f + 41 * 0.25f, Height, 3);

        over.Weight = 1;
        Frames();
        Assert.Equal(41, Height, 3);

        player.Blend("hold", 0, 0.1f);
        Frames(4);
        // A clip whose weight has been blended to 0 is disabled, even one that stands still.
        Assert.Equal((100, false), (Height, over.Enabled));
    }

    [Fact]
    public void AnAdditiveClipAddsOnlyItsDifferenceAndDoesNotAccumulate()
    {
        ClipState added = player.State("once")!;
        added.Mode = MixMode.Additive;
        player.Play("still");
        player.Blend("once", 0.5f, 0);
        Frames(16);
        // After 15 steps the clip is 0.5 above its own first pose; half the weight makes that
        // 0.25. Its absolute height of 10.5 doesn't count.
        Assert.Equal(100 + 0.5f * 0.5f, Height, 3);
        Frames(20);
        Assert.Equal((100, false), (Height, added.Enabled));

        // Alone on a bone that no other clip holds, it doesn't pile up either.
        player.StopAll();
        bone.LocalPosition = new(0, 5, 0);
        player.Blend("once", 1, 0);
        Frames(16);
        // Adding to the height of the frame before would give 5 + (0 + 1 + ... + 15) / 30 = 9
        // instead.
        Assert.Equal(5.5f, Height, 3);
    }

    [Fact]
    public void StoppedClipsLeaveTheirLastPose()
    {
        player.Play("loop");
        Frames(16);
        player.StopAll();
        Frames(5);
        // Stopping sets the time back to 0 but doesn't touch the bone.
        Assert.Equal((20.5f, 0), (MathF.Round(Height, 4), player.State("loop")!.Time));
        // Unknown names are answered with false, not with an exception.
        Assert.False(player.Play("dance") || player.CrossFade("dance") || player.Has("dance") || player.IsPlaying);
    }

    [Fact]
    public void ClipsMoveBonesBetweenUpdatesAndLateUpdates()
    {
        Lantern lantern = bone.Add<Lantern>();
        Frames();
        player.Play("loop");
        Frames(16);
        // An update still sees the pose of the frame before, 14 steps in; the late update sees
        // this frame's, 15 steps in.
        Assert.Equal(20 + 14 / 30f, lantern.InUpdate, 4);
        Assert.Equal(20 + 15 / 30f, lantern.InLate, 4);
    }

    [Fact]
    public void OffscreenModelsAreNotPosedWhileTheirClipsAdvance()
    {
        SkinnedRenderer model = player.Add<SkinnedRenderer>();
        // Switched off and on so that the player is enabled anew with the renderer present.
        player.Enabled = false;
        player.Enabled = true;
        player.Play("once");
        Frames(16);
        // The bone keeps the first pose while the time runs to 0.5. Once posing is allowed, it
        // jumps straight to 16 / 30.
        Assert.Equal((10, 0.5f), (Height, MathF.Round(player.State("once")!.Time, 4)));
        model.AnimatesOffscreen = true;
        Frames();
        Assert.Equal(10.5f + 1 / 30f, Height, 4);
        model.AnimatesOffscreen = false;
        Frames(20);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void ClipsAnimateFloatsAndColoursOfComponents()
    {
        Lantern lantern = bone.Add<Lantern>();
        player.Clips["tint"] = new ClipBuilder("tint", 1, ClipWrap.Hold)
            .Animate("bone", "Lantern.strength", (0, 0), (1, 8))
            .Animate("bone", "Lantern.tint", (0, Color.White), (1, new Color(0, 0.5f, 1, 0)))
            .Build();
        player.Play("tint");
        Frames(40);
        // The clip is over after 30 steps, and Hold keeps the last values. It reaches the fields
        // through the names in its paths, so renaming Lantern or its fields must be matched there.
        Assert.Equal((8, new Color(0, 0.5f, 1, 0)), (lantern.Strength, lantern.Tint));
    }

    [Fact]
    public void AClipWithoutTargetsLogsWhatItLooksFor()
    {
        player.Clips["lost"] = new ClipBuilder("lost", 1).Move("bone/tail", (0, default)).Build();
        player.Play("lost");
        Frames(3);
        // Three frames, but one message.
        Assert.Equal(["The clip lost animates nothing under root: it looks for bone/tail."], TakeProblems());
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        player.Play("still");
        player.Blend("loop", 0.5f, 0);
        // What is set up once in the first frames may allocate, so the count starts after them.
        Frames(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(20);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void BoundClipsAllocateNothingWhenFirstPlayed()
    {
        // Binding happens before the count starts, so fading to a clip that has never played must
        // cost no memory.
        player.BindAll();
        player.Play("still");
        Frames(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        player.CrossFade("loop");
        Frames(5);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// One position channel with two keys, at the start and at the end. Rising("loop", 20, ...)
    /// goes from 20 over 20.5 to 21.
    /// </summary>
    private static Clip Rising(string name, float from, ClipWrap wrap) =>
        new Clip(1, wrap, [new("bone", ClipChannel.Position)], [new(0, from, 0, 0), new(0, from + 1, 0, 0)]) { Name = name };

    /// <summary>
    /// Serves two purposes: its public fields are targets for a clip, and its properties record the
    /// bone's height at two moments of a frame.
    /// </summary>
    private sealed class Lantern : Component
    {
        public float Strength;
        public Color Tint;

        public float InUpdate { get; private set; }
        public float InLate { get; private set; }

        protected override void OnUpdate() => InUpdate = Owner.LocalPosition.Y;
        protected override void OnLateUpdate() => InLate = Owner.LocalPosition.Y;
    }
}
