/*
 * Shapes two cooling towers behind a turbine hall, with a small switchyard on the right. The steam
 * effects repeat the towers' x and z, so a tower and its steam must be moved together. Their
 * height of 5.2 lies inside the mouth, between its floor at 4.7 and its rim at 5.7.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>Two cooling towers and a turbine hall.</summary>
public sealed class PowerPlant : Building
{
    public override Vector2 Plot => new(10, 9);

    public override IEnumerable<(string Template, Vector3 At)> Effects => [("maincity/steam", new(-2.9f, 5.2f, 2)), ("maincity/steam", new(1.2f, 5.2f, 2))];

    public override void Build(Sculptor s)
    {
        foreach (float x in (ReadOnlySpan<float>)[-2.9f, 1.2f])
        {
            s.Lathe(Paint.White, new(x, 0, 2), 14, new(2, 0), new(1.62f, 1.7f), new(1.32f, 3.4f), new(1.28f, 4.2f), new(1.42f, 5.3f));
            // The profile goes on from the shell's last radius, 1.42, over the rim and down to
            // radius 0, which closes the mouth.
            s.Lathe(Paint.Red, new(x, 5.3f, 2), 14, new(1.42f, 0), new(1.48f, 0.4f), new(1.2f, 0.4f), new(1.1f, -0.6f), new(0, -0.6f));
        }
        s.Box(Paint.Brick, new(-1.6f, 0, -2.4f), new(6, 2.3f, 2.6f)).Box(Paint.GreyRoof, new(-1.6f, 2.3f, -2.4f), new(6.3f, 0.3f, 2.9f));
        s.Row(Paint.LitGlass, new(-4.6f, 0, -3.7f), new(1.4f, 0, -3.7f), 6, new(0.55f, 1.3f), 0.5f);
        // The yard where the current leaves.
        for (int i = 0; i < 3; i++)
        {
            s.Box(Paint.DarkSteel, new(3, 0, -3.2f + i * 1.4f), new(0.9f, 0.9f, 0.8f)).Column(Paint.Gold, new(3, 0.9f, -3.2f + i * 1.4f), 0.13f, 0.6f, 6, 0.07f);
        }
        // Four legs start 0.5 from the centre and meet at one point, 5.2 high, to form a pylon.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Beam(Paint.Steel, new(4.4f + side * 0.5f, 0, -1.5f), new(4.4f, 5.2f, -1.5f), 0.12f)
                .Beam(Paint.Steel, new(4.4f, 0, -1.5f + side * 0.5f), new(4.4f, 5.2f, -1.5f), 0.12f);
        s.Beam(Paint.Steel, new(3.4f, 4, -1.5f), new(5.4f, 4, -1.5f), 0.12f).Beam(Paint.Steel, new(3.7f, 4.7f, -1.5f), new(5.1f, 4.7f, -1.5f), 0.12f);
    }
}
