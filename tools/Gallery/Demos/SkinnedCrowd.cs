/*
 * Places two armies of a hundred soldiers, turned towards each other. All share one material and
 * each army one mesh, which is what lets an army be a single draw.
 */
namespace Gallery.Demos;

/// <summary>Two armies of soldiers with bones of their own: each army is one draw.</summary>
public sealed class SkinnedCrowd : Demo
{
    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(-0.6f, 0, 0.2f), 19, turn: 24, down: 27).Background = new(0.7f, 0.8f, 0.9f);
        Show("ground", Primitives.Plane(), default, Paint("Lit", new(0.52f, 0.58f, 0.36f)), layer: 1).Owner.LocalScale = new(60, 1, 60);
        Shadows.Add(casters: 0, ground: 1, reach: 12);
        Material paint = Paint("Lit", Color.White);
        Mesh red = Soldier.Mesh(new(0.74f, 0.24f, 0.2f)), blue = Soldier.Mesh(new(0.23f, 0.38f, 0.68f));
        for (int i = 0; i < 200; i++)
        {
            bool left = i < 100;
            // Ten rows of ten: soldier 123 is on the right in row 2 and column 3, so at x 3.04 and
            // z -1.15.
            int row = i % 100 / 10, column = i % 10;
            SceneObject soldier = Soldier.Add(left ? red : blue, paint, new((left ? -1.6f : 1.6f) * (1 + row * 0.45f), 0, column * 0.75f - 3.4f), i * 0.7f).Owner;
            soldier.Euler = new(0, left ? 90 : -90, 0);
        }
    }
}
