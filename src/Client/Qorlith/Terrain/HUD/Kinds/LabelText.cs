using System.Globalization;

namespace Qorlith;

/// <summary>Puts the texts of labels together.</summary>
internal static class LabelText
{
    public static string Of(string? key) => TextManager.Instance.GetText(key);

    public static string Of(string key, string argument) => string.Format(CultureInfo.InvariantCulture, Of(key), argument);

    /// <summary>The text whose key ends in a number.</summary>
    public static string Numbered(string beginning, long number) => Of(beginning + number.ToString(CultureInfo.InvariantCulture));

    public static string WithTime(string key, int seconds) => Of(key, GameTime.SecondToString3(seconds));

    /// <summary>What a player has typed comes in reading order, unlike the texts of the tables.</summary>
    public static string Shaped(string? typed) => RightToLeft.Shape(typed ?? "");

    public static string WithBanner(string? banner, string? name) =>
        string.Format(CultureInfo.InvariantCulture, WorldHUDMgr.FORMAT_PLAYERNAME_WITH_GUILDBANNER, Shaped(banner), Shaped(name));

    /// <summary>A name, behind the banner of the label's guild if there is one.</summary>
    public static string OwnerName(WorldHUDMgr label, string? name) =>
        label.GetOwnerGuildID() != 0 && label.GetOwnerGuildBanner() is { Length: > 0 } banner ? WithBanner(banner, name) : Shaped(name);

    /// <summary>The name of a table's row; empty, and logged once, when the row is missing.</summary>
    public static string OfRow(string? key, string what)
    {
        if (key is null)
            MapLog.Skipped($"A label's unknown {what}");
        return Of(key);
    }
}
