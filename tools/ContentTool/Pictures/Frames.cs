/*
 * Draws the parts of the interface into a sprite sheet, under the names by which they are
 * registered. AddTo holds the whole list; the helpers below draw shapes that several entries
 * share, so that the states of one widget differ in colours or in a small shift, but not in size.
 * Stretchable pieces go through AddFrame with four border widths, fixed ones through Add.
 */
using Engine;

namespace ContentTool.Pictures;

/// <summary>What screens are built of: windows, buttons, fields, bars.</summary>
public static class Frames
{
    /// <summary>
    /// Shapes are centred on the origin, so a width of 80 reaches from -40 to 40. In each frame the
    /// first two borders add up to less than the width and the last two to less than the height,
    /// which leaves a middle to stretch: 36 + 36 of 96 for "title".
    /// </summary>
    public static void AddTo(SpriteSheet sheet)
    {
        sheet.AddFrame("window", 80, 80, [28, 28, 30, 28], static d =>
        {
            // Set 1.5 up to make room for the shadow: the lower edge at -33, less 1.5 down and 5
            // soft, gives -39.5 of -40. The inner rim starts at 2.5, just where the outer one
            // ends.
            Shape window = Shape.Box(0, 1.5f, 69, 69, 14);
            d.Shadow(window, 5, 1.5f).Fill(window, Paint.Dusk, Paint.Night).Rim(window, 2.5f, Paint.LitGlass, Paint.Gold.Lit(0.8f))
                .Rim(window.Grow(-2.5f), 1, Paint.Ink.WithAlpha(0.5f));
        });
        sheet.AddFrame("panel", 40, 40, [14, 14, 14, 14], static d =>
            d.Fill(Shape.Box(0, 0, 40, 40, 9), Paint.Ink.WithAlpha(0.5f), Paint.Ink.WithAlpha(0.38f))
                .Rim(Shape.Box(0, 0, 40, 40, 9), 1, Paint.Ink.WithAlpha(0.5f), Paint.Haze.WithAlpha(0.4f)));
        sheet.AddFrame("title", 96, 48, [36, 36, 20, 20], static d =>
        {
            Shape ribbon = Shape.Polygon((-42, 19), (42, 19), (36, -15), (-36, -15)).Grow(2);
            d.Shadow(ribbon, 3.5f, 2).Fill(ribbon, Paint.Gold, Paint.Orange, 2).Gloss(ribbon, 0.2f);
        });

        AddButton("button", Paint.Gold, Paint.Orange);
        AddButton("button-blue", new Color(0.4f, 0.66f, 0.93f), Paint.Blue);
        AddButton("button-green", new Color(0.55f, 0.83f, 0.4f), Paint.Green.Lit(0.9f));
        AddButton("button-red", new Color(0.96f, 0.47f, 0.36f), Paint.Red.Lit(0.9f));
        AddButton("button-off", new Color(0.6f, 0.64f, 0.7f), new Color(0.42f, 0.46f, 0.53f));

        sheet.AddFrame("tab", 48, 44, [16, 16, 10, 18], static d => Tab(d, Paint.Haze.Lit(0.8f), Paint.Dusk));
        // The same size and borders as "tab", so that a widget can swap the two without its
        // content moving. The same goes for "row" and "input".
        sheet.AddFrame("tab-on", 48, 44, [16, 16, 10, 18], static d => Tab(d, Paint.Gold, Paint.Orange));
        sheet.AddFrame("row", 48, 48, [16, 16, 16, 16], static d => Row(d, Paint.Haze.Lit(0.78f), Paint.Dusk, Paint.Haze));
        sheet.AddFrame("row-on", 48, 48, [16, 16, 16, 16], static d => Row(d, Paint.Blue.Lit(1.25f), Paint.Blue.Lit(0.85f), Paint.LitGlass));
        sheet.AddFrame("input", 36, 36, [12, 12, 12, 12], static d => Field(d, Paint.Haze.WithAlpha(0.8f)));
        sheet.AddFrame("input-on", 36, 36, [12, 12, 12, 12], static d => Field(d, Paint.Gold));
        sheet.AddFrame("tooltip", 44, 44, [16, 16, 18, 14], static d =>
        {
            Shape box = Shape.Box(0, 1, 37, 37, 7);
            d.Shadow(box, 3, 1.2f).Fill(box, Paint.White, Paint.Plaster).Rim(box, 1, Paint.PlasterShade);
        });
        // Behind texts that float over the land: it fades to both sides.
        sheet.AddFrame("float", 128, 40, [56, 56, 12, 12], static d => d.Shadow(Shape.Box(0, 0, 30, 12, 6), 30, 0, Paint.Ink.WithAlpha(0.8f)));
        // A disc with borders of 17 in 36 leaves a middle of 2, so it can stretch into a pill with
        // round ends.
        sheet.AddFrame("counter", 36, 36, [17, 17, 17, 17], static d =>
            d.Fill(Shape.Disc(0, 0, 17.5f), Paint.Ink.WithAlpha(0.86f), Paint.Night.WithAlpha(0.86f))
                .Rim(Shape.Disc(0, 0, 17.5f), 1.2f, Paint.Ink.WithAlpha(0.5f), Paint.Haze.WithAlpha(0.7f)));

        sheet.AddFrame("bar", 20, 20, [9, 9, 9, 9], static d =>
            d.Fill(Shape.Disc(0, 0, 10), Paint.Ink, Paint.Night).Rim(Shape.Disc(0, 0, 10), 1, Paint.Ink, Paint.Haze.WithAlpha(0.8f)));
        // The fills have the size and borders of "bar", so they can lie over it; their radius of
        // 8.5 against 10 leaves 1.5 of its edge in sight.
        AddFill("bar-fill", new Color(0.6f, 0.87f, 0.42f), Paint.Green);
        AddFill("bar-fill-gold", Paint.LitGlass, Paint.Orange);
        AddFill("bar-fill-white", Color.White, new Color(0.82f, 0.82f, 0.82f));
        // Over units: the fill has the frame's size, and leaves its edge free.
        sheet.AddFrame("hp-frame", 8, 8, [3, 3, 3, 3], static d => d.Fill(Shape.Box(0, 0, 8, 8, 2.5f), Paint.Ink.WithAlpha(0.85f)));
        // 5.5 of 8 leaves 1.25 free on each side.
        sheet.AddFrame("hp-fill", 8, 8, [3, 3, 3, 3], static d => d.Fill(Shape.Box(0, 0, 5.5f, 5.5f, 1.2f), Color.White, new Color(0.75f, 0.75f, 0.75f)));
        // A ring from radius 10.5 to 16; its middle stays transparent.
        sheet.Add("dial", 36, 36, static d => d.Rim(Shape.Disc(0, 0, 16), 5.5f, Paint.LitGlass, Paint.Gold));
        sheet.Add("knob", 32, 32, static d =>
            d.Shadow(Shape.Disc(0, 1, 12), 4, 1.5f).Fill(Shape.Disc(0, 1, 13), Paint.White, Paint.PlasterShade, 3).Fill(Shape.Disc(0, 1, 5), Paint.Orange, Paint.Gold));
        sheet.Add("box", 36, 36, static d => Field(d, Paint.Haze));
        sheet.Add("switch", 64, 64, static d => Switch(d, -1, Paint.Haze.Lit(0.7f), Paint.Dusk));
        sheet.Add("switch-on", 64, 64, static d => Switch(d, 1, Paint.Green.Lit(0.85f), new Color(0.55f, 0.83f, 0.4f)));
        sheet.AddFrame("scroll", 12, 12, [5, 5, 5, 5], static d => d.Fill(Shape.Disc(0, 0, 6), Paint.Ink.WithAlpha(0.5f)));
        sheet.AddFrame("scroll-knob", 12, 12, [5, 5, 5, 5], static d => d.Fill(Shape.Disc(0, 0, 5), Paint.Haze.Lit(1.3f), Paint.Haze));
        // The glow ends at 4 + 26 = 30 of 32, so the line fades out before its ends.
        sheet.AddFrame("line", 64, 4, [24, 24, 1, 1], static d => d.Shadow(Shape.Box(0, 0, 8, 1), 26, 0, Paint.Gold.WithAlpha(0.8f)));
        // One colour all over, for widgets that bring their own.
        sheet.AddFrame("white", 8, 8, [2, 2, 2, 2], static d => d.Fill(Shape.Box(0, 0, 40, 40), Color.White));
        // 6 + 18 is exactly the half width of 24: a softer shadow would be cut off at the edge.
        sheet.AddFrame("shadow", 48, 48, [20, 20, 20, 20], static d => d.Shadow(Shape.Box(0, 0, 12, 12, 4), 18, 0, Color.Black.WithAlpha(0.6f)));
        // 4 + 43 = 47 of 48, for the same reason.
        sheet.Add("glow", 96, 96, static d => d.Shadow(Shape.Disc(0, 0, 4), 43, 0, Paint.LitGlass.WithAlpha(0.85f)));

        void AddButton(string name, Color top, Color bottom)
        {
            sheet.AddFrame(name, 56, 56, [20, 20, 24, 20], d => Button(d, top, bottom, lip: 4));
            // There is no "button-off-pressed"; the other buttons come in pairs.
            if (name != "button-off")
                sheet.AddFrame(name + "-pressed", 56, 56, [20, 20, 24, 20], d => Button(d, Color.Lerp(top, bottom, 0.6f), bottom, lip: 1));
        }

        void AddFill(string name, Color top, Color bottom) =>
            sheet.AddFrame(name, 20, 20, [9, 9, 9, 9], d => d.Fill(Shape.Disc(0, 0, 8.5f), top, bottom).Gloss(Shape.Disc(0, 0, 7), 0.3f));
    }

