/*
 * Shows on contested buildings who holds them and how long the current phase lasts. Each public
 * method takes the entry's own record, asks ContestScripts for the holder, and draws through the
 * shared helpers before Report passes the filled label to the script hooks. Countdown texts are
 * callbacks that the label's timer runs after the method has returned. Labels are refilled and
 * reused, so the three ways to show a holder each set text, colour and badge.
 */
using System.Globalization;
using ProtoMsg;

namespace Qorlith;

/// <summary>Fills the labels of the buildings that guilds fight over: who holds one, and how long until the next phase.</summary>
internal static class ContestLabels
{
    private const int Name = 0, Holder = 1, Countdown = 2, Badge = 3, Flag = 4;
    private const float BadgeMargin = 5;

    /// <summary>The texts "Duke_15" and following name the forts.</summary>
    private const int BeforeFortNames = 14;

    public static void SetGovernmentInfo(WorldHUDMgr label, SEntryData entry)
    {
        var government = entry.centerBuild!.government!;
        ShowHolder(label, LabelText.Of("GOV_ui7"), ContestScripts.Government());
        // Both times come from the entry's record here, while the other buildings take theirs from
        // the scripts.
        CountDownContest(label, government.contendStartTime, () => government.contendEndTime);
        ShowFlag(label, entry, new(-127, 105, 17));
        Report(label, entry, label.support_lua_Government);
    }

    public static void SetTurretInfo(WorldHUDMgr label, SEntryData entry)
    {
        var turret = entry.centerBuild!.turret!;
        var scripts = ContestScripts.Turret(turret.subType);
        string name = LabelText.Numbered("TurretName_", turret.subType);
        // Strategies count from 1, so strategy 1 reads element 0. A number beyond the table leaves
        // the plain name and is logged.
        if (turret.strategy - 1 < WorldHUDMgr.TurretStrategy.Length)
            name = $"{name} ({LabelText.Numbered("GOV_ui", WorldHUDMgr.TurretStrategy[turret.strategy - 1])})";
        else
            MapLog.Skipped("A label's unknown turret strategy");
        ShowHolder(label, name, scripts);
        CountDownContest(label, scripts.Start, () => scripts.End);
        Report(label, entry, label.support_lua_Turret);
    }

    public static void SetStrongholdInfo(WorldHUDMgr label, SEntryData entry)
    {
        // The record is there because EntryLabelKind picks this method only for an available
        // stronghold.
        uint subType = entry.centerBuild!.stronghold!.subtype;
        string name = LabelText.OfRow(WorldHUDMgr.Tables.GetStrongholdRuleByID((int)subType)?.name, "stronghold");
        ShowSingleContest(label, name, ContestScripts.Stronghold(subType));
        ShowFlag(label, entry, new(-95, 45, 25));
        Report(label, entry, twice: false);
    }

    public static void SetFortressInfo(WorldHUDMgr label, SEntryData entry)
    {
        uint subType = entry.centerBuild!.fortress!.subtype;
        string name = LabelText.OfRow(WorldHUDMgr.Tables.GetFortressRuleByID((int)subType)?.name, "fortress");
        ShowSingleContest(label, name, ContestScripts.Fortress(subType));
        ShowFlag(label, entry, new(-45, 75, 15));
        Report(label, entry, label.support_lua_Fortress);
    }

    public static void SetRebelArmyFortressInfo(WorldHUDMgr label, SEntryData entry)
    {
        uint subType = entry.fort!.subType;
        var scripts = ContestScripts.Fort(subType);
        // Fort 1 gets "Duke_15", since 1 + 14 = 15. The sum is made in long, so a large subtype
        // can't wrap.
        label.SetWidgetText(Name, LabelText.Numbered("Duke_", (long)subType + BeforeFortNames));
        // A holder comes first and is blue whichever guild it is. Without one, a nonzero number of
        // occupying guilds means contested, and zero leaves the fort to the rebels.
        if (scripts.HolderId != 0)
            ShowGuild(label, scripts, LabelColors.RulerBlue);
        else if (MapScripts.Number("FortsData.GetOccupyGuildNum", subType) != 0)
            ShowContested(label);
        else
            ShowRebels(label);
        // The start is read once, at the fill; the phase is worked out anew at each timer update.
        // The seconds must go below zero after the start, because FortPhase tells battle from
        // capture by that.
        CountDown(label, scripts.Start, (now, start) => FortPhase(subType, WorldHUDTimer.SecondsLeft(now, start)));
        label.PlaceBesideLines(Badge);
        Report(label, entry, twice: false);
    }

    private static void ShowSingleContest(WorldHUDMgr label, string name, ContestScripts scripts)
    {
        ShowHolder(label, name, scripts);
        // An end of 0, which ContestScripts gives when the script returns no number, also counts
        // as over.
        if (scripts.End < GameTime.GetSecTime())
        {
            // A timer from an earlier fill would otherwise write its countdown over the closing
            // text.
            label.ClearTimerStamp();
            label.ShowText(Countdown, LabelText.Of("war_over"));
            label.SetWidgetColor(Countdown, LabelColors.Red);
            return;
        }
        CountDownContest(label, scripts.Start, () => scripts.End);
        // Undoes the red that the same label may have from a contest that was over.
        label.SetWidgetColor(Countdown, Color.White);
    }

