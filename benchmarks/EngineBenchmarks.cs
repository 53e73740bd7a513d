using Engine;

namespace Benchmarks;

/// <summary>
/// Frames of a scene with 5,000 objects, of which 1,000 do something each frame, and 500 widgets, of which 20 change; copies
/// of a template.
/// </summary>
public sealed class EngineBenchmarks : ISubject
{
    public string Name => "engine";

    public void Measure(Report report)
    {
        Game.Start(new HeadlessDevice(), new Folders("benchmarks"));
        SceneObject unit = MakeUnit();
        if (report.Wants("engine.copy"))
            report.Add("engine.copy", Benchmarks.Measure.LeastMicroseconds(() => unit.Instantiate().DestroyNow(), 2000), "us");
        for (int i = 1; i < 1000; i++)
            unit.Instantiate().Position = new(i, 0, 0);
        WidgetBenchmarks.AddScreen(labels: 250, changing: 20);
        if (report.Wants("engine.frame"))
            report.Add("engine.frame", Benchmarks.Measure.LeastMicroseconds(Frame, 2000) / 1000, "ms");
        if (report.Wants("engine.frame.alloc"))
            report.Add("engine.frame.alloc", Benchmarks.Measure.AllocatedBytes(Frame, 100), "B");
        Game.Stop();
    }

    private static void Frame() => Game.Frame(1 / 30f);

    /// <summary>An object that moves, with four below that have a shape.</summary>
    private static SceneObject MakeUnit()
    {
        var unit = new SceneObject("unit");
        unit.Add<Walker>().Target = unit;
        for (int i = 0; i < 4; i++)
            new SceneObject("part") { Parent = unit }.Add<BoxCollider>();
        return unit;
    }

    private sealed class Walker : Component
    {
        public SceneObject? Target;
        public float Speed = 1;

        protected override void OnUpdate() => Target!.Position += Target.Forward * (Speed * Clock.Delta);
    }
}
