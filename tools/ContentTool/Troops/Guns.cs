/*
 * Draws gun parts for figures that lift them to their own deck. Housing is kept apart from the two
 * barrels, so that a barrel can have a bone of its own and recoil. Axis and Length also tell the
 * figure where its muzzle bone belongs.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>The heads of turrets and towers. They stand on the origin.</summary>
public static class Guns
{
    /// <summary>The height of the barrel, and where it ends.</summary>
    public const float Axis = 0.5f, Length = 1.7f;

    public static void Housing(Sculptor s, Livery livery)
    {
        s.Column(Paint.Iron, default, 0.55f, 0.18f, 8).Block(livery.Main, new(0, 0.18f, -0.1f), new(1.1f, 0.68f, 1.25f), 0.14f)
            .Column(livery.Dark, new(0, 0.86f, -0.2f), 0.24f, 0.1f, 8, null, livery.Trim);
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
            s.Tube(livery.Dark * 1.2f, new(side * 0.45f, Axis, -0.1f), new(side * 0.74f, Axis, -0.1f), 0.27f, 7, Paint.DarkSteel);
    }

    public static void MachineGun(Sculptor s)
    {
        s.Tube(Paint.DarkSteel, new(0, Axis, 0.3f), new(0, Axis, 0.85f), 0.22f, 6)
            .Tube(Paint.Steel, new(0, Axis, 1.35f), new(0, Axis, 1.48f), 0.2f, 6);
        // Three barrels in a triangle. They start at 0.8, inside the sleeve that ends at 0.85, so
        // no gap shows.
        foreach (Vector2 at in (ReadOnlySpan<Vector2>)[new(0, 0.11f), new(0.1f, -0.06f), new(-0.1f, -0.06f)])
            s.Beam(Paint.Iron, new(at.X, Axis + at.Y, 0.8f), new(at.X, Axis + at.Y, Length), 0.09f);
    }

    /// <summary>
    /// The wider end piece starts 0.05 before the tube ends and closes at Length.
    /// </summary>
    public static void Cannon(Sculptor s) => s
        .Tube(Paint.DarkSteel, new(0, Axis, 0.3f), new(0, Axis, 1.4f), 0.19f, 7)
        .Tube(Paint.Steel, new(0, Axis, 1.35f), new(0, Axis, Length), 0.25f, 7, Paint.Ink);
}
