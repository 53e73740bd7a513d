/*
 * Adds the battle screen's cards, supplies and marks to the sheet, each with a name, a size and a
 * lambda that draws it. Shapes are combined first, with | joining, & keeping what both share and -
 * cutting away, and are then painted from back to front. The origin is the middle of the picture
 * and y points up. ArmyIcons also calls Soldier, so a change to it shows on the snipers' card too.
 */
using Engine;
using static ContentTool.Pictures.Icons;

namespace ContentTool.Pictures;

/// <summary>The sprites of the battle screen.</summary>
public static class BattleIcons
{
    private static readonly Color skin = new(0.98f, 0.78f, 0.6f), skinShade = new(0.9f, 0.66f, 0.48f);
    private static readonly Color uniform = new(0.36f, 0.58f, 0.86f), uniformShade = new(0.2f, 0.36f, 0.64f);
    private static readonly Color flame = new(1, 0.9f, 0.4f), spark = new(0.55f, 0.93f, 1);

    public static void AddTo(SpriteSheet sheet)
    {
        AddCards(sheet);
        AddSupplies(sheet);
        AddMarks(sheet);
    }

    private static void AddCards(SpriteSheet sheet)
    {
        sheet.AddFrame("card", 48, 48, [16, 16, 16, 16], static d => Card(d, new(0.86f, 0.93f, 1), new(0.52f, 0.68f, 0.88f)));
        sheet.AddFrame("card-skill", 48, 48, [16, 16, 16, 16], static d => Card(d, new(0.5f, 0.32f, 0.6f), new(0.95f, 0.55f, 0.32f)));
        sheet.AddFrame("card-on", 64, 64, [26, 26, 26, 26], static d =>
        {
            Shape edge = Shape.Box(0, 0, 50, 50, 12);
            // Cutting the box shrunk by 2 out of the box leaves a ring, so the glow comes from the
            // edge alone and not from the whole area.
            d.Shadow(edge - edge.Grow(-2), 6, 0, Paint.Gold.WithAlpha(0.9f)).Rim(edge, 3.5f, Color.White, Paint.LitGlass);
        });
        sheet.Add("card-rifles", 88, Space, static d =>
        {
            Soldier(d, uniform, uniformShade);
            // Stock and barrel are painted separately for their colours, so both need the same
            // turn and move to stay together.
            Toy(d, Shape.Polygon((-27, -5), (-14, -2), (12, -2), (12, 2.5f), (-27, 3)).Turn(24).Move(0, -17), Paint.Wood, Paint.DarkWood);
            Toy(d, (Shape.Line(2.6f, (-6, 2), (30, 2)) | Shape.Line(3.6f, (1, 0), (2, -7))).Turn(24).Move(0, -17), Paint.Steel, Paint.Iron);
        });
        sheet.Add("card-rockets", 88, Space, static d =>
        {
            Soldier(d, uniform, uniformShade);
            Toy(d, (Shape.Box(-5, 0, 40, 7, 1) | Shape.Box(-25, 0, 5, 10, 1)).Turn(18).Move(0, -15), Paint.Olive, Paint.DarkOlive);
            Toy(d, Shape.Polygon((13, 3), (18, 6), (22, 5.5f), (31, 0), (22, -5.5f), (18, -6), (13, -3)).Turn(18).Move(0, -15), Paint.Orange, Paint.Red);
        });
        sheet.Add("card-medics", 88, Space, static d =>
        {
            Soldier(d, Paint.White, Paint.Steel);
            d.Fill(Cross(4).Move(0, 19), Paint.Green);
            Toy(d, Shape.Box(12, -18, 24, 18, 3), Paint.White, Paint.PlasterShade);
            d.Fill(Cross(5.5f).Move(12, -18), Paint.Green);
        });
        sheet.Add("card-tank", 88, Space, static d =>
        {
            // The gun comes first so that the turret covers its rear end; the hull in turn comes
            // after turret and track and covers where they meet it.
            Toy(d, Shape.Line(4, (2, 9), (27, 14)) | Shape.Line(6.5f, (25, 13.6f), (27, 14)), Paint.Steel, Paint.DarkSteel);
            Toy(d, Shape.Polygon((-18, 1), (-14, 14), (2, 14), (9, 1)).Grow(1.5f) | Shape.Box(-7, 17, 9, 4, 1.5f), uniform, uniformShade);
            Toy(d, Shape.Box(-1, -16, 54, 15, 7.5f), Paint.DarkSteel, Paint.Iron);
            Toy(d, Shape.Polygon((-28, -10), (-24, 1), (17, 1), (27, -10)).Grow(0.8f), uniform, uniformShade);
            // The wheels sit at x = -20, -10.5, -1, 8.5 and 18, evenly about the track's middle at
            // -1.
            for (int i = 0; i < 5; i++)
                d.Fill(Shape.Disc(-20 + i * 9.5f, -17, 3.6f), Paint.Steel, Paint.GreyRoof);
            d.Fill(Shape.Star(-6, 7.5f, 5, 4.6f, 2), Paint.White);
        });
        sheet.Add("card-barrage", 88, Space, static d =>
        {
            Toy(d, Shape.Star(4, -12, 9, 19, 11), Paint.Orange, Paint.Red);
            d.Fill(Shape.Star(4, -12, 7, 11.5f, 6.5f), Color.White, flame);
            foreach ((float x, float y) in new[] { (-17f, 8f), (0f, 17f), (18f, 14f) })
            {
                Shape bomb = Shape.Line(7, (0, 2), (0, -6)) | Shape.Polygon((0, 2), (-4.5f, 11), (0, 9), (4.5f, 11));
                // The bomb is built nose down at the origin and tilted there; turning it after the
                // move would swing it about the picture's middle.
                Toy(d, bomb.Turn(22).Move(x, y), Paint.White, Paint.GreyRoof);
            }
        });
    }

