namespace Gallery;

/// <summary>The pictures that the widget exhibits use: drawn by formulas, two pixels a unit.</summary>
public static class SampleAtlas
{
    private const int Size = 512;

    private static readonly Color edge = new(0.93f, 0.78f, 0.45f), dark = new(0.08f, 0.11f, 0.17f);
    private static Atlas? made;

    public static Atlas Get()
    {
        if (made is { Texture.IsGone: false })
            return made;
        var texture = new Texture(Size, Size) { Name = "sample atlas" };
        var atlas = new Atlas { Name = "sample", Texture = texture, PixelSize = 0.5f };
        var painter = new Painter(texture, atlas);

        painter.Frame("window", 96, 16, 28, new(0.16f, 0.22f, 0.33f), new(0.1f, 0.14f, 0.22f), edge, 3);
        painter.Frame("button", 64, 14, 20, new(0.98f, 0.72f, 0.28f), new(0.85f, 0.45f, 0.12f), new(1, 0.9f, 0.62f), 2);
        painter.Frame("button grey", 64, 14, 20, new(0.55f, 0.58f, 0.63f), new(0.36f, 0.38f, 0.43f), new(0.75f, 0.77f, 0.8f), 2);
        painter.Frame("field", 48, 10, 16, new(0.05f, 0.07f, 0.11f), new(0.09f, 0.12f, 0.18f), new(0.35f, 0.42f, 0.55f), 2);
        painter.Frame("groove", 32, 15, 15, new(0.03f, 0.04f, 0.07f), new(0.08f, 0.1f, 0.15f), new(0.25f, 0.3f, 0.4f), 2);
        painter.Frame("bar", 32, 15, 15, new(0.55f, 0.9f, 0.45f), new(0.2f, 0.62f, 0.25f), new(0.75f, 1, 0.6f), 1);
        painter.Frame("white", 32, 14, 14, Color.White, Color.White, Color.White, 0);
        painter.Paint("knob", 56, 56, static p => Disc(p, 0.88f, new(1, 0.97f, 0.9f), new(0.78f, 0.72f, 0.6f), edge));
        painter.Paint("ring", 96, 96, static p => Ring(p));
        painter.Paint("disc", 96, 96, static p => Disc(p, 0.94f, new(0.36f, 0.6f, 0.92f), new(0.16f, 0.3f, 0.62f), new(0.7f, 0.86f, 1)));
        painter.Paint("shield", 96, 96, static p => Shield(p));
        painter.Paint("check", 48, 48, static p => Check(p));
        painter.Paint("star", 64, 64, static p => Star(p));
        painter.Paint("weave", 32, 32, static p => Weave(p));
        texture.Changed();
        return made = atlas;
    }

    /// <summary>1 inside, 0 outside, soft over about a pixel.</summary>
    internal static float Inside(float distance, float pixel) => Math.Clamp(0.5f - distance / pixel, 0, 1);

    private static Color Disc(Vector2 p, float radius, Color top, Color bottom, Color rim)
    {
        float away = p.Length;
        Color inner = Color.Lerp(bottom, top, p.Y / radius * 0.5f + 0.5f);
        Color color = Color.Lerp(inner, rim, Inside(radius - 0.12f - away, 0.05f));
        return color.WithAlpha(Inside(away - radius, 0.04f));
    }

    private static Color Ring(Vector2 p)
    {
        float away = MathF.Abs(p.Length - 0.78f) - 0.15f;
        return Color.Lerp(new(0.9f, 0.5f, 0.15f), new(1, 0.85f, 0.4f), p.Y * 0.5f + 0.5f).WithAlpha(Inside(away, 0.04f));
    }

    private static Color Shield(Vector2 p)
    {
        float width = p.Y > 0 ? 0.72f : 0.72f * MathF.Sqrt(MathF.Max(0, 1 - p.Y * p.Y / 0.85f));
        float away = MathF.Max(MathF.Abs(p.X) - width, MathF.Max(p.Y - 0.8f + p.X * p.X * 0.15f, -p.Y - 0.92f));
        Color half = p.X < 0 ? new(0.82f, 0.27f, 0.22f) : new(0.65f, 0.17f, 0.16f);
        Color color = Color.Lerp(half, edge, Inside(-0.13f - away, 0.05f));
        return color.WithAlpha(Inside(away, 0.04f));
    }

    private static Color Check(Vector2 p)
    {
        float stroke = MathF.Min(Segment(p, new(-0.6f, 0), new(-0.15f, -0.5f)), Segment(p, new(-0.15f, -0.5f), new(0.65f, 0.5f))) - 0.16f;
        return new Color(0.6f, 0.95f, 0.5f).WithAlpha(Inside(stroke, 0.08f));
    }

    private static float Segment(Vector2 p, Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        float part = Math.Clamp(Vector2.Dot(p - from, way) / way.LengthSquared, 0, 1);
        return (p - from - way * part).Length;
    }

    private static Color Star(Vector2 p)
    {
        float turn = MathF.Atan2(p.X, p.Y) / MathF.Tau * 5, corner = MathF.Abs(turn - MathF.Round(turn)) * 2;
        float reach = 0.92f - corner * 0.5f;
        return Color.Lerp(new(0.95f, 0.6f, 0.1f), new(1, 0.9f, 0.4f), p.Y * 0.5f + 0.5f).WithAlpha(Inside(p.Length - reach, 0.06f));
    }

    private static Color Weave(Vector2 p)
    {
        bool isLight = p.X > 0 ^ p.Y > 0;
        return isLight ? new(0.24f, 0.31f, 0.43f) : dark;
    }
}
