/*
 * Paints the crest in layers, from wings to shield to tower, with Gild giving the metal parts the
 * same shadow, outline and bevel. The rays are computed pixel by pixel instead, straight onto a
 * canvas.
 */
using Engine;

namespace ContentTool.Pictures;

/// <summary>"ui/crest", the game's winged shield, and "ui/rays", the light that turns behind it.</summary>
public sealed class CrestRecipe : Recipe
{
    private const int RaysSize = 256, RayCount = 14;

    private static readonly Color goldLight = new(1, 0.93f, 0.66f), goldDark = new(0.86f, 0.52f, 0.13f), edge = new(0.3f, 0.15f, 0.08f);

    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        made.Add("ui/crest", ".png", DrawCrest().ToPng());
        made.Add("ui/rays", ".png", DrawRays().ToPng());
        return made;
    }

    private static Canvas DrawCrest()
    {
        // 240 by 90 units. The shield's point at -38, with a shadow 1.5 down and 4 soft, reaches
        // -43.5 of -45, so there is little room to grow.
        var drawing = new Drawing(768, 288, 3.2f);
        // From the lowest feather up, so that each lies over the one below.
        for (int i = 3; i >= 0; i--)
        {
            // The top feather (i = 0) reaches 112 and rises 13; the lowest (i = 3) reaches 55 and
            // rises 5.8. They start at 12, where the shield later covers their ends.
            float y = 17 - i * 11.5f, reach = 112 - i * 19, rise = 13 - i * 2.4f;
            Shape feather = Shape.Polygon((12, y + 3), (reach, y + rise + 3), (reach - 11, y + rise - 6), (12, y - 8)).Grow(1);
            Gild(drawing, feather | feather.Mirror());
        }
        Shape shield = Shape.Polygon((-26, 28), (0, 35), (26, 28), (26, -4), (17, -22), (0, -35), (-17, -22), (-26, -4)).Grow(3);
        Shape field = shield.Grow(-5);
        Gild(drawing, shield);
        drawing.Fill(field.Grow(0.8f), edge).Fill(field, new Color(0.25f, 0.52f, 0.88f), new Color(0.09f, 0.18f, 0.45f)).Gloss(field);
        Gild(drawing, Tower());

        var canvas = new Canvas(drawing.Width, drawing.Height);
        canvas.Add(drawing, 0, 0, 0);
        return canvas;
    }

    private static Shape Tower()
    {
        Shape walls = Shape.Polygon((-9, 10), (9, 10), (11.5f, -17), (-11.5f, -17)) | Shape.Box(0, 15, 27, 12, 1);
        Shape gate = Shape.Box(0, -14, 8, 10) | Shape.Disc(0, -9, 4);
        // The two upper cuts go from 16 to 24 through a top at 21, which leaves three battlements.
        return walls - gate - Shape.Box(-5, 20, 4, 8) - Shape.Box(5, 20, 4, 8) - Shape.Box(0, 4, 3, 7, 1.5f);
    }

    private static void Gild(Drawing drawing, Shape shape) =>
        drawing.Shadow(shape, 4, 1.5f).Fill(shape.Grow(0.9f), edge).Fill(shape, goldLight, goldDark, bevel: 2.2f);

    private static Canvas DrawRays()
    {
        var canvas = new Canvas(RaysSize, RaysSize);
        for (int y = 0; y < RaysSize; y++)
        {
            for (int x = 0; x < RaysSize; x++)
            {
                Vector2 point = new Vector2(x + 0.5f, y + 0.5f) * (2f / RaysSize) - new Vector2(1, 1);
                // RayCount must be whole, or a seam would show where the angle jumps from π to -π.
                float ray = Math.Clamp(0.4f + MathF.Sin(MathF.Atan2(point.Y, point.X) * RayCount), 0, 1);
                // Zero from radius 1 outwards, so the corners stay clear and no square shows when
                // it turns.
                float fade = MathF.Max(0, 1 - point.Length);
                canvas[x, y] = Color.White.WithAlpha(fade * fade * (0.35f + 0.65f * ray));
            }
        }
        return canvas;
    }
}
