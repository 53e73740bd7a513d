/*
 * Renders one scene with six cameras into textures and shows these on a wall of quads. AddView
 * makes a camera, its target and its quad, and the camera's ImagePass applies the given effect.
 * The wall stands 1000 units above the scene, where the seventh camera, screen, films it alone.
 */
namespace Gallery.Demos;

/// <summary>One scene through six cameras, each with another image effect, side by side.</summary>
public sealed class ImageEffects : Demo
{
    /// <summary>
    /// The layer of the quads. The six cameras leave it out and the last one sees nothing else, so
    /// no view can contain itself.
    /// </summary>
    private const int Wall = 7;

    protected override void OnCreate()
    {
        AddSun();
        Material paint = Paint("Lit", Color.White);
        Show("land", Props.Land(20, 30, 0.6f), default, paint);
        Show("tower", Props.Tower(), new(0, 0.2f, 0), paint);
        for (int i = 0; i < 9; i++)
            Show("tree", Props.Tree(), new(Maths.Cos(i * 0.7f) * (2 + i % 3), 0, Maths.Sin(i * 0.7f) * (2 + i % 3)), paint);

        AddView(0, null);
        AddView(1, static (source, target) => Effect(source, target, 0, ("_ColorBoost", new(1.1f, 1.1f, 1.5f, 0))));
        AddView(2, static (source, target) => Effect(source, target, 0, ("_ColorBoost", new(0.45f, 0.9f, 0.25f, 0))));
        // Blurs sideways into a borrowed target and then upwards into the final one, as two passes
        // cost less than one over a square. The borrowed target goes back once the second pass has
        // read it.
        AddView(3, static (source, target) =>
        {
            RenderTarget half = RenderPipeline.AcquireTarget(source.Width, source.Height);
            Effect(source, half, 2, ("_BlurOffsets", new(2.5f, 0, 0, 0)));
            Effect(half, target, 2, ("_BlurOffsets", new(0, 2.5f, 0, 0)));
            RenderPipeline.ReleaseTarget(half);
        });
        AddView(4, static (source, target) => RenderPipeline.Blit(source, target, new Material(Shader.Find("tarsk/ImageEffect/Gray")!)));
        AddView(5, static (source, target) => Effect(source, target, 8));

        Camera screen = new SceneObject("screen") { Position = new(0, 1000, 0) }.Add<Camera>();
        (screen.CullingMask, screen.FullResolution, screen.Depth) = (1 << Wall, true, 10);
        (screen.Orthographic, screen.OrthographicSize, screen.Background) = (true, 1, new(0.1f, 0.1f, 0.12f));
    }

    /// <summary>
    /// Without an effect, as for view 0, the scene is shown for comparison.
    /// </summary>
    private static void AddView(int index, Action<RenderTarget, RenderTarget>? effect)
    {
        Camera camera = LookAt(new(0, 0.8f, 0), 11, turn: 15, down: 20);
        camera.IsMain = index == 0;
        camera.CullingMask = ~(1 << Wall);
        camera.Background = new(0.62f, 0.77f, 0.9f);
        camera.Target = new RenderTarget(416, 340, 24, multisampling: true) { Name = $"view {index}" };
        camera.Add<ImagePass>().Effect = effect;

        Material shown = Paint("Unlit", Color.White);
        shown.MainTexture = camera.Target;
        // Three columns and two rows: index 4 gives column 0 and the lower row, so x = 0 and y =
        // 999.51. An orthographic size of 1 shows 2 units of height, which the two rows nearly
        // fill.
        SceneObject frame = Show("frame", Primitives.Quad(), new((index % 3 - 1) * 1.176f, 1000 + (index < 3 ? 0.49f : -0.49f), 5), shown).Owner;
        frame.Layer = Wall;
        // Nearly the proportions of the target, 416 by 340, so that the picture isn't stretched.
        frame.LocalScale = new(1.156f, 0.944f, 1);
    }

    /// <summary>
    /// The pass picks a step of the PostEffect shader, and values may be empty, as for view 5.
    /// </summary>
    private static void Effect(RenderTarget source, RenderTarget target, int pass, params ReadOnlySpan<(string Name, Vector4 Value)> values)
    {
        var material = new Material(Shader.Find("PostEffect")!);
        foreach ((string name, Vector4 value) in values)
            material.Uniforms.Set(name, value);
        RenderPipeline.Blit(source, target, material, pass);
    }
}
