/*
 * Adds two round sprites in the units of Icons: a ring, and a portrait to go inside it. Both are
 * centred on (0, 1), as the badges are.
 */
using Engine;
using static ContentTool.Pictures.Icons;

namespace ContentTool.Pictures;

/// <summary>Players' pictures, and what lies around them.</summary>
public static class Portraits
{
    public static void AddTo(SpriteSheet sheet)
    {
        // The player's picture shows through its middle.
        sheet.Add("player-frame", 88, Space, static d =>
        {
            Shape ring = Shape.Disc(0, 1, 28.5f) - Shape.Disc(0, 1, 24);
            d.Shadow(ring, 3, 1.4f).Fill(ring, Paint.LitGlass, Paint.Orange, 2.5f).Rim(Shape.Disc(0, 1, 24.3f), 1.2f, Paint.Ink.WithAlpha(0.7f));
        });
        sheet.Add("player", 88, Space, static d =>
        {
            // Its radius is 0.5 larger than the hole in the frame, so no gap is left between the
            // two.
            Shape disc = Shape.Disc(0, 1, 24.5f);
            // From back to front: the shoulders are cut to the disc, and helmet and brim come
            // after the head to cover its top.
            d.Fill(disc, Paint.TealRoof.Lit(1.3f), Paint.TealRoof.Lit(0.8f)).Fill(Shape.Box(0, -24, 38, 30, 13) & disc, Paint.Olive, Paint.DarkOlive, 2)
                .Fill(Shape.Box(0, -9, 9, 8, 2), new Color(0.85f, 0.6f, 0.42f)).Fill(Shape.Box(0, 2, 20, 20, 9), new Color(0.98f, 0.78f, 0.6f), new Color(0.92f, 0.68f, 0.5f), 2)
                .Fill(Shape.Disc(-4.2f, 1, 1.5f) | Shape.Disc(4.2f, 1, 1.5f), Paint.Iron)
                .Fill(Shape.Box(0, 12, 25, 9, 4), Paint.Olive.Lit(1.1f), Paint.DarkOlive, 2).Fill(Shape.Box(0, 7.5f, 23, 3.4f, 1.5f), Paint.Iron)
                .Fill(Shape.Star(0, 12.5f, 5, 3.4f, 1.6f), Paint.Gold);
        });
    }
}
