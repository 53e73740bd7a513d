/*
 * Models a tank of two weights and two sizes and animates its driving and its wreck. Build hangs
 * the hull, turret, gun and axles on named bones, and the poses move those bones by the same
 * names. Shapes and pivots are both written in the coordinates of the whole tank at full size, so
 * a part that moves needs its pivot moved too. Size then scales the rig, and the height and
 * footprint with it.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using ContentTool.Tables;
using Engine;

namespace ContentTool.Troops;

/// <param name="isHeavy">With skirts, a square turret and a thicker gun.</param>
/// <param name="isSmall">For army battles, whose grid gives a tank less room than its usual length.</param>
public sealed class Tank(Livery livery, bool isHeavy, bool isSmall = false) : Machine
{
    /// <summary>
    /// Build names the bones axle0 to axle3 by this count and Rolling turns the same names, so both
    /// have to use it.
    /// </summary>
    private const int Axles = 4;

    public override string Family => isSmall ? "small_tank" : base.Family;
    public override float Height => 1.9f * Size;
    public override Vector2 Footprint => new Vector2(2.9f, 3.9f) * Size;

    protected override float Sway => 4.5f;

    /// <summary>
    /// Five keys at 0, 0.25, 0.5, 0.75 and 1: the last has the wheels at 360 and the body as at
    /// step 0, so the loop closes without a jump.
    /// </summary>
    protected override Motion Running =>
        new("run", 0.8f, ClipWrap.Loop, [.. Enumerable.Range(0, 5).Select(step => (step / 4f, Rolling(step)))]);

    /// <summary>
    /// The mount is thrown up by 2, falls to -0.1, bounces to 0.15 and rests at -0.15. The last
    /// three keys share Wrecked, so between them nothing but the mount moves.
    /// </summary>
    protected override (float At, Pose Pose)[] Destruction =>
    [
        (0, Pose.Rest),
        (0.3f, Pose.Rest.Move("body", 0, 0.5f, 0).Rotate("body", -9, 4, 10).Move("mount", 0.4f, 2, -0.3f).Rotate("mount", -50, 60, 20)),
        (0.66f, Wrecked.Move("mount", 0.9f, -0.1f, -0.6f)),
        (0.8f, Wrecked.Move("mount", 1, 0.15f, -0.65f)),
        (1, Wrecked),
    ];

    private float Size => isSmall ? 0.72f : 1;

    private static Pose Wrecked => Pose.Rest.Move("body", 0, -0.12f, 0).Rotate("body", 3, 9, -5).Show("scorch")
        .Move("mount", 1.1f, -0.15f, -0.7f).Rotate("mount", 8, 130, 28).Rotate("barrel", 22);

    /// <summary>
    /// The mount has no shape of its own. It lets the wreck throw off turret, gun and muzzle as
    /// one, without touching the turret's own bone.
    /// </summary>
    public override Rig Build()
    {
        Rig rig = new Rig(size: Size)
            .Bone("body", null, default, Hull)
            .Bone("scorch", "body", new(0, 0.9f, 0), static s => s.Column(Paint.Iron * 0.6f, new(0, 0.9f, -0.1f), 0.75f, 0.12f, 7, 0.6f),
                hidden: true)
            .Bone("mount", "body", new(0, 0.95f, -0.1f))
            .Bone(Turret, "mount", new(0, 0.95f, -0.1f), Cupola)
            .Bone("barrel", Turret, new(0, 1.28f, 0.5f), Gun)
            .Bone(Muzzle, "barrel", new(0, 1.28f, 2.2f));
        for (int i = 0; i < Axles; i++)
        {
            // Declared inside the loop so that each axle's lambda captures its own middle. The
            // four stand at -0.96, -0.32, 0.32 and 0.96 along the hull.
            var middle = new Vector3(0, 0.29f, -0.96f + i * 0.64f);
            rig.Bone($"axle{i}", "body", middle,
                s => s.Tube(Paint.DarkSteel, middle - Vector3.Right, middle + Vector3.Right, 0.25f, 6, Paint.Steel));
        }
        return rig;
    }

    public override void Describe(JsonObject unit)
    {
        base.Describe(unit);
        unit["mUnitSfxTableId"] = SampleSounds.Tank;
        unit["RifleFireName"] = "MuzzleCannon";
        unit["Step"] = 2;
    }

    /// <summary>
    /// Starts from the rocking body and adds a quarter turn per step to each axle in turn. Odd
    /// steps rock by 0.05 and lift by 0.025, even ones rock by -0.25.
    /// </summary>
    private Pose Rolling(int step) => Enumerable.Range(0, Axles).Aggregate(
        Rocking(step % 2 * 0.3f - 0.25f).Move("body", 0, step % 2 * 0.025f, 0), (pose, axle) => pose.Rotate($"axle{axle}", step * 90));

    private void Hull(Sculptor s)
    {
        // Outlines are drawn from the side, with the front at the right.
        s.At(default, -90, s =>
        {
            s.Extrude(livery.Main * 0.72f, livery.Main * 0.65f, default, 1.3f, new(-1.25f, 0.25f), new(-1.35f, 0.8f), new(-1.15f, 0.97f),
                new(0.75f, 0.97f), new(1.45f, 0.6f), new(1.2f, 0.25f));
            foreach (float side in (ReadOnlySpan<float>)[-0.75f, 0.75f])
            {
                s.Extrude(Paint.Iron, Paint.Iron, new(0, 0, side), 0.44f, new(-1.1f, 0), new(-1.45f, 0.35f), new(-1.3f, 0.62f),
                    new(1.3f, 0.62f), new(1.5f, 0.38f), new(1.1f, 0));
                // The skirt's top stays at 0.76, so a heavy tank's hangs 0.34 down over the track
                // and a light one's 0.18.
                float low = isHeavy ? 0.42f : 0.58f;
                s.Extrude(livery.Dark, livery.Dark * 0.9f, new(0, 0, side * 1.04f), 0.52f, new(-1.4f, low), new(-1.25f, 0.76f),
                    new(1.15f, 0.76f), new(1.42f, low));
                s.Box(Paint.LitGlass, new(1.1f, 0.76f, side), new(0.12f, 0.12f, 0.18f))
                    .Box(Paint.Earth, new(-0.8f, 0.76f, side * 1.1f), new(0.6f, 0.17f, 0.3f));
            }
        });
        for (int i = 0; i < 3; i++)
            s.Box(Paint.Iron, new(-0.36f + i * 0.36f, 0.97f, -0.98f), new(0.24f, 0.03f, 0.3f));
        s.Tube(Paint.DarkSteel, new(-0.5f, 0.8f, -1.45f), new(0.5f, 0.8f, -1.45f), 0.17f, 6);
        // Lies 0.015 above the hull's deck and sloping front; in the same plane the two would
        // flicker.
        s.Face(livery.Trim, new(-0.12f, 0.985f, 0.75f), new(-0.12f, 0.62f, 1.44f), new(0.12f, 0.62f, 1.44f), new(0.12f, 0.985f, 0.75f));
    }

    private void Cupola(Sculptor s)
    {
        // The same point as the pivot of the mount and the turret in Build, so the turret turns
        // about its own middle.
        var foot = new Vector3(0, 0.95f, -0.1f);
        s.Column(Paint.Iron, foot, 0.55f, 0.1f, 8);
        if (isHeavy)
            s.Block(livery.Main * 0.95f, new(0, 1.04f, -0.2f), new(1.4f, 0.52f, 1.55f), 0.15f);
        else
            s.Lathe(livery.Main * 0.92f, foot, 8, new(0, 0.08f), new(0.66f, 0.08f), new(0.74f, 0.24f), new(0.52f, 0.6f), new(0, 0.62f));
        s.Column(livery.Dark, new(0.16f, 1.55f, -0.22f), 0.24f, 0.12f, 8, null, livery.Trim)
            .Beam(Paint.Iron, new(-0.4f, 1.4f, -0.5f), new(-0.44f, 2.25f, -0.68f), 0.04f);
    }

    /// <summary>
    /// Both weights have a gun of the same length, ending at 2.15, so one muzzle bone at 2.2 serves
    /// them.
    /// </summary>
    private void Gun(Sculptor s) => s
        .Block(livery.Dark * 1.2f, new(0, 1.1f, 0.56f), new(0.46f, 0.36f, 0.36f))
        .Tube(Paint.DarkSteel, new(0, 1.28f, 0.5f), new(0, 1.28f, 1.9f), isHeavy ? 0.125f : 0.1f, 6)
        .Tube(livery.Trim, new(0, 1.28f, 1.85f), new(0, 1.28f, 2.15f), isHeavy ? 0.18f : 0.145f, 6, Paint.Ink);
}
