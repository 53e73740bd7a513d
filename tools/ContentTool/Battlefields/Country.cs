/*
 * Sculpts the houses, farm pieces, bridge, railway and street markings of a battlefield. Recipes
 * hand most of these methods to Battlefield.Put, so a shape is modelled around its own origin and
 * gets its place and turn from the plan. Markings differs: it walks along a Road's points and sets
 * its dashes down in the road's own coordinates.
 */
using ContentTool.City;
using ContentTool.Models;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>What people built before the armies came. Long things run along x.</summary>
public static class Country
{
    public static void House(Sculptor s, int number) => s.At(default, default, 1.3f, new City.Buildings.House(number).Build);

    public static void Ruin(Sculptor s)
    {
        s.Box(Paint.DarkStone, default, new(4.2f, 0.2f, 3.2f))
            .Extrude(Paint.Brick, Paint.Plaster, new(0, 0.2f, 1.4f), 0.3f, new(-2, 0), new(-2, 2.4f), new(-0.6f, 3.1f), new(0.4f, 1.9f),
                new(2, 0.9f), new(2, 0))
            .Row(Paint.Ink, new(-2, 0.2f, 1.25f), new(0.2f, 0.2f, 1.25f), 2, new(0.55f, 0.8f), 0.9f)
            .At(new(-1.85f, 0.2f, 0), 90, static s => s.Extrude(Paint.Brick, Paint.PlasterShade, default, 0.3f, new(-1.3f, 0),
                new(-1.3f, 2.4f), new(0.2f, 1.7f), new(1.5f, 0.6f), new(1.5f, 0)))
            .Box(Paint.Brick, new(0.9f, 0.2f, -1.4f), new(2, 0.55f, 0.3f))
            .Beam(Paint.Iron, new(-1.8f, 2.2f, 0.9f), new(1.2f, 0.2f, -0.3f), 0.18f)
            .Beam(Paint.DarkWood, new(-0.2f, 2.1f, 1.3f), new(-0.9f, 0.2f, -1.1f), 0.18f);
        for (int i = 0; i < 9; i++)
        {
            Paint color = i % 3 == 0 ? Paint.RedRoof : i % 3 == 1 ? Paint.Brick : Paint.PlasterShade;
            // Sine and cosine of the index strew the nine pieces without a random generator, so
            // the heap is the same on each build. The tilt i * 13 % 30 stays below 30 degrees:
            // piece 3 gets 39 % 30 = 9.
            s.At(new(MathF.Sin(i * 2.4f) * 1.7f + 0.5f, 0.1f, MathF.Cos(i * 3.7f) * 1.5f - 0.3f), new Vector3(i * 13 % 30, i * 50, 0), 1, s =>
                s.Box(color, default, new(0.7f, 0.3f, 0.5f), 0.05f));
        }
    }

    public static void Fence(Sculptor s, int length)
    {
        // Posts stand one unit apart with one at both ends: a length of 8 gives nine, from x = -4
        // to 4. i * 7 % 3 runs 0, 1, 2, so heights repeat as 0.8, 0.84 and 0.88.
        for (int i = 0; i <= length; i++)
            s.Box(Paint.Wood, new(i - length / 2f, 0, 0), new(0.13f, 0.8f + i * 7 % 3 * 0.04f, 0.13f));
        foreach (float y in (ReadOnlySpan<float>)[0.3f, 0.62f])
            s.Beam(Paint.Wood * 1.15f, new(-length / 2f, y, -0.07f), new(length / 2f, y, -0.07f), 0.08f);
    }

    public static void Crop(Sculptor s, Paint color, float length, int rows)
    {
        s.Box(Paint.Earth * 0.8f, default, new(length + 0.5f, 0.05f, rows * 0.7f + 0.4f));
        // Subtracting (rows - 1) / 2 centres the field on z = 0: six rows lie from -1.75 to 1.75.
        // A row is 0.56 deep at a spacing of 0.7, which leaves 0.14 of earth showing between two.
        for (int i = 0; i < rows; i++)
            s.Box(color * (0.95f + i % 2 * 0.08f), new(0, 0, (i - (rows - 1) / 2f) * 0.7f), new(length, 0.42f, 0.56f), 0.12f);
    }

    public static void Haystack(Sculptor s) =>
        s.Lathe(Paint.Straw, default, 8, new(0.7f, 0), new(0.78f, 0.5f), new(0.5f, 1.1f), new(0, 1.45f));

    public static void Bridge(Sculptor s, float length)
    {
        s.Box(Paint.Wood, new(0, -0.1f, 0), new(length, 0.2f, 2.2f));
        // Fence counts in whole units, so the cast drops a fraction of length and the railings
        // then end short of the deck.
        foreach (float z in (ReadOnlySpan<float>)[-1, 1])
            s.At(new(0, -0.1f, z), 0, s => Fence(s, (int)length));
    }

    public static void Railway(Sculptor s, float length)
    {
        s.Box(Paint.Rock * 0.9f, default, new(length, 0.1f, 2.3f), 0.25f);
        for (float x = -length / 2; x < length / 2; x += 0.8f)
            s.Face(Paint.DarkWood.Color, new(x, 0.12f, -0.8f), new(x, 0.12f, 0.8f), new(x + 0.3f, 0.12f, 0.8f), new(x + 0.3f, 0.12f, -0.8f));
        foreach (float z in (ReadOnlySpan<float>)[-0.5f, 0.5f])
            s.Box(Paint.Steel, new(0, 0.1f, z), new(length, 0.12f, 0.1f));
    }

    /// <summary>The broken line in the middle of a street.</summary>
    public static void Markings(Sculptor s, Road street)
    {
        float way = 0;
        foreach ((Vector2 from, Vector2 to) in street.Points.Zip(street.Points.Skip(1)))
        {
            Vector2 ahead = to - from;
            // way is what remains to the next dash, carried over from one stretch to the next so
            // that bends don't disturb the rhythm. On a stretch of 10, dashes start at 0, 2.6, 5.2
            // and 7.8; way ends at 10.4, and the next stretch starts at 0.4. A stretch of no
            // length gets no dash.
            for (; way < ahead.Length; way += 2.6f)
            {
                Vector2 at = from + ahead.Normalized * way;
                // The dash is modelled along z, so the angle is measured from z: Atan2 takes x
                // first.
                s.At(new(at.X, 0.02f, at.Y), MathF.Atan2(ahead.X, ahead.Y) * Maths.RadiansToDegrees, static s =>
                    s.Face(Paint.Plaster, new(-0.07f, 0, 0), new(-0.07f, 0, 1.1f), new(0.07f, 0, 1.1f), new(0.07f, 0, 0)));
            }
            way -= ahead.Length;
        }
    }
}
