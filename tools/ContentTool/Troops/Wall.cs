/*
 * Shapes a stone wall with three roofed pillars, and leaves its motions and its rubble to
 * Structure.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>Eight long and too high to see over.</summary>
public sealed class Wall : Structure
{
    public override float Height => 3;
    /// <summary>
    /// Structure also scatters the rubble by this: 4 + (int)(9.4 * 2.2 / 3) gives 10 pieces.
    /// </summary>
    public override Vector2 Footprint => new(9.4f, 2.2f);

    protected override void Body(Sculptor s)
    {
        s.Box(Paint.DarkStone, default, new(8, 0.6f, 1.15f), 0.08f).Box(Paint.Stone, new(0, 0.6f, 0), new(7.6f, 1.8f, 0.8f));
        foreach (float x in (ReadOnlySpan<float>)[-3.5f, 0, 3.5f])
            s.Box(Paint.Stone * 1.04f, new(x, 0, 0), new(1.1f, 2.9f, 1.25f), 0.06f)
                .Hip(Paint.GreyRoof, new(x, 2.9f, 0), new(1.3f, 0.55f, 1.45f));
        // These blocks stand on the wall's top, 0.6 + 1.8 = 2.4, in the gaps between the pillars.
        foreach (float x in (ReadOnlySpan<float>)[-2.25f, -1.25f, 1.25f, 2.25f])
            s.Box(Paint.Stone * 1.07f, new(x, 2.4f, 0), new(0.6f, 0.4f, 0.8f));
    }
}
