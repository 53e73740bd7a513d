/*
 * Sets the shared gun parts on a drum ringed with sandbags. The muzzle hangs on the barrel and the
 * barrel on the turret, so aim and recoil carry the muzzle along.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using ContentTool.Tables;
using Engine;

namespace ContentTool.Troops;

/// <summary>A machine gun on a concrete drum.</summary>
public sealed class GunTurret(Livery livery) : Structure
{
    /// <summary>
    /// The top of the drum, 0.8 of stone and 0.2 of trim. Guns are modelled from zero and lifted by
    /// this.
    /// </summary>
    private const float Deck = 1;

    public override float Height => 2;
    public override Vector2 Footprint => new(3.5f, 3.5f);

    protected override Paint Accent => livery.Main;
    protected override Pose Firing => Pose.Rest.Move("barrel", 0, 0, -0.16f).Rotate("barrel", 0, 0, 60);

    public override Rig Build() => base.Build()
        .Bone(Turret, "body", new(0, Deck, 0), s => s.At(new(0, Deck, 0), 0, s => Guns.Housing(s, livery)))
        .Bone("barrel", Turret, new(0, Deck + Guns.Axis, 0.4f), static s => s.At(new(0, Deck, 0), 0, Guns.MachineGun))
        .Bone(Muzzle, "barrel", new(0, Deck + Guns.Axis, Guns.Length));

    public override void Describe(JsonObject unit) => unit["mUnitSfxTableId"] = SampleSounds.Turret;

    protected override void Body(Sculptor s)
    {
        s.Column(Paint.Stone, default, 1.05f, 0.8f, 8, 0.9f).Column(livery.Dark, new(0, 0.8f, 0), 0.96f, 0.2f, 8, 0.9f, Paint.DarkSteel);
        // Nine bags at 40 degrees close the circle.
        for (int i = 0; i < 9; i++)
            s.At(default, i * 40, s => s.At(new(0, 0, 1.15f), 0, s => Sandbags.Bag(s, i)));
    }
}
