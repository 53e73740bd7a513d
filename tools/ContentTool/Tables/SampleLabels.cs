using Orvane;

namespace ContentTool.Tables;

/// <summary>What labels on the map show beside names: guild badges, offices, ranks and the phases of a fort's contest.</summary>
public static class SampleLabels
{
    public const int RankCount = 3;

    /// <summary>The setting that holds a guild title's text key.</summary>
    public const int GuildTitle = 900001;

    internal static readonly string[] Borders = ["shield", "banner", "hexagon"], Totems = ["fir", "swords", "tower", "star", "crown"];

    /// <summary>A badge's colour, and that of its guild's territory.</summary>
    private static readonly (string Badge, string Territory)[] colors =
        [("2f9e58", "4fc3ff"), ("c93a2e", "ff5a47"), ("2f74c0", "5a7dff"), ("8045a8", "c77dff"), ("e08a1e", "ffb63d"), ("2f8f97", "3fe0d0")];

    public static OrvGlobalData[] Settings =>
    [
        new() { id = (int)OrvGlobalDataId.RebelArmyFortressWarningTime, value = "600" },
        new() { id = (int)OrvGlobalDataId.RebelArmyFortressBattleTime, value = "1800" },
        new() { id = (int)OrvGlobalDataId.RebelArmyFortressCaptureTime, value = "900" },
        new() { id = GuildTitle, value = "GuildTitle_Vanguard" },
    ];

    /// <summary>Badges count their rows from 1, without gaps.</summary>
    public static TableSet AddLabelTables(this TableSet tables) => tables
        .Add([.. colors.Select(static (color, i) =>
            new OrvUnionBadgeColorData { id = i + 1, color = color.Badge, color2 = color.Territory })])
        .Add([.. Borders.Select(static (icon, i) => new OrvUnionBadgeBorderData { id = i + 1, icon = icon })])
        .Add([.. Totems.Select(static (icon, i) => new OrvUnionBadgeTotemData { id = i + 1, icon = icon })])
        .Add([.. Enumerable.Range(1, RankCount).Select(static id =>
            new OrvMilitaryRankData { id = id, rankLevel = id, icon = $"rank_{id}" })])
        .Add(
            new OrvOfficialData { id = 1, grade = 1, name = "Official_1" },
            new OrvOfficialData { id = 2, grade = 2, name = "Official_2" },
            new OrvOfficialData { id = 3, grade = 2, name = "Official_3" })
        .Add(new OrvUnionOfficialData { id = 1, isLord = 1, name = "GuildOfficial_1" });
}
