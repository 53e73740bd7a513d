/*
 * Builds four creatures and a treasure chest from simple solids. What stays rigid goes into the
 * model's body, and claws, heads, arms, legs, turrets and the lid are added as moving parts, whose
 * shapes are measured from their pivot. Creatures are modelled looking along +z, away from the
 * camera, and a heading turns them on the map, except for the beast, which has none. The beast is
 * also the one with a walk, and so gets clips for walking and standing besides the idle one.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>Pictures 300 to 304: what can be hunted, in colours that the land doesn't have.</summary>
public static class Monsters
{
    /// <summary>Turned to the camera, but not so far that the flank is lost.</summary>
    private const float ThreeQuarters = 185;

    private static readonly Paint eye = new Color(1, 0.93f, 0.3f), bone = Paint.Plaster;

    public static MapModel[] All => [Scorpion(), Golem(), Beast(), WarMachine(), Treasure()];

    private static MapModel Scorpion()
    {
        // The darker tone is derived from the shell, so a change of the one colour carries over to
        // legs and claws.
        Paint shell = new Color(0.86f, 0.3f, 0.16f), dark = shell * 0.62f;
        var model = new MapModel("scorpion", 1.1f) { IsCreature = true, Heading = ThreeQuarters, BodyIdle = Swing.Sway(new(0, 5, 0), 1) };
        Sculptor s = model.Body.Ball(shell, new(0, 1.4f, 1.2f), 1.5f, 0.95f);
        // The back tapers over three balls with radii of 1.75, 1.5 and 1.25. They overlap, and the
        // shade alternates so that the segments can be told apart.
        for (int i = 0; i < 3; i++)
            s.Ball(shell * (i % 2 == 0 ? 0.85f : 1), new(0, 1.5f, -i * 1.05f), 1.75f - i * 0.25f, 1.05f - i * 0.08f);
        foreach (int side in Solids.BothSides)
        {
            s.Ball(eye, new(side * 0.5f, 1.9f, 2.3f), 0.26f, sides: 5);
            for (int i = 0; i < 3; i++)
            {
                // Feet are spread wider than hips: along z the hips are 0.9 apart and the feet
                // 1.7. The legs belong to the body and turn with its sway.
                var knee = new Vector3(side * 2.9f, 2, 0.4f - i * 1.35f);
                s.Limb(dark, new(side, 1.2f, 0.4f - i * 0.9f), knee, 0.34f, 0.27f).Limb(dark, knee, new(side * 4, 0, 0.5f - i * 1.7f), 0.3f, 0.06f);
            }
            // Multiplying the yaw by side mirrors it, so the claws open and close against each
            // other, while the pitch of -7 is the same for both.
            model.Moving(new(side * 1.1f, 1.3f, 1.7f), Swing.Sway(new(-7, side * 13, 0), 3, side * 0.15f), s => s
                .Limb(dark, default, new(side * 1.5f, 0.3f, 0.9f), 0.38f, 0.4f).Ball(shell, new(side * 1.55f, 0.35f, 1.6f), 0.95f, 0.68f, 6)
                .Limb(shell, new(side * 1.9f, 0.35f, 2), new(side * 1.45f, 0.35f, 3.7f), 0.55f, 0)
                .Limb(bone, new(side * 1.1f, 0.35f, 2), new(side * 0.7f, 0.35f, 3.2f), 0.36f, 0));
        }
        // The pivot lies at the rear end of the last segment, so the tail stays attached while it
        // sways. The joints rise behind the body and bend forward again, and the sting tapers to a
        // point over the back.
        return model.Moving(new(0, 1.6f, -2.7f), Swing.Sway(new(8, 0, 10), 2), s =>
        {
            Vector3[] joints = [new(0, 0.3f, -0.5f), new(0, 1.4f, -1.2f), new(0, 2.7f, -1.3f), new(0, 3.8f, -0.7f), new(0, 4.3f, 0.4f)];
            foreach ((int i, Vector3 joint) in joints.Index())
                s.Ball(shell * (i % 2 == 0 ? 1 : 0.82f), joint, 0.9f - i * 0.04f, sides: 6);
            s.Limb(bone, new(0, 4.3f, 0.8f), new(0, 3.4f, 2.3f), 0.45f, 0);
        });
    }

    private static MapModel Golem()
    {
        Paint stone = new Color(0.5f, 0.53f, 0.64f), glow = new Color(0.3f, 0.85f, 0.83f);
        var model = new MapModel("golem", 1.65f) { IsCreature = true, Heading = 200, BodyIdle = Swing.Sway(new(1.5f, 6, 0), 1) };
        Sculptor s = model.Body.Boulder(stone * 0.85f, new(0, 2.6f, 0), new(3.8f, 2.6f, 2.8f), 0);
        s.At(new(0, 4.2f, 0), new Vector3(10, 0, 0), 1, s => s.Box(stone, default, new(3.8f, 2.6f, 2.8f), -0.8f).Box(stone, new(0, 2.6f, 0), new(5.4f, 1.3f, 4.4f), 0.8f));
        s.Ball(glow, new(0, 5.5f, 2.1f), 0.75f, sides: 6);
        s.Crystal(glow, new(-1, 7.4f, -0.6f), new(-20, 0, 18), 2.1f).Crystal(glow, new(0.9f, 7.4f, -0.8f), new(-28, 0, -20), 1.7f);
        // The eyes run from +x to -x, the reverse of the front windows in Masonry, because the
        // direction of a row decides which way it looks, and this head looks along +z.
        model.Moving(new(0, 7.1f, 1.9f), Swing.Sway(new(4, 22, 0), 1, 0.2f), s => s
            .Box(stone * 1.15f, default, new(2, 1.8f, 1.9f), 0.2f).Box(stone * 0.7f, new(0, 1.15f, 0.8f), new(1.9f, 0.35f, 0.5f))
            .Row(eye, new(0.9f, 0, 0.93f), new(-0.9f, 0, 0.93f), 2, new(0.5f, 0.36f), 0.65f));
        foreach (int side in Solids.BothSides)
        {
            s.Boulder(stone * 0.9f, new(side * 1.5f, 0, 0.3f), new(2.3f, 3.4f, 2.7f), side * 12);
            // The factor of side in z puts one rock before the golem and the other behind it.
            s.Boulder(Paint.Rock, new(side * 5.6f, 0, -1.5f * side), new(1.7f, 1.3f, 1.5f), 30);
            // The arms get offsets of 0.25 and -0.25, so that they don't swing in step. The pivot
            // is the shoulder, and upper arm and fist hang below it with negative heights.
            model.Moving(new(side * 3.3f, 6.6f, 0.5f), Swing.Sway(new(14, 0, side * 3), 2, side * 0.25f), s => s
                .Boulder(stone * 1.1f, new(side * 0.2f, -0.9f, 0), new(2.6f, 2.3f, 2.7f), 20)
                .Crystal(glow, new(side * 0.4f, 1, 0), new(0, 0, -side * 30), 1.3f)
                .Limb(stone * 0.8f, default, new(side * 0.8f, -3, 0.5f), 0.85f, 0.8f)
                .Boulder(stone, new(side * 0.9f, -5.3f, 0.7f), new(2.4f, 3, 2.5f), side * 25));
        }
        return model;
    }

    private static MapModel Beast()
    {
        Paint hide = new Color(0.53f, 0.33f, 0.74f), mane = hide * 0.6f;
        // Setting BodyWalk is what makes the model wander. The body bobs twice in the walk clip
        // while each leg swings once, so it dips with every pair of steps.
        var model = new MapModel("beast", 1.15f)
        {
            IsCreature = true,
            BodyIdle = Swing.None.Bobbing(0.07f, 1),
            BodyWalk = Swing.Sway(new(0, 0, 3), 1).Bobbing(0.14f, 2),
        };
        // The profile pairs a radius with a place along the body, from -3.3 at the rear to 2.7 at
        // the front. A radius of 0 at both ends closes the hull.
        Sculptor s = model.Body.Hull(hide, new(0, 3.1f, 0), 8, new(0, -3.3f), new(1.35f, -2.6f), new(1.6f, -1), new(2.1f, 1), new(1.6f, 2.3f), new(0, 2.7f));
        s.Ball(mane, new(0, 3.8f, 1.4f), 2.05f, 1.8f);
        // The spikes get shorter towards the tail, since the tips drop by 0.62 a step and the
        // roots by 0.4. They rise 1.8 at the front and 1.14 at the rear.
        for (int i = 0; i < 4; i++)
            s.Limb(Paint.Gold, new(0, 5.2f - i * 0.4f, 1.2f - i * 1.15f), new(0, 7 - i * 0.62f, 0.6f - i * 1.2f), 0.5f, 0);
        // Head and tail are given no walk, so they go on with their idle swing in the walk clip.
        model.Moving(new(0, 3.4f, 2.6f), Swing.Sway(new(9, 14, 0), 1), s =>
        {
            s.Hull(hide * 1.15f, default, 6, new(1.2f, 0), new(1.35f, 1), new(0.85f, 2.3f), new(0, 2.5f));
            foreach (int side in Solids.BothSides)
            {
                s.Limb(bone, new(side * 0.8f, 0.6f, 0.8f), new(side * 2.1f, 1.2f, 1.1f), 0.46f, 0.36f)
                    .Limb(bone, new(side * 2, 1.1f, 1), new(side * 1.9f, 2.6f, 2.3f), 0.38f, 0)
                    .Ball(eye, new(side * 0.72f, 0.6f, 1.65f), 0.25f, sides: 5);
            }
        });
        model.Moving(new(0, 3.4f, -3), Swing.Sway(new(0, 25, 0), 1), s => s
            .Limb(hide, default, new(0, -0.5f, -2), 0.55f, 0.25f).Ball(Paint.Gold, new(0, -0.5f, -2.2f), 0.6f, sides: 5));
        // The corners of a square of half size 1 serve as signs for the four legs, which places
        // the hips at x = ±1.3 and z = 1.4 or -1.8.
        foreach (Vector3 hip in Masonry.Corners(1))
        {
            // The legs swing in the walk clip alone. The product of the signs is equal for legs
            // that are diagonal to each other, so these step together and the other pair is offset
            // from them. The pivot is 2.6 high and the hoof starts 2.6 below it, which puts the
            // sole on the ground.
            model.Moving(new(hip.X * 1.3f, 2.6f, hip.Z * 1.6f - 0.2f), Swing.None,
                s => s.Limb(hide * 0.85f, new(0, -2.1f, 0), new(0, 0.3f, 0), 0.5f, 0.85f, 6).Column(Paint.Iron, new(0, -2.6f, 0), 0.68f, 0.55f, 6, 0.52f),
                Swing.Sway(new(28, 0, 0), 1, hip.X * hip.Z * 0.25f));
        }
        return model;
    }

    private static MapModel WarMachine()
    {
        Paint armor = Paint.DarkSteel * 1.1f;
        var model = new MapModel("war-machine", 1.6f) { IsCreature = true, Heading = ThreeQuarters, BodyIdle = Swing.None.Bobbing(0.1f, 2, 0.5f) };
        Sculptor s = model.Body.Lathe(armor, new(0, 2, 0), 8, new(1.5f, 0), new(3.4f, 1), new(3.4f, 2), new(2.5f, 2.8f), new(0, 2.8f));
        // The band is 0.08 wider than the hull and lies from 3.3 to 3.75, within the hull's
        // upright part from 3 to 4, so that it shows all round.
        s.Column(Paint.Red, new(0, 3.3f, 0), 3.48f, 0.45f, 8);
        // Six legs at 30, 90 and on to 330 degrees, which leaves the front and the back free.
        for (int turn = 30; turn < 360; turn += 60)
        {
            s.At(default, turn, s => s.Limb(Paint.Iron, new(0, 3, 2.8f), new(0, 4.6f, 5.2f), 0.5f, 0.45f).Ball(Paint.Gold, new(0, 4.6f, 5.2f), 0.62f, sides: 6)
                .Limb(Paint.Red * 0.9f, new(0, 2, 6.3f), new(0, 4.4f, 5.4f), 0.8f, 0.55f, 4).Limb(Paint.Iron, new(0, 2.1f, 6.3f), new(0, 0, 6.9f), 0.5f, 0.12f));
        }
        // The hull's flat top is at 2 + 2.8 = 4.8, which is where the turret turns.
        return model.Moving(new(0, 4.8f, 0), Swing.Sway(new(0, 35, 0), 1), s =>
        {
            s.Box(armor * 1.2f, default, new(3.8f, 2, 4), 0.5f, Paint.Red).Box(eye, new(0, 1.1f, 1.65f), new(1.6f, 0.4f, 0.3f));
            foreach (int side in Solids.BothSides)
            {
                s.Tube(Paint.Iron, new(side * 2.1f, 0.9f, -1), new(side * 2.1f, 1.2f, 1.6f), 0.7f, 6)
                    .Tube(Paint.Steel, new(side * 2.1f, 1.2f, 1.6f), new(side * 2.1f, 1.55f, 4.6f), 0.34f, 6, Paint.Ink)
                    .Column(Paint.Rust, new(side * 0.8f, 1.5f, -1.5f), 0.36f, 1.9f, 6, 0.44f, Paint.Ink);
            }
        });
    }

    private static MapModel Treasure()
    {
        MapModel model = new MapModel("treasure", 1.15f).Yard(Paint.Sand, 5.2f, 2.2f);
        Sculptor s = model.Body.Box(Paint.Wood, default, new(5, 2.3f, 3.2f), 0, Paint.Gold).Dome(Paint.Gold * 1.05f, new(0, 2.3f, 0), 1.5f, 7, 2, 0.8f);
        s.Box(Paint.Gold, new(0, 1.2f, -1.6f), new(0.8f, 1, 0.3f));
        // The straps are slightly higher and deeper than the chest, 2.35 against 2.3 and 3.35
        // against 3.2, so they stand out from the wood.
        foreach (int side in Solids.BothSides)
            s.Box(Paint.Gold, new(side * 1.9f, 0, 0), new(0.5f, 2.35f, 3.35f));
        s.Dome(Paint.Gold, new(-3.2f, 0, -1.2f), 1.4f, 7, 2, 0.9f).Dome(Paint.Gold, new(1.6f, 0, -2.8f), 1.2f, 7, 2, 0.7f);
        s.Crystal(Paint.Red, new(-1.2f, 0, -2.9f), new(-15, 0, 10), 1).Crystal(Paint.Blue, new(-0.9f, 2.6f, -0.4f), new(-20, 0, 20), 0.8f)
            .Crystal(Paint.Green, new(3.4f, 0, -1), new(0, 0, -20), 1.1f);
        // The pivot is the hinge at the chest's upper rear edge, and the shift of -1.6 brings the
        // lid back over the middle. The quarter turn lays its length of 5 along x, like the chest.
        // The lid stays open between 39 and 57 degrees, and two full waves in a clip let the end
        // meet the start without a jump.
        return model.Moving(new(0, 2.3f, 1.6f), new(static t => new(48 + 9 * MathF.Sin(t * 2 * MathF.Tau), 0, 0)), static s => s.At(new(0, 0, -1.6f), 90, static s =>
        {
            // The arch is 3.2 wide, the depth of the chest, so the closed lid would fit its edges.
            Vector2[] arch = [new(-1.6f, 0), new(-1.2f, 0.9f), new(0, 1.3f), new(1.2f, 0.9f), new(1.6f, 0)];
            s.Extrude(Paint.Wood, Paint.Wood, default, 5, arch).Block(Paint.Red * 0.8f, new(0, -0.1f, 0), new(3.1f, 0.1f, 4.9f));
            // The same arch enlarged by 1.06 stands out from the lid, at 1.9 from the middle to
            // continue the straps of the chest.
            foreach (int side in Solids.BothSides)
                s.At(new(0, 0, side * 1.9f), Vector3.Zero, 1.06f, s => s.Extrude(Paint.Gold, Paint.Gold, default, 0.5f, arch));
        }));
    }
}
