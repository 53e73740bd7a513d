/*
 * Places five copies of one explosion on a field and plays them in turn for as long as the demo
 * runs. OnCreate keeps their emitters in an array, and OnUpdate starts the next one whenever the
 * time in next has come, so that neighbours show different stages.
 */
namespace Gallery.Demos;

/// <summary>Shells hit a field one after another, so that every moment of an explosion is in view.</summary>
public sealed class Explosions : Demo
{
    /// <summary>
    /// Seconds until the same explosion plays again; with five of them one starts every 0.48
    /// seconds.
    /// </summary>
    private const float Round = 2.4f;

    private readonly ParticleEmitter[] explosions = new ParticleEmitter[5];
    private float next;
    private int count;

    public override int FramesToScreenshot => 200;

    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(0, 1.2f, 1), 19.5f, turn: 0, down: 27);
        Material paint = Paint("Lit", Color.White);
        Show("land", Props.Land(30, 70, 0.5f), new(0, -0.25f, 10), paint);
        for (int i = 0; i < 9; i++)
            Show("tree", Props.Tree(), new(i * 4.1f - 16, 0, 8 + i * 5 % 7), paint).Owner.LocalScale = Vector3.One * (1.7f + i % 3 * 0.4f);
        SceneObject explosion = Game.Content.Load<SceneObject>("effects/explosion")!;
        for (int i = 0; i < explosions.Length; i++)
        {
            SceneObject hit = explosion.Instantiate();
            // Every second one stands 3 units further back.
            hit.Position = new(i * 4.2f - 8.4f, 0, i % 2 * 3);
            explosions[i] = hit.Get<ParticleEmitter>()!;
        }
    }

    protected override void OnUpdate()
    {
        if (Clock.Seconds < next)
            return;
        // Counted from now, not from the time that was due, so a slow frame delays the later hits
        // instead of bunching them.
        next = Clock.Seconds + Round / explosions.Length;
        explosions[count++ % explosions.Length].Play();
    }
}
