/*
 * Splits a guild's badge number into table rows and puts their sprites and colour on a badge
 * widget.
 */
using System.Globalization;

namespace Qorlith;

/// <summary>A guild's coat of arms. Its number holds three rows in decimal digits: 30512 is border 3, colour 5, totem 12.</summary>
internal static class GuildBadge
{
    private const string Folder = "GuildBadge/";

    public static void Paint(WorldHUDWidget badge, uint number)
    {
        OrvTableMgr tables = WorldHUDMgr.Tables;
        string? border = tables.GetUnionBadgeBorderData(Usable(number / 10000, tables.GetUnionBadgeBorderList()))?.icon;
        string? color = tables.GetUnionBadgeColorData(Usable(number % 10000 / 100, tables.GetUnionBadgeColorList()))?.color;
        string? totem = tables.GetUnionBadgeTotemData(Usable(number % 100, tables.GetUnionBadgeTotemList()))?.icon;
        // The table must hold bare hex digits, without a prefix: "FF8000" becomes 255, 128, 0.
        // Missing or other text throws.
        uint rgb = uint.Parse(color!, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
        badge.color = Color.FromBytes((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
        badge.mask = ResourceLibrary.instance.GetSprite(Folder, border + "_mask");
        badge.frame = ResourceLibrary.instance.GetSprite(Folder, border ?? "");
        badge.icon = ResourceLibrary.instance.GetSprite(Folder, totem ?? "");
    }

    /// <summary>
    /// Row ids are taken to run from 1 without gaps. With 20 rows, 0 becomes 1 and 25 becomes 20.
    /// </summary>
    private static int Usable(uint id, Array rows) => Math.Min(Math.Max((int)id, 1), rows.Length);
}
