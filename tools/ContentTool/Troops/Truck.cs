/*
 * Models a truck with either a tank or a covered bed, and animates its idling and driving. The
 * body and the axles hang separately from the frame, so the body can shake and sway while the
 * wheels stay on the road.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>Traffic on the roads beside a battle; it never fights.</summary>
public sealed class Truck(Livery livery, bool isTanker) : Figure
{
    /// <summary>
    /// Positions along the truck, front axle first. Build makes a bone for each entry and Rolling
    /// turns as many, so an axle can be added here alone.
    /// </summary>
    private static readonly float[] axles = [1.2f, -0.5f, -1.25f];

    public override float Height => 1.8f;
    public override Vector2 Footprint => new(2.2f, 4.6f);

    public override Motion[] Motions =>
    [
        Motion.Cycle("idle", 0.25f, Pose.Rest, Pose.Rest.Move("body", 0, 0.012f, 0)),
        new("run", 0.6f, ClipWrap.Loop, [.. Enumerable.Range(0, 5).Select(static step => (step / 4f, Rolling(step)))]),
    ];

    public override Rig Build()
    {
        Rig rig = new Rig().Bone("frame", null, default).Bone("body", "frame", new(0, 0.5f, 0), Body);
        foreach ((int i, float z) in axles.Index())
        {
            // The wheels' radius equals their height of 0.34, so they just touch the ground. The
            // beam sticks out 0.02 on each side, and its edges make the turning visible.
            rig.Bone($"axle{i}", "frame", new(0, 0.34f, z), s => s
                .Tube(Paint.Iron, new(-0.72f, 0.34f, z), new(0.72f, 0.34f, z), 0.34f, 8)
                .Beam(Paint.Steel, new(-0.74f, 0.34f, z), new(0.74f, 0.34f, z), 0.2f));
        }
        return rig;
    }

    /// <summary>
    /// The body tips to -0.6 on even steps and 0.6 on odd ones; step 4 has the wheels at 360, which
    /// matches step 0.
    /// </summary>
    private static Pose Rolling(int step) => Enumerable.Range(0, axles.Length).Aggregate(
        Pose.Rest.Rotate("body", step % 2 * 1.2f - 0.6f), (pose, axle) => pose.Rotate($"axle{axle}", step * 90));

    private void Body(Sculptor s)
    {
        s.Box(livery.Dark, new(0, 0.5f, 0), new(1.36f, 0.24f, 3.6f)).Box(livery.Main, new(0, 0.74f, 1.4f), new(1.05f, 0.42f, 0.8f), 0.06f)
            .Box(livery.Main, new(0, 0.74f, 0.65f), new(1.3f, 0.45f, 0.85f))
            .Box(Paint.Glass, new(0, 1.19f, 0.65f), new(1.26f, 0.42f, 0.82f), 0.08f, livery.Main)
            .Row(Paint.LitGlass, new(0.55f, 0.74f, 1.78f), new(-0.55f, 0.74f, 1.78f), 2, new(0.2f, 0.18f), 0.1f);
        if (isTanker)
        {
            s.Tube(Paint.Steel, new(0, 1.25f, -1.8f), new(0, 1.25f, 0.1f), 0.6f, 8).Column(Paint.Orange, new(0, 1.8f, -0.8f), 0.2f, 0.14f, 6);
            return;
        }
        // The cover's outline is a cross-section, seen along the truck, and is drawn out over 1.9
        // of its length.
        s.Box(livery.Main, new(0, 0.74f, -0.85f), new(1.42f, 0.36f, 1.95f)).Extrude(
            livery.Trim, livery.Trim * 0.8f, new(0, 1.1f, -0.85f), 1.9f,
            new(-0.69f, 0), new(-0.69f, 0.5f), new(-0.42f, 0.76f), new(0.42f, 0.76f), new(0.69f, 0.5f), new(0.69f, 0));
    }
}
