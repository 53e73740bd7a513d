/*
 * Sets a basin on a paved lawn with trees behind it and places the loaded fountain effect in it.
 * The lawn and the pavement are on layer 1, which Shadows takes as the ground, while the rest
 * stays on layer 0 and casts.
 */
namespace Gallery.Demos;

/// <summary>Hundreds of drops that fall as water does, in a few draws.</summary>
public sealed class Fountain : Demo
{
    public override int FramesToScreenshot => 120;

    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(0, 1.15f, 0), 9, turn: 25, down: 22);
        Material paint = Paint("Lit", Color.White);
        Show("lawn", Props.Land(24, 60, 0.4f), new(0, -0.3f, 6), paint, layer: 1);
        Show("pavement", Props.Disc(4.2f, new(0.76f, 0.71f, 0.62f)), default, paint, layer: 1);
        Show("basin", Props.Basin(), default, paint);
        for (int i = 0; i < 10; i++)
        {
            // The arc runs from -51 to 102 degrees, so its middle lies close to the camera's turn
            // of 25. The distances vary from 7 to 11.
            float turn = (25 + i * 17 - 76) * Maths.DegreesToRadians;
            Show("tree", Props.Tree(), new Vector3(Maths.Sin(turn), 0, Maths.Cos(turn)) * (7 + i * 3 % 5), paint).Owner.LocalScale = Vector3.One * (1.3f + i % 3 * 0.3f);
        }
        Shadows.Add(casters: 0, ground: 1, reach: 8);
        Game.Content.Load<SceneObject>("effects/fountain")!.Instantiate().Position = new(0, 0.32f, 0);
    }
}
