using Engine;

namespace Benchmarks;

/// <summary>Frames of a scene with 5,000 objects, of which 1,000 do something each frame; copies of a template.</summary>
public sealed class EngineBenchmarks : ISubject
{
    public string Name => "engine";

    public void Measure(Report report)
    {
        Game.Start(new HeadlessDevice(), new Folders("benchmarks") { Content = Path.Combine(AppContext.BaseDirectory, "none") });
        SceneObject unit = MakeUnit();
        if (report.Wants("engine.copy"))
            report.Add("engine.copy", Benchmarks.Measure.LeastMicroseconds(() => unit.Instantiate().DestroyNow(), 2000), "us");
        for (int i = 1; i < 1000; i++)
            unit.Instantiate().Position = new(i, 0, 0);
        if (report.Wants("engine.frame"))
            report.Add("engine.frame", Benchmarks.Measure.LeastMicroseconds(Frame, 300) / 1000, "ms");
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
