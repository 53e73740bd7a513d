/*
 * Adds the grounds of the labels to the shared sprite sheet: frames for plates, strips and the
 * health bar, and chips for levels. Frames carry four border widths, so that their middle can
 * stretch while the corners keep their form. Chips have a fixed size and differ in outline and
 * colour.
 */
using ContentTool.Pictures;
using Engine;

namespace ContentTool.Map.Labels;

/// <summary>What lies behind the labels' texts. It is nearly black, since the names of enemies are red.</summary>
internal static class LabelPlates
{
    public static void AddTo(SpriteSheet sheet)
    {
        // Borders of 12 and 12 leave 4 of the width of 28, and 11 and 11 leave 2 of the height of
        // 24. The corner radius of 10 and the margin of 1 fit within them; a larger radius needs
        // larger borders.
        sheet.AddFrame("label-plate", 28, 24, [12, 12, 11, 11], static d =>
        {
            Shape plate = Shape.Box(0, 0, 26, 22, 10);
            d.Fill(plate, Paint.Ink.WithAlpha(0.88f), Color.Black.WithAlpha(0.88f))
                .Rim(plate, 1, Paint.Plaster.WithAlpha(0.55f), Paint.Haze.WithAlpha(0.5f));
        });
        sheet.AddFrame("label-strip", 24, 20, [10, 10, 9, 9], static d => d.Fill(Shape.Box(0, 0, 22, 18, 8), Paint.Ink.WithAlpha(0.84f)));
        sheet.AddFrame("label-strip-large", 54, 46, [23, 23, 21, 21], static d =>
            d.Fill(Shape.Box(0, 0, 50, 42, 19), Paint.Ink.WithAlpha(0.84f)));
        sheet.AddFrame("label-track", 16, 14, [7, 7, 6, 6], static d => d.Fill(Shape.Box(0, 0, 15, 13, 6), Paint.Ink.WithAlpha(0.9f)));
        sheet.AddFrame("label-health", 10, 8, [4, 4, 3, 3], static d => d.Fill(Shape.Box(0, 0, 10, 8, 3.8f), Paint.Orange, Paint.Red));
        sheet.Add("label-level-home", 28, Icons.Space, static d => Chip(d, Shape.Disc(0, 0, 28), Paint.Gold, Paint.Dusk));
        sheet.Add("label-level-field", 28, Icons.Space, static d => Chip(d, Shape.Box(0, 0, 54, 46, 14), Paint.Plaster, Paint.DarkFir));
        sheet.Add("label-level-monster", 28, Icons.Space, static d =>
            Chip(d, Shape.Star(0, 0, 3, 26, 26).Grow(3), Paint.Plaster, Paint.Red * 0.72f));
        sheet.Add("label-level-elite", 36, Icons.Space, static d =>
            Chip(d, Shape.Star(0, 0, 10, 29, 23).Grow(1), Paint.Gold, new Color(0.42f, 0.16f, 0.55f)));
    }

    /// <summary>
    /// Painted from the outside in, so the rim shows 4.5 wide around the face.
    /// </summary>
    private static void Chip(Drawing d, Shape shape, Color rim, Color face) =>
        d.Fill(shape.Grow(2), Paint.Ink.WithAlpha(0.8f)).Fill(shape, rim, rim.Lit(0.8f), 2).Fill(shape.Grow(-4.5f), face, face.Lit(0.65f));
}
