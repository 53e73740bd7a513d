/*
 * Builds small scenes and checks which commands the draw list hands to the device, and in what
 * order. DrawnMeshes and DrawnSteps render a frame and describe it as text: the former as shader,
 * mesh and number of instances, the latter with cameras and copies between targets too. Where that
 * is too coarse, a test sets Device.OnDraw and picks what it needs out of the frame during the
 * callback. The components at the end hook into rendering to draw, to process the image, to fail
 * or to record calls.
 */
namespace Engine.Tests;

public class DrawListTests : DrawingTest
{
    [Fact]
    public void ACameraCullsByLayerAndFrustum()
    {
        // Only layer 3 is rendered, so "other layer" fails by the mask, while the objects behind
        // and beside pass it and fail by their place.
        AddCamera().CullingMask = 1 << 3;
        Material paint = Paint("paint");
        Add("seen", Cube("seen"), paint, new(0, 0, 5), layer: 3);
        Add("other layer", Cube("other"), paint, new(0, 0, 5));
        Add("behind", Cube("behind"), paint, new(0, 0, -5), layer: 3);
        Add("beside", Cube("beside"), paint, new(50, 0, 5), layer: 3);
        Add("at the edge", Cube("edge"), paint, new(0, 3.2f, 5), layer: 3);
        Add("off", Cube("off"), paint, new(0, 0, 5), layer: 3).Enabled = false;

        Assert.Equal(["Solid seen", "Solid edge"], DrawnMeshes());
    }

    [Fact]
    public void OnlyTheVisiblePartsOfAMeshAreDrawnAndNeighboursAsOneRun()
    {
        Camera camera = AddCamera();
        Mesh cube = Cube();
        BoundingBox ahead = new(new(0, 0, 5), Vector3.One), beside = new(new(50, 0, 5), Vector3.One);
        // Four ranges of six indices, of which the third lies out of view. The first two touch and
        // merge into (0, 12); the fourth stays apart.
        cube.Parts = [new(new(0, 6), ahead), new(new(6, 6), ahead), new(new(12, 6), beside), new(new(18, 6), ahead)];
        Add("combined", cube, Paint("paint"), default);
        (IndexRange[] Runs, int Draws, int Triangles) drawn = ([], 0, 0);
        // The first command is the camera's, so the mesh is at index 1.
        Device.OnDraw = frame => drawn = (frame.IndexRanges[frame.Commands[1].IndexRanges].ToArray(), frame.DrawCount, frame.TriangleCount);

        Frames();
        Assert.Equal([new(0, 12), new(18, 6)], drawn.Runs);
        // One draw with two runs: 18 indices make 6 triangles.
        Assert.Equal((1, 6), (drawn.Draws, drawn.Triangles));
        camera.Owner.Euler = new(0, 180, 0);
        // With no visible part the whole draw has to go, not only its runs.
        Assert.Empty(DrawnMeshes());
    }

    [Fact]
    public void EqualOpaqueMeshesAreOneDrawWhereverTheyAre()
    {
        AddCamera();
        Mesh cube = Cube(), ball = Cube("ball");
        Material red = Paint("red"), blue = Paint("blue");
        for (int i = 0; i < 3; i++)
        {
            Add("a", cube, red, new(0, 0, 5 + i));
            Add("b", ball, red, new(0, 0, 5 + i));
            Add("c", cube, blue, new(0, 0, 5 + i));
        }

        // The objects were added in turns and stand at mixed depths, yet opaque ones are grouped
        // by mesh and material. The first entry is the red cubes and the last the blue ones.
        Assert.Equal(["Solid cube x3", "Solid ball x3", "Solid cube x3"], DrawnMeshes());
    }

