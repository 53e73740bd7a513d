/*
 * Sculpts what the armies leave on the field, from craters, obstacles and stores to tents, a wreck
 * and a parked truck. The pieces are built around their own origin for Battlefield.Put to place.
 * Those that show an army's colours take a Livery, and vehicles reuse the models of the troops,
 * frozen in one pose.
 */
using ContentTool.Models;
using ContentTool.Troops;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>What armies bring along and leave behind. Long things run along x.</summary>
public static class Litter
{
    /// <summary>
    /// Three rings share their border radii, so they close without gaps: an outer slope up to 0.13,
    /// an inner one down to 0.02 and the floor. Being separate, each can be darker than the last.
    /// The outer edge starts at -0.02, just under the ground.
    /// </summary>
    public static void Crater(Sculptor s, float radius, Color dirt) => s
        .Lathe(dirt.Lit(0.88f), default, 9, new(radius, -0.02f), new(radius * 0.78f, 0.13f))
        .Lathe(dirt.Lit(0.6f), default, 9, new(radius * 0.78f, 0.13f), new(radius * 0.5f, 0.02f))
        .Lathe(dirt.Lit(0.42f), default, 9, new(radius * 0.5f, 0.02f), new(0, 0.02f));

    public static void Hedgehog(Sculptor s)
    {
        // Each beam passes through the upright axis at a height of about 0.5, so the three turned
        // copies cross in one point.
        for (int turn = 0; turn < 360; turn += 120)
            s.At(default, turn, static s => s.Beam(Paint.DarkSteel, new(0, 0, -0.55f), new(0, 0.95f, 0.5f), 0.13f));
    }

    public static void Crates(Sculptor s) => s
        .At(default, 0, Crate).At(new(0.95f, 0, 0.15f), 14, Crate).At(new(0.4f, 0.7f, 0.05f), new Vector3(0, -18, 0), 0.85f, Crate)
        .At(new(0.2f, 0, -0.85f), new Vector3(0, 30, 0), 0.7f, Crate);

    public static void Barrels(Sculptor s)
    {
        foreach ((float x, float z, Paint color) in (ReadOnlySpan<(float, float, Paint)>)[(0, 0, Paint.Rust), (0.62f, 0.2f, Paint.Olive),
            (0.15f, 0.66f, Paint.Olive)])
            s.Column(color, new(x, 0, z), 0.3f, 0.8f, 8, null, color * 0.7f)
                .Lathe(Paint.Iron, new(x, 0.36f, z), 8, new(0.32f, 0), new(0.32f, 0.08f));
    }

    /// <summary>
    /// The coloured strip is a narrower gable, raised by 0.03 and 0.02 longer than the canvas, so
    /// that it lies over it. The dark entrance likewise stands at -1.47, just before the wall's
    /// -1.45.
    /// </summary>
    public static void Tent(Sculptor s, Livery livery) => s
        .Box(Paint.PlasterShade, default, new(2.4f, 0.6f, 2.9f))
        .At(new(0, 0.6f, 0), 90, static s => s.Gable(Paint.Plaster, Paint.PlasterShade, default, new(2.9f, 1.15f, 2.7f)))
        .At(new(0, 0.63f, 0), 90, s => s.Gable(livery.Main, livery.Main, default, new(0.6f, 1.15f, 2.72f)))
        .Face(Paint.Iron, new(-0.5f, 0, -1.47f), new(0, 1.4f, -1.47f), new(0.5f, 0, -1.47f));

    public static void Banner(Sculptor s, Livery livery) => s
        .Beam(Paint.Steel, default, new(0, 3.2f, 0), 0.08f).Block(livery.Main, new(0.55f, 2.45f, 0), new(1.05f, 0.68f, 0.04f));

    public static void Parapet(Sculptor s, int bags)
    {
        // Even bags form the lower row and odd ones lie over the joints. For 5 bags that is nine
        // in all, five below and four above, from x = -1.48 to 1.48, each turned by -5 to 5
        // degrees.
        for (int i = 0; i < bags * 2 - 1; i++)
            s.At(new((i - bags + 1) * 0.37f, i % 2 * 0.28f, 0), i * 37 % 11 - 5, s => Sandbags.Bag(s, i));
    }

    public static void Wire(Sculptor s, int length)
    {
        // Divides the length into equal steps of at most 1.5. Taking off 0.001 keeps rounding from
        // losing the last trestle: a length of 6 steps by 1.499 and ends at 2.996, which makes
        // five.
        for (float x = -length / 2f; x <= length / 2f; x += length / MathF.Ceiling(length / 1.5f) - 0.001f)
            s.Beam(Paint.DarkWood, new(x, 0, -0.35f), new(x, 0.95f, 0.3f), 0.1f)
                .Beam(Paint.DarkWood, new(x, 0, 0.35f), new(x, 0.95f, -0.3f), 0.1f);
        // X is the offset in z and Y the height. The low strand runs where the posts cross, the
        // two others near their tops.
        foreach (Vector2 at in (ReadOnlySpan<Vector2>)[new(0, 0.52f), new(0.24f, 0.86f), new(-0.24f, 0.86f)])
            s.Beam(Paint.Steel, new(-length / 2f, at.Y, at.X), new(length / 2f, at.Y, at.X), 0.035f);
    }

    /// <summary>A tank of an earlier fight.</summary>
    public static void Wreck(Sculptor s)
    {
        var tank = new Tank(new(new Color(0.42f, 0.39f, 0.31f), Paint.Rust * 0.42f, Paint.Rust * 0.7f), isHeavy: false);
        s.At(new(0, -0.08f, 0), default, 0.85f, s => s.Add(tank.Build().Freeze(tank.Fallen)));
    }

    /// <summary>A truck that is parked.</summary>
    public static void Truck(Sculptor s, Livery livery) => s.Add(new Truck(livery, isTanker: false).Build().Freeze(Pose.Rest));

    /// <summary>
    /// The dark band is slightly larger than the crate, by 0.02 on either side and at the top, so
    /// their faces don't coincide and flicker.
    /// </summary>
    private static void Crate(Sculptor s) => s
        .Box(Paint.Wood * 1.15f, default, new(0.8f, 0.68f, 0.8f)).Box(Paint.DarkWood, default, new(0.84f, 0.7f, 0.14f));
}
