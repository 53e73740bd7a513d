/*
 * Runs the engine against a real window and a real OpenGL driver, and checks input, drawing and
 * the freeing of GPU resources. Each test gets a new device and a started game, and drives it by
 * hand: Frames steps the game, FramesUntil waits for input that the window system delivers late,
 * and NextFrame returns the pixels of one frame. WindowManager plays the user from outside.
 * Drawing tests mostly use AddTiltedCube and look at the centre pixel, while the captured log
 * shows whether the engine complained.
 */
namespace Engine.Desktop.Tests;

public sealed class DeviceTests : IDisposable
{
    /// <summary>
    /// The title is how WindowManager finds this window. The size is built into the tests: 180 *
    /// 640 + 320 is the pixel in the middle.
    /// </summary>
    private readonly DesktopDevice device = new("Device test", 640, 360);
    private readonly LogCapture log = Log.Capture();

    public DeviceTests() => Game.Start(device);

    /// <summary>
    /// The log is still captured while the game stops, so it is let go last.
    /// </summary>
    public void Dispose()
    {
        Game.Stop();
        log.Dispose();
    }

    [Fact]
    public void TheClipboardIsAStringEvenWhenItIsEmpty()
    {
        Assert.NotNull(device.Clipboard);
        device.Clipboard = "größer";
        Assert.Equal("größer", device.Clipboard);
    }

    /// <summary>
    /// The user's y counts from the top and the game's from the bottom: in a window 360 high, 300
    /// becomes 359 - 300 = 59, and 100 becomes 259.
    /// </summary>
    [Theory]
    [InlineData(false, false, 100, 59)]
    [InlineData(true, false, 100, 59)]
    // Where this drag began is lost; it must not seem to have begun in the window's corner.
    [InlineData(true, true, 420, 259)]
    public void APressKeepsItsPlaceWhenTheMouseMovesOnBeforeTheNextPoll(bool releases, bool movesAgain, int x, int y)
    {
        using var user = new WindowManager("Device test");
        Frames(5);
        // No frame runs between these steps, so the game finds them all in one poll, when the
        // mouse is already elsewhere.
        user.MoveTo(100, 300);
        user.SetLeftButton(true);
        user.MoveTo(400, 100);
        if (releases)
            user.SetLeftButton(false);
        if (movesAgain)
            user.MoveTo(420, 100);
        // The events take an unknown time to arrive, so frames run until the press is seen, but at
        // most 100.
        for (int frames = 0; frames < 100 && !Game.Input.WasPressed(Key.LeftButton); frames++)
            Frames(1);

        Assert.Equal((new Vector2(x, y), !releases), (Game.Input.PressedAt, Game.Input.Held.Contains(Key.LeftButton)));
    }

    [Fact]
    public void AButtonThatIsHeldWhileTheFocusGoesIsCancelledAndNotReleasedTwice()
    {
        using var user = new WindowManager("Device test");
        HoldTheButtonWhileTheFocusGoes(user);
        // The window has no focus at this point, so the game must not take this as a second
        // release.
        user.SetLeftButton(false);
        user.SetFocus(true);
        // Events keep their order, so the first press is the new one.
        user.MoveTo(200, 300);
        user.SetLeftButton(true);
        FramesUntil(static () => Game.Input.WasPressed(Key.LeftButton));
        Assert.Equal(new Vector2(200, 59), Game.Input.PressedAt);
        user.SetLeftButton(false);
        // This release is an ordinary one, and the cancellation from before must not stick to it.
        FramesUntil(static () => Game.Input.Released.Contains(Key.LeftButton));
        Assert.False(Game.Input.IsReleaseCancelled);
    }

    [Fact]
    public void AQuickClickCountsThoughTheHeldButtonWasReleasedElsewhere()
    {
        using var user = new WindowManager("Device test");
        HoldTheButtonWhileTheFocusGoes(user);
        user.SetFocus(true);
        user.MoveTo(200, 300);
        // The regained focus and the new mouse position are dealt with before the click comes.
        Frames(5);
        // Press and release reach the game together, after a release that it had to assume itself;
        // the press must still count.
        user.SetLeftButton(true);
        user.SetLeftButton(false);
        FramesUntil(static () => Game.Input.WasPressed(Key.LeftButton));
        Assert.Equal((new Vector2(200, 59), false), (Game.Input.PressedAt, Game.Input.IsReleaseCancelled));
    }