    [Fact]
    public void QueuesComeInOrderAndTransparentMeshesBackToFront()
    {
        AddCamera();
        Material glass = Paint("glass", Glass), early = Paint("early", Glass), late = Paint("late");
        early.RenderQueue = 2600;
        late.RenderQueue = 2100;
        Add("near", Cube("near"), glass, new(0, 0, 5));
        Add("far", Cube("far"), glass, new(0, 0, 50));
        Add("middle", Cube("middle"), glass, new(0, 0, 20));
        // This is the nearest glass and would come last by distance; the sorting order goes before
        // the distance.
        Add("first", Cube("first"), glass, new(0, 0, 3)).SortingOrder = -1;
        Add("early", Cube("early"), early, new(0, 0, 4));
        Add("late", Cube("late"), late, new(0, 0, 4));
        Add("solid", Cube("solid"), Paint("paint"), new(0, 0, 4));

        // The queue decides first, so 2100 comes after the usual opaque material and 2600 before
        // the usual glass. Within the glass queue the distances follow as 50, 20 and 5.
        Assert.Equal(
            ["Solid solid", "Solid late", "Glass early", "Glass first", "Glass far", "Glass middle", "Glass near"], DrawnMeshes());
    }

    [Fact]
    public void TheWorldRendersAtItsOwnResolutionAndWidgetsAtTheWindows()
    {
        // The world is expected at 640 by 360: the height asked for, with the width following the
        // window's shape and not the 1920.
        Screen.SetSize(1920, 360);
        Camera widgets = AddCamera("widgets"), shadow = AddCamera("shadow"), world = AddCamera("world");
        (widgets.Depth, shadow.Depth, world.Depth) = (10, -2, 0);
        widgets.FullResolution = true;
        shadow.Target = new RenderTarget(64, 64) { Name = "slide" };
        CameraView[] views = [];
        Device.OnDraw = frame => views = frame.Views.ToArray();
        Frames();

        // The views follow Depth, -2, 0 and 10, and not the order in which the cameras were added.
        Assert.Equal([(64, 64), (640, 360), (1280, 720)], views.Select(static view => ((int)view.Viewport.Width, (int)view.Viewport.Height)));
        // The world has to be copied to the window before the widgets are drawn straight into it.
        Assert.Equal(["camera into slide", "camera into borrowed", "copy borrowed to window", "camera into window"], DrawnSteps());
    }

    [Fact]
    public void QueuedMeshesLastOneFrameAndRenderInEveryCameraOfTheirLayer()
    {
        AddCamera().CullingMask = 1 << 2;
        AddCamera().CullingMask = 1 << 2 | 1;
        AddCamera().CullingMask = 1;
        // The mesh is on layer 2, which is in the masks of the first two cameras only, so it is
        // drawn twice. The next frame must no longer have it.
        RenderPipeline.QueueMesh(Cube(), Matrix.FromTransform(new(0, 0, 5), Quaternion.Identity, Vector3.One), Paint("paint"), 2);

        Assert.Equal(["Solid cube", "Solid cube"], DrawnMeshes());
        Assert.Empty(DrawnMeshes());
    }

