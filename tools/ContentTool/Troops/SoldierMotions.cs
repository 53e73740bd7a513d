/*
 * Builds a soldier's keyframed clips from a few base poses. The static fields hold those poses,
 * the private methods bend them into the keys that need a parameter, and All joins the keys into
 * clips, timing them by fractions of a clip's length. Several clips share a pose, such as aiming
 * at both ends of the attack, so a change to one field reaches them all.
 */
using ContentTool.Models;

namespace ContentTool.Troops;

/// <summary>A clip for each state of a soldier. Those that interrupt another play once, so that the other comes back.</summary>
public static class SoldierMotions
{
    /// <summary>The fraction of the attack at which the shot leaves: just after the rules have fired a rifle, or its bullet would miss it.</summary>
    public const float Shot = 0.47f;

    /// <summary>Seconds until a soldier who drops in touches the ground.</summary>
    public const float Drop = 0.3f;

    /// <summary>
    /// Initializers run from top to bottom. Since ready reads this field and crouched reads ready,
    /// the three must keep this order, or one would start from an unset pose.
    /// </summary>
    private static readonly Pose aiming = Legs(Pose.Rest, -20, 16, 16, 12).Move("hips", 0, -0.03f, 0).Rotate("chest", 4).Rotate("arms", -4);
    private static readonly Pose ready = aiming.Rotate("arms", 22, -30).Rotate("chest", 2, 8);
    private static readonly Pose crouched = Legs(ready, -72, 105, -48, 110).Move("hips", 0, -0.3f, -0.06f).Rotate("chest", 30)
        .Rotate("head", -14);
    private static readonly Pose kneeling = Legs(Pose.Rest, -82, 84, 4, 92).Move("hips", 0, -0.28f, 0).Rotate("chest", 16);
    private static readonly Pose flung = Legs(Pose.Rest, -38, 40, 10, 55).Rotate("arm_l", -45, -75).Rotate("arm_r", -50, 70)
        .Rotate("head", -25);
    private static readonly Pose hanging = Legs(Pose.Rest, -14, 22, 6, 30).Rotate("arm_l", -85, -20).Rotate("arm_r", 40, -20)
        .Rotate("head", 12);

    /// <summary>
    /// Key times rise from 0 to 1. The attack repeats aiming at Shot so that the soldier holds
    /// still until then; the recoil peaks 0.07 of 0.72 seconds later, about 0.05. In born the
    /// crouch comes at 0.42 of 0.75 seconds, about 0.315, which has to stay near Drop.
    /// </summary>
    public static Motion[] All =>
    [
        Motion.Cycle("idle", 3.6f, ready, Glancing(32), ready.Move("hips", 0, -0.05f, 0), Glancing(-38)),
        Motion.Cycle("standby", 1.6f, aiming, aiming.Move("hips", 0, -0.06f, 0).Rotate("arms", 1, 2)),
        Motion.Cycle("run", 0.56f, Stride(1), Passing(1), Stride(-1), Passing(-1)),
        Motion.Once("attack_loop", 0.72f, (0, aiming), (Shot, aiming), (0.54f, Recoiling()), (1, aiming)),
        Motion.Once("reload", 1.3f, (0, aiming), (0.2f, Loading(0)), (0.45f, Loading(48)), (0.65f, Loading(-8)), (0.8f, Loading(6)),
            (1, aiming)),
        Motion.Once("hurt", 0.4f, (0, aiming), (0.25f, aiming.Rotate("chest", -24, 14).Rotate("head", -20).Move("hips", 0, -0.06f, -0.1f)),
            (1, aiming)),
        Motion.Once("stun", 1.4f, [.. Enumerable.Range(0, 9).Select(static i => (i / 8f, Reeling(i * MathF.PI / 2)))]),
        Motion.Once("born", 0.75f, (0, flung.Move("hips", 0, 2.4f, 0)), (0.2f, flung.Move("hips", 0, 1.6f, 0)), (0.42f, crouched),
            (0.6f, crouched), (1, ready)),
        Motion.Cycle("collection", 0.7f, kneeling.Rotate("arms", -55), kneeling.Rotate("arms", 32).Rotate("chest", 34)),
        Motion.Cycle("show", 1, Cheering(0), Cheering(0.3f)),
        Motion.Cycle("landing", 1.6f, hanging, Legs(hanging, 8, 30, -16, 20)),
        Motion.Cycle("landing01", 1.6f, hanging, Legs(hanging, 8, 30, -16, 20)),
        Motion.Once("landing02", 0.6f, (0, hanging), (0.3f, crouched), (0.55f, crouched), (1, ready)),
        Motion.Once("die01", 1,
            (0, aiming),
            (0.18f, flung.Rotate("hips", -18, 8).Move("hips", 0, 0.06f, -0.18f)),
            (0.56f, Lying(-92, -0.6f)),
            (0.7f, Legs(Lying(-84, -0.66f), -42, 30, -24, 40).Move("hips", 0, -0.36f, -0.66f)),
            (1, Lying(-88, -0.7f))),
        Motion.Once("die02", 1.4f,
            (0, flung),
            (0.3f, flung.Rotate("hips", -140, 10).Move("hips", 0, 1.5f, 0)),
            (0.62f, Lying(-274, 0)),
            (0.76f, Lying(-262, 0).Move("hips", 0, -0.28f, 0)),
            (1, Lying(-270, 0))),
    ];

