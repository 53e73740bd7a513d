/*
 * Sets up a scene without a window, in which a hundred houses each carry a smoke and a flame
 * emitter, and measures whole game frames of it. The emitters are filled by running frames first;
 * then time, allocation and the draw count are taken from the same running scene, and the game is
 * stopped.
 */
using Engine;

namespace Benchmarks;

/// <summary>A hundred burning houses: 10,000 particles in view, half of them flames and half smoke.</summary>
public sealed class ParticleBenchmarks : ISubject
{
    private const int Houses = 100, Each = 50;

    public string Name => "engine.particles";

    public void Measure(Report report)
    {
        // Overwritten on each drawn frame, so the report gets the count of the last one.
        int draws = 0;
        Game.Start(new HeadlessDevice { OnDraw = frame => draws = frame.DrawCount }, new Folders("benchmarks"));
        new SceneObject("camera") { Position = new(0, 0, -100) }.Add<Camera>();
        var flame = new Material(Shader.Find("Particles/Additive")!);
        var smoke = new Material(Shader.Find("Particles/Alpha")!);
        // Ten houses to a row, four units apart: house 37 stands at x = 7 * 4 - 20 = 8, y = 3 * 4
        // - 20 = -8.
        for (int i = 0; i < Houses; i++)
        {
            var house = new SceneObject("house") { Position = new(i % 10 * 4 - 20, i / 10 * 4 - 20, 0) };
            Burn(house.Add<ParticleEmitter>(), smoke, 1);
            Burn(house.Add<ParticleEmitter>(), flame, 2);
        }
        // Two seconds of play. At 60 particles a second an emitter needs at least 25 frames to
        // reach its cap of 50, so measuring at once would time a half-empty scene.
        for (int i = 0; i < 60; i++)
            Frame();
        report.Add("engine.particles", Benchmarks.Measure.LeastMicroseconds(Frame, 500) / 1000, "ms");
        report.Add("engine.particles.alloc", Benchmarks.Measure.AllocatedBytes(Frame, 100), "B");
        report.Add("engine.particles.draws", draws, "draws");
        Game.Stop();
    }

    private static void Burn(ParticleEmitter source, Material material, int order)
    {
        (source.SharedMaterial, source.SortingOrder) = (material, order);
        (source.MaxParticles, source.Rate, source.SpinSpread, source.Drag) = (Each, Each * 1.2f, 40, 1);
        source.SizeOverLife = Curve.Smooth(repeats: false, new(0, 0.5f), new(0.5f, 1), new(1, 2));
        source.ColorsOverLife = [Color.Clear, Color.White, Color.Clear];
    }

    private static void Frame() => Game.Frame(1 / 30f);
}
