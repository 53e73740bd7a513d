/*
 * Models the airfield from three parts, each built around its own origin and placed by Build: two
 * hangars and the tower at the back, the plane in front of them. Fronts face -z, so details on a
 * front lie slightly further that way than the wall, or the two surfaces would flicker.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>Hangars with round roofs, a control tower, and a plane ready to go.</summary>
public sealed class Airfield : Building
{
    public override Vector2 Plot => new(13, 9.5f);

    public override void Build(Sculptor s)
    {
        // The hangars are 4.2 wide and stand 4.4 apart, which leaves a gap of 0.2.
        s.At(new(-4, 0, 2.6f), 0, Hangar).At(new(0.4f, 0, 2.6f), 0, Hangar).At(new(4.8f, 0, 2.8f), 0, Tower);
        s.At(new(-1.6f, 0, -2.4f), 70, Plane);
        // Seven marks from -5.2 to 5, just above the ground to stay visible.
        for (int i = 0; i < 7; i++)
            s.Box(Paint.White, new(-5.2f + i * 1.7f, 0.03f, -4.2f), new(0.9f, 0.02f, 0.16f));
    }

    private static void Hangar(Sculptor s)
    {
        Span<Vector2> outline = stackalloc Vector2[9];
        // Nine points in steps of 22.5 degrees make a half circle from left to right: (-2.1, 0.5),
        // over the top at (0, 2.8), to (2.1, 0.5). It starts on the base, which is 0.5 high.
        for (int i = 0; i < outline.Length; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 8);
            outline[i] = new(-cosine * 2.1f, 0.5f + sine * 2.3f);
        }
        s.Box(Paint.Stone, default, new(4.2f, 0.5f, 4.8f)).Extrude(Paint.Steel, Paint.PlasterShade, default, 4.8f, outline);
        s.Row(Paint.DarkSteel, new(-2, 0, -2.42f), new(2, 0, -2.42f), 1, new(2.7f, 1.9f), 0.05f);
        s.Row(Paint.Orange, new(-2, 0, -2.42f), new(2, 0, -2.42f), 1, new(2.7f, 0.2f), 1.95f);
    }

    private static void Tower(Sculptor s)
    {
        // The glass room ends at 4.2 + 0.95 = 5.15, where the roof begins; change the heights
        // together.
        s.Box(Paint.Plaster, default, new(1.7f, 4.2f, 1.7f), 0.12f).Column(Paint.Glass, new(0, 4.2f, 0), 0.95f, 0.95f, 8, 1.25f);
        s.Column(Paint.Red, new(0, 5.15f, 0), 1.45f, 0.3f, 8, 1.2f).Beam(Paint.Steel, new(0.3f, 5.4f, 0), new(0.3f, 7, 0), 0.08f);
        s.Row(Paint.Glass, new(-0.8f, 0, -0.84f), new(0.8f, 0, -0.84f), 1, new(0.4f, 0.6f), 2.4f);
    }

    /// <summary>
    /// The lift of 0.75 brings the wheels, modelled at -0.75, down to about the ground. The tilt of
    /// 4 degrees raises the nose, as the plane rests on its tail.
    /// </summary>
    private static void Plane(Sculptor s) => s.At(new(0, 0.75f, 0), new Vector3(-4, 0, 0), 1, static s =>
    {
        // A lathe turns its outline around the y axis, so the body is laid down along z: the tail
        // at -2.1, the nose at 1.9. The propeller at 1.93 sits just ahead of it.
        s.At(default, new Vector3(90, 0, 0), 1, static s =>
            s.Lathe(Paint.Red, new(0, -2.1f, 0), 8, new(0, 0), new(0.16f, 0.2f), new(0.4f, 1.7f), new(0.44f, 3.2f), new(0.3f, 3.9f), new(0, 4)));
        s.Box(Paint.White, new(0, 0.05f, 0.7f), new(6, 0.1f, 1)).Box(Paint.White, new(0, 0.1f, -1.7f), new(2, 0.08f, 0.6f));
        s.Box(Paint.Red, new(0, 0.1f, -1.8f), new(0.1f, 0.9f, 0.7f), 0.03f).Dome(Paint.Glass, new(0, 0.3f, 0.5f), 0.3f, 6, 2);
        s.Box(Paint.Iron, new(0, -0.4f, 1.93f), new(0.16f, 0.9f, 0.06f)).Box(Paint.Iron, new(-0.7f, -0.75f, 0.8f), new(0.14f, 0.4f, 0.4f))
            .Box(Paint.Iron, new(0.7f, -0.75f, 0.8f), new(0.14f, 0.4f, 0.4f));
    });
}
