/*
 * Measures a frame with 200 skinned soldiers, drawn to a device without a window. Two meshes, one
 * material and one clip are shared by all, while each soldier has its own 30 bones, renderer and
 * clip player. The clip finds bones by path, so the names and parents made in AddSoldier must
 * agree with PathOf.
 */
using Engine;

namespace Benchmarks;

/// <summary>Two armies of 100 soldiers with 30 bones each, which a clip moves in every frame.</summary>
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
        Clip march = MakeClip();
        // Twenty soldiers to a row, the two models in turn. Each starts 0.07 further into the clip
        // than the one before, so that they aren't all in the same pose.
        for (int i = 0; i < Soldiers; i++)
            AddSoldier(models[i % 2], paint, new(i % 20 - 10, i / 20 - 5, 0), march, i * 0.07f);

        int draws = 0;
        // Set after the scene is built; the measured frames then keep overwriting the count, which
        // is why it is reported after the time.
        device.OnDraw = frame => draws = frame.DrawCount;
        report.Add("engine.skin", Benchmarks.Measure.LeastMicroseconds(static () => Game.Frame(1 / 30f), 2000) / 1000, "ms");
        report.Add("engine.skin.draws", draws, "draws");
        Game.Stop();
    }

    /// <summary>
    /// Each call makes its own mesh, so the armies don't share one. Vertex i hangs fully on bone i
    /// % 30: vertex 31 follows bone 1.
    /// </summary>
    private static Mesh MakeModel()
    {
        Mesh mesh = Primitives.Cube();
        mesh.BindPoses.AddRange(Enumerable.Repeat(Matrix.Identity, Bones));
        mesh.Weights.AddRange(mesh.Positions.Select(static (_, i) => new BoneWeights(i % Bones, 1)));
        return mesh;
    }

    private static Clip MakeClip()
    {
        var maker = new ClipBuilder("march", 1);
        // Each bone swings from i to -i and back, so the last key equals the first and the clip
        // has no jump when repeated. Bone 0 gets keys but stays still.
        for (int i = 0; i < Bones; i++)
            maker.Rotate(PathOf(i), (0, new(i, 0, 0)), (0.5f, new(-i, 0, 0)), (1, new(i, 0, 0)));
        return maker.Build();
    }

    /// <summary>Limbs of five bones each.</summary>
    private static string PathOf(int bone) => bone % 5 == 0 ? $"bone{bone}" : $"{PathOf(bone - 1)}/bone{bone}";

    private static void AddSoldier(Mesh mesh, Material paint, Vector3 position, Clip march, float time)
    {
        var soldier = new SceneObject("soldier") { Position = position };
        SkinnedRenderer renderer = soldier.Add<SkinnedRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.LocalBounds) = (mesh, paint, mesh.Bounds);
        var bones = new SceneObject[Bones];
        for (int i = 0; i < Bones; i++)
        {
            bones[i] = new SceneObject($"bone{i}");
            // Every fifth bone starts a new limb at the soldier; the others hang on the bone
            // before, which the rising index has already made. Bone 7 thus lies at
            // "bone5/bone6/bone7", as PathOf gives it.
            bones[i].SetParent(i % 5 == 0 ? soldier : bones[i - 1], keepWorldTransform: false);
            bones[i].LocalPosition = new(0, 0.2f, 0);
        }
        renderer.Bones = bones;
        ClipPlayer player = soldier.Add<ClipPlayer>();
        player.Clips["march"] = march;
        player.Play("march");
        player.State("march")!.Time = time;
    }
}
