/*
 * Lays out a hedged plot with two columns of beds along a sand path, and a hut in place of the
 * last bed on the right. Even rows carry blossoms and odd rows leaves, all placed by loops over
 * side, row and plant.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>Beds of flowers and vegetables behind a hedge, with a hut.</summary>
public sealed class Garden : Building
{
    private static readonly Paint[] blossoms = [Paint.Red, Paint.Gold, Paint.White, Paint.Orange, new Color(0.72f, 0.45f, 0.8f)];

    public override Vector2 Plot => new(8.5f, 7);

    public override bool IsTapped => false;

    /// <summary>
    /// CityGround.Map skips the distance to this building for its yards, so the ground texture
    /// shows no yard here.
    /// </summary>
    public override bool HasYard => false;

    public override void Build(Sculptor s)
    {
        // The front hedges reach from 0.9 to 3.7 on either side, which leaves an entrance 1.8 wide
        // for the path.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Box(Paint.Fir, new(side * 3.9f, 0, 0), new(0.45f, 0.62f, 6.2f), 0.05f).Box(Paint.Fir, new(side * 2.3f, 0, -3), new(2.8f, 0.62f, 0.45f), 0.05f);
        s.Box(Paint.Fir, new(0, 0, 3), new(8, 0.62f, 0.45f), 0.05f).Box(Paint.Sand, new(0, 0, 0), new(0.9f, 0.04f, 5.6f));
        for (int row = 0; row < 4; row++)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                var at = new Vector3(side * 2.05f, 0, -2.1f + row * 1.15f);
                if (row == 3 && side > 0)
                    continue;
                s.Box(Paint.Earth, at, new(2.7f, 0.14f, 0.75f), 0.06f);
                // The 1 keeps the colour index from going below zero: row 0, plant 0 on side -1
                // gives 0.
                for (int i = 0; i < 5; i++)
                    s.Dome(row % 2 == 0 ? blossoms[(row + i + side + 1) % blossoms.Length] : Paint.Leaf, at + new Vector3(-1.05f + i * 0.52f, 0.12f, 0), 0.19f, 5, 1, 0.24f);
            }
        }
        s.At(new(2.2f, 0, 1.9f), 0, static s => s.Box(Paint.Wood, default, new(1.7f, 1.1f, 1.3f)).Gable(Paint.TealRoof, Paint.Wood, new(0, 1.1f, 0), new(2, 0.7f, 1.7f)));
    }
}
