/*
 * Sets seven stalls in a ring around a two-tiered fountain. Build works out each stall's place and
 * turn, and Stall draws it around its own origin in the colour it is given. The fountain's water
 * is an effect of its own, placed at 1.5, the middle of the upper bowl, so it must follow when the
 * bowl is moved.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City.Buildings;

/// <summary>Stalls with striped awnings around a fountain.</summary>
public sealed class Market : Building
{
    private static readonly Paint[] colors = [Paint.Red, Paint.Blue, Paint.Orange, Paint.Green, Paint.TealRoof];

    public override Vector2 Plot => new(9.5f, 9);

    public override IEnumerable<(string Template, Vector3 At)> Effects => [("maincity/fountain", new(0, 1.5f, 0))];

    public override void Build(Sculptor s)
    {
        for (int i = 0; i < 7; i++)
        {
            // Open towards the viewer.
            float turn = 50 + i * 43.3f;
            (float sine, float cosine) = MathF.SinCos((turn - 90) * Maths.DegreesToRadians);
            // With five colours for seven stalls, the last two repeat red and blue. The lambda
            // reads i when it runs, so it must run before the loop goes on.
            s.At(new(sine * -3.5f, 0, cosine * -3.3f), turn - 90, s => Stall(s, colors[i % colors.Length]));
        }
        s.Column(Paint.Stone, default, 1.35f, 0.45f, 12, null, Paint.Glass * 1.4f)
            .Lathe(Paint.White, new(0, 0.4f, 0), 12, new(1.2f, 0), new(1.2f, 0.15f), new(1.42f, 0.15f), new(1.42f, 0));
        s.Column(Paint.Stone, new(0, 0.4f, 0), 0.22f, 1, 8)
            .Lathe(Paint.White, new(0, 1.3f, 0), 10, new(0.2f, 0), new(0.72f, 0.25f), new(0.6f, 0.25f), new(0, 0.2f)).Dome(Paint.Gold, new(0, 1.55f, 0), 0.2f, 6, 2);
    }

    private static void Stall(Sculptor s, Paint color)
    {
        // The posts end just under the sloping cloth, which is 1.57 high above the front pair and
        // 2.11 above the back pair.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Beam(Paint.DarkWood, new(side * 0.95f, 0, -0.7f), new(side * 0.95f, 1.5f, -0.7f), 0.1f)
                .Beam(Paint.DarkWood, new(side * 0.95f, 0, 0.7f), new(side * 0.95f, 2.1f, 0.7f), 0.1f);
        for (int i = 0; i < 6; i++)
        {
            float x = -1.2f + i * 0.4f;
            Paint cloth = i % 2 == 0 ? color : Paint.White;
            // Six strips of 0.4 cover -1.2 to 1.2. The second face hangs from the front edge of
            // the first, so both share the height 1.45.
            s.Face(cloth, new(x, 1.45f, -1), new(x, 2.15f, 0.8f), new(x + 0.4f, 2.15f, 0.8f), new(x + 0.4f, 1.45f, -1));
            s.Face(cloth * 0.9f, new(x, 1.22f, -1), new(x, 1.45f, -1), new(x + 0.4f, 1.45f, -1), new(x + 0.4f, 1.22f, -1));
        }
        s.Box(Paint.Wood, new(0, 0, -0.2f), new(1.9f, 0.75f, 0.7f)).Box(Paint.Wood * 0.9f, new(0, 0, 0.72f), new(2.1f, 2, 0.06f));
        for (int i = 0; i < 4; i++)
            s.Dome(i % 2 == 0 ? Paint.OrangeRoof : Paint.Leaf, new(-0.66f + i * 0.44f, 0.75f, -0.2f), 0.2f, 6, 2);
    }
}
