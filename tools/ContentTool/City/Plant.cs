/*
 * Sculpts single plants with their foot at the origin, so that the caller chooses place, turn and
 * size through Sculptor.At.
 */
using ContentTool.Models;

namespace ContentTool.City;

/// <summary>Trees and bushes.</summary>
public static class Plant
{
    /// <summary>
    /// Three cones, each narrower and lighter than the one below. They overlap: the first spans
    /// heights 0.4 to 1.65 and the second starts at 1.15, so no trunk shows between them.
    /// </summary>
    public static void Fir(Sculptor s, Paint color)
    {
        s.Lathe(Paint.DarkWood, default, 4, new(0.14f, 0), new(0.14f, 0.5f));
        for (int i = 0; i < 3; i++)
            s.Column(color * (0.92f + i * 0.08f), new(0, 0.4f + i * 0.75f, 0), 1 - i * 0.24f, 1.25f - i * 0.12f, 6, 0);
    }

    public static void Broad(Sculptor s, Paint color)
    {
        s.Lathe(Paint.Wood, default, 4, new(0.15f, 0), new(0.15f, 0.9f));
        s.Lathe(color, new(0, 0.75f, 0), 7, new(0, 0), new(0.8f, 0.35f), new(1, 0.95f), new(0.68f, 1.6f), new(0, 1.9f));
    }

    public static void Poplar(Sculptor s, Paint color)
    {
        s.Lathe(Paint.Wood, default, 4, new(0.11f, 0), new(0.11f, 0.5f));
        s.Lathe(color, new(0, 0.4f, 0), 6, new(0, 0), new(0.46f, 0.5f), new(0.42f, 1.7f), new(0, 3));
    }

    public static void Bush(Sculptor s, Paint color) => s.Dome(color, default, 0.5f, 6, 2, 0.45f);
}
