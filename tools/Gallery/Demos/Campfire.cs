/*
 * Builds a still camp of stones, logs and trees under a weak sun, then adds the loaded campfire
 * effect. LightGround adds the glow on the ground with a projector, not with a lamp. Nothing here
 * runs per frame.
 */
namespace Gallery.Demos;

/// <summary>A fire in the evening, made of particles: flames and embers glow, smoke covers what is behind it.</summary>
public sealed class Campfire : Demo
{
    public override int FramesToScreenshot => 150;

    protected override void OnCreate()
    {
        AddSun(0.3f);
        RenderSettings.AmbientLight = new(0.3f, 0.33f, 0.46f);
        LookAt(new(0, 1.35f, 0), 7.5f, turn: 20, down: 16).Background = new(0.2f, 0.25f, 0.38f);
        Material paint = Paint("Lit", Color.White);
        Show("land", Props.Land(24, 40, 0.4f), new(0, -0.16f, 0), paint);
        // Steps of 0.7 radians bring nine stones almost exactly once round the circle, as 9 * 0.7
        // = 6.3.
        for (int i = 0; i < 9; i++)
        {
            var around = new Vector3(Maths.Cos(i * 0.7f), 0, Maths.Sin(i * 0.7f));
            Show("stone", Props.Rock(), around * 0.75f, paint).Owner.LocalScale = Vector3.One * 0.5f;
        }
        for (int i = 0; i < 5; i++)
        {
            MeshRenderer log = Show("log", Props.Log(), new(0, 0.1f, 0), paint);
            // Turning each by 72 degrees spaces the five logs evenly, and the tilt of 62 leans
            // them.
            log.Owner.Euler = new(62, i * 72, 0);
        }
        for (int i = 0; i < 12; i++)
        {
            // The trees fill an arc from -46 to 86 degrees. Their distance varies without chance:
            // for i = 3 it is 7 + 15 % 7 = 8.
            float turn = (i * 12 - 46) * Maths.DegreesToRadians;
            Vector3 position = new Vector3(Maths.Sin(turn), 0, Maths.Cos(turn)) * (7 + i * 5 % 7);
            Show("tree", Props.Tree(), position, paint).Owner.LocalScale = Vector3.One * (1.3f + i % 3 * 0.3f);
        }
        Game.Content.Load<SceneObject>("effects/campfire")!.Instantiate();
        LightGround();
    }

    /// <summary>A projector from above paints the fire's light.</summary>
    private static void LightGround()
    {
        // The turn by 90 degrees about X points the projector straight down. From a height of 3,
        // its range of 6 reaches well past the ground.
        var lamp = new SceneObject("firelight") { Position = new(0, 3, 0), Rotation = Quaternion.FromEuler(new(90, 0, 0)) };
        Projector projector = lamp.Add<Projector>();
        (projector.Orthographic, projector.OrthographicSize, projector.Far) = (true, 4.5f, 6);
        projector.Material = Paint("Projected/Colored", new(1, 0.55f, 0.2f, 0.55f));
        projector.Material.MainTexture = Game.Content.Load<Texture>("effects/glow");
    }
}