    [Fact]
    public void EveryShaderOfTheContentWorks()
    {
        foreach (Shader shader in Shader.All)
            Assert.True(shader.IsSupported, string.Join('\n', log.Problems));
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        new SceneObject("camera") { Position = new(0, 0, -5) }.Add<Camera>();
        new SceneObject("sun").Add<Sun>();
        for (int i = 0; i < 3; i++)
        {
            MeshRenderer ball = new SceneObject("ball") { Position = new(i - 1, 0, 0) }.Add<MeshRenderer>();
            (ball.Mesh, ball.SharedMaterial) = (Primitives.Sphere(), new(Shader.Find("Lit")!));
        }
        // The first frames fill caches and compile code, so they are not measured.
        Frames(60);
        // The runtime may still recompile something and count that here, but not twice.
        long[] allocated = [.. Enumerable.Range(0, 10).Select(_ => Allocated(static () => Frames(5)))];
        Assert.True(allocated.Count(static bytes => bytes > 0) <= 1, string.Join(' ', allocated));
        Assert.Empty(log.Problems);
    }

    /// <summary>
    /// Pixels hold red in the lowest byte, so 0xFF0000FF is red and 0xFFFF0000 blue. Going back to
    /// true also shows that no older value is kept.
    /// </summary>
    [Fact]
    public void ABooleanUniformTakesEffectInEachFrame()
    {
        Material material = AddTiltedCube("uniform bool _IsRed;\nvec4 fragment() { return _IsRed ? vec4(1, 0, 0, 1) : vec4(0, 0, 1, 1); }");
        foreach (bool isRed in (bool[])[true, false, true])
        {
            material.Uniforms.Set("_IsRed", isRed);
            Assert.Equal(isRed ? 0xFF0000FF : 0xFFFF0000, NextFrame()[180 * 640 + 320]);
        }
    }

    /// <summary>
    /// With four samples a pixel on an edge is covered by quarters, and 255 / 4 = 63.75 turns its
    /// red into a step from 0 to 4. Without multisampling only 0 and 4 may occur. The grade sends
    /// the picture through an image effect on its way.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void EdgesAreAntialiasedOnEveryWayToTheWindow(bool multisampling, bool isGraded)
    {
        Screen.Multisampling = multisampling;
        AddTiltedCube("vec4 fragment() { return vec4(1.0); }");
        if (isGraded)
            SceneObject.Find("camera")!.Add<NeutralGrade>();
        Frames(1);

        int[] quarters = [.. NextFrame().Select(static pixel => Maths.Round((pixel & 255) / 63.75f)).Distinct().Order()];
        Assert.Equal(multisampling ? [0, 1, 2, 3, 4] : [0, 4], quarters);
        Assert.Empty(log.Problems);
    }

    [Fact]
    public void SamplingATargetThatWasNeverRenderedToDoesNotDivertTheFrame()
    {
        Material material = AddTiltedCube("vec4 fragment() { return vec4(1, 0, 0, 1) + texture(_MainTex, uv); }");
        for (int i = 0; i < 2; i++)
        {
            // Each round takes a new target, so it is first used while the frame is being drawn.
            // The centre stays pure red only if the target adds no green or blue and the cube
            // still lands in the window.
            material.MainTexture = new RenderTarget(8, 8);
            Assert.Equal(0xFF0000FF, NextFrame()[180 * 640 + 320]);
        }
    }

    [Fact]
    public void SamplesAreResolvedIntoANewMultisampledTarget()
    {
        RenderTarget source = new(8, 8, multisampling: true), copy = new(8, 8, multisampling: true);
        AddTiltedCube("vec4 fragment() { return texture(_MainTex, uv); }").MainTexture = copy;
        // Green goes from one pixel into the first multisampled target, from there into the
        // second, and the cube then shows that one.
        RenderPipeline.Blit(new Texture(1, 1) { Pixels = { [0] = 0xFF00FF00 } }, source);
        RenderPipeline.Blit(source, copy);
        Frames(1);

        Assert.Equal(0xFF00FF00, NextFrame()[180 * 640 + 320]);
    }

    [Fact]
    public void AFarTextureShowsTheMeanOfItsPixels()
    {
        const int width = 70, height = 40;
        uint red = new Color(1, 0, 0).ToBytes(), blue = new Color(0, 0, 1).ToBytes();
        string file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");
        // The width is even, so the colours alternate in columns. Shrunk from 70 to 20, a single
        // sample would give pure red or pure blue, while the mean has about 127 of each.
        PngFile.Write(file, width, height, [.. Enumerable.Range(0, width * height).Select(i => i % 2 == 0 ? red : blue)]);
        UiRoot root = UiRoot.Create("UI Root", 5, 1);
        TextureWidget widget = new SceneObject("far") { Parent = root.Owner, Layer = 5, LocalPosition = default }.Add<TextureWidget>();
        (widget.Texture, widget.Width, widget.Height) = (new Texture(File.ReadAllBytes(file)), 20, 12);
        Frames(1);

        uint seen = NextFrame()[180 * 640 + 320];
        File.Delete(file);
        Assert.InRange(seen & 0xFF, 100u, 155u);
        Assert.InRange(seen >> 16 & 0xFF, 100u, 155u);
    }