    private static void AddSupplies(SpriteSheet sheet)
    {
        sheet.Add("bullets", 48, Space, static d =>
        {
            // The middle cartridge comes last and stands 4 higher, in front of the outer two.
            foreach (float x in new[] { -17f, 17, 0 })
            {
                float rise = x == 0 ? 2 : -2;
                Toy(d, Shape.Polygon((-5, 4), (-4.5f, 15), (0, 24), (4.5f, 15), (5, 4)).Grow(1).Move(x, rise), Paint.Orange, Paint.Rust);
                Toy(d, (Shape.Box(0, -8, 14, 28, 2) | Shape.Box(0, -22, 16, 4, 1)).Move(x, rise), Paint.LitGlass, Paint.Gold.Lit(0.85f));
            }
        });
        sheet.Add("energy", 48, Space, static d =>
            Toy(d, Shape.Polygon((8, 27), (-17, -5), (-3, -5), (-8, -27), (17, 6), (3, 6)).Grow(1.5f), spark, Paint.Blue.Lit(1.3f)));
        sheet.Add("troops", 48, Space, static d =>
        {
            // The last box cuts the body off at y = -22. The smaller copy is painted first, so
            // that the front one overlaps it.
            Shape figure = Shape.Disc(0, 12, 9.5f) | (Shape.Box(0, -20, 34, 40, 14) & Shape.Box(0, 0, 60, 44));
            Toy(d, figure.Scale(0.85f).Move(12, 3), uniform, uniformShade);
            Toy(d, figure.Move(-7, -2), Paint.White, Paint.Steel);
        });
    }

