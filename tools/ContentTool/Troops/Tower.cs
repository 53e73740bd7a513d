/*
 * Models a gun tower whose base is timber or masonry and whose gun is a machine gun or a cannon,
 * both chosen by hasCannon. Either base ends at the height of Deck, where the mount, turret and
 * barrel are placed, so the rest of the rig needs no second version. The gun's shapes and measures
 * come from Guns.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using ContentTool.Tables;
using Engine;

namespace ContentTool.Troops;

/// <summary>What defends a city in a battle of armies: a machine gun on a wooden watchtower, or a cannon on a stone one.</summary>
public sealed class Tower(Livery livery, bool hasCannon) : Machine
{
    /// <summary>
    /// Both bases must add up to this: the stone one ends at 2.5 + 0.4, the wooden one at 2.35 +
    /// 0.55. Otherwise the gun would float or sink in.
    /// </summary>
    private const float Deck = 2.9f;

    public override float Height => 4;
    public override Vector2 Footprint => new(3.6f, 3.6f);

    protected override (float At, Pose Pose)[] Destruction =>
    [
        (0, Pose.Rest),
        (0.3f, Pose.Rest.Rotate("body", -4, 0, 4).Move("mount", 0.4f, 1.4f, -0.3f).Rotate("mount", -40, 50, 20)),
        (1, Pose.Rest.Rotate("body", -14, 0, 12).Move("body", 0, -1.5f, 0).Move("mount", 1.5f, -1.2f, -0.9f).Rotate("mount", 10, 120, 40)),
    ];

    public override Rig Build() => new Rig()
        .Bone("body", null, default, hasCannon ? Masonry : Timber)
        .Bone("mount", "body", new(0, Deck, 0))
        .Bone(Turret, "mount", new(0, Deck, 0), s => s.At(new(0, Deck, 0), 0, s => Guns.Housing(s, livery)))
        .Bone("barrel", Turret, new(0, Deck + Guns.Axis, 0.4f), s => s.At(new(0, Deck, 0), 0, hasCannon ? Guns.Cannon : Guns.MachineGun))
        .Bone(Muzzle, "barrel", new(0, Deck + Guns.Axis, Guns.Length));

    public override void Describe(JsonObject unit)
    {
        // Goes first, so that the values set below win where both write the same key.
        base.Describe(unit);
        unit["mUnitSfxTableId"] = hasCannon ? SampleSounds.Cannon : SampleSounds.Turret;
        if (hasCannon)
            unit["RifleFireName"] = "MuzzleCannon";
    }

    private void Masonry(Sculptor s) => s
        .Column(Paint.DarkStone, default, 1.4f, 0.5f, 8, 1.25f).Column(Paint.Stone, new(0, 0.5f, 0), 1.15f, 1.7f, 8, 1)
        .Column(livery.Main, new(0, 2.2f, 0), 1.02f, 0.3f, 8, 1.3f).Column(Paint.Stone * 1.06f, new(0, 2.5f, 0), 1.3f, 0.4f, 8);

    private void Timber(Sculptor s)
    {
        // Each quarter turn draws one corner leg and the crossed braces of one side, so four
        // passes close the frame.
        for (int turn = 0; turn < 360; turn += 90)
        {
            s.At(default, turn, static s => s
                .Box(Paint.DarkStone, new(1, 0, 1), new(0.5f, 0.3f, 0.5f))
                .Beam(Paint.Wood, new(1, 0, 1), new(0.75f, 2.4f, 0.75f), 0.22f)
                .Beam(Paint.DarkWood, new(0.97f, 0.4f, 0.97f), new(-0.78f, 2.1f, 0.78f), 0.13f)
                .Beam(Paint.DarkWood, new(-0.97f, 0.4f, 0.97f), new(0.78f, 2.1f, 0.78f), 0.13f));
        }
        s.Block(livery.Main, new(0, 2.35f, 0), new(2, 0.55f, 2), -0.1f, Paint.Wood);
    }
}
