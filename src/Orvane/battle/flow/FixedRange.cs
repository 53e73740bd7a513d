using System.Globalization;
using Engine;

namespace Orvane;

/// <summary>Checks numbers from other players and from files: what fixed point can't hold would overflow in every tick.</summary>
internal static class FixedRange
{
    private const float MostNumber = long.MaxValue / fInt.SCALE;

    /// <summary>Distances are squared, so coordinates must stay below the root of the largest number.</summary>
    private const float MostCoordinate = 1e6f;

    /// <exception cref="FormatException">It is too large.</exception>
    public static float Check(float number) => Check(number, MostNumber);

    /// <inheritdoc cref="Check(float)"/>
    public static Vector3 Check(Vector3 vector) =>
        new(Check(vector.X, MostCoordinate), Check(vector.Y, MostCoordinate), Check(vector.Z, MostCoordinate));

    private static float Check(float number, float limit) => MathF.Abs(number) < limit
        ? number
        : throw new FormatException(string.Create(CultureInfo.InvariantCulture, $"{number} is too large for a battle."));
}
