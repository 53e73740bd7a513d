/*
 * Turns the records of map entries into texts, icons and countdowns on their labels.
 * EntryLabelKind chooses the method together with the template, so the widget numbers in a method
 * hold only for that template. Each method reads its record, sets its widgets, and calls the
 * script hook last, so that scripts see the built-in result. Own gathering and camps share
 * CountDownTo, which takes an end time and treats 0 as nothing to count.
 */
using ProtoMsg;

namespace Qorlith;

/// <summary>Fills the labels of homes, fields, monsters, camps and guild buildings. The constants are places in the templates.</summary>
internal static class EntryLabels
{
    public static void SetBaseInfo(WorldHUDMgr label, SEntryData entry)
    {
        const int Level = 0, Name = 1, Badge = 2, Office = 3, Flag = 4, Prisoners = 5, GuildTitle = 6;
        SEntryHome home = entry.home!;
        label.SetWidgetText(Level, home.homelvl);
        label.DrawLabelByOwner(Name, LabelText.OwnerName(label, home.name), home.charid, label.GetOwnerGuildID());
        // Only one title fits, so the first that is set wins: office, then guild office, then
        // military rank. A player with both offices shows only the first.
        PlayerTitle title = home.officialId != 0 ? PlayerTitle.OfOffice(home.officialId)
            : home.guildOfficialId != 0 ? PlayerTitle.OfGuildOffice(home.guildOfficialId)
            : PlayerTitle.OfRank(home.militaryRankId);
        // The badge stands behind the name, so the name must be written before its width is
        // measured. Without an icon there is nothing to place.
        if (title.Show(label, Badge, Office))
            label.PlaceBeside(Badge, label.GetWidgetWidth(Name));
        label.DrawNationalFlag(Flag, home.nationality);
        // The record of prisoners is read only once the label says there is one.
        if (label.ShowWidgetIf(Prisoners, label.HasPrisoner()))
            label.SetWidgetType(Prisoners, IsRansomOffered(home.prisoner!) ? 1 : 0);
        label.ShowText(GuildTitle, GuildTitleOf(home));
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    public static void SetResourceInfo(WorldHUDMgr label, SEntryData entry)
    {
        const int Level = 0, Gatherer = 1, Countdown = 2;
        SEntryResource field = entry.res!;
        label.SetWidgetText(Level, field.level);
        label.DrawBubbleByOwner(Gatherer, field.owner, label.GetOwnerGuildID());
        // Only the gathering player sees the countdown: a start of 1000 and a duration of 600 give
        // the end 1600. Everyone else passes 0, which also clears what a reused label counted
        // before.
        CountDownTo(label, Countdown, label.IsPlayer(field.owner) ? field.takestarttime + field.taketime : 0);
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    public static void SetRebelArmyInfo(WorldHUDMgr label, SEntryData entry)
    {
        const int Bar = 0, Level = 2, Name = 3;
        const float WithoutBar = -12, AboveBar = -2;
        uint level = entry.monster!.level;
        // These two levels stand for monsters with a name.
        string? nameKey = level switch
        {
            1000 => "map_rebel_1000",
            999 => "rebel_999_name",
            _ => null,
        };
        label.DrawHpBar(Bar);
        label.SetWidgetText(Level, level);
        // Level and name exclude each other: level 999 or 1000 shows a name, and level 30 shows
        // the number.
        label.ShowWidgetIf(Level, nameKey is null);
        if (label.ShowWidgetIf(Name, nameKey is not null))
        {
            label.SetWidgetText(Name, LabelText.Of(nameKey));
            // At full health the name sits at -12; any damage moves it to -2, clear of the bar.
            label.SetWidgetY(Name, label.GetEnemyHpPercentage() == 1 ? WithoutBar : AboveBar);
        }
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    public static void SetRebelArmyTreasureInfo(WorldHUDMgr label, SEntryData entry)
    {
        const int Bar = 0, Attacked = 2, Name = 3;
        label.DrawHpBar(Bar);
        // Asked by the monster's uid at each fill, so the mark changes only when the label is
        // refreshed.
        label.ShowWidgetIf(Attacked, MapScripts.Flag("PveMonsterData.HasAttackPveMonster", entry.data!.uid));
        label.ShowText(Name, label.GetRebelArmyTreasureName());
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    public static void SetAllianceBuildingInfo(WorldHUDMgr label, SEntryData entry)
    {
        const int Badge = 0, Name = 1, Countdown = 2;
        const int GatheringSite = 3;
        SEntryGuildBuild building = entry.guildbuild!;
        OrvUnionBuildingData? row = WorldHUDMgr.Tables.GetUnionBuildingData((int)building.baseid);
        string name = LabelText.OfRow(row?.name, "guild building");
        // Without a table row no name is shown, not even the guild's banner, and the badge below
        // is placed as if the name had width 0.
        label.ShowText(Name, row is null ? "" : LabelText.OwnerName(label, name));
        if (label.ShowWidgetIf(Badge, entry.ownerguild is not null))
        {
            label.DrawAllianceBadge(Badge);
            label.PlaceBeside(Badge, row is null ? 0 : label.GetWidgetWidth(Name));
        }
        // The countdown needs the player's own guild, a finished gathering site, an own army there
        // and a speed other than 0.
        bool isGathering = (uint)label.GetPlayerGuildID() == label.GetOwnerGuildID() && row?.type == GatheringSite
            && building is { isCompleted: true, hasSelfArmy: true, selfSpeed: not 0 };
        // The end is the record's nowTime plus the time still needed: 5000 and 300 give 5300.
        CountDownTo(label, Countdown, isGathering ? building.nowTime + building.selfTakeTime : 0);
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    /// <summary>
    /// Garrisons share the OCCUPY template with camps and cities, so widget 0 and the timer may
    /// hold what another entry left and must be switched off.
    /// </summary>
    public static void SetGarrisonInfo(WorldHUDMgr label, SEntryData entry)
    {
        label.HideWidget(0);
        label.SetTimerTimeStamp(0);
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    public static void SetOccupyInfo(WorldHUDMgr label, SEntryData entry)
    {
        SEntryOccupy camp = entry.occupy!;
        uint end = camp.starttime + camp.totaltime;
        // Only the owner sees the countdown, and only before the end. A refresh at or after the
        // end passes 0 and hides it.
        CountDownTo(label, 0, label.IsPlayer(camp.owner) && GameTime.GetSecTime() < end ? end : 0);
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    public static void SetWorldCity(WorldHUDMgr label, SEntryData entry)
    {
        const int FontSize = 40;
        string name = LabelText.OfRow(WorldHUDMgr.Tables.GetWorldCityData((int)entry.worldCity!.cityId)?.name, "world city");
        // An unknown city has an empty name, and its widget is hidden. This is the widget in which
        // camps show their countdown.
        if (label.ShowWidgetIf(0, name.Length > 0))
            label.SetWidgetText(0, name, FontSize);
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    public static void SetEliteRebelArmyInfo(WorldHUDMgr label, SEntryData entry)
    {
        label.SetWidgetText(1, entry.elite!.level);
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    /// <summary>
    /// One nonzero reward on one prisoner is enough; with no prisoners or no rewards the answer is
    /// false.
    /// </summary>
    private static bool IsRansomOffered(SEntryPrisoner prison) =>
        prison.info.Exists(static prisoner => prisoner.offerReward.Exists(static reward => reward.value != 0));

    /// <summary>
    /// Title 0 means none and is caught before the lookup, so it isn't logged as a missing row.
    /// </summary>
    private static string GuildTitleOf(SEntryHome home) =>
        home.guildtitle == 0 ? "" : LabelText.OfRow(WorldHUDMgr.Tables.GetGlobalData((int)home.guildtitle)?.value, "guild title");

    /// <param name="end">0 hides the countdown.</param>
    private static void CountDownTo(WorldHUDMgr label, int widget, uint end)
    {
        // The widget is prepared before the end time is set. The time is passed on even when it is
        // 0, so an earlier entry's end doesn't stay on a reused label.
        label.InitializeCountdown(widget);
        label.ShowWidgetIf(widget, end != 0);
        label.SetTimerTimeStamp(end);
    }
}
