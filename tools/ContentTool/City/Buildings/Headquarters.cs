/*
 * Raises a symmetrical main building from three steps, two wings, a middle hall with a porch, and
 * a clock tower. Build stacks the steps up to 0.75 and then calls Wing, Middle and Tower through
 * At, so each of them works from its own origin at floor level. The offsets in Build tie the parts
 * together: a change to the size of one needs a look at its neighbours.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>The heart of the city: two wings and a clock tower over wide steps.</summary>
public sealed class Headquarters : Building
{
    public override Vector2 Plot => new(15, 11);

    public override void Build(Sculptor s)
    {
        // Besides shrinking by 0.7, each step shifts 0.09 forward, so the front edge draws back
        // 0.26 a step and the back edge 0.44.
        for (int i = 0; i < 3; i++)
            s.Box(Paint.Stone * (0.92f + i * 0.04f), new(0, i * 0.25f, -0.3f * i * 0.3f), new(15 - i * 0.7f, 0.25f, 11 - i * 0.7f));
        var floor = new Vector3(0, 0.75f, 0);
        // A wing reaches from 2.5 to 6.7 off the centre and so sinks 0.2 into the hall, whose
        // walls are at 2.7.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.At(floor + new Vector3(side * 4.6f, 0, 0.6f), 0, Wing);
        s.At(floor, 0, Middle);
        // The hall's cornice ends at 5.25, so a tower that starts at 5.2 leaves no gap. Its z of 1
        // is the middle of the hall.
        s.At(floor + new Vector3(0, 5.2f, 1), 0, Tower);
    }

    /// <summary>
    /// The same shape serves left and right without being mirrored, so both long sides have
    /// windows.
    /// </summary>
    private static void Wing(Sculptor s)
    {
        s.Box(Paint.Plaster, default, new(4.2f, 3.6f, 6.4f)).Box(Paint.White, new(0, 3.6f, 0), new(4.6f, 0.3f, 6.8f));
        s.Hip(Paint.TealRoof, new(0, 3.9f, 0), new(4.5f, 1.5f, 6.7f), 0.8f);
        for (int floor = 0; floor < 2; floor++)
        {
            s.Row(Paint.Glass, new(-2.1f, 0, -3.2f), new(2.1f, 0, -3.2f), 3, new(0.7f, 1.05f), 0.55f + floor * 1.6f);
            // The ends of the rows go round the walls in one direction: left side back to front,
            // front left to right, right side front to back. Keep to it when adding a row.
            s.Row(Paint.Glass, new(-2.1f, 0, 3.2f), new(-2.1f, 0, -3.2f), 4, new(0.7f, 1.05f), 0.55f + floor * 1.6f);
            s.Row(Paint.Glass, new(2.1f, 0, -3.2f), new(2.1f, 0, 3.2f), 4, new(0.7f, 1.05f), 0.55f + floor * 1.6f);
        }
    }

    private static void Middle(Sculptor s)
    {
        s.Box(Paint.Plaster, new(0, 0, 1), new(5.4f, 5, 6.4f)).Box(Paint.White, new(0, 4.9f, 1), new(5.9f, 0.35f, 6.9f));
        s.Row(Paint.DarkWood, new(-2.7f, 0, -2.2f), new(2.7f, 0, -2.2f), 1, new(1.5f, 2.3f), 0);
        s.Row(Paint.LitGlass, new(-2.7f, 0, -2.2f), new(2.7f, 0, -2.2f), 3, new(0.8f, 1.1f), 3);
        // The porch.
        for (int i = 0; i < 4; i++)
            s.Column(Paint.White, new(-2.1f + i * 1.4f, 0, -3.3f), 0.24f, 2.9f, 8);
        s.Box(Paint.White, new(0, 2.9f, -2.9f), new(5.4f, 0.35f, 1.7f));
        // Turned by 90 degrees, the gable's 5.6 lies along the porch and its 1.9 across, a little
        // more than the slab below.
        s.At(new(0, 3.25f, -2.9f), 90, static s => s.Gable(Paint.RedRoof, Paint.Plaster, default, new(1.9f, 1, 5.6f)));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Box(Paint.Stone, new(side * 2.5f, 0, -4.4f), new(0.7f, 0.9f, 0.7f)).Dome(Paint.Gold, new(side * 2.5f, 0.9f, -4.4f), 0.3f, 8, 3);
    }

    private static void Tower(Sculptor s)
    {
        s.Box(Paint.Plaster, default, new(3.2f, 3.4f, 3.2f), 0.1f).Box(Paint.White, new(0, 3.4f, 0), new(3.5f, 0.3f, 3.5f));
        s.Row(Paint.LitGlass, new(-1.6f, 0, -1.58f), new(1.6f, 0, -1.58f), 2, new(0.5f, 1), 0.5f);
        // A clock to each side that can be seen.
        for (int turn = 0; turn < 360; turn += 90)
        {
            // The outer turn picks the side; the inner one tips the clock so that its y points out
            // of the wall and its z points up. The layers then stack outwards: gold to 0.1, white
            // to 0.14, and the hands on top.
            s.At(default, turn, static s => s.At(new(0, 2.6f, -1.54f), new Vector3(-90, 0, 0), 1, static s =>
                s.Column(Paint.Gold, default, 0.66f, 0.1f, 12).Column(Paint.White, new(0, 0.1f, 0), 0.52f, 0.04f, 12)
                    .Box(Paint.Iron, new(0, 0.14f, 0.16f), new(0.08f, 0.03f, 0.4f)).Box(Paint.Iron, new(0.12f, 0.14f, 0), new(0.3f, 0.03f, 0.08f))));
        }
        s.Column(Paint.White, new(0, 3.7f, 0), 1.25f, 0.9f, 10, 1.2f).Dome(Paint.TealRoof, new(0, 4.6f, 0), 1.4f, 10, 4, 1.5f);
        s.Column(Paint.Gold, new(0, 6, 0), 0.14f, 0.9f, 6, 0).Beam(Paint.Steel, new(0, 6.4f, 0), new(0, 8.4f, 0), 0.1f);
    }
}
