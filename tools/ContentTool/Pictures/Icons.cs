/*
 * Adds the round badges and the free-standing icons to a sheet, and offers drawing steps that
 * other pictures share. Badge paints a coloured disc with Rimmed and then lets a delegate draw on
 * it, often through Glyph; Plain leaves the whole picture to the delegate, often through Toy. The
 * delegates run only when the sheet draws itself, possibly several at once, so they share nothing
 * but read-only colours. Shapes such as Gear and Note are built in the same units, with y upwards,
 * and are combined before they are painted.
 */
using Engine;

namespace ContentTool.Pictures;

/// <summary>Icons that say at a glance what a button does or a number counts. All are drawn in a square from -32 to 32.</summary>
public static class Icons
{
    /// <summary>The width of that square.</summary>
    public const float Space = 64;

    private static readonly Color cream = Paint.White, creamShade = Paint.PlasterShade;

    public static void AddTo(SpriteSheet sheet)
    {
        Badge("campaign", Paint.Red, static d =>
        {
            Glyph(d, Shape.Line(3.6f, (-9, -17), (-9, 17)));
            Shape flag = Shape.Polygon((-8, 16), (4, 13), (17, 15), (12, 7), (17, -2), (4, -3), (-8, 0));
            d.Shadow(flag, 3, 1.5f).Fill(flag, Paint.LitGlass, Paint.Gold, 2);
        });
        Badge("army", Paint.Olive, static d =>
        {
            Shape sword = Sword().Turn(-42);
            // Each sword is painted on its own, so the dark edge of the second shows where they
            // cross; a union would melt them into one.
            foreach (Shape one in new[] { sword.Mirror(), sword })
                Toy(d, one.Move(0, 1), cream, creamShade);
        });
        Badge("duel", Paint.BlueRoof, static d =>
        {
            // The two boxes meet at x 0 and cut the shield into halves, one for each colour; the
            // bolt then covers part of the seam.
            Toy(d, ShieldShape() & Shape.Box(-15, 0, 30, 50), new(0.55f, 0.8f, 1), Paint.Blue);
            Toy(d, ShieldShape() & Shape.Box(15, 0, 30, 50), new(1, 0.5f, 0.4f), Paint.Red);
            Toy(d, Shape.Polygon((2, 22), (-8, -1), (-1, -1), (-3, -22), (8, 4), (1, 4)).Grow(0.8f), Paint.LitGlass, Paint.Gold);
        });
        sheet.Add("world", 88, Space, static d =>
        {
            // Not a Badge, because the land needs the disc that Rimmed returns: it is cut off 0.5
            // inside that edge, so the coasts don't run over the cream rim.
            Shape disc = Rimmed(d, Paint.Blue);
            Shape land = Shape.Polygon((-17, 11), (-9, 17), (-3, 16), (-6, 10), (-2, 7), (-9, 2), (-10, 0), (-18, 6)).Grow(2.6f)
                | Shape.Polygon((-10, -5), (-3, -8), (-5, -13), (-8, -18), (-10, -12)).Grow(2.6f)
                | Shape.Polygon((7, 14), (15, 15), (22, 8), (23, 2), (18, 3), (13, 7), (8, 9)).Grow(2.6f)
                | Shape.Polygon((7, 1), (14, 0), (16, -4), (13, -14), (10, -7), (5, -3)).Grow(2.6f);
            d.Fill(land & disc.Grow(-0.5f), new Color(0.66f, 0.85f, 0.38f), Paint.Green, 2).Gloss(disc.Grow(-1.5f), 0.35f);
        });
        Badge("options", Paint.GreyRoof, static d => Glyph(d, Gear(18, 7)));
        Badge("sound", Paint.TealRoof, static d => Glyph(d, Speaker() | Waves()));
        Badge("sound-off", Paint.DarkSteel, static d => Glyph(d, Speaker() | Cross(6).Move(11, 0)));
        Badge("music", Paint.BlueRoof, static d => Glyph(d, Note()));
        Badge("music-off", Paint.DarkSteel, static d => Strike(d, Note()));
        Badge("language", Paint.OrangeRoof, static d =>
        {
            // Grow applies only to the tail, not to the box, since a method call binds more
            // tightly than the operator.
            Shape bubble = Shape.Box(0, 3, 36, 26, 8) | Shape.Polygon((-10, -7), (2, -7), (-11, -18)).Grow(1);
            Shape letter = Shape.Line(3.4f, (-6.5f, -5), (0, 11), (6.5f, -5)) | Shape.Line(3, (-4, 0.5f), (4, 0.5f));
            Glyph(d, bubble);
            d.Fill(letter, Paint.Rust, Paint.Rust);
        });
        Badge("close", Paint.Red, static d => Glyph(d, Cross(11)), 56);
        Badge("back", Paint.Blue, static d => Glyph(d, Shape.Line(6.5f, (2, 12), (-11, 0), (2, -12)) | Shape.Line(6.5f, (-10, 0), (14, 0))), 56);
        Badge("plus", Paint.Green, static d => Glyph(d, Shape.Line(7, (-12, 0), (12, 0)) | Shape.Line(7, (0, -12), (0, 12))), 40);
        Badge("minus", Paint.Orange, static d => Glyph(d, Shape.Line(7, (-12, 0), (12, 0))), 40);
        Badge("info", Paint.Blue, static d => Glyph(d, Shape.Disc(0, 12, 4.2f) | Shape.Line(7, (0, 2), (0, -13))), 40);
        Badge("mail", Paint.TealRoof, static d =>
        {
            Shape letter = Shape.Box(0, 0, 36, 25, 3);
            Glyph(d, letter);
            d.Fill(Shape.Line(2.2f, (-16, 10), (0, -2), (16, 10)), Paint.DarkStone);
        });
        Badge("guild", Paint.BlueRoof, static d =>
        {
            Shape shield = ShieldShape();
            Glyph(d, shield);
            // Shrunk by 3.5, so that a cream border of the shield stays visible around both
            // halves.
            d.Fill(shield.Grow(-3.5f) & Shape.Box(10, 0, 20, 50), Paint.Blue, Paint.BlueRoof)
                .Fill(shield.Grow(-3.5f) & Shape.Box(-10, 0, 20, 50), Paint.Gold, Paint.Orange);
        });
        Badge("bag", Paint.Brick, static d =>
        {
            Glyph(d, Shape.Arc(0, 8, 7, 0, 180, 3.5f) | Shape.Polygon((-14, 8), (14, 8), (17, -15), (-17, -15)).Grow(2));
            d.Fill(Shape.Box(0, -4, 12, 8, 2), Paint.Brick, Paint.Rust);
        });
        Badge("quests", Paint.Wood, static d =>
        {
            Glyph(d, Shape.Box(0, 0, 28, 36, 3));
            for (int i = 0; i < 3; i++)
                d.Fill(Shape.Line(2.6f, (-3, 9 - i * 9), (9, 9 - i * 9)), Paint.DarkStone).Fill(Shape.Disc(-8, 9 - i * 9, 2.3f), Paint.Green);
        });
        Badge("city", Paint.OrangeRoof, static d =>
        {
            Glyph(d, Shape.Box(-12, -5, 10, 20, 1) | Shape.Box(0, 1, 12, 32, 1) | Shape.Box(12, -2, 10, 26, 1));
            for (int i = 0; i < 3; i++)
                d.Fill(Shape.Box(0, 11 - i * 8, 5, 4, 1) | Shape.Box(12.5f, 6 - i * 7, 4, 3.5f, 1), Paint.Rust);
        });
        // The door is subtracted, so the badge's colour shows through it. Its box reaches down to
        // -20.5, below the wall's -15.5, so no sill is left.
        Badge("home", Paint.Green, static d =>
            Glyph(d, (Shape.Polygon((-18, 1), (0, 18), (18, 1)).Grow(1) | Shape.Box(0, -6, 25, 19, 2)) - Shape.Box(0, -12, 8, 17, 2)));
        Badge("overview", Paint.TealRoof, static d =>
        {
            Glyph(d, Shape.Polygon((-18, 11), (-6, 15), (6, 11), (18, 15), (18, -11), (6, -15), (-6, -11), (-18, -15)).Grow(0.5f));
            // The middle fold has the map's corners 1 higher, because Glyph lifts its shape by 1
            // and Fill doesn't.
            d.Fill(Shape.Polygon((-6, 16), (6, 12), (6, -14), (-6, -10)), Paint.Green.Lit(1.15f), Paint.Green).Fill(Shape.Disc(11.5f, 4, 3), Paint.Red);
        });
        Badge("build", Paint.Wood, static d => Glyph(d, (Shape.Line(6, (0, -18), (0, 8)) | Shape.Box(0, 11, 27, 12, 3)).Turn(-40)));
        Badge("territory", Paint.Blue, static d =>
        {
            Glyph(d, Shape.Line(3.2f, (-15, 16), (15, 16)) | Shape.Polygon((-11, 16), (11, 16), (11, -18), (0, -10), (-11, -18)).Grow(0.6f));
            d.Fill(Shape.Star(0, 4, 5, 8, 3.6f), Paint.Blue, Paint.BlueRoof);
        });
        Badge("arena", Paint.Red, static d =>
        {
            // The box cuts the disc off above y 9, where the rim, from 8 to 16, takes over.
            Shape cup = Shape.Box(0, 12, 22, 8, 1) | (Shape.Disc(0, 7, 11) & Shape.Box(0, -2, 30, 22)) | Shape.Line(4.5f, (0, 0), (0, -13));
            Shape handle = Shape.Arc(11, 8, 5.5f, -100, 90, 2.8f);
            Toy(d, cup | handle | handle.Mirror() | Shape.Box(0, -14, 18, 5, 2), Paint.LitGlass, Paint.Gold);
        });

        Plain("pin", static d =>
        {
            // At y 2 the disc reaches 14.4 to either side, so the triangle's corners at 14 lie
            // just inside it and its sides run on from the curve.
            Toy(d, Shape.Disc(0, 11, 17) | Shape.Polygon((-14, 2), (14, 2), (0, -27)), Paint.Red.Lit(1.2f), Paint.Red.Lit(0.85f));
            d.Fill(Shape.Disc(0, 11, 7), cream, creamShade);
        }, 48);
        Plain("check", static d => Toy(d, Shape.Line(10, (-20, 0), (-6, -15), (20, 16)), new Color(0.62f, 0.92f, 0.42f), Paint.Green), 40);
        Plain("arrow", static d => Toy(d, Shape.Line(10, (-9, 20), (11, 0), (-9, -20)), cream, creamShade), 40);
        Plain("star", static d => Toy(d, Shape.Star(0, -1, 5, 25, 12).Grow(2), Paint.LitGlass, Paint.Orange), 40);
        // The same shape as "star", so one can take the other's place without a shift.
        Plain("star-off", static d => Toy(d, Shape.Star(0, -1, 5, 25, 12).Grow(2), Paint.Haze, Paint.Dusk), 40);
        Plain("lock", static d =>
        {
            // The legs end at y 0, behind the body, which reaches up to 4 and is painted
            // afterwards.
            Toy(d, Shape.Arc(0, 7, 11, 0, 180, 6) | Shape.Line(6, (-11, 7), (-11, 0)) | Shape.Line(6, (11, 7), (11, 0)), Paint.Steel, Paint.Steel.Lit(0.8f));
            Toy(d, Shape.Box(0, -10, 38, 28, 5), Paint.Gold, Paint.Orange);
            d.Fill(Shape.Disc(0, -8, 4) | Shape.Line(3.5f, (0, -8), (0, -16)), Paint.DarkWood);
        }, 40);
        Plain("clock", static d =>
        {
            Toy(d, Shape.Disc(0, 0, 27), Paint.Gold, Paint.Orange);
            d.Fill(Shape.Disc(0, 0, 21), cream, Paint.Plaster).Fill(Shape.Line(4, (0, 13), (0, 0), (9, -6)), Paint.Iron);
        }, 40);
        // The menu "Waiting" rotates it.
        Plain("waiting", static d =>
        {
            // Each dot is 36 degrees clockwise from the last, larger and less transparent: the
            // radius goes from 2.4 to 5.28, the alpha from 0.15 to 0.996, just under full.
            for (int i = 0; i < 10; i++)
                d.Fill(Shape.Disc(0, 23, 2.4f + i * 0.32f).Turn(-i * 36), cream.WithAlpha(0.15f + i * 0.094f));
        }, 64);

        // At the usual size of 88, a badge is 176 pixels for 64 units of drawing, or 2.75 pixels a
        // unit.
        void Badge(string name, Color color, Action<Drawing> glyph, int size = 88) => sheet.Add(name, size, Space, d =>
        {
            Rimmed(d, color);
            glyph(d);
        });

        void Plain(string name, Action<Drawing> draw, int size) => sheet.Add(name, size, Space, draw);
    }