    private static Pose Legs(Pose pose, float left, float leftKnee, float right, float rightKnee) =>
        pose.Rotate("leg_l", left).Rotate("shin_l", leftKnee).Rotate("leg_r", right).Rotate("shin_r", rightKnee);

    /// <summary>
    /// The chest adds a fifth of the head's turn to ready's own 8: a turn of 32 gives 14.4, and -38
    /// gives 0.4.
    /// </summary>
    private static Pose Glancing(float turn) => ready.Rotate("head", 0, turn).Rotate("chest", 0, 8 + turn / 5);

    /// <param name="side">1 has the left leg ahead, -1 the right.</param>
    private static Pose Stride(int side) =>
        Running(side > 0 ? Legs(Pose.Rest, -56, 20, 42, 58) : Legs(Pose.Rest, 42, 58, -56, 20), side * 13).Move("hips", 0, 0.07f, 0);

    /// <summary>
    /// The step between two strides: after Stride(1) the left leg bears the body while the right,
    /// its knee bent by 108, swings through to lead in Stride(-1).
    /// </summary>
    private static Pose Passing(int side) =>
        Running(side > 0 ? Legs(Pose.Rest, -6, 28, -26, 108) : Legs(Pose.Rest, -26, 108, -6, 28), 0).Move("hips", 0, -0.05f, 0);

    private static Pose Running(Pose legs, float swing) =>
        legs.Rotate("chest", 16, swing).Rotate("head", -12, -swing).Rotate("arms", -8, -24);

    private static Pose Recoiling() =>
        aiming.Rotate("chest", -7).Rotate("arms", -8).Move("arms", 0, 0, -0.1f).Move("hips", 0, -0.04f, -0.06f);

    /// <summary>
    /// Only the left arm follows the hand's value, 48 giving a pitch of 48 and a yaw of -24; the
    /// other angles hold through the reload.
    /// </summary>
    private static Pose Loading(float hand) => aiming.Rotate("arms", -32, -22).Rotate("arm_l", hand, -hand / 2).Rotate("head", 16);

    /// <summary>
    /// Stun asks for nine angles a quarter turn apart, which makes two full circles and ends where
    /// it began. The chest's pitch goes 24, 12, 0, 12 while its roll goes 0, 16, 0, -16.
    /// </summary>
    private static Pose Reeling(float angle)
    {
        (float sine, float cosine) = MathF.SinCos(angle);
        return Legs(Pose.Rest, -24, 42, -14, 38).Move("hips", 0, -0.07f, 0).Rotate("arms", 52)
            .Rotate("chest", 12 + cosine * 12, 0, sine * 16).Rotate("head", cosine * 18, 0, sine * 22);
    }

    /// <summary>
    /// One value drives knees, height and right arm together: 0.3 bends the knees to 45 and 50,
    /// lifts the hips to 0.27 and swings the arm to -93.
    /// </summary>
    private static Pose Cheering(float jump) =>
        Legs(Pose.Rest, -12, 18 + jump * 90, 8, 14 + jump * 120).Move("hips", 0, jump - 0.03f, 0)
            .Rotate("arm_r", -60 - jump * 110, 20).Rotate("arm_l", 30, -35).Rotate("head", -14);

    /// <summary>
    /// The death clips pass pitches to either side of the last one, such as -274 and -262 before
    /// -270, so that the body bounces before it settles.
    /// </summary>
    private static Pose Lying(float pitch, float z) => Legs(Pose.Rest, -14, 26, 0, 6).Rotate("leg_r", 0, 0, 18)
        .Rotate("hips", pitch, 16).Move("hips", 0, -0.46f, z).Rotate("arm_l", -25, -112).Rotate("arm_r", 20, 92).Rotate("head", 0, 35);
}
