/*
 * Builds a quay in two pieces: Build shapes the shed, the goods and the crane's legs, and
 * MovingParts gives the crane's upper half. The two meet at (2.6, 3.6, -0.6), the top of the
 * platform, so legs, platform and pivot must move together.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A crane on the quay, which turns to and fro between ships and sheds.</summary>
public sealed class Harbour : Building
{
    public override Vector2 Plot => new(12, 6);

    /// <summary>
    /// The crane swings about the upright axis from -55 to 60 degrees and back. Its shapes are
    /// relative to the pivot, so the load's underside at -0.2 hangs 3.4 above the ground.
    /// </summary>
    public override IEnumerable<MovingPart> MovingParts =>
    [
        new("crane", new(2.6f, 3.6f, -0.6f), new(0, -55, 0), new(0, 60, 0), 9, ComesBack: true, static s =>
        {
            s.Box(Paint.Gold, default, new(1.5f, 1.2f, 1.5f)).Box(Paint.Glass, new(0.5f, 0.35f, -0.8f), new(0.5f, 0.5f, 0.1f))
                .Box(Paint.Iron, new(0, 0.2f, 1.1f), new(1.2f, 0.8f, 0.8f));
            s.Beam(Paint.Gold, new(0, 1, -0.4f), new(0, 3.6f, -5.6f), 0.26f).Beam(Paint.Steel, new(0, 2.6f, 0.4f), new(0, 3.6f, -5.6f), 0.06f)
                .Beam(Paint.Gold, new(0, 1, 0.4f), new(0, 2.6f, 0.4f), 0.2f);
            // The cable hangs from the boom's tip and ends at 0.6, the top of the crate.
            s.Beam(Paint.Iron, new(0, 3.5f, -5.5f), new(0, 0.6f, -5.5f), 0.05f).Box(Paint.Wood, new(0, -0.2f, -5.5f), new(0.9f, 0.8f, 0.9f));
        }),
    ];

    public override void Build(Sculptor s)
    {
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
        {
            // The legs lean inwards, from 1.1 off the centre at the feet to 0.6 at the top, and
            // end inside the platform, which spans 3.3 to 3.6.
            foreach (int z in (ReadOnlySpan<int>)[-1, 1])
                s.Beam(Paint.Gold, new(2.6f + x * 1.1f, 0, -0.6f + z * 1.1f), new(2.6f + x * 0.6f, 3.5f, -0.6f + z * 0.6f), 0.24f);
        }
        s.Box(Paint.Gold, new(2.6f, 3.3f, -0.6f), new(1.7f, 0.3f, 1.7f));
        s.Box(Paint.Brick, new(-3, 0, 1.2f), new(5, 2, 2.8f)).Gable(Paint.TealRoof, Paint.Brick, new(-3, 2, 1.2f), new(5.4f, 1.4f, 3.4f));
        s.Row(Paint.DarkWood, new(-5.5f, 0, -0.2f), new(-0.5f, 0, -0.2f), 2, new(1.4f, 1.5f), 0);
        for (int i = 0; i < 5; i++)
            s.Column(Paint.Iron, new(-5.2f + i * 2.6f, 0, -2.6f), 0.18f, 0.42f, 6, 0.24f);
        s.Box(Paint.Wood, new(-1.4f, 0, -1.6f), new(0.9f, 0.8f, 0.9f)).Box(Paint.Wood * 1.1f, new(-2.5f, 0, -1.4f), new(0.9f, 0.8f, 0.9f))
            .Column(Paint.Blue, new(-3.5f, 0, -1.6f), 0.36f, 0.9f, 8);
    }
}
