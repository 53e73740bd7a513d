/*
 * Measures in three stages on a headless device: the draws of one frame with 300 labelled sprites,
 * the time to hide and show that screen, and the time of a frame with 300 signs in the world. The
 * device's callback leaves each frame's draw count in a local, so a frame must run before it is
 * reported. AddScreen is public and can also make labels whose text changes in each frame, through
 * Counter.
 */
using Engine;

namespace Benchmarks;

/// <summary>Texts over sprites: how often the device draws for them, and what opening a full screen costs.</summary>
public sealed class WidgetBenchmarks : ISubject
{
    private const int Layer = 5;

    public string Name => "engine.widgets";

    public void Measure(Report report)
    {
        int draws = 0;
        Game.Start(new HeadlessDevice { OnDraw = frame => draws = frame.DrawCount }, new Folders("benchmarks"));
        SceneObject screen = AddScreen(labels: 300, changing: 0);
        Game.Frame(1 / 30f);
        report.Add("engine.widgets.draws", draws, "draws");
        // Microseconds divided by 1000 give milliseconds. The figure covers both frames of Reopen,
        // the hidden one as well as the shown one.
        report.Add("engine.widgets.open", Benchmarks.Measure.LeastMicroseconds(() => Reopen(screen), 300) / 1000, "ms");
        // The screen must go first, or its 300 labels would count in the time of the signs.
        screen.DestroyNow();
        AddSigns(300);
        report.Add("engine.widgets.signs", Benchmarks.Measure.LeastMicroseconds(static () => Game.Frame(1 / 30f), 1000) / 1000, "ms");
        Game.Stop();
    }

    /// <summary>Names over world objects that stand still, each with a panel of its own.</summary>
    private static void AddSigns(int count)
    {
        var camera = new SceneObject("eye") { Position = new(0, 0, -30) }.Add<Camera>();
        camera.IsMain = true;
        for (int i = 0; i < count; i++)
        {
            // Rows of 20: for 300 signs, x runs from -10 to 9 and y from -7 to 7. Sign 45 stands
            // at (-5, -5).
            var sign = new SceneObject("sign") { Position = new(i % 20 - 10, i / 20 - 7, 0), LocalScale = new(0.01f, 0.01f, 0.01f) };
            sign.Add<Panel>();
            Label label = new SceneObject("label").Add<Label>();
            label.Owner.SetParent(sign, keepWorldTransform: false);
            label.Text = $"city {i}";
        }
    }

    /// <summary>A screen of labels, each over a sprite of one atlas. Some get another number in each frame.</summary>
    public static SceneObject AddScreen(int labels, int changing)
    {
        UiRoot root = UiRoot.Create("UI Root", Layer, 1);
        var atlas = new Atlas { Texture = new Texture(64, 64), Sprites = { ["frame"] = new() { Area = new(0, 0, 32, 32), Border = new(8, 8, 8, 8) } } };
        for (int i = 0; i < labels; i++)
        {
            var sceneObject = new SceneObject($"cell {i}") { Layer = Layer };
            sceneObject.SetParent(root.Owner, keepWorldTransform: false);
            // Cells are 60 by 40 apart, 20 in a row, so sprites of 56 by 36 don't overlap. Cell 21
            // lies at (-520, -260).
            sceneObject.LocalPosition = new(i % 20 * 60 - 580, i / 20 * 40 - 300, 0);
            Sprite sprite = sceneObject.Add<Sprite>();
            (sprite.Atlas, sprite.SpriteName, sprite.Kind, sprite.Width, sprite.Height) = (atlas, "frame", SpriteKind.NineSlice, 56, 36);
            Label label = new SceneObject("label") { Layer = Layer }.Add<Label>();
            label.Owner.SetParent(sceneObject, keepWorldTransform: false);
            (label.Text, label.Depth, label.Width, label.Height) = ($"unit {i}", 1, 56, 36);
            if (i < changing)
                label.Add<Counter>();
        }
        return root.Owner;
    }

    private static void Reopen(SceneObject screen)
    {
        // The frame between the two changes lets the engine see the screen hidden; without it
        // nothing would be reopened.
        screen.Active = false;
        Game.Frame(1 / 30f);
        screen.Active = true;
        Game.Frame(1 / 30f);
    }

    private sealed class Counter : Component
    {
        // Texts are made before: what counts is what showing them costs.
        private static readonly string[] texts = [.. Enumerable.Range(0, 1000).Select(static number => number.ToString())];
        private int count;

        /// <summary>
        /// The count rises first, so the first text is "1"; after "999" comes "0".
        /// </summary>
        protected override void OnUpdate() => Get<Label>()!.Text = texts[++count % texts.Length];
    }
}