    [Fact]
    public void EqualGlyphsLookEqualAtAnyPosition()
    {
        UiRoot root = UiRoot.Create("UI Root", 5, 1);
        for (int i = 0; i < 20; i++)
        {
            Label label = new SceneObject("label") { Layer = 5 }.Add<Label>();
            label.Owner.SetParent(root.Owner, keepWorldTransform: false);
            // The step of 1.37 puts each label at another fraction of a pixel, where an unaligned
            // glyph would be blurred to another width.
            label.Owner.LocalPosition = new(i * 1.37f, i * 30 - 290, 0);
            (label.Text, label.Overflow, label.FontSize) = (new string('l', 100), Overflow.Grow, 32);
        }
        Frames(4);

        uint[] pixels = NextFrame();
        var widths = new HashSet<int>();
        // Counts runs of lit pixels, each noted at the first dark pixel after it; Add runs before
        // the count goes back to 0. If all strokes look the same, only one width is left.
        for (int at = 0, lit = 0; at < pixels.Length; at++)
        {
            if ((pixels[at] & 255) > 0)
                lit++;
            else if (lit > 0)
                (_, lit) = (widths.Add(lit), 0);
        }
        Assert.Single(widths);
    }

    [Fact]
    public void AMeshMayHaveMorePartsThanTheStackHolds()
    {
        AddTiltedCube("vec4 fragment() { return vec4(1.0); }");
        Mesh cube = SceneObject.Find("cube")!.Get<MeshRenderer>()!.Mesh!;
        // Two indices draw nothing.
        cube.Parts = [.. Enumerable.Range(0, 1_000_000).Select(i => new MeshPart(new(i % 2 * 3, 2), cube.Bounds))];
        cube.Parts.Add(new(new(0, cube.Indices.Count), cube.Bounds));
        Assert.Equal(uint.MaxValue, NextFrame()[180 * 640 + 320]);
    }

    [Fact]
    public void AMeshThatLosesVerticesIsCheckedAgain()
    {
        AddTiltedCube("vec4 fragment() { return vec4(1.0); }");
        Mesh cube = SceneObject.Find("cube")!.Get<MeshRenderer>()!.Mesh!;
        // The mesh is drawn whole once, so a check made only at its first use would miss the loss.
        // MarkDirty then tells of the change, and two frames may log it only once.
        Frames(1);
        cube.Positions.RemoveRange(3, cube.Positions.Count - 3);
        cube.MarkDirty(MeshBuffers.Positions);
        Frames(2);
        Assert.Contains("but only 3 vertices", Assert.Single(log.Problems));
    }

    /// <summary>A listener may run scripts. What OpenGL draws with a mesh that is gone is out of bounds.</summary>
    [Fact]
    public void AListenerOfTheLogCannotDestroyAMeshWhileItIsDrawn()
    {
        AddTiltedCube("vec4 fragment() { return vec4(1.0); }");
        Mesh cube = SceneObject.Find("cube")!.Get<MeshRenderer>()!.Mesh!;
        // One normal too few makes the engine log a problem in the middle of drawing, which is
        // when the listener destroys the mesh.
        cube.Normals.RemoveAt(0);
        Action<LogLine> destroy = _ => cube.Destroy();
        Log.Written += destroy;
        Frames(2);
        // The event belongs to all tests, so the listener must go before an assertion can end this
        // one.
        Log.Written -= destroy;
        Assert.True(cube.IsDestroyed);
        Assert.Contains("they are left out", Assert.Single(log.Problems));
    }

    [Fact]
    public void OnlyRowsThatATextureHasAreUploaded()
    {
        var texture = new Texture(4, 4);
        // The texture has the rows 0 to 3: the first range starts before them, the second runs
        // past them, and the third lies wholly outside.
        foreach ((int first, int count) in new[] { (-1, 3), (2, 100), (7, 1) })
        {
            texture.MarkDirty(first, count);
            RenderPipeline.Blit(texture, new RenderTarget(8, 8));
            Frames(1);
        }
        Assert.Empty(log.Problems);
    }

