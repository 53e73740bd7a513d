/*
 * Builds a bunker with a dish that turns on its roof. Build shapes what stands still, and
 * MovingParts gives the dish, whose pivot at (0, 3.5, 0.6) is the top of the olive base: 2.4 plus
 * 1.1. A higher bunker needs a higher pivot.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A bunker whose dish looks out for enemies.</summary>
public sealed class Radar : Building
{
    public override Vector2 Plot => new(7.5f, 7);

    /// <summary>
    /// The full turn ends where it began, so the dish can go on in one direction without a jump.
    /// </summary>
    public override IEnumerable<MovingPart> MovingParts =>
    [
        new("dish", new(0, 3.5f, 0.6f), default, new(0, 360, 0), 11, ComesBack: false, static s =>
        {
            s.Column(Paint.DarkSteel, default, 0.4f, 0.5f, 8).Beam(Paint.DarkSteel, new(0, 0.4f, 0), new(0, 1.4f, 0.2f), 0.4f);
            s.At(new(0, 1.5f, 0), new Vector3(-62, 0, 0), 1, static s =>
            {
                s.Lathe(Paint.White, default, 14, new(0.3f, 0), new(1.1f, 0.2f), new(1.8f, 0.65f), new(2.1f, 1.05f));
                // The second profile runs back from the same rim point, (2.1, 1.05), to the
                // centre, which gives the dish an inner skin.
                s.Lathe(Paint.Steel, default, 14, new(2.1f, 1.05f), new(1.75f, 0.75f), new(1.05f, 0.3f), new(0, 0.1f));
                s.Beam(Paint.Red, new(0, 0.1f, 0), new(0, 1.7f, 0), 0.12f).Dome(Paint.Red, new(0, 1.7f, 0), 0.2f, 6, 2);
            });
        }),
    ];

    public override void Build(Sculptor s)
    {
        s.Box(Paint.Stone, default, new(6.6f, 0.4f, 6)).Box(Paint.Olive, new(0, 0.4f, 0.6f), new(4.6f, 2, 3.8f), 0.3f)
            .Column(Paint.DarkOlive, new(0, 2.4f, 0.6f), 1.1f, 1.1f, 10, 0.8f);
        s.Box(Paint.Iron, new(0, 0.4f, -1.35f), new(1.1f, 1.35f, 0.4f)).Box(Paint.Orange, new(0, 1.75f, -1.4f), new(1.5f, 0.2f, 0.5f));
        s.Box(Paint.DarkOlive, new(-2.5f, 0.4f, -1.4f), new(1.2f, 1, 1.2f)).Beam(Paint.Steel, new(-2.5f, 1.4f, -1.4f), new(-2.5f, 4.6f, -1.4f), 0.08f);
        // Sandbags 0.5 wide lie end to end, and alternate shades tell them apart.
        for (int i = 0; i < 5; i++)
            s.Box(Paint.Sand * (0.86f + i % 2 * 0.06f), new(1.2f + i * 0.5f, 0.4f, -2.6f), new(0.5f, 0.4f, 0.36f), 0.05f);
    }
}
