/*
 * Draws a pond as rings around the origin, then sets five pairs of tree and bench about it. The
 * rings share their edges: the path ends at 2.5, where the kerb begins.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>A pond with benches under old trees.</summary>
public sealed class Park : Building
{
    public override Vector2 Plot => new(9, 8);

    public override bool IsTapped => false;

    public override bool HasYard => false;

    public override void Build(Sculptor s)
    {
        s.Lathe(Paint.Sand, default, 20, new(3.5f, 0.02f), new(3.4f, 0.05f), new(2.5f, 0.05f))
            .Lathe(Paint.Stone, default, 20, new(2.5f, 0.05f), new(2.45f, 0.22f), new(2.2f, 0.22f), new(2.15f, 0.08f));
        // The water reaches 2.2, a little under the kerb's inner edge, so no gap shows. The leaves
        // float 0.03 above it.
        s.Lathe(new Color(0.36f, 0.7f, 0.78f), default, 20, new(2.2f, 0.1f), new(0, 0.1f));
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(0.7f, 0.5f), (-0.9f, -0.3f), (-0.5f, 0.9f)])
            s.Lathe(Paint.Green, new(x, 0, z), 6, new(0.26f, 0.13f), new(0, 0.13f));
        for (int i = 0; i < 5; i++)
        {
            // Each bench stands on the path in line with its tree. Tripling the turn gives the
            // five trees different headings.
            int turn = i * 72 + 20;
            (float sine, float cosine) = MathF.SinCos(turn * Maths.DegreesToRadians);
            s.At(new(sine * 4.3f, 0, cosine * 4.1f), turn * 3, s => Plant.Broad(s, turn % 3 == 0 ? Paint.YellowLeaf : Paint.Leaf));
            s.At(new(sine * 3.1f, 0, cosine * 3.1f), turn + 180, static s =>
                s.Box(Paint.Wood, new(0, 0.26f, 0), new(0.9f, 0.06f, 0.3f)).Box(Paint.Wood, new(0, 0.36f, 0.16f), new(0.9f, 0.22f, 0.05f))
                    .Box(Paint.Iron, default, new(0.7f, 0.26f, 0.12f)));
        }
    }
}