    public static Shape Rimmed(Drawing d, Color color)
    {
        // The difference of the radii is the cream rim, 3.5 wide. The inner disc is returned for
        // callers that have to clip to it.
        Shape outer = Shape.Disc(0, 1, 28.5f), inner = Shape.Disc(0, 1, 25);
        d.Shadow(outer, 3, 1.4f).Fill(outer, cream, Paint.PlasterShade, 1.5f).Fill(inner, Color.Lerp(color.Lit(1.15f), Color.White, 0.06f), color.Lit(0.82f))
            .Rim(inner, 1.2f, Paint.Ink.WithAlpha(0.35f), Color.White.WithAlpha(0.15f));
        return inner;
    }

    /// <summary>
    /// The lift of 1 centres a shape drawn around the origin on the badge, whose disc is at (0, 1).
    /// Details filled in afterwards aren't lifted.
    /// </summary>
    public static void Glyph(Drawing d, Shape shape) => d.Shadow(shape.Move(0, 1), 3, 1.5f).Fill(shape.Move(0, 1), cream, creamShade, 1.6f);

    /// <summary>Something that stands for itself, with a dark edge so that it shows on any ground.</summary>
    public static void Toy(Drawing d, Shape shape, Color top, Color bottom) =>
        d.Shadow(shape, 3, 1.5f).Fill(shape.Grow(1.3f), Color.Lerp(bottom, Paint.Ink, 0.72f)).Fill(shape, top, bottom, 3);

