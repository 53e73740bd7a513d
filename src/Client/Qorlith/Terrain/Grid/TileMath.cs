using Engine;

namespace Qorlith;

/// <summary>The arithmetic of a grid that wraps. The content tool compiles this file too.</summary>
internal static class TileMath
{
    /// <summary>From 0 to size - 1, also for negative values.</summary>
    public static int Mod(int value, int size)
    {
        int rest = value % size;
        return rest < 0 ? rest + size : rest;
    }

    public static int FloorDiv(int value, int size) => (value - Mod(value, size)) / size;

    public static int Floor(float value) => (int)MathF.Floor(value);

    /// <summary>From 0 up to 1, also for negative values.</summary>
    public static float Fraction(float value) => value - MathF.Floor(value);

    /// <summary>Where a tile lies in a per-tile array: column by column, with x mirrored.</summary>
    public static int Index(int x, int y, int width, int height) => Mod(y, height) + height * (width - 1 - Mod(x, width));

    /// <summary>The index of the tile under a position that is measured from the grid's corner.</summary>
    public static int Index(Vector3 position, float tileSize, int width, int height) =>
        Index(Floor(position.X / tileSize), Floor(position.Z / tileSize), width, height);
}
