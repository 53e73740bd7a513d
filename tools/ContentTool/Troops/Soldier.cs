/*
 * Models a foot soldier from a kit and a livery. The kit picks the pack, the headgear, the weapon,
 * the muzzle's place, the sounds and the effects, while the skeleton and the clips are the same
 * for all kits, so a bone renamed here has to be renamed in SoldierMotions too. Build passes one
 * drawing method to each bone, and the shapes are given in the figure's coordinates before
 * scaling, not relative to the bone.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using ContentTool.Tables;
using Engine;

namespace ContentTool.Troops;

/// <summary>A foot soldier, modelled as he aims. Helmet and weapon are too large on purpose: from above they are all there is.</summary>
public sealed class Soldier(Kit kit, Livery livery) : Figure
{
    /// <summary>The rules let soldiers stand so close that larger ones would melt into each other.</summary>
    private const float Size = 0.86f;

    private static readonly Paint skin = new Color(0.98f, 0.78f, 0.6f);

    /// <summary>
    /// The shapes are drawn for a height of 1.75. The rig scales them itself, but this number is
    /// read from outside and has to be scaled here, to about 1.5.
    /// </summary>
    public override float Height => 1.75f * Size;
    public override Vector2 Footprint => new(1.05f, 1.05f);
    public override Motion[] Motions => SoldierMotions.All;

    /// <summary>
    /// Serves both as the pivot of the muzzle bone and, for kits other than the launcher, as the
    /// end of the weapon, so the two cannot drift apart. It is in unscaled coordinates.
    /// </summary>
    private Vector3 MuzzlePoint => kit switch
    {
        Kit.Launcher => new(0.36f, 1.3f, 1),
        Kit.Sniper => new(0.12f, 1.08f, 1.5f),
        Kit.Medic or Kit.Engineer or Kit.Paratrooper => new(0.12f, 1.08f, 0.88f),
        _ => new(0.12f, 1.08f, 1.12f),
    };

    public override Rig Build()
    {
        // "arms" has no shape: it is a pivot that turns both arms and the weapon at once. The
        // weapon hangs on the right arm alone, so a pose that moves that arm by itself takes the
        // weapon out of the left hand.
        Rig rig = new Rig(size: Size)
            .Bone("hips", null, new(0, 0.68f, 0), s => s.Box(Paint.DarkWood.Color, new(0, 0.62f, 0), new(0.48f, 0.14f, 0.32f)))
            .Bone("chest", "hips", new(0, 0.74f, 0), Chest)
            .Bone("head", "chest", new(0, 1.22f, 0), Head)
            .Bone("arms", "chest", new(0, 1.12f, 0))
            .Bone("arm_l", "arms", new(-0.3f, 1.13f, 0), s => Arm(s, new(-0.31f, 1.18f, 0), new(-0.26f, 0.96f, 0.28f), new(0.08f, 1, 0.56f)))
            .Bone("arm_r", "arms", new(0.3f, 1.13f, 0), s => Arm(s, new(0.31f, 1.18f, 0), new(0.4f, 0.9f, 0.06f), new(0.16f, 0.98f, 0.34f)))
            .Bone("weapon", "arm_r", new(0.12f, 1.02f, 0.3f), Weapon)
            .Bone(Muzzle, "weapon", MuzzlePoint);
        // Bone changes the rig itself, so its result can be ignored here. The hips must already be
        // there as the parent. Thigh and shin overlap, from 0.32 to 0.38, around the knee at 0.36.
        foreach ((string side, float x) in (ReadOnlySpan<(string, float)>)[("l", -0.14f), ("r", 0.14f)])
        {
            rig.Bone("leg_" + side, "hips", new(x, 0.66f, 0),
                s => s.Box(livery.Main * 0.72f, new(x, 0.32f, 0), new(0.19f, 0.36f, 0.21f), -0.02f));
            rig.Bone("shin_" + side, "leg_" + side, new(x, 0.36f, 0), s => s
                .Box(livery.Main * 0.62f, new(x, 0.12f, 0), new(0.17f, 0.26f, 0.19f))
                .Block(Paint.Iron, new(x, 0, 0.05f), new(0.2f, 0.16f, 0.34f), 0.015f));
        }
        return rig;
    }

    public override void Describe(JsonObject unit)
    {
        // Kits without sounds of their own, such as the sniper and the engineer, use the
        // rifleman's.
        unit["mUnitSfxTableId"] = kit switch
        {
            Kit.Launcher => SampleSounds.Launcher,
            Kit.Medic => SampleSounds.Medic,
            Kit.Flamethrower => SampleSounds.Flamer,
            _ => SampleSounds.Rifleman,
        };
        unit["Step"] = 3;
        // Taken from the motions, so that the flash and the landing keep time with the clips when
        // those change.
        unit["ShowRifleFireTime"] = SoldierMotions.Shot;
        unit["mBornStartTime"] = SoldierMotions.Drop;
        unit["WaitDeadAnimTime"] = 1.5f;
        unit["DeadFadeTime"] = 0.6f;
        unit["DeadFlyInfo"] = new JsonObject
        {
            ["Enable"] = true,
            ["FirstStageAnimSpeed"] = 1,
            ["SecondStageNormalTime"] = 0.65f,
            ["SecondStageAnimSpeed"] = 1,
            ["ThirdStageAnimSpeed"] = 1,
            ["MinFlySpeed"] = 1.6f,
            ["MaxFlySpeed"] = 2.2f,
        };
        unit["LandingInfo"] = new JsonObject { ["landingDis"] = -4, ["landingHeight"] = 4.5f, ["landingTime"] = 2.2f, ["TouchLandTime"] = 0.6f };
        // Replaces the flash that the template has set for every figure before it calls this
        // method.
        unit["RifleFireName"] = kit switch { Kit.Launcher => "MuzzleRocket", Kit.Medic or Kit.Flamethrower => "", _ => "MuzzleFlash" };
        unit["Eff_DeadEffectName"] = "DeadDust";
        if (kit == Kit.Flamethrower)
            unit["Eff_FlamethrowerName"] = "Flamethrower";
    }

    private void Chest(Sculptor s)
    {
        // A dark vest sets each helmet off from the next man's.
        s.Block(livery.Dark * 0.75f, new(0, 0.75f, 0), new(0.45f, 0.48f, 0.3f), -0.04f);
        // The pack sits behind the vest, at negative z. The rifleman has no case of his own and
        // gets the default, a pack with a bedroll, as does the engineer.
        switch (kit)
        {
            case Kit.Launcher:
                s.Block(Paint.DarkOlive, new(-0.04f, 0.78f, -0.28f), new(0.36f, 0.42f, 0.2f))
                    .Column(Paint.Gold, new(-0.12f, 1.2f, -0.29f), 0.09f, 0.36f, 4, 0);
                break;
            case Kit.Medic:
                // One cross lies on top of the pack and one on its back. Each is 0.01 outside the
                // surface, at 1.25 over 1.24 and at -0.49 behind -0.48, as it would flicker if it
                // lay in the same plane.
                s.Block(Paint.White, new(0, 0.72f, -0.33f), new(0.5f, 0.52f, 0.3f))
                    .At(new(0, 1.25f, -0.34f), default, 0.55f, Cross).At(new(0, 0.98f, -0.49f), new Vector3(-90, 0, 0), 1, Cross);
                break;
            case Kit.Flamethrower:
                foreach (float x in (ReadOnlySpan<float>)[-0.15f, 0.15f])
                    s.Lathe(Paint.Orange, new(x, 0.66f, -0.33f), 6, new(0.16f, 0), new(0.16f, 0.66f), new(0, 0.8f));
                break;
            case Kit.Sniper:
                s.Block(Paint.DarkOlive, new(0, 0.45f, -0.22f), new(0.66f, 0.8f, 0.16f), 0.05f);
                break;
            case Kit.Paratrooper:
                s.Block(Paint.PlasterShade, new(0, 0.7f, -0.32f), new(0.5f, 0.56f, 0.3f), 0.04f);
                break;
            default:
                s.Block(Paint.Earth, new(0, 0.8f, -0.27f), new(0.38f, 0.32f, 0.2f))
                    .Beam(Paint.PlasterShade, new(-0.25f, 1.17f, -0.28f), new(0.25f, 1.17f, -0.28f), 0.15f);
                break;
        }
    }

    private void Head(Sculptor s)
    {
        // The mask takes the place of the skin and turns the eyes into lit glass; the head's shape
        // stays the same.
        bool isMasked = kit == Kit.Flamethrower;
        s.Box(isMasked ? Paint.Iron : skin, new(0, 1.2f, 0.03f), new(0.33f, 0.28f, 0.32f))
            .Row(isMasked ? Paint.LitGlass : Paint.Ink, new(0.15f, 1.2f, 0.17f), new(-0.15f, 1.2f, 0.17f), 2, new(0.06f, 0.07f), 0.12f);
        Paint helmet = kit switch { Kit.Medic => Paint.White, Kit.Engineer => Paint.Gold, Kit.Sniper => livery.Dark * 1.2f, _ => livery.Light };
        // The brim ends at radius 0.26 and height 0.07, where the dome starts, so the two join
        // without a gap. Both are tilted back by 9 degrees.
        s.At(new(0, 1.43f, 0), new Vector3(-9, 0, 0), 1, s => s
            .Lathe(kit is Kit.Medic or Kit.Engineer or Kit.Sniper ? livery.Main : livery.Dark * 0.7f, default, 8, new(0.31f, 0), new(0.26f, 0.07f))
            .Lathe(helmet, default, 8, new(0.26f, 0.07f), new(0.2f, 0.23f), new(0, 0.3f)));
        // Tilted like the helmet and placed just over its top, which is at about 1.43 + 0.3. Move
        // the helmet and this has to follow.
        if (kit == Kit.Medic)
            s.At(new(0, 1.735f, -0.04f), new Vector3(-9, 0, 0), 0.8f, Cross);
    }

    private void Arm(Sculptor s, Vector3 shoulder, Vector3 elbow, Vector3 hand)
    {
        // The sleeve covers 62 percent of the way from elbow to hand, and bare skin the rest.
        Vector3 wrist = Vector3.Lerp(elbow, hand, 0.62f);
        s.Beam(livery.Main * 0.9f, shoulder, elbow, 0.17f).Beam(livery.Main * 0.8f, elbow, wrist, 0.15f).Beam(skin, wrist, hand, 0.13f);
    }

    private void Weapon(Sculptor s)
    {
        var grip = new Vector3(0.12f, 1.06f, 0.1f);
        switch (kit)
        {
            case Kit.Launcher:
                // The profile is drawn upwards and laid forward by the turn of 90 degrees, so its
                // heights become z: the rocket's tip is at -0.62 + 1.7 = 1.08, a little past the
                // muzzle at 1. Each section starts with the radius and height at which the last
                // one ended.
                s.At(new(0.36f, 1.3f, -0.62f), new Vector3(90, 0, 0), 1, static s => s
                    .Lathe(Paint.Iron, default, 6, new(0, 0), new(0.17f, 0), new(0.11f, 0.2f))
                    .Lathe(Paint.DarkOlive, default, 6, new(0.11f, 0.2f), new(0.11f, 1.2f))
                    .Lathe(Paint.Gold, default, 6, new(0.11f, 1.2f), new(0.18f, 1.36f), new(0, 1.7f)));
                break;
            case Kit.Medic:
                s.Beam(Paint.White, grip + new Vector3(0, 0, 0.15f), new(0.12f, 1.08f, 0.66f), 0.15f)
                    .Beam(Paint.Green * 1.3f, new(0.12f, 1.08f, 0.66f), MuzzlePoint, 0.09f);
                break;
            case Kit.Flamethrower:
                s.Beam(Paint.Steel, grip, new(0.12f, 1.08f, 0.9f), 0.1f).Beam(Paint.Iron, new(0.12f, 1.08f, 0.84f), MuzzlePoint, 0.18f);
                break;
            case Kit.Engineer:
                s.Beam(Paint.Wood.Color, grip, MuzzlePoint, 0.08f).Block(Paint.Steel, new(0.12f, 0.9f, 0.85f), new(0.15f, 0.36f, 0.15f));
                break;
            default:
                // Shared by the rifle, the sniper and the paratrooper, whose barrels differ only
                // through MuzzlePoint: from z 0.4 they reach 1.12, 1.5 and 0.88.
                s.Beam(Paint.DarkWood.Color, grip, new(0.12f, 1.07f, 0.66f), 0.13f)
                    .Beam(Paint.Iron, new(0.12f, 1.09f, 0.4f), MuzzlePoint, 0.085f)
                    .Box(Paint.Iron, new(0.12f, 0.86f, 0.46f), new(0.07f, 0.18f, 0.11f));
                break;
        }
    }

    private static void Cross(Sculptor s)
    {
        // Runs twice, at 0 and at 90 degrees, and lays one bar of 0.12 by 0.38 across the other.
        // The cross lies flat, so callers turn it to stand it up.
        for (int turn = 0; turn <= 90; turn += 90)
        {
            s.At(default, turn, static s =>
                s.Face(Paint.Green, new(-0.06f, 0, -0.19f), new(-0.06f, 0, 0.19f), new(0.06f, 0, 0.19f), new(0.06f, 0, -0.19f)));
        }
    }
}
