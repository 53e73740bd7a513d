using System.Text.Json.Nodes;
using ContentTool.Models;
using ContentTool.Tables;
using Engine;

namespace ContentTool.Troops;

/// <summary>
/// A building of a battle. When it is destroyed its "body" sinks and leaves "rubble". It faces its enemy, so the player sees
/// it from one of its sides.
/// </summary>
public abstract class Structure : Figure
{
    public override Motion[] Motions =>
    [
        Idle,
        Motion.Once("attack_loop", 0.22f, (0, Pose.Rest), (0.25f, Firing), (1, Pose.Rest)),
        // Held: a view asks for it again and again.
        Motion.Held("die", 1.3f,
            (0, Pose.Rest),
            (0.1f, Pose.Rest.Scale("body", 1.08f, 1.1f, 1.08f).Rotate("body", 2, 0, -3)),
            (0.3f, Pose.Rest.Move("body", 0, -0.15f * Height, 0).Rotate("body", -4, 3, 5).Scale("rubble", 0.8f, 0.3f, 0.8f)),
            (0.85f, Sunk.Show("body")),
            (1, Sunk.Hide("body"))),
    ];

    protected virtual Motion Idle => Motion.Cycle("idle", 1, Pose.Rest);

    protected virtual Pose Firing => Pose.Rest;

    protected virtual Paint Debris => Paint.Stone;

    /// <summary>Of a few pieces of its rubble.</summary>
    protected virtual Paint Accent => Paint.Iron;

    private Pose Sunk => Pose.Rest.Move("body", 0, -1.2f * Height, 0).Rotate("body", 10, 6, -8).Show("rubble");

    public override Rig Build() =>
        new Rig().Bone("foot", null, default).Bone("body", "foot", default, Body).Bone("rubble", "foot", default, Rubble, hidden: true);

    public override void Describe(JsonObject unit) => unit["mUnitSfxTableId"] = SampleSounds.Building;

    protected abstract void Body(Sculptor s);

    private void Rubble(Sculptor s)
    {
        var random = new Random(5);
        int pieces = 4 + (int)(Footprint.X * Footprint.Y / 3);
        float largest = Math.Min(1.3f, 0.3f + Height * 0.25f);
        for (int i = 0; i < pieces; i++)
        {
            var at = new Vector3(Spread(Footprint.X * 0.62f), -0.1f, Spread(Footprint.Y * 0.62f));
            Paint color = (i % 4 == 0 ? Accent : Debris) * (0.62f + random.NextSingle() * 0.3f);
            s.At(at, new Vector3(Spread(50), Spread(360), Spread(50)), largest * (0.55f + random.NextSingle() * 0.45f), s =>
                s.Box(color, default, new(1.2f, 0.7f, 0.9f), 0.12f));
        }

        float Spread(float width) => (random.NextSingle() - 0.5f) * width;
    }
}