    /// <summary>
    /// Reaches from -23 to 23, so that it turns about its middle.
    /// </summary>
    private static Shape Sword() =>
        Shape.Polygon((-3.2f, -8), (-3.2f, 17), (0, 23), (3.2f, 17), (3.2f, -8)) | Shape.Line(4.2f, (-8, -9), (8, -9)) | Shape.Line(4, (0, -9), (0, -18)) | Shape.Disc(0, -20, 3);

    private static Shape Gear(float radius, float hole)
    {
        Shape gear = Shape.Disc(0, 0, radius * 0.77f);
        for (int i = 0; i < 8; i++)
            gear |= Shape.Polygon((-4.2f, 0), (-3, radius), (3, radius), (4.2f, 0)).Turn(i * 45);
        // The hole comes last: the teeth start at the centre and would fill it again.
        return gear - Shape.Disc(0, 0, hole);
    }

    private static Shape Speaker() => Shape.Polygon((-18, 5), (-12, 5), (-2, 14), (-2, -14), (-12, -5), (-18, -5)).Grow(1.2f);

    private static Shape Waves() => Shape.Arc(-3, 0, 10, -42, 42, 3.6f) | Shape.Arc(-3, 0, 18, -42, 42, 3.6f);

    /// <summary>
    /// The beam runs from -7.7 to 15.7, the outer edges of the two stems.
    /// </summary>
    private static Shape Note() =>
        Shape.Disc(-10, -12, 5.6f) | Shape.Disc(10, -9, 5.6f) | Shape.Line(3.4f, (-6, -12), (-6, 12))
        | Shape.Line(3.4f, (14, -9), (14, 15)) | Shape.Polygon((-7.7f, 14), (15.7f, 17), (15.7f, 10.5f), (-7.7f, 7.5f));

    private static void Strike(Drawing d, Shape shape)
    {
        // The gap is 10 wide and the stripe 4, which leaves 3 free on either side. The stripe's
        // line is 1 higher than the one given for the gap, since Glyph lifts the gap too.
        Glyph(d, shape - Shape.Line(10, (-18, 18), (18, -18)));
        d.Fill(Shape.Line(4, (-17, 18), (17, -16)), Paint.Red.Lit(1.15f));
    }

    private static Shape Cross(float reach) => Shape.Line(reach * 0.62f, (-reach, -reach), (reach, reach)) | Shape.Line(reach * 0.62f, (-reach, reach), (reach, -reach));

    private static Shape ShieldShape() => Shape.Polygon((-16, 15), (0, 19), (16, 15), (15, -3), (9, -13), (0, -20), (-9, -13), (-15, -3)).Grow(1);
}
