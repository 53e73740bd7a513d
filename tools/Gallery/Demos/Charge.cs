namespace Gallery.Demos;

/// <summary>
/// Soldiers march up, lower their spears and charge: their steps and arms cross-fade from one clip to the next.
/// </summary>
public sealed class Charge : Demo
{
    public override int FramesToScreenshot => 154;

    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(1.7f, 0.4f, -0.5f), 12, turn: -26, down: 20).Background = new(0.7f, 0.8f, 0.9f);
        Material paint = Paint("Lit", Color.White);
        Show("land", Props.Land(36, 80, 0.4f), new(0, -0.22f, 14), paint, layer: 1);
        Shadows.Add(casters: 0, ground: 1, reach: 13);
        Mesh red = Soldier.Mesh(new(0.74f, 0.24f, 0.2f)), blue = Soldier.Mesh(new(0.23f, 0.38f, 0.68f));
        for (int i = 0; i < Charger.Rows * 4; i++)
            Soldier.Add(red, paint, new(0, 0, i % 4 * 0.85f - 2), i * 0.37f % 1).Add<Charger>().Row = i / 4;
        for (int i = 0; i < 4; i++)
        {
            ClipPlayer guard = Soldier.Add(blue, paint, new(6.6f, 0, i * 1.2f - 2.6f), 0);
            guard.Owner.Euler = new(0, -90 + i * 7, 0);
            guard.State("idle")!.NormalizedTime = i * 0.3f;
            guard.Play("idle");
        }
        for (int i = 0; i < 8; i++)
            Show("tree", Props.Tree(), new(i * 3.7f - 13, 0, 7 + i * 5 % 7), paint).Owner.LocalScale = Vector3.One * (1.6f + i % 3 * 0.4f);
    }

    /// <summary>Every row goes the same way, some time after the one before it, and restarts at its end.</summary>
    private sealed class Charger : Component
    {
        public const int Rows = 11;
        private const float MarchTime = 6.4f, ChargeTime = 2.2f, Slow = 1.15f, Fast = 3.7f;

        public int Row;

        private bool charges;
        private float elapsed;

        protected override void OnStart() => Owner.Euler = new(0, 90, 0);

        protected override void OnUpdate()
        {
            // Its own time, so that the screenshot doesn't depend on the demos shown before.
            elapsed += Clock.Delta;
            float time = (elapsed + Row * (MarchTime + ChargeTime) / Rows) % (MarchTime + ChargeTime);
            float charging = MathF.Max(0, time - MarchTime);
            // Within about a third of a second he reaches his full speed.
            float gained = (Fast - Slow) * (charging - (1 - MathF.Exp(-3 * charging)) / 3);
            Owner.Position = new(time * Slow + gained - 8.6f, 0, Owner.Position.Z);
            if (charges == charging > 0)
                return;
            charges = !charges;
            ClipPlayer player = Get<ClipPlayer>()!;
            player.CrossFade(charges ? "run" : "march", 0.5f);
            player.Blend("lowered", charges ? 1 : 0, 0.4f);
        }
    }
}
