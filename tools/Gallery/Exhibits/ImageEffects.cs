/*
 * Hangs the pictures of six cameras on one wall. AddView gives each camera its own picture as
 * target and an ImagePass with the function for its effect, and puts a quad with that picture near
 * y = 1000. The screen camera there draws only layer 7, which the six views leave out. Effect runs
 * one pass of a shader from one picture to another.
 */
namespace Gallery.Exhibits;

/// <summary>One place seen by six cameras, each with another image effect, side by side.</summary>
public sealed class ImageEffects : Exhibit
{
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
        AddView(3, static (source, target) =>
        {
            // Blurs along one axis into a borrowed picture, then along the other into the target.
            // Despite its name, half is as large as the source; it is given back only after the
            // second pass has read it.
            Picture half = Drawing.Borrow(source.Width, source.Height);
            Effect(source, half, 2, ("_BlurOffsets", new(2.5f, 0, 0, 0)));
            Effect(half, target, 2, ("_BlurOffsets", new(0, 2.5f, 0, 0)));
            Drawing.GiveBack(half);
        });
        AddView(4, static (source, target) => Drawing.Copy(source, target, new Material(Shader.Find("tarsk/ImageEffect/Gray")!)));
        AddView(5, static (source, target) => Effect(source, target, 8));

        Camera screen = new SceneObject("screen") { Position = new(0, 1000, 0) }.Add<Camera>();
        (screen.Layers, screen.AtWindowSize, screen.Depth) = (1 << Wall, true, 10);
        (screen.Flat, screen.FlatSize, screen.Background) = (true, 1, new(0.1f, 0.1f, 0.12f));
    }

    private static void AddView(int index, Action<Picture, Picture>? effect)
    {
        Camera camera = LookAt(new(0, 0.8f, 0), 11, turn: 15, down: 20);
        camera.IsMain = index == 0;
        camera.Layers = ~(1 << Wall);
        camera.Background = new(0.62f, 0.77f, 0.9f);
        camera.Target = new Picture(416, 340, 24, softEdges: true) { Name = $"view {index}" };
        camera.Add<ImagePass>().Effect = effect;

        Material shown = Paint("Unlit", Color.White);
        shown.MainTexture = camera.Target;
        // Three columns, with views 0 to 2 in the upper row. The scale of 1.156 by 0.944 has the
        // ratio of the 416 by 340 picture, about 1.22, so nothing looks stretched.
        SceneObject frame = Show("frame", Shapes.Wall(), new((index % 3 - 1) * 1.176f, 1000 + (index < 3 ? 0.49f : -0.49f), 5), shown).Owner;
        frame.Layer = Wall;
        frame.LocalScale = new(1.156f, 0.944f, 1);
    }

    private static void Effect(Picture source, Picture target, int pass, params ReadOnlySpan<(string Name, Vector4 Value)> values)
    {
        // A new material for each call, so that no value set for one effect can remain in the
        // next.
        var material = new Material(Shader.Find("PostEffect")!);
        foreach ((string name, Vector4 value) in values)
            material.Values.Set(name, value);
        Drawing.Copy(source, target, material, pass);
    }
}
