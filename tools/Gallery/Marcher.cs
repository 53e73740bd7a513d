/*
 * Animates a skinned soldier without clips. Add builds the object and hands the marcher's bones to
 * the renderer, so the marcher has to come first. OnCreate places four bones at the joints from
 * Props, and OnUpdate moves them by one sine wave.
 */
namespace Gallery;

/// <summary>A soldier whose bones are moved by code: he marches on the spot.</summary>
public sealed class Marcher : Component
{
    public float Phase;

    private readonly SceneObject[] bones = new SceneObject[4];

    public static SkinnedRenderer Add(Mesh mesh, Material material, Vector3 position, float phase)
    {
        var soldier = new SceneObject("soldier") { Position = position };
        Marcher marcher = soldier.Add<Marcher>();
        marcher.Phase = phase;
        SkinnedRenderer renderer = soldier.Add<SkinnedRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.Bones) = (mesh, material, marcher.bones);
        renderer.LocalBounds = new(new(0, 0.8f, 0), new(0.8f, 0.9f, 0.8f));
        return renderer;
    }

    protected override void OnCreate()
    {
        for (int i = 0; i < bones.Length; i++)
        {
            bones[i] = new SceneObject("bone");
            // The bones hang side by side from the owner, so lifting bone 0 doesn't move the
            // others.
            bones[i].SetParent(Owner, keepWorldPlace: false);
            bones[i].LocalPosition = Props.SoldierJoints[i];
        }
    }

    protected override void OnUpdate()
    {
        float step = Maths.Sin(Clock.Seconds * 7 + Phase);
        // The square peaks twice in a cycle of about 0.9 s: bone 0 is 0.03 up whenever bones 1 and
        // 2 are furthest apart.
        bones[0].LocalPosition = Props.SoldierJoints[0] + new Vector3(0, 0.03f * step * step, 0);
        bones[1].LocalEuler = new(step * 38, 0, 0);
        bones[2].LocalEuler = new(-step * 38, 0, 0);
        bones[3].LocalEuler = new(step * 14 + 6, 0, 0);
    }
}
