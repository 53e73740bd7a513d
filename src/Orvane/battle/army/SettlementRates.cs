using System.Globalization;

namespace Orvane.SLGPVP;

/// <summary>The fractions of a side's dead that are revived, and of the rest that are only injured.</summary>
internal readonly record struct SettlementRates(float Revive, float Injured)
{
    /// <summary>Reads "0.5,0.2"; an empty string means 0 for both.</summary>
    public static SettlementRates Parse(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return default;
        string[] parts = text.Split(',');
        if (parts.Length == 2 && TryParse(parts[0], out float revive) && TryParse(parts[1], out float injured))
            return new(revive, injured);
        throw new FormatException($"\"{text}\" is no pair of rates such as \"0.5,0.2\".");
    }

    private static bool TryParse(string text, out float rate) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out rate) && float.IsFinite(rate);
}
