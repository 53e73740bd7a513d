/*
 * Stands soldiers, a tower and a tree on uneven land and projects two things onto it: their
 * shadows and a colored line. Units and land have separate layers, which tell the projectors what
 * casts and what receives.
 */
namespace Gallery.Demos;

/// <summary>One projector throws shadows onto the ground, another paints a line.</summary>
public sealed class ProjectedShadows : Demo
{
    private const int Units = 3, Ground = 4;

    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(0, 0.3f, 0), 13, turn: -15, down: 32);
        Material paint = Paint("Lit", Color.White);
        Show("land", Props.Land(24, 40, 0.5f), default, paint).Owner.Layer = Ground;
        Mesh red = Soldier.Mesh(new(0.74f, 0.24f, 0.2f));
        for (int i = 0; i < 15; i++)
        {
            // Three rows of five: soldier 7 has column 2 and row 1, so it stands at x -1.8 and z
            // 0.
            Vector3 position = new(i % 5 * 0.9f - 3.6f, 0, i / 5 * 0.9f - 0.9f);
            // The factor 0.5 is the one given to the land's mesh; change both together, or feet
            // leave the ground.
            Soldier.Add(red, paint, position + new Vector3(0, Props.HeightAt(position.X, position.Z) * 0.5f, 0), i).Owner.Layer = Units;
        }
        Show("tower", Props.Tower(), new(2.6f, 0.1f, 0.6f), paint).Owner.Layer = Units;
        Show("tree", Props.Tree(), new(3.2f, 0.1f, -1.6f), paint).Owner.Layer = Units;
        Shadows.Add(Units, Ground, 9);
        DrawLine();
    }

    private static void DrawLine()
    {
        // Hangs 10 above the land and looks straight down. The mask ignores every layer but the
        // ground, so the line does not run over the soldiers.
        var lamp = new SceneObject("line") { Position = new(0.9f, 10, 0), Rotation = Quaternion.FromEuler(new(90, 0, 0)) };
        Projector projector = lamp.Add<Projector>();
        (projector.Orthographic, projector.OrthographicSize, projector.AspectRatio, projector.IgnoreLayers) = (true, 4, 0.08f, ~(1 << Ground));
        projector.Material = Paint("Projected/Colored", new(1, 0.62f, 0.2f, 0.85f));
        // Bright in the middle, soft towards both sides.
        var stripe = new Texture(32, 1);
        // Half a sine wave, taken at pixel centres: alpha is about 0.05 at the edges and nearly 1
        // in the middle.
        for (int x = 0; x < 32; x++)
            stripe.Pixels[x] = Color.White.WithAlpha(Maths.Sin((x + 0.5f) / 32 * MathF.PI)).ToBytes();
        projector.Material.MainTexture = stripe;
    }
}
