/*
 * Models the barracks around an open yard: halls at the back and on the left, a flagpole and
 * targets on the right, tents in the middle and sandbags in front. Hall and Tent work around their
 * own origin, and Build places and turns them.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>Two long halls around a drill yard, with tents and targets.</summary>
public sealed class Barracks : Building
{
    public override Vector2 Plot => new(10.5f, 9);

    public override void Build(Sculptor s)
    {
        // The turned hall reaches back to z = 2, into the long one that begins at 1.3, so the two
        // join at the corner.
        s.At(new(0, 0, 2.9f), 0, s => Hall(s, 9)).At(new(-3.7f, 0, -0.6f), 90, s => Hall(s, 5));
        s.Box(Paint.DarkOlive, new(3.9f, 0, -1.2f), new(1.2f, 0.1f, 1.2f)).Beam(Paint.Steel, new(3.9f, 0, -1.2f), new(3.9f, 4.6f, -1.2f), 0.12f);
        s.At(new(0.2f, 0, -0.6f), 12, Tent).At(new(2, 0, -2.9f), -8, Tent).At(new(-0.6f, 0, -3.2f), 4, Tent);
        for (int i = 0; i < 3; i++)
        {
            // A column stands upright, so it is tipped by 90 degrees to make a disc that faces
            // sideways. The red centre starts at 0.06, the white disc's thickness, and so lies on
            // its face.
            s.At(new(4.6f, 0, 0.4f + i * 0.8f), 90, static s =>
                s.Beam(Paint.Wood, default, new(0, 0.7f, 0), 0.1f).At(new(0, 0.9f, 0), new Vector3(-90, 0, 0), 1, static s =>
                    s.Column(Paint.White, default, 0.34f, 0.06f, 10).Column(Paint.Red, new(0, 0.06f, 0), 0.18f, 0.02f, 8)));
        }
        // Bags of 0.7 every 0.72 leave a thin gap, and two shades in turn keep them apart to the
        // eye.
        for (int i = 0; i < 7; i++)
            s.Box(Paint.Sand * (0.86f + i % 2 * 0.06f), new(-4.4f + i * 0.72f, 0, -4.1f), new(0.7f, 0.42f, 0.4f), 0.06f);
    }

    private static void Hall(Sculptor s, float length)
    {
        s.Box(Paint.DarkStone, default, new(length + 0.2f, 0.5f, 3.2f)).Box(Paint.Plaster, new(0, 0.5f, 0), new(length, 1.7f, 3));
        s.Gable(Paint.RedRoof, Paint.PlasterShade, new(0, 2.2f, 0), new(length + 0.5f, 1.5f, 3.7f));
        var left = new Vector3(-length / 2, 0.5f, -1.5f);
        // One window per unit of length, with fractions dropped: 9 for the long hall, 5 for the
        // short.
        s.Row(Paint.Glass, left, new(length / 2, 0.5f, -1.5f), (int)length, new(0.5f, 0.7f), 0.55f);
        s.Row(Paint.DarkWood, left, new(length / 2, 0.5f, -1.5f), 1, new(0.9f, 1.3f), 0);
        s.Box(Paint.Brick, new(length * 0.3f, 2.8f, 0.7f), new(0.5f, 1.3f, 0.5f));
    }

    /// <summary>
    /// A gable's ridge runs along x, so it is turned to show its open end in front. The dark
    /// entrance isn't turned; it lies at -1.02, just before the cloth that ends at -1.
    /// </summary>
    private static void Tent(Sculptor s) =>
        s.At(default, 90, static s => s.Gable(Paint.Olive, Paint.DarkOlive, default, new(2, 1.15f, 1.9f)))
            .Face(Paint.Iron, new(-0.3f, 0, -1.02f), new(0, 0.8f, -1.02f), new(0.3f, 0, -1.02f));
}
