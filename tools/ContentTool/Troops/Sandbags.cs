/*
 * Stacks four rows of bags into a curved wall. Bag is public because other structures lay single
 * bags with it.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>A low wall, four long, whose ends bend back around those behind it.</summary>
public sealed class Sandbags : Structure
{
    public override float Height => 0.9f;
    public override Vector2 Footprint => new(5.2f, 1.7f);

    protected override Paint Debris => Paint.Sand;
    protected override Paint Accent => Paint.Earth;

    /// <summary>One bag, along x.</summary>
    public static void Bag(Sculptor s, int number)
    {
        // The factor runs through 0, 2, 4, 1, 3 and starts again, so neighbours differ in shade;
        // the blend goes from 0.1 to 0.54.
        Paint cloth = Color.Lerp(Paint.Sand, Paint.Olive, 0.1f + number * 7 % 5 * 0.11f);
        s.Box(cloth * 0.62f, default, new(0.68f, 0.13f, 0.44f), -0.05f).Box(cloth, new(0, 0.13f, 0), new(0.78f, 0.17f, 0.54f), 0.09f);
    }

    public override void Describe(JsonObject unit)
    {
        base.Describe(unit);
        unit["BuildUnitDestroyEnableFire"] = false;
    }

    protected override void Body(Sculptor s)
    {
        // Counts on through the rows, so that each does not start with the same shade.
        int number = 0;
        foreach ((int count, float y, float z) in (ReadOnlySpan<(int, float, float)>)[(6, 0, 0.5f), (6, 0, 0.05f), (5, 0.28f, 0.25f),
            (4, 0.56f, 0.2f)])
        {
            for (int i = 0; i < count; i++)
            {
                // Centres the row: six bags run from -1.85 to 1.85. At 1.85 a bag is set back by
                // 0.44 and turned by about 28 degrees, which bends the ends.
                float x = (i - (count - 1) / 2f) * 0.74f;
                s.At(new(x, y, z - x * x * 0.13f), x * 15, s => Bag(s, number++));
            }
        }
    }
}
