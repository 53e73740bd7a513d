/*
 * Builds small scenes, runs frames and checks the components that animate sprites, keep particles
 * and models in step with their panel, feed shaders and print diagnostics. Configure adds a
 * component with its fields set, and Frames then lets it start and update before the asserts.
 * Several tests read a renderer's SharedMaterial after the frames, because the components change
 * the material there.
 */
namespace Client.Tests;

public sealed class EffectComponentTests : UiTest
{
    private static readonly Clip shortClip = new ClipBuilder("short", 0.2f, ClipWrap.Once).Scale("", (0, Vector3.One), (0.2f, Vector3.One * 2)).Build();

    /// <summary>
    /// The number is padded to the digits of TotalFrame: 5 gives fx2, 12 gives fx02, 100 gives
    /// fx002. At 200 frames a second several would pass in one update, yet one step is taken each
    /// time: from 1 to 2, then 3, then hold, back to 1, or on to the rest clip's frame 4.
    /// </summary>
    [Theory]
    [InlineData(5, UIAtlasWrapMode.UIAWM_Normal, "", "fx2 fx3 fx3 fx3 fx3")]
    [InlineData(12, UIAtlasWrapMode.UIAWM_LOOP, "", "fx02 fx03 fx01 fx02 fx03")]
    [InlineData(100, UIAtlasWrapMode.UIAWM_Normal, "rest", "fx002 fx003 fx004 fx004 fx004")]
    public void AnAtlasClipStepsOneFrameAnUpdateAtMost(int frames, UIAtlasWrapMode wrap, string next, string expected)
    {
        Sprite sprite = Add<Sprite>(Root.Owner, "fx");
        Configure<UIAtlasAnim>(sprite.Owner, anim =>
        {
            (anim.FrameSpritePrefix, anim.TotalFrame, anim.AutoPlayClipName) = ("fx", frames, "show");
            anim.Clips =
            [
                new() { clipName = "rest", startFrame = 4, endFrame = 4 },
                new() { clipName = "show", startFrame = 1, endFrame = 3, fps = 200, wrapMode = wrap, endPlayClipName = next },
            ];
        });
        List<string> shown = [];
        for (int i = 0; i < 5; i++)
        {
            Frames();
            shown.Add(sprite.SpriteName);
        }
        Assert.Equal(expected, string.Join(' ', shown));
    }