    private static void AddMarks(SpriteSheet sheet)
    {
        sheet.Add("pause", 56, Space, static d =>
        {
            Rimmed(d, Paint.GreyRoof);
            Glyph(d, Shape.Box(-7, 0, 8, 26, 2) | Shape.Box(7, 0, 8, 26, 2));
        });
        sheet.Add("wave", 56, Space, static d =>
        {
            Rimmed(d, Paint.Red);
            Shape skull = Shape.Disc(0, 4, 14) | Shape.Box(0, -10, 16, 12, 3);
            // The slits between the teeth run from y = -18 to -10, past the jaw's lower edge at
            // -16, so they open downwards.
            Glyph(d, skull - Shape.Disc(-5.5f, 2, 4) - Shape.Disc(5.5f, 2, 4) - Shape.Box(-3, -14, 1.8f, 8) - Shape.Box(3, -14, 1.8f, 8));
        });
        sheet.Add("base-own", 48, Space, static d => Toy(d, Fort(), uniform.Lit(1.15f), Paint.Blue));
        sheet.Add("base-enemy", 48, Space, static d => Toy(d, Fort(), new(1, 0.5f, 0.4f), Paint.Red));
        // The duellists repeat the bases' drawing and colours at size 104 instead of 48, so a
        // change to Fort alters all four.
        sheet.Add("duellist-own", 104, Space, static d => Toy(d, Fort(), uniform.Lit(1.15f), Paint.Blue));
        sheet.Add("duellist-enemy", 104, Space, static d => Toy(d, Fort(), new(1, 0.5f, 0.4f), Paint.Red));
        sheet.Add("ring", 64, Space, static d => d.Rim(Shape.Disc(0, 0, 31), 5, Color.White));
        sheet.Add("aim", 96, Space, static d =>
        {
            Shape disc = Shape.Disc(0, 0, 30);
            d.Fill(disc, Color.White.WithAlpha(0.25f)).Rim(disc, 2, Color.White).Fill(Shape.Disc(0, 0, 2), Color.White);
            for (int i = 0; i < 4; i++)
                d.Fill(Shape.Polygon((-3.5f, 29), (0, 21), (3.5f, 29)).Turn(i * 90), Color.White);
        });
        sheet.Add("star-big", 96, Space, static d => Toy(d, Shape.Star(0, -1, 5, 26, 12.5f).Grow(2), Paint.LitGlass, Paint.Orange));
        sheet.Add("star-big-off", 96, Space, static d => Toy(d, Shape.Star(0, -1, 5, 26, 12.5f).Grow(2), Paint.Dusk, Paint.Night));
    }

    private static void Card(Drawing d, Color top, Color bottom)
    {
        Shape card = Shape.Box(0, 0, 46, 46, 9);
        d.Shadow(card, 1, 1).Fill(card, top, bottom).Rim(card, 2, Paint.White, Paint.Haze);
    }

    /// <summary>
    /// Only the helmet's colours vary; the body takes the blue uniform even for the medics. The
    /// helmet must come last, as it covers the top of the head.
    /// </summary>
    internal static void Soldier(Drawing d, Color helmet, Color helmetShade)
    {
        Toy(d, Shape.Box(0, -24, 42, 36, 14) & Shape.Box(0, 0, 64, 56), uniform, uniformShade);
        Toy(d, Shape.Box(0, 4, 23, 23, 10), skin, skinShade);
        // The eyes at -4 and 5.5 and the mouth centred on 1 lie slightly right of the middle,
        // which turns the face that way.
        d.Fill(Shape.Disc(-4, 4, 1.7f) | Shape.Disc(5.5f, 4, 1.7f), Paint.Iron).Fill(Shape.Line(1.2f, (-1.5f, -2.5f), (3.5f, -2.5f)), Paint.Rust);
        Toy(d, (Shape.Disc(0, 11, 15) & Shape.Box(0, 20, 40, 20)) | Shape.Box(0, 11, 34, 4, 2), helmet, helmetShade);
    }

    /// <summary>
    /// The bars are twice the reach long and 0.7 of it thick: a reach of 4 gives 8 by 2.8.
    /// </summary>
    private static Shape Cross(float reach) => Shape.Box(0, 0, reach * 2, reach * 0.7f) | Shape.Box(0, 0, reach * 0.7f, reach * 2);

    /// <summary>
    /// The gate is cut from the joined walls and towers. As - binds tighter than |, dropping the
    /// parentheses would cut it from the middle tower only, which starts at y = 3, above the gate's
    /// top at -9, and no gate would show.
    /// </summary>
    internal static Shape Fort() =>
        (Shape.Box(0, -8, 46, 30, 2) | Shape.Box(-17, 10, 12, 16, 1) | Shape.Box(17, 10, 12, 16, 1) | Shape.Box(0, 14, 12, 22, 1))
        - Shape.Box(0, -22, 13, 26, 6);
}
