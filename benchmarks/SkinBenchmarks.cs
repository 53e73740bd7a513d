using Engine;

namespace Benchmarks;

/// <summary>Two armies of 100 soldiers with 30 bones each, which all move in every frame.</summary>
public sealed class SkinBenchmarks : ISubject
{
    private const int Soldiers = 200, Bones = 30;

    public string Name => "engine.skin";

    public void Measure(Report report)
    {
        var device = new HeadlessDevice();
        Game.Start(device, new Folders("benchmarks") { Content = Path.Combine(AppContext.BaseDirectory, "content") });
        new SceneObject("camera") { Position = new(0, 0, -100) }.Add<Camera>();
        var paint = new Material(Shader.Find("Lit")!);
        Mesh[] models = [MakeModel(), MakeModel()];
        for (int i = 0; i < Soldiers; i++)
            AddSoldier(models[i % 2], paint, new(i % 20 - 10, i / 20 - 5, 0));

        int draws = 0;
        device.OnDraw = frame => draws = frame.DrawCount;
        report.Add("engine.skin", Benchmarks.Measure.LeastMicroseconds(static () => Game.Frame(1 / 30f), 300) / 1000, "ms");
        report.Add("engine.skin.draws", draws, "draws");
        Game.Stop();
    }

    private static Mesh MakeModel()
    {
        Mesh mesh = Shapes.Box();
        mesh.BindPoses.AddRange(Enumerable.Repeat(Matrix.Identity, Bones));
        mesh.Weights.AddRange(mesh.Positions.Select(static (_, i) => new BoneWeights(i % Bones, 1)));
        return mesh;
    }

    private static void AddSoldier(Mesh mesh, Material paint, Vector3 position)
    {
        var soldier = new SceneObject("soldier") { Position = position };
        SkinnedRenderer renderer = soldier.Add<SkinnedRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.LocalBounds) = (mesh, paint, mesh.Bounds);
        var bones = new SceneObject[Bones];
        for (int i = 0; i < Bones; i++)
        {
            // Limbs of five bones each.
            bones[i] = new SceneObject("bone");
            bones[i].SetParent(i % 5 == 0 ? soldier : bones[i - 1], keepWorldPlace: false);
            bones[i].LocalPosition = new(0, 0.2f, 0);
        }
        renderer.Bones = bones;
        soldier.Add<Mover>().Bones = bones;
    }

    /// <summary>In the place of a clip.</summary>
    private sealed class Mover : Component
    {
        public SceneObject[] Bones = [];

        protected override void OnUpdate()
        {
            var turn = new Quaternion(Clock.Seconds % 0.1f, 0, 0, 1);
            foreach (SceneObject bone in Bones)
                bone.SetLocalPlace(new(0, 0.2f, 0), turn, Vector3.One);
        }
    }
}
