/*
 * Draws three pictures and gives each a texture of its own instead of a place in an atlas. Make
 * runs one drawing method for each, on a Drawing scaled so that its width is Extent units whatever
 * its size in pixels, then copies that to a Canvas and stores the PNG. Captain paints from back to
 * front through Uniform, Face and Cap, and Both supplies the second half of what is symmetrical.
 */
using Engine;
using static ContentTool.Pictures.Icons;

namespace ContentTool.Pictures;

/// <summary>The tutorial's textures: the captain who speaks, the hand that shows what to do, and an arrow.</summary>
public sealed class GuideRecipe : Recipe
{
    /// <summary>Units across each picture.</summary>
    private const float Extent = 100;

    private static readonly Color skin = new(1, 0.81f, 0.64f), skinShade = new(0.92f, 0.68f, 0.5f);
    private static readonly Color hair = new(0.62f, 0.3f, 0.14f), hairShade = new(0.42f, 0.18f, 0.1f);
    private static readonly Color cloth = new(0.26f, 0.5f, 0.88f), clothShade = new(0.13f, 0.27f, 0.6f);

    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        Add("Icon/Guide/captain", 384, Captain);
        Add("ui/hand", 160, Hand);
        Add("ui/pointer", 128, Arrow);
        return made;

        void Add(string id, int size, Action<Drawing> draw)
        {
            // For the captain, 384 pixels over 100 units make 3.84 pixels a unit.
            var drawing = new Drawing(size, size, size / Extent);
            draw(drawing);
            var canvas = new Canvas(size, size);
            canvas.Add(drawing, 0, 0, 0);
            made.Add(id, ".png", canvas.ToPng());
        }
    }

    private static void Captain(Drawing d)
    {
        Shape medal = Shape.Disc(0, 0, 46);
        d.Shadow(medal, 3, 1).Fill(medal, new Color(0.62f, 0.86f, 1), new Color(1, 0.9f, 0.68f));
        Toy(d, Shape.Box(0, 2, 44, 42, 17), hair, hairShade);
        // The uniform ends at a radius of 44 and its dark edge at 45.3, so the ring painted last,
        // from 41.8 to 46, hides where it is cut.
        Uniform(d, medal.Grow(-2));
        Face(d);
        Cap(d);
        // The gold ring, from 42.4 to 45.4, leaves 0.6 of the ink ring visible on either side.
        d.Fill(medal - medal.Grow(-4.2f), Paint.Ink).Fill(medal.Grow(-0.6f) - medal.Grow(-3.6f), Paint.LitGlass, Paint.Orange, 1.5f);
    }

    private static void Uniform(Drawing d, Shape frame)
    {
        Toy(d, Shape.Box(0, -46, 66, 50, 17) & frame, cloth, clothShade);
        d.Fill(Shape.Polygon((-9, -20.5f), (9, -20.5f), (0, -39)), Paint.White).Fill(Shape.Box(0, -18, 12, 12, 5), skinShade)
            .Fill(Shape.Polygon((0, -25), (2.6f, -28), (1.8f, -35), (0, -39), (-1.8f, -35), (-2.6f, -28)), Paint.Red)
            .Fill(Both(Shape.Polygon((8, -20), (16, -22), (13, -30), (0, -43), (0, -39))), clothShade)
            .Fill(Both(Shape.Line(3.6f, (19, -23), (27, -27))), Paint.LitGlass, Paint.Orange, 1)
            .Fill(Shape.Star(-17, -34, 5, 3.8f, 1.8f), Paint.Gold);
    }

    private static void Face(Drawing d)
    {
        // The glints in the eyes aren't mirrored: at -7.6 and 6.4, both sit 0.6 to the left of
        // their eye's centre, as if lit from one side.
        d.Fill(Shape.Box(0, 2, 34, 37, 15.5f), skin, skinShade, 2)
            .Fill(Both(Shape.Disc(10.5f, -4, 3.2f)), new Color(1, 0.5f, 0.42f, 0.35f))
            .Fill(Both(Shape.Box(7, 2.5f, 4.2f, 5.8f, 2.1f)), Paint.Ink)
            .Fill(Shape.Disc(-7.6f, 3.8f, 0.9f) | Shape.Disc(6.4f, 3.8f, 0.9f), Color.White)
            .Fill(Both(Shape.Line(1.3f, (4, 8), (7.5f, 8.8f), (10.5f, 7.8f))), hairShade)
            .Fill(Shape.Arc(0, -1.2f, 1.8f, 210, 330, 0.9f), skinShade * 0.9f);
        // The box cuts the disc off above y -6.6, which leaves a mouth with a straight upper edge.
        Shape smile = Shape.Disc(0, -5.6f, 6) & Shape.Box(0, -11.6f, 14, 10);
        d.Fill(smile, new Color(0.6f, 0.18f, 0.18f)).Fill(smile.Grow(-0.4f) & Shape.Box(0, -7, 14, 3), Color.White)
            .Fill(Both(Shape.Polygon((9, 15), (19, 15), (19, -4), (15.5f, 6))), hair, hairShade);
    }

    private static void Cap(Drawing d)
    {
        Toy(d, Shape.Polygon((-17, 19), (-23, 29), (0, 35), (23, 29), (17, 19)).Grow(2.5f), cloth, clothShade);
        Toy(d, Shape.Box(0, 18.5f, 39, 6, 2), clothShade, Paint.Night);
        // The peak is the bottom of a large disc: it hangs from y 16.5 down to 11.5.
        d.Fill(Shape.Disc(0, 40, 28.5f) & Shape.Box(0, 11, 44, 11), Paint.Iron, Paint.Ink, 1.5f)
            .Fill(Shape.Line(1.3f, (-18, 17.4f), (18, 17.4f)), Paint.Gold)
            .Fill(Shape.Star(0, 27.5f, 5, 5.6f, 2.6f).Grow(0.4f), Paint.LitGlass, Paint.Orange, 1);
    }

    /// <summary>A white glove, whose fingertip is near the upper left corner.</summary>
    private static void Hand(Drawing d)
    {
        Shape fingers = Shape.Line(13, (-10, 36), (-10, -5)) | Shape.Line(12, (2, 11), (2, -5)) | Shape.Line(12, (13, 8), (13, -5)) |
            Shape.Line(11, (23, 3), (22, -10));
        Shape glove = fingers | Shape.Box(5.5f, -13, 44, 32, 14) | Shape.Line(13, (-27, -2), (-12, -19));
        // The fingers overlap and merge in the union, so these lines part them again. Glove,
        // creases and cuff need the same Turn to stay together.
        Shape creases = Shape.Line(1.2f, (-3.6f, 12), (-3.6f, 1)) | Shape.Line(1.2f, (7.6f, 11), (7.6f, 0)) |
            Shape.Line(1.2f, (18.3f, 6), (18.3f, -2));
        Toy(d, glove.Turn(20), Color.White, Paint.Steel.Lit(1.15f));
        d.Fill(creases.Turn(20), Paint.Haze);
        Toy(d, Shape.Box(6, -33, 34, 11, 3).Turn(20), cloth, clothShade);
    }

    /// <summary>
    /// Points down, so whoever shows it has to turn it for other directions.
    /// </summary>
    private static void Arrow(Drawing d) =>
        Toy(d, Shape.Polygon((-14, 38), (14, 38), (14, 4), (34, 4), (0, -38), (-34, 4), (-14, 4)).Grow(4), Paint.LitGlass, Paint.Orange);

    private static Shape Both(Shape right) => right | right.Mirror();
}
