/*
 * Adds five sprites to a sheet, each drawn in the square of Space units that icons use. AddTo only
 * hands over names and delegates; the sheet runs the delegates later, possibly several at once, so
 * they capture nothing and work only on the Drawing they get. Within a picture, order is depth:
 * what is painted later lies over what came before.
 */
using Engine;
using static ContentTool.Pictures.Icons;

namespace ContentTool.Pictures;

/// <summary>What players own and pay with, drawn as icons are.</summary>
public static class Goods
{
    public static void AddTo(SpriteSheet sheet)
    {
        Add("gold", static d =>
        {
            Coin(d, -8, -12);
            Coin(d, 10, -7);
            Coin(d, 0, 9);
        });
        Add("oil", static d =>
        {
            Shape barrel = Shape.Box(0, 0, 38, 50, 7);
            Toy(d, barrel, Paint.DarkSteel.Lit(1.3f), Paint.Iron);
            // At 40 units the hoops are 2 wider than the barrel, so they stand out by 1 on either
            // side.
            foreach (float y in (ReadOnlySpan<float>)[12, -12])
                d.Fill(Shape.Box(0, y, 40, 4.5f, 2), Paint.Steel, Paint.DarkSteel, 1);
            // The triangle's base at y 0 reaches 5.8 to either side and the disc about 5.77 there,
            // so the outlines meet without a step.
            Shape drop = Shape.Disc(0, -3, 6.5f) | Shape.Polygon((-5.8f, 0), (0, 11), (5.8f, 0));
            d.Fill(drop, Paint.LitGlass, Paint.Orange, 1.5f);
        });
        Add("food", static d =>
        {
            for (int i = 0; i < 3; i++)
                Ear(d, (i - 1) * 24);
            Toy(d, Shape.Box(0, -13.5f, 16, 7, 3), Paint.Red, Paint.Brick.Lit(0.8f));
        });
        Add("steel", static d =>
        {
            Bar(d, -13, -12);
            Bar(d, 13, -12);
            Bar(d, 0, 8);
        });
        Add("gems", static d =>
        {
            var (pale, light, dark) = (new Color(0.78f, 0.95f, 1), new Color(0.4f, 0.78f, 0.95f), new Color(0.2f, 0.5f, 0.85f));
            Shape gem = Shape.Polygon((-15, 20), (15, 20), (27, 6), (0, -25), (-27, 6)).Grow(1);
            // Only the outline is grown, so a narrow border of this fill stays around the facets.
            // The lower left facet isn't painted separately: it is this fill too.
            d.Shadow(gem, 5, 2).Fill(gem, light, dark);
            d.Fill(Shape.Polygon((-15, 20), (15, 20), (10, 6), (-10, 6)), pale).Fill(Shape.Polygon((-10, 6), (10, 6), (0, -25)), light)
                .Fill(Shape.Polygon((-27, 6), (-10, 6), (-15, 20)), light.Lit(0.92f)).Fill(Shape.Polygon((10, 6), (27, 6), (15, 20)), light.Lit(1.08f))
                .Fill(Shape.Polygon((10, 6), (27, 6), (0, -25)), dark).Rim(gem, 1.2f, Color.White.WithAlpha(0.7f), Color.White.WithAlpha(0.2f));
        });

        void Add(string name, Action<Drawing> draw) => sheet.Add(name, 48, Space, draw);
    }

    private static void Coin(Drawing d, float x, float y)
    {
        Toy(d, Shape.Disc(x, y, 15), Paint.LitGlass, Paint.Orange);
        d.Rim(Shape.Disc(x, y, 11.5f), 1.6f, Paint.Orange, Paint.LitGlass).Fill(Shape.Star(x, y, 5, 6.5f, 3), Paint.Orange.Lit(0.9f), Paint.Rust);
    }

    private static void Ear(Drawing d, float lean)
    {
        // Turn, Scale and Move must match those in Grain, or the grains leave the stalk. A lean of
        // 24 turns by -16.8 degrees, to the right.
        Shape stalk = Shape.Line(2.6f, (0, -27), (0, 12)).Turn(-lean * 0.7f).Scale(0.9f).Move(0, -2);
        d.Fill(stalk.Grow(1), Paint.DarkWood).Fill(stalk, Paint.Straw, Paint.Wood);
        for (int i = 0; i < 4; i++)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                Toy(d, Grain(side * 4.2f, 2 + i * 6, side * -28, lean), Paint.LitGlass, Paint.Gold.Lit(0.92f));
        }
        Toy(d, Grain(0, 27, 0, lean), Paint.LitGlass, Paint.Gold);
    }

    /// <summary>
    /// Turned about its own centre first, then moved to its place, and only then leaned with the
    /// whole ear.
    /// </summary>
    private static Shape Grain(float x, float y, float turn, float lean) =>
        (Shape.Disc(-3.2f, 0, 6) & Shape.Disc(3.2f, 0, 6)).Grow(0.6f).Turn(turn).Move(x, y).Turn(-lean * 0.7f).Scale(0.9f).Move(0, -2);

    private static void Bar(Drawing d, float x, float y)
    {
        Toy(d, Shape.Polygon((x - 13, y - 9), (x - 9, y + 8), (x + 9, y + 8), (x + 13, y - 9)).Grow(1), new Color(0.82f, 0.88f, 0.94f), Paint.GreyRoof);
        d.Fill(Shape.Polygon((x - 8, y - 4.5f), (x - 6, y + 4), (x + 6, y + 4), (x + 8, y - 4.5f)), Paint.Steel.Lit(0.85f), Paint.Steel);
    }
}
