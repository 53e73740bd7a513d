/*
 * Draws two small landscapes and packs each as a PNG of its own. Each scene paints its sky and
 * sun, calls Landscape for the ground, then puts the fort on top; the order matters, as later
 * fills cover earlier ones.
 */
using Engine;
using static ContentTool.Pictures.BattleIcons;

namespace ContentTool.Pictures;

/// <summary>The battles' previews on the campaign list. Each is a texture of its own, so that a locked one can be drawn grey.</summary>
public sealed class CampaignViewsRecipe : Recipe
{
    private const int Width = 210, Height = 84, PixelsPerUnit = 4;

    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        Add(made, "valley", Valley);
        Add(made, "camp", Camp);
        return made;
    }

    private static void Add(ContentFiles made, string name, Action<Drawing> draw)
    {
        // 210 by 84 units at 4 pixels each give 840 by 336 pixels; the scenes' coordinates run
        // from -105 to 105 and from -42 to 42.
        var drawing = new Drawing(Width * PixelsPerUnit, Height * PixelsPerUnit, PixelsPerUnit);
        draw(drawing);
        var canvas = new Canvas(drawing.Width, drawing.Height);
        canvas.Add(drawing, 0, 0, 0);
        made.Add("ui/campaign/" + name, ".png", canvas.ToPng());
    }

    private static void Valley(Drawing d)
    {
        Shape frame = Shape.Box(0, 0, Width, Height, 5);
        d.Fill(frame, new Color(0.45f, 0.72f, 0.95f), new Color(0.9f, 0.95f, 0.9f)).Fill(Shape.Disc(62, 24, 9), Color.White, Paint.LitGlass);
        Landscape(d, frame, new(0.55f, 0.68f, 0.82f), Paint.Grass, Paint.Fir);
        d.Fill(Fort().Scale(0.42f).Move(72, -6), new(1, 0.5f, 0.4f), Paint.Red);
    }

    private static void Camp(Drawing d)
    {
        Shape frame = Shape.Box(0, 0, Width, Height, 5);
        // The sun reaches down to -5, but the mountains, painted later, dip only to 0 there, so
        // they hide its foot.
        d.Fill(frame, new Color(0.42f, 0.36f, 0.62f), new Color(1, 0.85f, 0.45f)).Fill(Shape.Disc(-22, 9, 14), Color.White, Paint.LitGlass);
        Landscape(d, frame, new(0.56f, 0.42f, 0.55f), Paint.DryGrass, Paint.DarkFir);
        d.Fill(Shape.Box(72, -13, 56, 7), Paint.DarkStone).Fill(Fort().Scale(0.6f).Move(72, -3), Paint.Red, Paint.Red.Lit(0.65f));
    }

    private static void Landscape(Drawing d, Shape frame, Color mountain, Color grass, Color fir)
    {
        // The ends at ±110 lie past the frame's ±105; "& frame" cuts them off.
        Shape range = Shape.Polygon(
            (-110, -20), (-110, 12), (-84, 28), (-62, 10), (-48, 17), (-22, 0), (8, 20), (26, 8), (40, 14), (66, 2), (92, 20), (110, 8), (110, -20));
        d.Fill(range & frame, mountain, Color.Lerp(mountain, Color.White, 0.35f));
        d.Fill((Shape.Disc(-70, -160, 160) | Shape.Disc(80, -190, 184)) & frame, grass.Lit(0.85f));
        // The firs aren't clipped, so keep them within the frame: the last reaches 99 + 5.5 =
        // 104.5 of 105.
        foreach ((float x, float y) in new[] { (-94f, -6f), (-83f, -3f), (-72f, -6f), (-58f, -4f), (22f, -16f), (34f, -13f), (99f, -10f) })
            d.Fill(Shape.Polygon((-5.5f, 0), (0, 16), (5.5f, 0)).Move(x, y), fir.Lit(1.15f), fir);
        d.Fill(Shape.Disc(-10, -416, 400) & frame, grass.Lit(1.08f), grass);
        // Painted after the near meadow, on which it lies; its foot at -43 is cut at -42.
        d.Fill(Shape.Polygon((-70, -43), (20, -24), (66, -17), (74, -17), (44, -26), (10, -43)) & frame, Paint.Sand, Paint.Earth);
    }
}
