/*
 * Shapes a pillared hall on three steps, with two pairs of banner poles before it. Heights are
 * matched by hand, so a change to one must be carried to all that rests on it. The steps end at
 * 0.66, where hall, columns and door begin, and the columns, 3 high, end at 3.66 under the white
 * slab.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>The house of the guild: columns, a blue roof, and the banners of its friends.</summary>
public sealed class Embassy : Building
{
    public override Vector2 Plot => new(9.5f, 9);

    public override void Build(Sculptor s)
    {
        for (int i = 0; i < 3; i++)
            s.Box(Paint.Stone * (0.94f + i * 0.04f), new(0, i * 0.22f, 0.6f), new(8.6f - i * 0.6f, 0.22f, 7.2f - i * 0.6f));
        s.Box(Paint.Plaster, new(0, 0.66f, 1.2f), new(5.6f, 3, 4.6f));
        for (int i = 0; i < 6; i++)
        {
            s.Column(Paint.White, new(-3 + i * 1.2f, 0.66f, -1.9f), 0.26f, 3, 8, 0.22f);
            // The end columns, at x -3 and 3, also start rows that run along the sides of the
            // hall.
            if (i is 0 or 5)
                s.Column(Paint.White, new(-3 + i * 1.2f, 0.66f, 0), 0.26f, 3, 8, 0.22f)
                    .Column(Paint.White, new(-3 + i * 1.2f, 0.66f, 1.8f), 0.26f, 3, 8, 0.22f).Column(Paint.White, new(-3 + i * 1.2f, 0.66f, 3.5f), 0.26f, 3, 8, 0.22f);
        }
        s.Box(Paint.White, new(0, 3.66f, 0.8f), new(7, 0.45f, 6.2f));
        // The quarter turn swaps x and z, so a gable of 6.4 by 7.3 overhangs the slab, which is 7
        // wide and 6.2 deep.
        s.At(new(0, 4.1f, 0.8f), 90, static s => s.Gable(Paint.BlueRoof, Paint.White, default, new(6.4f, 1.7f, 7.3f)));
        s.At(new(0, 4.75f, -2.44f), new Vector3(-90, 0, 0), 1, static s => s.Column(Paint.Gold, default, 0.5f, 0.08f, 10));
        s.Row(Paint.DarkWood, new(-1.5f, 0.66f, -1.1f), new(1.5f, 0.66f, -1.1f), 1, new(1.3f, 2.2f), 0);
        Paint[] banners = [Paint.Red, Paint.Gold, Paint.Green, Paint.Blue];
        for (int i = 0; i < 4; i++)
        {
            // The poles stand at -4.2, -3, 3 and 4.2, which leaves the way to the door free.
            float x = (i < 2 ? -4.2f : 3) + i % 2 * 1.2f;
            s.Beam(Paint.Steel, new(x, 0, -3.6f), new(x, 3.4f, -3.6f), 0.1f).Beam(Paint.Steel, new(x - 0.35f, 3.2f, -3.65f), new(x + 0.35f, 3.2f, -3.65f), 0.06f);
            s.Box(banners[i], new(x, 1.6f, -3.7f), new(0.62f, 1.6f, 0.03f));
        }
    }
}
