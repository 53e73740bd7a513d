/*
 * Checks scenery behaviour on content loaded from the folder beside the test binaries. Most tests
 * use Bring to place a copy of a template in the scene, run frames if something has to move, and
 * then read the resulting clip, material or ground height. The light test builds its object by
 * hand instead.
 */
namespace Client.Tests;

public class SceneryTests : ClientTest
{
    public SceneryTests() => Game.Start(Device, Game.Folders with { Content = Path.Combine(AppContext.BaseDirectory, "content") });

    [Fact]
    public void AnAnimalAlwaysPlaysOneOfItsClipsAndInTimeAllOfThem()
    {
        // A fixed seed makes the order of the clips repeatable.
        GameRandom.Seed(1);
        QorAnimRandomPlayer cow = Bring("obj/models/cow").Get<QorAnimRandomPlayer>()!;
        List<string> played = [];
        for (int i = 0; i < 1800; i++)
        {
            Frames();
            // Only a change of clip is recorded, so one clip played twice in a row counts once.
            if (played.LastOrDefault() != cow.CurAnimName)
                played.Add(cow.CurAnimName);
        }
        Assert.Equal(cow.Anims, played.Distinct().Order());
        Assert.InRange(played.Count, 6, 43);
    }

    [Fact]
    public void AClipMakesALampGlowAndNoOtherLamp()
    {
        Renderer lamp = Bring("level/signal").FindChild("lamp")!.Get<Renderer>()!;
        Frames(12);
        Assert.Equal(1, lamp.SharedMaterial!.Uniforms.GetFloat("_Glow"), 0.001f);
        // The loaded asset must stay at 0: the clip may change only the lamp's own material, or
        // other lamps would glow too.
        Assert.Equal(0, Game.Content.Load<Material>("level/lamp")!.Uniforms.GetFloat("_Glow"));
    }

    [Fact]
    public void ALightGrowsAndFadesAsItRisesAndIsRebuiltOnlyThen()
    {
        MeshRenderer patch = new SceneObject("light").Add<MeshRenderer>();
        PostEffectMaskLight light = patch.Add<PostEffectMaskLight>();
        (light.LightDir, light.LightRange, light.LightForce) = (new(1, 4, 1), 16, 2);
        Frames();
        Mesh mesh = patch.Mesh!;
        Assert.Equal((new Vector3(2, 0, 2), 1.5f), (mesh.Positions[1], mesh.Colors[1].A));
        Assert.Equal([0, 1, 0, -1], mesh.Tangents.Select(static tangent => (int)MathF.Round(tangent.W)));
        // Clearing the flags by hand shows whether the next frame, with unchanged light values,
        // writes the mesh again.
        mesh.DirtyBuffers = MeshBuffers.None;
        Frames();
        Assert.Equal(MeshBuffers.None, mesh.DirtyBuffers);
    }

    [Theory]
    [InlineData("lv01_scene", 20, 0)]
    [InlineData("lv01_scene", 10, 0.05f)]
    [InlineData("lv02_scene", 13, 0)]
    [InlineData("lv02_scene", 31, 0.05f)]
    public void OnlyTheLaneIsLowEnoughToDeployOn(string scene, float z, float height)
    {
        Bring("level/ch01/scene/" + scene);
        // The ray falls from height 20 and meets only the ground layer, so the hit's Y is the
        // ground height at that z.
        RayHit? hit = Game.Physics.Raycast(new(new(10, 20, z), -Vector3.Up), layers: Layers.Mask("ground"));
        Assert.Equal(height, hit!.Value.Point.Y, 0.001f);
    }

    private static SceneObject Bring(string template) => Game.Content.Load<SceneObject>(template)!.Instantiate();
}