    [Theory]
    [InlineData("")]
    [InlineData("a")]
    public void AnAnimatorsEndIsReportedOnce(string nextState)
    {
        // A state that names itself as next plays over and over. Thirty frames hold several ends
        // of the 0.2 second clip, and the callback still comes once.
        var controller = new AnimatorController { States = [new() { Name = "a", Clip = shortClip, Next = nextState }] };
        StateAnimator animator = Configure<StateAnimator>(new SceneObject("banner"), animator => animator.Controller = controller);
        int calls = 0;
        animator.Add<AnimColltroller>().SetFinishCallback(_ => calls++);
        Frames(4);
        Assert.Equal(0, calls);
        Frames(30);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void AFloatingTextGoesWithItsClip()
    {
        var text = new SceneObject("text");
        text.Add<BeatTextController>().Anim = Configure<ClipPlayer>(text, static player => (player.Clips["rise"], player.Default) = (shortClip, "rise"));
        Frames(4);
        Assert.False(text.IsDestroyed);
        Frames(5);
        Assert.True(text.IsDestroyed);
    }

    [Fact]
    public void ParticlesAreClippedToASoftPanelOnly()
    {
        Panel panel = AddObject(Root.Owner, "list", 360).Add<Panel>();
        ParticleEmitter sparks = AddObject(panel.Owner, "sparks").Add<ParticleEmitter>();
        sparks.SharedMaterial = Game.Content.Load<Material>("effects/glow");
        panel.Add<UIParticle>();
        Frames();
        Assert.Contains("Don't need to clip", Assert.Single(TakeProblems()));

        (panel.Clipping, panel.ClipArea) = (ClipMode.Soft, new(-180, -90, 360, 180));
        panel.Add<UIParticle>();
        Frames();
        // The area is left, bottom, right, top in world space, with 360 units to one world unit
        // around a root at 1000. The panel at x 360 is centred on 1001, so half its width, 180,
        // gives 1001 ± 0.5, and half its height, 90, gives 1000 ± 0.25.
        Assert.Equal(0, (sparks.SharedMaterial!.Uniforms.GetVector("_Area") - new Vector4(1000.5f, 999.75f, 1001.5f, 1000.25f)).LengthSquared, 1e-4f);
        Assert.NotEqual(sparks.SharedMaterial.Shader, Game.Content.Load<Material>("effects/glow")!.Shader);
    }

    /// <summary>
    /// An order of 0 still lands one above the panel's starting queue, and 7 is capped at
    /// AddRQueueRange, 3.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(7, 3)]
    public void AModelKeepsItsQueueJustAboveItsPanel(int order, int above)
    {
        Panel panel = AddObject(Root.Owner, "panel").Add<Panel>();
        UI3DPanel models = Configure<UI3DPanel>(panel.Owner, static models => models.AddRQueueRange = 3);
        MeshRenderer model = AddObject(panel.Owner, "model").Add<MeshRenderer>();
        model.SharedMaterial = Game.Content.Load<Material>("effects/glow");
        model.Add<UI3DObj>().localRenderQueue = order;
        Frames(2);
        int first = model.SharedMaterial!.RenderQueue;
        Assert.Equal(panel.StartingQueue + above, first);

        // The label adds a draw to the panel, so the model has to move up one queue to stay above
        // it.
        Add<Label>(panel.Owner, "title").Text = "Tank";
        Frames(2);
        Assert.Equal(first + 1, model.SharedMaterial.RenderQueue);
        model.Owner.Active = false;
        Assert.Null(models.onRenderQueueChange);
    }

    [Fact]
    public void EqualModelsFollowTheirPanelAlsoWithoutTheFirst()
    {
        Panel panel = AddObject(Root.Owner, "panel").Add<Panel>();
        Configure<UI3DPanel>(panel.Owner, static models => models.AddRQueueRange = 3);
        SkinnedRenderer[] models = [Model(), Model()];
        Frames(2);
        Assert.Same(models[0].SharedMaterial, models[1].SharedMaterial);

        // The two share one material, so its queue must still be kept up to date when the model
        // that came first is switched off.
        models[0].Owner.Active = false;
        Add<Label>(panel.Owner, "title").Text = "Tank";
        Frames(2);
        Assert.Equal(panel.StartingQueue + panel.DrawCount + 1, models[1].SharedMaterial!.RenderQueue);

        SkinnedRenderer Model()
        {
            SkinnedRenderer model = AddObject(panel.Owner, "tank").Add<SkinnedRenderer>();
            model.SharedMaterial = Game.Content.Load<Material>("effects/glow");
            Configure<UI3DObj>(model.Owner, static model => model.SupportBatch = true);
            return model;
        }
    }

    /// <summary>
    /// Spaces, a tail in parentheses and the ending _ui3d don't count when names are compared, so
    /// the first two cases get the first copy back.
    /// </summary>
    [Theory]
    [InlineData("red paint (copy)", true)]
    [InlineData("redpaint_ui3d", true)]
    [InlineData("(red paint)", false)]
    public void ModelsOfAPanelShareCopiesOfMaterialsByName(string name, bool isShared)
    {
        UI3DPanel models = Root.Owner.Add<UI3DPanel>();
        Shader shader = Shader.All.First();
        Material? first = models.CreateOrGetShareMat(new(shader) { Name = "red paint" });
        Assert.Equal(isShared, ReferenceEquals(first, models.CreateOrGetShareMat(new(shader) { Name = name })));
    }

    [Fact]
    public void TheShadowPlaneAndTheProjectionReachAllShaders()
    {
        PlaneShadow plane = new SceneObject("plane") { Position = new(0, 3, 0) }.Add<PlaneShadow>();
        plane.Offset = new(1, 2, 3, 4);
        Configure<UI3DObj>(plane.Owner, static model => (model.EnablePerspective, model.FOV) = (true, 90));
        Frames();
        Uniforms.Global.TryGet("_World2PShadow", out Matrix toPlane);
        Uniforms.Global.TryGet("_PerspCamProj", out Matrix projection);
        // The plane lies at height 3, so the matrix into its space moves points down by 3. For the
        // projection, half of 90 degrees is 45, and 1 / tan(45°) = 1.
        Assert.Equal((plane.Offset, -3), (Uniforms.Global.GetVector("_ShadowOffset"), toPlane.Translation.Y));
        Assert.Equal(1, projection.M11, 1e-4f);
    }

    [Fact]
    public void TheArrowStaysUprightAndLooksAwayFromTheCamera()
    {
        var arrow = new SceneObject("arrow");
        arrow.Add<UI_CP_arrow01_A_faceCamera>();
        Frames();
        new SceneObject("camera") { Position = new(-5, 20, 0) }.Add<Camera>().IsMain = true;
        Frames(2);
        // From (-5, 20, 0) to the arrow is (5, -20, 0); without the height that points along
        // Right.
        Assert.Equal(0, Vector3.Distance(Vector3.Right, arrow.Forward), 1e-4f);
    }

    [Fact]
    public void DiagnosticsNameWhatCostsTimeInEveryFrame()
    {
        SceneObject screen = AddObject(Root.Owner, "screen").Add<Panel>().Owner;
        Add<Sprite>(screen, "still");
        Add<Sprite>(screen, "pulse").Add<ScaleTween>();
        Add<Sprite>(screen, "bar").LeftAnchor = new();
        screen.Add<CheckUpdateAnchor>();
        screen.Add<CheckPanelCPU>();
        using LogCapture log = Log.Capture();
        Frames();
        // Only the anchored bar is listed; the sprites without an anchor are left out.
        Assert.Equal("UI Root/screen/bar\n", log.Lines[0].Text);
        Assert.Contains("Component:ScaleTween\nUI Root/screen/pulse  Panel:UI Root/screen\n#", log.Lines[1].Text);
    }

    [Fact]
    public void TheHeapDisplayTracksTurningPoints()
    {
        var peak = new MemoryPeak();
        foreach (float sample in (float[])[10, 20, 30, 30, 25, 15, 40])
            peak.Record(sample);
        // The samples turn at 30 and again at 15. Peak holds the latest turn, 15, and Rang the
        // distance between the two, 30 - 15 = 15. The repeated 30 is no turn of its own, and the
        // rise to 40 changes only Cur.
        Assert.Equal((40, 15, 15), (peak.Cur, peak.Peak, peak.Rang));

        Label label = Add<Label>(Root.Owner, "heap");
        label.Add<ManagedHeapLog>();
        Frames();
        Assert.Matches(@"^Heap:[1-9]\d*\.\d\dM,[\d.]+M,0\.00M\nLua:", label.Text);
    }
}
