using ContentTool.Pictures;
using Engine;

namespace ContentTool.Map;

/// <summary>What is drawn on the ground: the strips of territory borders, and the frame around chosen tiles.</summary>
public static class MarkerPictures
{
    private const int Cell = 64;

    /// <summary>The client leaves out so many pixels around each cell.</summary>
    private const int Inset = 2;

    /// <summary>Four by four cells from the upper left; cell n shows strip n + 1. White, for the guild's colour.</summary>
    public static Canvas Atlas()
    {
        var canvas = new Canvas(4 * Cell, 4 * Cell);
        for (int row = 0; row < canvas.Height; row++)
        {
            for (int column = 0; column < canvas.Width; column++)
            {
                int strip = (3 - row / Cell) * 4 + column / Cell + 1;
                float depth = DepthInTerritory(strip, Within(column), Within(row));
                float line = Step(depth, 0.03f) * (1 - Step(depth, 0.2f)), fade = Math.Clamp(1 - depth, 0, 1);
                canvas[column, row] = Color.White.WithAlpha(MathF.Max(0.95f * line, 0.55f * Step(depth, 0.03f) * fade * fade));
            }
        }
        return canvas;

        static float Within(int pixel) => (pixel % Cell + 0.5f - Inset) / (Cell - 2 * Inset);

        static float Step(float value, float edge) => Math.Clamp((value - edge) * Cell / 1.5f + 0.5f, 0, 1);
    }

    /// <summary>Brackets in four corners.</summary>
    public static Canvas Selection()
    {
        const int Side = 256;
        var canvas = new Canvas(Side, Side);
        for (int row = 0; row < Side; row++)
        {
            for (int column = 0; column < Side; column++)
            {
                float x = Side / 2f - MathF.Abs(column + 0.5f - Side / 2f), y = Side / 2f - MathF.Abs(row + 0.5f - Side / 2f);
                float inside = MathF.Min(7 - MathF.Abs(MathF.Min(x, y) - 9), 72 - MathF.Max(x, y));
                canvas[column, row] = Paint.White.WithAlpha(Math.Clamp(inside / 2, 0, 1));
            }
        }
        return canvas;
    }

    /// <summary>How far a point of a cell lies from the territory's edge, in cells. Outer corners are rounded.</summary>
    private static float DepthInTerritory(int strip, float x, float y) => strip switch
    {
        1 => 1 - float.Hypot(1 - x, y),
        2 => 1 - y,
        3 => 1 - float.Hypot(x, y),
        4 => 1 - x,
        5 => 1 - float.Hypot(x, 1 - y),
        6 => y,
        7 => 1 - float.Hypot(1 - x, 1 - y),
        8 => x,
        9 => float.Hypot(1 - x, y),
        11 => float.Hypot(x, y),
        13 => float.Hypot(x, 1 - y),
        15 => float.Hypot(1 - x, 1 - y),
        _ => -1,
    };
}
