using System.Globalization;
using Engine;

namespace Orvane;

/// <summary>
/// Values as command strings hold them. Other clients write the same, so what is cut off here is cut off for all: a client that
/// keeps more digits would see another battle.
/// </summary>
internal static class OrvRecordText
{
    /// <summary>The separators of a command string; a field can't contain them.</summary>
    private const string Separators = "%|:;$\r\n";

    public static string Write(Vector3 vector) => $"({Hundredths(vector.X)}, {Hundredths(vector.Y)}, {Hundredths(vector.Z)})";

    /// <summary>Separators become "%3B" and the like. Only a few tags have any, above all lists of numbers.</summary>
    public static string Write(string? text) => string.IsNullOrEmpty(text) || text.IndexOfAny([.. Separators]) < 0
        ? text ?? ""
        : string.Concat(text.Select(letter => Separators.Contains(letter) ? $"%{(int)letter:X2}" : $"{letter}"));

    /// <exception cref="FormatException">The string isn't a number that a battle can hold.</exception>
    public static float ReadNumber(string written) => FixedRange.Check(RawTable.Real(written));

    /// <inheritdoc cref="ReadNumber"/>
    public static Vector3 ReadVector(string written) => FixedRange.Check(RawTable.ParseVector3(written));

    public static string ReadText(string written) => Uri.UnescapeDataString(written);

    /// <summary>What is left of a number after a round trip through a string.</summary>
    public static float Round(float number) =>
        float.Parse(number.ToString("G7", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);

    /// <inheritdoc cref="Round(float)"/>
    public static Vector3 Round(Vector3 vector) => new(Left(vector.X), Left(vector.Y), Left(vector.Z));

    private static float Left(float fraction) => float.Parse(Hundredths(fraction), CultureInfo.InvariantCulture);

    private static string Hundredths(float fraction)
    {
        // Seven digits first, then two decimals: the other way round, halves would go the wrong way.
        const float mostForDecimal = 1e28f;
        return MathF.Abs(fraction) < mostForDecimal
            ? Math.Round((decimal)fraction, 2, MidpointRounding.AwayFromZero).ToString("F2", CultureInfo.InvariantCulture)
            : fraction.ToString("F2", CultureInfo.InvariantCulture);
    }
}