    /// <param name="lip">How far it stands out: its lower side shows.</param>
    private static void Button(Drawing d, Color top, Color bottom, float lip)
    {
        // With a lip of 4 the face covers -20 to 24, and 4 units of the darker side show below it.
        // With a lip of 1 it is moved down to cover -24 to 23, so it looks pushed in; "& side"
        // keeps it within the outline.
        Shape side = Shape.Box(0, 0, 50, 48, 12), face = Shape.Box(0, lip / 2, 50, 48 - lip, 12).Move(0, lip < 2 ? -1 : 0) & side;
        d.Shadow(side, 2.5f, 1.2f).Fill(side, bottom.Lit(0.62f)).Fill(face, top, bottom)
            .Rim(face, 1.4f, Color.Lerp(top, Color.White, 0.55f), Color.Lerp(bottom, Color.White, 0.15f)).Gloss(face.Grow(-2), 0.12f);
    }

    private static void Tab(Drawing d, Color top, Color bottom)
    {
        // It runs from -37 to 21, but the picture ends at -22: the lower corners and rim fall
        // outside, so the tab is open at its foot. The gradient still ends at the lowest visible
        // row, as Fill measures only rows in the picture.
        Shape tab = Shape.Box(0, -8, 46, 58, 11);
        d.Fill(tab, top, bottom).Rim(tab, 1.4f, Color.Lerp(top, Color.White, 0.4f), bottom);
    }

