/*
 * Models a cow on three bones, with clips that graze, look round and swish the tail. The legs
 * belong to the body and stay still.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>Grazes beside a battle and takes no notice of it. Its clips play once, so that the next can be picked at random.</summary>
public sealed class Cow : Figure
{
    public override float Height => 1.3f;
    public override Vector2 Footprint => new(1.5f, 2.7f);

    /// <summary>
    /// Each clip starts and ends at rest, so that any of them can follow any other without a jump.
    /// Key times are fractions of the clip's length: in idle01 the head is down from 0.2 * 5 = 1 to
    /// 0.8 * 5 = 4.
    /// </summary>
    public override Motion[] Motions
    {
        get
        {
            Pose rest = Pose.Rest, grazing = rest.Rotate("head", 62).Move("head", 0, -0.2f, 0);
            return
            [
                Motion.Once("idle01", 5, (0, rest), (0.2f, grazing), (0.4f, grazing.Rotate("head", 54, 14)), (0.6f, grazing),
                    (0.8f, grazing), (1, rest)),
                Motion.Once("idle02", 3, (0, rest), (0.3f, rest.Rotate("head", -8, 38)), (0.7f, rest.Rotate("head", -4, 30)), (1, rest)),
                Motion.Once("idle03", 1.4f, (0, rest), (0.25f, rest.Rotate("tail", 0, 0, 50)), (0.6f, rest.Rotate("tail", 0, 0, -50)),
                    (1, rest)),
            ];
        }
    }

    public override Rig Build() => new Rig()
        .Bone("body", null, default, Body)
        .Bone("head", "body", new(0, 1, 0.65f), static s => s
            .Block(Paint.DarkWood.Color, new(0, 0.85f, 0.92f), new(0.42f, 0.42f, 0.5f), 0.03f)
            .Block(new Color(0.95f, 0.7f, 0.65f), new(0, 0.85f, 1.22f), new(0.34f, 0.24f, 0.16f))
            .Beam(Paint.Plaster, new(-0.33f, 1.3f, 0.82f), new(0.33f, 1.3f, 0.82f), 0.07f))
        .Bone("tail", "body", new(0, 1.1f, -0.75f),
            static s => s.Beam(Paint.DarkWood.Color, new(0, 1.1f, -0.75f), new(0, 0.5f, -0.86f), 0.07f));

    private static void Body(Sculptor s)
    {
        // The dark patches end at a height of 1.17, a little above the white back at 1.15, so that
        // they show on top.
        s.Box(Paint.White, new(0, 0.45f, 0), new(0.78f, 0.7f, 1.5f), 0.06f)
            .Box(Paint.DarkWood.Color, new(0.11f, 0.75f, -0.3f), new(0.56f, 0.42f, 0.5f), 0.03f)
            .Box(Paint.DarkWood.Color, new(-0.16f, 0.65f, 0.3f), new(0.48f, 0.52f, 0.4f), 0.04f);
        // The remainder picks the side and the whole-number division the end: leg 1 stands at x
        // 0.25, z -0.55, leg 2 at x -0.25, z 0.55.
        for (int leg = 0; leg < 4; leg++)
            s.Box(Paint.Plaster, new(leg % 2 * 0.5f - 0.25f, 0, leg / 2 * 1.1f - 0.55f), new(0.17f, 0.5f, 0.17f));
    }
}
