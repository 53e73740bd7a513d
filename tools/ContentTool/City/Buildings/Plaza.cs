/*
 * Puts a fountain between two hedged flower beds that mirror each other. The water effect starts
 * at 1.25, just above the upper bowl's rim at 1.1, and has to follow if the bowl changes.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A fountain between beds of flowers, before the headquarters.</summary>
public sealed class Plaza : Building
{
    public override Vector2 Plot => new(10, 3);

    public override bool IsTapped => false;

    public override bool HasYard => false;

    public override IEnumerable<(string Template, Vector3 At)> Effects => [("maincity/fountain", new(0, 1.25f, 0))];

    public override void Build(Sculptor s)
    {
        s.Column(Paint.Sand, default, 1.9f, 0.04f, 16).Lathe(Paint.Stone, default, 14, new(1.4f, 0), new(1.35f, 0.42f), new(1.15f, 0.42f), new(1.12f, 0.2f))
            .Lathe(new Color(0.4f, 0.74f, 0.82f), default, 14, new(1.15f, 0.3f), new(0, 0.3f));
        s.Column(Paint.White, default, 0.2f, 1, 8, 0.14f).Lathe(Paint.White, new(0, 0.9f, 0), 10, new(0.14f, 0), new(0.55f, 0.2f), new(0.48f, 0.2f), new(0, 0.16f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            s.Box(Paint.Fir, new(side * 3.7f, 0, 0), new(2.7f, 0.32f, 1.3f), 0.05f);
            // Two rows of five: the remainder gives the place in the row and the whole division
            // the row. Since five is odd, the second row starts with gold, and the colours form a
            // chequerboard.
            for (int i = 0; i < 10; i++)
                s.Dome(i % 2 == 0 ? Paint.Red : Paint.Gold, new(side * 3.7f - 1.05f + i % 5 * 0.52f, 0.3f, i / 5 * 0.55f - 0.27f), 0.2f, 5, 1, 0.2f);
        }
    }
}
