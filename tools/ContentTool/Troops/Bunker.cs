/*
 * Models a side's base in its livery's colours and adds its clips. Build takes the inherited rig
 * and hangs a hidden gold roof, a radar and a two-part flag on its body; the poses in Waving and
 * Gilded move these bones by name, so the names must agree. Body draws what stands still, the
 * flag's mast included. The bones' pivots and the shapes share flagAt and radarAt, so that parts
 * turn about their mounts.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>A side's base, six wide and three deep: a command post between two blockhouses, under its flag and radar.</summary>
public sealed class Bunker(Livery livery) : Structure
{
    /// <summary>
    /// Measured from the figure's origin, not from the parent bone. The radar stands just below the
    /// top of the main roof, at 2.75 + 0.9 = 3.65.
    /// </summary>
    private static readonly Vector3 flagAt = new(0.9f, 4.6f, -0.9f), radarAt = new(0, 3.6f, 0);

    public override float Height => 4;
    public override Vector2 Footprint => new(7.8f, 4.8f);

    /// <summary>"changecolour" is for a guide that points it out.</summary>
    public override Motion[] Motions =>
        [.. base.Motions, Motion.Cycle("changecolour", 0.9f, Pose.Rest, Gilded.Scale("body", 1.03f, 1.06f, 1.03f), Gilded, Gilded)];

    /// <summary>
    /// Nine keys make eight steps, and the last key has to match the first for the loop to close:
    /// the radar has then turned 8 * 45 = 360 degrees, and step 8 is even like step 0, so the flag
    /// is back on its side.
    /// </summary>
    protected override Motion Idle =>
        new("idle", 4, ClipWrap.Loop, [.. Enumerable.Range(0, 9).Select(static step => (step / 8f, Waving(step)))]);

    protected override Paint Accent => Roof;

    private static Pose Gilded => Pose.Rest.Show("gilding");

    private Paint Roof => (livery.Main * 0.85f) with { Surface = Surface.Tiles };

    public override Rig Build() => base.Build()
        .Bone("gilding", "body", new(0, 1.2f, 0), Gilding, hidden: true)
        .Bone("radar", "body", radarAt, static s => s.At(radarAt, 0, Radar))
        .Bone("flag", "body", flagAt, s => s.Block(livery.Main, flagAt + new Vector3(0, 0, -0.4f), new(0.05f, 0.85f, 0.8f))
            .Block(livery.Trim, flagAt + new Vector3(0, 0.26f, -0.45f), new(0.08f, 0.33f, 0.33f)))
        .Bone("tip", "flag", flagAt + new Vector3(0, 0, -0.8f),
            s => s.Block(livery.Main, flagAt + new Vector3(0, 0, -1.1f), new(0.05f, 0.85f, 0.62f)));

    public override void Describe(JsonObject unit)
    {
        base.Describe(unit);
        unit["Eff_DeadEffectName"] = "BaseBoom";
    }

    protected override void Body(Sculptor s)
    {
        // Each part starts where the one below it ends, at 0.35, 1.95, 2.15 and 2.75, so a change
        // to one height has to be carried up, and on to Gilding and radarAt.
        s.Box(Paint.DarkStone, default, new(6.3f, 0.35f, 3.4f), 0.1f)
            .Box(Paint.Plaster, new(0, 0.35f, 0), new(2.8f, 1.6f, 2.9f)).Box(Paint.Stone, new(0, 1.95f, 0), new(3.05f, 0.2f, 3.15f))
            .Box(Paint.Glass, new(0, 2.15f, 0), new(2.1f, 0.6f, 2.2f), -0.1f).Hip(Roof, new(0, 2.75f, 0), new(2.6f, 0.9f, 2.7f), 0.5f);
        s.Row(Paint.DarkSteel, new(1.4f, 0.35f, 1.45f), new(-1.4f, 0.35f, 1.45f), 1, new(1.4f, 1.2f), 0)
            .Row(livery.Trim, new(1.4f, 0.35f, 1.45f), new(-1.4f, 0.35f, 1.45f), 1, new(1.8f, 0.16f), 1.25f)
            .Row(Paint.Glass, new(-1.4f, 0.35f, -1.45f), new(1.4f, 0.35f, -1.45f), 3, new(0.5f, 0.5f), 0.7f)
            .Beam(Paint.Steel, new(flagAt.X, 2.9f, flagAt.Z), flagAt + new Vector3(0, 0.95f, 0), 0.08f);
        s.At(new(2.2f, 0.35f, 0), -90, Blockhouse).At(new(-2.2f, 0.35f, 0), 90, Blockhouse);
        // The bags land at x -2.6, -1.85, 1.85 and 2.6, which leaves a gap in front of the door.
        for (int i = 0; i < 4; i++)
            s.At(new((i < 2 ? -2.6f : 0.35f) + i * 0.75f, 0, 1.95f), 0, s => Sandbags.Bag(s, i));
    }

    private static Pose Waving(int step)
    {
        // Even steps give -1, odd ones 1. The tip hangs on the flag and turns against it, at step
        // 1 to 13 - 30 = -17 degrees, which bends the cloth.
        int side = step % 2 * 2 - 1;
        return Pose.Rest.Rotate("radar", 0, step * 45).Rotate("flag", 0, side * 13).Rotate("tip", 0, side * -30);
    }

    /// <summary>Golden roofs, just over the real ones.</summary>
    private static void Gilding(Sculptor s) => s
        .Hip(Paint.Gold, new(0, 2.8f, 0), new(2.8f, 0.97f, 2.9f), 0.5f)
        .At(new(2.2f, 1.55f, 0), 90, GoldenRoof).At(new(-2.2f, 1.55f, 0), 90, GoldenRoof);

    private static void GoldenRoof(Sculptor s) => s.Hip(Paint.Gold, default, new(3.15f, 0.72f, 2.15f), 1.4f);

    private static void Radar(Sculptor s) => s
        .Column(Paint.DarkSteel, new(0, -0.1f, 0), 0.14f, 0.5f, 5)
        .At(new(0, 0.5f, 0), new Vector3(55, 0, 0), 1, static s => s
            .Lathe(Paint.White, default, 8, new(0, -0.05f), new(0.6f, 0.22f), new(0, 0.06f))
            .Beam(Paint.Iron, default, new(0, 0.55f, 0), 0.06f));

    /// <summary>With its outer wall towards -z.</summary>
    private void Blockhouse(Sculptor s)
    {
        Vector3 left = new(-1.3f, 0, -0.8f), right = new(1.3f, 0, -0.8f);
        s.Box(Paint.Stone, default, new(2.6f, 1.15f, 1.6f)).Hip(Roof, new(0, 1.15f, 0), new(2.95f, 0.65f, 1.95f), 1.4f)
            .Row(Paint.Ink, left, right, 3, new(0.55f, 0.22f), 0.65f).Row(livery.Dark, left, right, 1, new(2.6f, 0.16f), 0.2f)
            .Column(Paint.Steel, new(-0.6f, 1.45f, -0.3f), 0.17f, 0.55f, 6, null, Paint.Iron);
    }
}