    private static void Row(Drawing d, Color top, Color bottom, Color rim)
    {
        Shape row = Shape.Box(0, 0, 46, 46, 9);
        // The rim ends in the fill's own bottom colour, so it melts into the row towards its foot.
        d.Shadow(row, 1, 1).Fill(row, top, bottom).Rim(row, 1.2f, rim, bottom);
    }

    private static void Field(Drawing d, Color rim)
    {
        Shape field = Shape.Box(0, 0, 34, 34, 7);
        d.Fill(field, Paint.Ink, Paint.Night).Rim(field, 1.5f, rim.Lit(0.8f), rim);
    }

    private static void Switch(Drawing d, int side, Color top, Color bottom)
    {
        Shape track = Shape.Box(0, 0, 60, 30, 15);
        d.Fill(track, top.WithAlpha(1), bottom.WithAlpha(1)).Rim(track, 1.5f, Paint.Ink.WithAlpha(0.6f), Paint.White.WithAlpha(0.35f));
        // ±15 are the centres of the track's round ends, so a knob of radius 12 keeps a gap of 3
        // around the end. Side must be -1 for off or 1 for on.
        d.Shadow(Shape.Disc(side * 15, 0, 11), 4, 1.5f).Fill(Shape.Disc(side * 15, 0, 12), Paint.White, Paint.PlasterShade, 2);
    }
}