    private static void ShowHolder(WorldHUDMgr label, string name, ContestScripts scripts)
    {
        label.SetWidgetText(Name, name);
        // Read once, so that the test for a holder and the comparison with the player's guild use
        // the same answer.
        int holder = scripts.HolderId;
        if (holder != 0)
            ShowGuild(label, scripts, LabelColors.OfRuler(holder == label.GetPlayerGuildID()));
        else
            ShowRebels(label);
        // Comes after the texts, because the badge stands beside the lines they form.
        label.PlaceBesideLines(Badge, BadgeMargin);
    }

    /// <summary>
    /// The caller chooses the colour: forts pass blue, and the other buildings tell the player's
    /// guild from the rest.
    /// </summary>
    private static void ShowGuild(WorldHUDMgr label, ContestScripts scripts, Color color)
    {
        label.SetWidgetText(Holder, scripts.HolderName);
        label.SetWidgetColor(Holder, color);
        label.DrawAllianceBadge(Badge, scripts.HolderBadge);
    }

    private static void ShowContested(WorldHUDMgr label)
    {
        label.SetWidgetText(Holder, LabelText.Of("Duke_81"));
        label.SetWidgetColor(Holder, Color.White);
        label.DrawDukeBadge(Badge);
    }

    private static void ShowRebels(WorldHUDMgr label)
    {
        label.SetWidgetText(Holder, LabelText.Of("Fort_ui5"));
        label.SetWidgetColor(Holder, LabelColors.Red);
        label.DrawRebelArmyFortressBadge(Badge);
    }

    /// <summary>
    /// Needs centerBuild, so it can't serve rebel forts, whose record is entry.fort. The position
    /// differs with each building's shape.
    /// </summary>
    private static void ShowFlag(WorldHUDMgr label, SEntryData entry, Vector3 position)
    {
        label.DrawNationalFlag(Flag, entry.centerBuild!.nationality);
        label.SetWidgetLocalPosition(Flag, position);
    }

    /// <summary>
    /// Counts to the start, then to the end. With start 1000 and end 4600, time 940 gives
    /// "GOV_ui78" with 60 seconds, and time 1000 gives "GOV_ui79" with 3600. The end is a function,
    /// so a script's changed end shows at the next update.
    /// </summary>
    private static void CountDownContest(WorldHUDMgr label, uint start, Func<uint> end) =>
        CountDown(label, start, (now, stamp) => WorldHUDTimer.SecondsLeft(now, stamp) is > 0 and int left
            ? LabelText.WithTime("GOV_ui78", left)
            : LabelText.WithTime("GOV_ui79", WorldHUDTimer.SecondsLeft(now, end())));

    private static void CountDown(WorldHUDMgr label, uint start, Func<long, uint, string> text)
    {
        // Without a start the timer is off, and a pooled label would keep another building's text.
        label.ShowWidgetIf(Countdown, start != 0);
        label.ClearTimerStamp();
        label.SetTimerTimeStamp(start);
        label.SetTimerUpdateFunction((now, stamp) => label.SetWidgetText(Countdown, text(now, stamp)));
    }

    /// <summary>A warning comes before the start; after it come the battle and then the capture.</summary>
    private static string FortPhase(uint subType, long untilStart)
    {
        // Comes before the phases: an unavailable fort shows this text whatever the time.
        if (!MapScripts.Flag("FortsData.isAvailable", subType))
            return LabelText.Of("Fort_ui6");
        // Each phase ends a fixed time after the one before. With warning 600, battle 1800 and
        // capture 3600: 900 before the start gives "Fort_ui1", 300 before gives "Fort_ui2", 100
        // after gives "Fort_ui4" with 1700 left, 2000 after gives "Fort_ui3" with 3400 left, and
        // from 5400 after it is "Fort_ui1" again. The tests rely on this order.
        long untilCapture = untilStart + Seconds(OrvGlobalDataId.RebelArmyFortressBattleTime);
        long untilPeace = untilCapture + Seconds(OrvGlobalDataId.RebelArmyFortressCaptureTime);
        return untilStart > Seconds(OrvGlobalDataId.RebelArmyFortressWarningTime) || untilPeace <= 0 ? LabelText.Of("Fort_ui1")
            : untilStart > 0 ? LabelText.WithTime("Fort_ui2", (int)untilStart)
            : untilCapture > 0 ? LabelText.WithTime("Fort_ui4", (int)untilCapture)
            : LabelText.WithTime("Fort_ui3", (int)untilPeace);
    }

    /// <summary>
    /// A missing or unreadable setting counts as 0, which drops its phase: with no battle time,
    /// capture follows the start at once.
    /// </summary>
    private static int Seconds(OrvGlobalDataId setting) =>
        int.TryParse(WorldHUDMgr.Tables.GetGlobalData(setting)?.value, CultureInfo.InvariantCulture, out int seconds) ? seconds : 0;

    /// <param name="twice">Whether the hook of the large buildings follows the common one.</param>
    private static void Report(WorldHUDMgr label, SEntryData entry, bool twice)
    {
        // Runs last, so the scripts find the built-in widgets filled and can change them.
        LabelHooks.SetHUDInfoInLua(label, entry);
        if (twice)
            LabelHooks.SetHUD4_Fortress_Government_TurretInLua(label, entry);
    }
}
