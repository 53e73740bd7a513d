namespace Qorlith;

/// <summary>What stands beside a player's name: the icon and the name of an office, or the icon of a rank.</summary>
/// <param name="Icon">Null when there is none, or the server names one that this client doesn't know.</param>
/// <param name="Caption">Empty for the same reasons.</param>
internal readonly record struct PlayerTitle(SpriteAsset? Icon, string Caption)
{
    private static WorldData Terrain => WorldHUDMgr.World.WorldInfo;

    public static PlayerTitle OfOffice(uint id) => Of(Terrain.OfficialTitleBadge, Terrain.OfficialTitleStrID, id, "office");

    public static PlayerTitle OfGuildOffice(uint id) =>
        Of(Terrain.GuildOfficialTitleBadge, Terrain.GuildOfficialTitleStrID, id, "guild office");

    public static PlayerTitle OfFort(uint id) =>
        WorldHUDMgr.Pick(Terrain.playerTitleBadge, id, "fort title", first: 1) is { } icon
            ? new(icon, LabelText.Numbered("Duke_", id))
            : new(null, "");

    /// <param name="id">0 is no rank.</param>
    public static PlayerTitle OfRank(uint id)
    {
        if (id == 0)
            return new(null, "");
        if (WorldHUDMgr.Tables.GetMilitaryRankData((int)id)?.icon is { } icon)
            return new(ResourceLibrary.instance.GetSprite("Icon/WorldMap/MilitaryRank/", icon), "");
        MapLog.Skipped("A label's unknown military rank");
        return new(null, "");
    }

    /// <returns>Whether the badge is shown.</returns>
    public bool Show(WorldHUDMgr label, int badge, int caption)
    {
        label.ShowText(caption, Caption);
        label.SetWidgetIcon(badge, Icon);
        return label.ShowWidgetIf(badge, Icon is not null);
    }

    private static PlayerTitle Of(SpriteAsset?[] icons, string?[] keys, uint id, string what) =>
        new(WorldHUDMgr.Pick(icons, id, what, first: 1), LabelText.Of(WorldHUDMgr.Pick(keys, id, what, first: 1)));
}