    [Fact]
    public void ImmediateDrawsComeAfterTheCamerasOtherMeshes()
    {
        AddCamera("first").Add<Stamp>();
        // The second camera sees no layers, so a stamp that belonged to more than its own camera
        // would show up here.
        AddCamera("second").CullingMask = 0;
        Add("thing", Cube("thing"), Paint("paint"), new(0, 0, 5));

        Assert.Equal(
            ["camera into borrowed", "Solid thing", "Solid stamp", "camera into borrowed", "copy borrowed to window"], DrawnSteps());

        // No camera is being rendered at this point, so the call has nowhere to draw and must log
        // a problem.
        RenderPipeline.DrawImmediate(Cube(), Matrix.Identity, Paint("paint"));
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void ReplacementShadersMatchByTagAndSkipMeshesWithoutAMatch()
    {
        Camera camera = AddCamera();
        Add("solid", Cube("solid"), Paint("paint"), new(0, 0, 5));
        Add("glass", Cube("glass"), Paint("glass", Glass), new(0, 0, 5));

        // The solid shader has a counterpart for this tag. The glass has none, so its mesh is left
        // out and not drawn with its usual shader.
        camera.ReplaceShaders("ShadowReplace");
        Assert.Equal(["ShadowReplace solid"], DrawnMeshes());
        camera.ReplaceShaders("");
        Assert.Equal(["Solid solid", "Glass glass"], DrawnMeshes());
    }

    /// <summary>
    /// The projector adds a second draw for each opaque mesh it reaches, after the opaque ones and
    /// before the glass. With a size of 1 it doesn't reach the cube at x = 3, layer 5 is excluded,
    /// and transparent meshes are not painted.
    /// </summary>
    [Fact]
    public void AProjectorPaintsItsFrustumExceptIgnoredLayers()
    {
        AddCamera();
        Projector projector = new SceneObject("lamp") { Position = new(0, 0, 4) }.Add<Projector>();
        projector.Material = Paint("slide", Shader("Slide"));
        (projector.Orthographic, projector.OrthographicSize, projector.IgnoreLayers) = (true, 1, 1 << 5);
        Add("lit", Cube("lit"), Paint("paint"), new(0, 0, 10));
        Add("beside", Cube("beside"), Paint("paint"), new(3, 0, 10));
        Add("ignored", Cube("ignored"), Paint("paint"), new(0, 0, 10), layer: 5);
        Add("glass", Cube("glass"), Paint("glass", Glass), new(0, 0, 10));

        Assert.Equal(["Solid lit", "Solid beside", "Solid ignored", "Slide lit", "Glass glass"], DrawnMeshes());
    }

    [Fact]
    public void VisibilityCallbacksFollowAllCameras()
    {
        Camera left = AddCamera(), right = AddCamera();
        Watcher watcher = Add("thing", Cube(), Paint("paint"), new(0, 0, 5)).Add<Watcher>();
        // Two cameras see the object over two frames, but it is told only once.
        Frames(2);
        // The other camera still sees it, so nothing may be reported.
        left.Enabled = false;
        Frames();
        Assert.Equal(["seen"], watcher.Heard);

        // Now the only camera left looks away, which makes the object unseen.
        right.Owner.Euler = new(0, 180, 0);
        Frames(2);
        right.Owner.Euler = default;
        Frames();
        // Disabling the renderer has to count as becoming unseen too, although the camera still
        // looks at its place.
        watcher.Get<MeshRenderer>()!.Enabled = false;
        Frames();
        Assert.Equal(["seen", "unseen", "seen", "unseen"], watcher.Heard);
    }

    [Fact]
    public void EachPostProcessGetsThePreviousOnesOutput()
    {
        Camera camera = AddCamera();
        camera.Target = new RenderTarget(32, 16) { Name = "end" };
        camera.Add<Grey>();
        camera.Add<Broken>();
        camera.Add<Grey>();

        // The first copy gives the effects an image to read, since they can't read the target they
        // finally write. Then comes one copy for each of the three components; the middle one
        // stands in for the effect that throws, so that the chain goes on with the image so far.
        Assert.Equal(
            [
                "camera into end", "copy end to borrowed",
                "copy borrowed to borrowed", "copy borrowed to borrowed", "copy borrowed to end",
            ], DrawnSteps());
        Assert.Equal(["InvalidOperationException: broken"], TakeProblems());
    }

    /// <summary>
    /// A camera at full resolution that shows only widgets draws straight into the window. A solid
    /// model among the widgets, or a camera of the world, needs a multisampled target.
    /// </summary>
    [Theory]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    [InlineData(false, false, true)]
    public void ACameraDrawsOverTheProcessedImageAndOnlyModelsNeedItsSamples(bool isUi, bool showsModel, bool isMultisampled)
    {
        AddCamera().Add<Grey>();
        Camera over = AddCamera("over");
        (over.Depth, over.FullResolution, over.Clear, over.CullingMask) = (1, isUi, ClearMode.Depth, 1 << 5);
        Material amongWidgets = Paint("paint", showsModel ? Solid : Glass);
        // Both materials get the same queue, so the choice can't rest on it and has to come from
        // the shader.
        amongWidgets.RenderQueue = 3001;
        Add("shown", Cube(), amongWidgets, new(0, 0, 5), layer: 5);
        DrawCommand[] blits = [];
        RenderTarget? target = null;
        Device.OnDraw = frame =>
        {
            blits = [.. frame.Commands.ToArray().Where(static command => command.Kind == DrawCommandKind.Blit)];
            target = frame.Views[1].Target;
        };

        Frames(2);
        if (!isMultisampled)
        {
            Assert.Null(target);
            // The only copy is the effect's own, from the first camera's image into the window.
            Assert.Null(Assert.Single(blits).Target);
            return;
        }
        // The three copies are the effect's, then the processed image into the multisampled target
        // as a background, and after the camera has drawn over it, that target into the window.
        Assert.Equal((true, 24, 3), (target!.Multisampling, target.DepthBits, blits.Length));
        Assert.Same(target, blits[^2].Target);
        Assert.Same(target, blits[^1].Source);
    }

    [Theory]
    [InlineData(null, "camera into window")]
    [InlineData(typeof(Grey), "camera into borrowed, copy borrowed to window")]
    [InlineData(typeof(Keeper), "camera into borrowed, copy borrowed to borrowed, copy borrowed to kept, copy borrowed to window")]
    public void TheLastImageIsRenderedIntoTheWindowUnlessSomethingSamplesIt(Type? effect, string steps)
    {
        // With multisampling the camera would need a target of its own in any case, and the first
        // case could not go straight into the window.
        Screen.Multisampling = false;
        Camera camera = AddCamera();
        if (effect is not null)
            camera.Owner.Add(effect);

        Assert.Equal(steps, string.Join(", ", DrawnSteps()));
    }

    [Fact]
    public void AShaderThatReceivesAProjectorGetsItsUniformsInPlaceOfASecondDraw()
    {
        AddCamera();
        Projector[] projectors = [.. ((string[])["Slide", "Shade", "Shade"]).Select(static name =>
        {
            Projector projector = new SceneObject(name).Add<Projector>();
            (projector.Material, projector.IgnoreLayers) = (Paint(name, Shader(name)), 1 << 3);
            return projector;
        })];
        (Mesh cube, Material ground) = (Cube(), Paint("ground", Shader("Ground", "receives: Shade")));
        Add("reached", cube, ground, new(0, 0, 5));
        Add("ignored", cube, ground, new(0, 0, 5), layer: 3);
        // The ground shader takes one projector named Shade into its own draw. The Slide and the
        // second Shade still need draws of their own. The cube on layer 3 is reached by none, so
        // its uniforms differ and the two cubes can't be one draw.
        Assert.Equal(["Ground cube", "Ground cube", "Slide cube", "Shade cube"], DrawnMeshes());

        Uniforms?[] received = [];
        Device.OnDraw = frame => received = [frame.Commands[1].ProjectorUniforms, frame.Commands[2].ProjectorUniforms];
        Frames();
        // The first Shade is the one taken in; the ignored cube gets nothing.
        Assert.Equal([projectors[1].Material!.Uniforms, null], received);
    }

    [Fact]
    public void PartsAreCulledWhereTheirObjectStands()
    {
        AddCamera();
        var mesh = new Mesh { Parts = [] };
        foreach (Vector3 offset in (Vector3[])[default, new(100, 0, 0)])
        {
            // This has to come before Append: the count so far is the index at which the part's 36
            // indices will begin.
            mesh.Parts.Add(new(new(mesh.Indices.Count, 36), new(offset, Vector3.One / 2)));
            mesh.Append(Cube(), Matrix.FromTransform(offset, Quaternion.Identity, Vector3.One));
        }
        mesh.ComputeBounds();
        Add("row", mesh, Paint("paint"), new(-100, 0, 5));
        IndexRange[] drawn = [];
        Device.OnDraw = frame => drawn = frame.IndexRanges.ToArray();
        Frames();

        // The object stands at x = -100, so the part with the offset of 100 is before the camera.
        // Culling by the mesh's own coordinates would have kept the other one.
        Assert.Equal([new(36, 36)], drawn);
    }

    [Fact]
    public void ABlitSnapshotsItsMaterialsUniforms()
    {
        var target = new RenderTarget(8, 8);
        Material blur = Paint("blur");
        var kept = new List<float>();
        Device.OnDraw = frame =>
        {
            foreach (DrawCommand command in frame.Commands)
                kept.Add(command.Uniforms!.GetFloat("_Offset"));
        };
        for (int i = 1; i <= 2; i++)
        {
            blur.Uniforms.Set("_Offset", (float)i);
            // The blit is only recorded here and read when the frame is drawn. If it kept a
            // reference to the uniforms, both commands would show the last value, 2.
            RenderPipeline.Blit(target, target, blur);
        }
        Frames();

        Assert.Equal([1, 2], kept);
    }

    [Fact]
    public void BonesOfEqualModelsAreConsecutiveInTheFramesMatrices()
    {
        AddCamera();
        Mesh mesh = Cube("soldier");
        // The second bind pose moves a vertex down by 1 before the bone places it.
        mesh.BindPoses.AddRange([Matrix.Identity, Matrix.FromTransform(new(0, -1, 0), Quaternion.Identity, Vector3.One)]);
        mesh.Weights.AddRange(Enumerable.Repeat(new BoneWeights(1, 1), mesh.Positions.Count));
        Material paint = Paint("paint");
        for (int i = 0; i < 2; i++)
        {
            SkinnedRenderer soldier = new SceneObject("soldier") { Position = new(i, 0, 5) }.Add<SkinnedRenderer>();
            (soldier.Mesh, soldier.SharedMaterial, soldier.LocalBounds) = (mesh, paint, mesh.Bounds);
            var head = new SceneObject("head");
            head.SetParent(soldier.Owner, keepWorldTransform: false);
            head.LocalPosition = new(0, 3, 0);
            soldier.Bones = [soldier.Owner, head];
        }
        Vector4[] heads = [];
        // A bone takes three rows, so start + 4 is the second row of the second bone, the one for
        // Y. Its last number is the height: 3 of the head less 1 of the bind pose is 2.
        Device.OnDraw = frame => heads = [.. frame.Instances.ToArray().Select(start => frame.MatrixRows[start + 4])];
        Frames();

        Assert.Equal([new(0, 1, 0, 2), new(0, 1, 0, 2)], heads);
        // The instances differ only in where their matrices start, so they can be one draw.
        Assert.Equal(["Solid soldier x2"], DrawnMeshes());
    }

    [Fact]
    public void ABatchLetsInstancesWithTheirOwnMaterialsBeOneDraw()
    {
        AddCamera();
        Mesh mesh = Cube("soldier");
        SkinnedBatch batch = new SceneObject("batch").Add<SkinnedBatch>();
        SkinnedRenderer[] soldiers = [.. Enumerable.Range(0, 3).Select(i =>
        {
            // Each soldier has a material of its own, which without the batch would make three
            // draws.
            SkinnedRenderer soldier = new SceneObject("soldier") { Position = new(i, 0, 5) }.Add<SkinnedRenderer>();
            (soldier.Mesh, soldier.SharedMaterial, soldier.LocalBounds) = (mesh, Paint($"paint {i}"), mesh.Bounds);
            batch.Add(soldier);
            return soldier;
        })];
        Assert.Equal(["Solid soldier x3"], DrawnMeshes());
        // The cubes stand at x = 0, 1 and 2 and reach half a unit further, from -0.5 to 2.5, which
        // makes a half extent of 1.5.
        Assert.Equal(new Vector3(1.5f, 0.5f, 0.5f), batch.WorldBounds.HalfExtents);

        batch.Remove(soldiers[1]);
        // Leaving the batch gives the soldier its own material back, and from then on it is drawn
        // by itself.
        Assert.Equal("paint 1", soldiers[1].SharedMaterial!.Name);
        Assert.Equal(["Solid soldier x2", "Solid soldier"], DrawnMeshes());
    }

    [Fact]
    public void AScreenStaysFlatWhileTheMapBends()
    {
        AddCamera();
        // Both cameras draw the same mesh with a shader that bends; only the one at full
        // resolution must leave it flat.
        Camera screen = AddCamera("screen");
        (screen.FullResolution, screen.Depth) = (true, 1);
        Add("smoke", Cube(), Paint("smoke", Shader("Smoke", "bends: yes")), new(0, 0, 5));
        bool[] bends = [];
        Device.OnDraw = frame => bends = [.. frame.Commands.ToArray().Where(static command => command.Kind == DrawCommandKind.Mesh).Select(static command => command.Bends)];
        Frames();
        Assert.Equal([true, false], bends);
    }

    [Fact]
    public void ResizingTheWindowLeaksNoRenderTargets()
    {
        AddCamera().Add<Grey>();
        var pictures = new HashSet<RenderTarget>();
        // Collects the different targets by reference; each frame has a new width and so may need
        // a new one.
        Device.OnDraw = frame => pictures.Add(frame.Views[0].Target!);
        for (int i = 0; i < 50; i++)
        {
            Device.Width++;
            Frames();
        }

        // The upper bound leaves room for targets that are still waiting to be dropped, but not
        // for one per size.
        Assert.InRange(pictures.Count(static target => !target.IsDestroyed), 1, 5);
    }

    [Fact]
    public void TheScreensTargetOutlastsALoadingScreenButNotALongPause()
    {
        Camera camera = AddCamera();
        RenderTarget target = null!;
        Device.OnDraw = frame => target = frame.Views[0].Target!;
        Frames();
        // The hook is removed before the camera goes off, since it reads the first view of the
        // frame.
        Device.OnDraw = null;
        camera.Enabled = false;
        // 90 frames are three seconds, which the unused target has to survive; after another ten
        // it must be gone.
        Frames(90);
        Assert.False(target.IsDestroyed);
        Frames(300);
        Assert.True(target.IsDestroyed);
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        AddCamera().Add<Grey>();
        new SceneObject("sun").Add<Sun>();
        Mesh cube = Cube();
        Material solid = Paint("paint"), glass = Paint("glass", Glass);
        for (int i = 0; i < 200; i++)
            Add("thing", cube, i % 2 == 0 ? solid : glass, new(i % 10, 0, 10 + i));
        // The first frames may allocate while lists and targets get their size. The counter covers
        // the current thread only.
        Frames(3);

        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Draws from within the rendering of its own camera, the time at which DrawImmediate is
    /// accepted. Mesh and material are made once and used again in later frames.
    /// </summary>
    private sealed class Stamp : Component
    {
        private readonly Mesh mesh = Cube("stamp");
        private readonly Material paint = Paint("paint");

        protected override void OnRendered() => RenderPipeline.DrawImmediate(mesh, Matrix.Identity, paint);
    }

    /// <summary>
    /// Records the callbacks in the order of their arrival, so repeated or missing ones show.
    /// </summary>
    private sealed class Watcher : Component
    {
        public List<string> Heard { get; } = [];

        protected override void OnVisible() => Heard.Add("seen");
        protected override void OnInvisible() => Heard.Add("unseen");
    }

    /// <summary>
    /// Copies the image unchanged, which is enough to make the camera render into something that
    /// can be sampled.
    /// </summary>
    private sealed class Grey : Component
    {
        protected override void OnPostProcess(RenderTarget source, RenderTarget target) => RenderPipeline.Blit(source, target);
    }

    private sealed class Keeper : Component
    {
        private readonly RenderTarget kept = new(8, 8) { Name = "kept" };

        protected override void OnPostProcess(RenderTarget source, RenderTarget target)
        {
            RenderPipeline.Blit(source, target);
            // Reads the target just written, which isn't possible if the target is the window; so
            // the pipeline has to pass a borrowed one and copy it afterwards.
            RenderPipeline.Blit(target, kept);
        }
    }

    /// <summary>
    /// Throws before it writes anything, so its target would hold no image unless the pipeline
    /// fills it.
    /// </summary>
    private sealed class Broken : Component
    {
        protected override void OnPostProcess(RenderTarget source, RenderTarget target) => throw new InvalidOperationException("broken");
    }
}
