/*
 * Shapes a U of three flat-roofed blocks with a raised middle that bears the cross. Block draws
 * walls, roof and windows for any size, and Build adds what is special to the front and the roofs.
 * Each roof slab is 0.3 thick, so things on top start at the block's height plus 0.3.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>White walls, a garden, and a green cross that can be seen from afar.</summary>
public sealed class Hospital : Building
{
    public override Vector2 Plot => new(9.5f, 8.5f);

    public override void Build(Sculptor s)
    {
        Block(s, new(0, 0, 2), new(8.6f, 3.2f, 3));
        Block(s, new(-3, 0, -0.9f), new(2.6f, 2.2f, 3));
        // The landing place below relies on this block: its height of 2.2 plus the roof gives 2.5,
        // where the pad starts.
        Block(s, new(3, 0, -0.9f), new(2.6f, 2.2f, 3));
        s.Box(Paint.White, new(0, 3.5f, 2), new(2.9f, 1.8f, 2.4f)).Box(Paint.TealRoof, new(0, 5.3f, 2), new(3.2f, 0.25f, 2.7f));
        // Both bars of the cross are centred at height 4.4: 3.75 plus half of 1.3, and 4.17 plus
        // half of 0.46.
        s.Row(Paint.Green, new(-1.4f, 0, 0.78f), new(1.4f, 0, 0.78f), 1, new(0.46f, 1.3f), 3.75f)
            .Row(Paint.Green, new(-1.4f, 0, 0.78f), new(1.4f, 0, 0.78f), 1, new(1.3f, 0.46f), 4.17f);
        s.Row(Paint.Glass, new(-1.3f, 0, 0.5f), new(1.3f, 0, 0.5f), 1, new(1.6f, 1.5f), 0).Box(Paint.TealRoof, new(0, 1.6f, 0), new(2.4f, 0.16f, 1.1f));
        // On the roof, helpers land from the air.
        s.Column(Paint.DarkSteel, new(3, 2.5f, -0.9f), 1.05f, 0.12f, 12).Column(Paint.White, new(3, 2.62f, -0.9f), 0.8f, 0.02f, 12)
            .Box(Paint.Green, new(3, 2.65f, -0.9f), new(0.9f, 0.02f, 0.26f)).Box(Paint.Green, new(3, 2.65f, -0.9f), new(0.26f, 0.03f, 0.9f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Dome(Paint.Leaf, new(side * 1.1f, 0, -2.6f), 0.5f, 7, 2);
    }

    private static void Block(Sculptor s, Vector3 at, Vector3 size)
    {
        s.Box(Paint.White, at, size).Box(Paint.TealRoof, at + new Vector3(0, size.Y, 0), new(size.X + 0.3f, 0.3f, size.Z + 0.3f));
        float x = size.X / 2, z = size.Z / 2;
        // The casts round down. The main block, 8.6 by 3.2, gets 10 windows on each of 3 floors; a
        // side block, 2.6 by 2.2, gets 3 on each of 2. A block lower than 1.05 has no windows. The
        // back wall is left bare.
        int floors = (int)(size.Y / 1.05f), wide = (int)(size.X / 0.85f);
        for (int floor = 0; floor < floors; floor++)
        {
            s.Row(Paint.Glass, at + new Vector3(-x, 0, -z), at + new Vector3(x, 0, -z), wide, new(0.45f, 0.6f), 0.4f + floor);
            s.Row(Paint.Glass, at + new Vector3(x, 0, -z), at + new Vector3(x, 0, z), 3, new(0.45f, 0.6f), 0.4f + floor);
            s.Row(Paint.Glass, at + new Vector3(-x, 0, z), at + new Vector3(-x, 0, -z), 3, new(0.45f, 0.6f), 0.4f + floor);
        }
    }
}