    [Fact]
    public void ATextureThatIsTooLargeIsLoggedOnce()
    {
        var endless = new Texture(100_000, 1) { Name = "endless" };
        var target = new RenderTarget(8, 8);
        for (int i = 0; i < 3; i++)
        {
            // Marking it again makes every blit try the upload anew, yet the problem may be logged
            // only once.
            endless.MarkDirty();
            RenderPipeline.Blit(endless, target);
            Frames(1);
        }

        Assert.StartsWith("The texture endless (Texture) is too large: it has 100000 × 1 pixels", Assert.Single(log.Problems));
    }

    [Fact]
    public void UnreferencedResourcesAreFreed()
    {
        RenderTarget kept = new(8, 8);
        WeakReference[] forgotten = [.. Enumerable.Range(0, 50).Select(_ => Use(new RenderTarget(64, 64)))];
        // The blit gives the kept target a device resource, and its later use in this test keeps
        // it from being collected.
        RenderPipeline.Blit(kept, kept);
        Frames(1);
        // A finaliser leaves the GPU resources to the main thread; what it hands over dies with the next collection.
        for (int i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            Frames(1);
        }

        Assert.All(forgotten, static copy => Assert.False(copy.IsAlive));
        Assert.NotNull(kept.DeviceResource);
        kept.Destroy();
        Assert.Null(kept.DeviceResource);
        Assert.Empty(log.Problems);

        // Returns only a weak reference to the device resource. The target itself is out of reach
        // once this returns, so nothing here holds it when the collector runs.
        WeakReference Use(RenderTarget target)
        {
            RenderPipeline.Blit(target, target);
            Frames(1);
            return new(target.DeviceResource);
        }
    }

    /// <summary>Runs a frame, and reads what it shows.</summary>
    private uint[] NextFrame()
    {
        string path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");
        // This only asks for the picture; the frame after it writes the file, so the two calls
        // must stay in this order.
        device.SaveNextFrame(path);
        Frames(1);
        uint[] pixels = PngFile.Decode(File.ReadAllBytes(path), device.Width, device.Height)!;
        File.Delete(path);
        return pixels;
    }

    /// <summary>
    /// Counts this thread alone, so work on other threads does not disturb the measurement.
    /// </summary>
    private static long Allocated(Action action)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>
    /// Loses the focus only after the game has seen the press, and waits until the game gives the
    /// button up by itself. On return the user's button is still down, so a caller that wants a
    /// clean start has to release it.
    /// </summary>
    private static void HoldTheButtonWhileTheFocusGoes(WindowManager user)
    {
        Frames(5);
        user.MoveTo(100, 300);
        user.SetLeftButton(true);
        FramesUntil(static () => Game.Input.Held.Contains(Key.LeftButton));
        user.SetFocus(false);
        FramesUntil(static () => Game.Input.Released.Contains(Key.LeftButton));
        Assert.True(Game.Input.IsReleaseCancelled);
    }

    /// <summary>
    /// Gives up after 1000 frames and fails, so an event that never comes cannot hang the test run.
    /// </summary>
    private static void FramesUntil(Func<bool> isSo)
    {
        for (int frames = 0; frames < 1000 && !isSo(); frames++)
            Frames(1);
        Assert.True(isSo());
    }

    /// <summary>
    /// Each frame advances the game by a fixed thirtieth of a second, however long it really takes.
    /// </summary>
    private static void Frames(int count)
    {
        for (int i = 0; i < count; i++)
            Game.Frame(1 / 30f);
    }

    /// <summary>
    /// The cube covers the middle of the window, and its tilt of 10 degrees makes its edges cross
    /// pixels at a slant. Tests find the objects again as "camera" and "cube", and change the
    /// returned material, which the cube uses itself.
    /// </summary>
    private static Material AddTiltedCube(string fragmentCode)
    {
        new SceneObject("camera") { Position = new(0, 0, -5) }.Add<Camera>().Background = Color.Black;
        MeshRenderer cube = new SceneObject("cube") { Euler = new(0, 0, 10) }.Add<MeshRenderer>();
        cube.Mesh = Primitives.Cube();
        return cube.SharedMaterial = new(Shader.Read("name: Test\n[pass]\n" + fragmentCode));
    }

    private sealed class NeutralGrade : Component
    {
        private readonly Material material = new(Shader.Find("PostEffect")!);

        /// <summary>
        /// Having this step at all makes the camera's picture pass through another target before it
        /// reaches the window.
        /// </summary>
        protected override void OnPostProcess(RenderTarget source, RenderTarget target) => RenderPipeline.Blit(source, target, material);
    }
}
