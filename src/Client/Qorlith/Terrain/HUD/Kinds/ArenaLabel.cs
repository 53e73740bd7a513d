/*
 * Turns an arena building's scene entry into the texts, colours and bubble of its map label. Fill
 * is the way in: it decides which widgets show, then builds an instance whose Show writes them,
 * and lets the Lua hook run last. Gates and centres may be under a shield; for these the instance
 * lives on after Fill, because the label's timer holds its CountDownShield as callback. Other
 * buildings get their holder's text at once.
 */
using ProtoMsg;

namespace Qorlith;

/// <summary>Fills the label of a building in either arena: its name, the side that holds it, and its shield's countdown.</summary>
internal sealed class ArenaLabel(WorldHUDMgr label, SEntryMobaBuild building, SceneEntryType kind)
{
    private const int Name = 0, Holder = 1, Bubble = 2;
    private const float BubbleMargin = 20;

    /// <summary>
    /// Read once per fill, so a running countdown goes on comparing with the side the player had
    /// then.
    /// </summary>
    private readonly int player = MapScripts.Number("MobaMainData.GetTeamID");
    private readonly uint ruler = building.rulingTeam, owner = building.ownerTeam;

    private Color RulerColor => LabelColors.OfRuler(ruler == player);

    /// <summary>Whether the side that it belongs to still holds it, as far as the player's own side tells.</summary>
    private bool IsDefended => (owner == player) == (ruler == player);

    public static void Fill(WorldHUDMgr label, SEntryData entry)
    {
        if (WorldHUDMgr.World.MobaMode is not (WorldMode.Moba or WorldMode.GuildMoba))
            return;
        var kind = (SceneEntryType)entry.data!.entryType;
        bool isBrokenGate = kind == SceneEntryType.SceneEntryType_MobaGate && entry.mobaBuild!.broken;
        label.ShowWidgetIf(Name, !isBrokenGate);
        label.ShowWidgetIf(Holder, !isBrokenGate);
        // The ruler indexes _Ruling_Strs, so a side beyond its end gets no bubble.
        label.ShowWidgetIf(Bubble, !isBrokenGate && entry.mobaBuild!.rulingTeam < label._Ruling_Strs.Length);
        label.ClearTimerStamp();
        if (isBrokenGate)
            return;
        new ArenaLabel(label, entry.mobaBuild!, kind).Show();
        LabelHooks.SetHUDInfoInLua(label, entry);
    }

    private void Show()
    {
        label.SetWidgetText(Name, LabelText.OfRow(NameKey(), "arena building"));
        if (kind is SceneEntryType.SceneEntryType_MobaGate or SceneEntryType.SceneEntryType_MobaCenter)
            ShowShielded();
        else
            ShowHolder(WithRuler("moba_mapzone4"));
        label.DrawMobaBaseBubble(Bubble, ruler);
        label.PlaceBesideLines(Bubble, BubbleMargin);
    }

    /// <summary>
    /// The guild mode takes each name from the guild table; in the other mode only small buildings
    /// do. Null if the row is missing.
    /// </summary>
    private string? NameKey() => WorldHUDMgr.World.MobaMode == WorldMode.GuildMoba || kind == SceneEntryType.SceneEntryType_MobaSmallBuild
        ? WorldHUDMgr.Tables.GetGuildWarBuildingRuleData((int)building.buidingid)?.name
        : WorldHUDMgr.Tables.GetMobaBuildingRuleData((int)building.buidingid)?.name;

    private void ShowShielded()
    {
        label.SetWidgetColor(Name, RulerColor);
        // A shield that ends in this very second still takes the timer's path, where
        // CountDownShield finds nothing left and writes the holder.
        if (building.shieldEndTime < GameTime.GetSecTime())
        {
            ShowHolder(HolderText(IsDefended));
            return;
        }
        label.SetTimerTimeStamp(building.shieldEndTime);
        label.SetTimerUpdateFunction(CountDownShield);
        label.SetWidgetColor(Holder, Color.White);
    }

    private void CountDownShield(long now, uint end)
    {
        int left = WorldHUDTimer.SecondsLeft(now, end);
        bool isDefended = kind == SceneEntryType.SceneEntryType_MobaCenter ? ruler == player || owner == ruler : IsDefended;
        label.SetWidgetText(Holder, left > 0 ? LabelText.WithTime("ui_moba_117", left) : HolderText(isDefended));
        // The holder's text is of another width than the shield's.
        if (left <= 0)
            label.PlaceBesideLines(Bubble, BubbleMargin);
    }

    private void ShowHolder(string text)
    {
        label.SetWidgetText(Holder, text);
        label.SetWidgetColor(Holder, RulerColor);
    }

    /// <summary>
    /// Without a ruler or a garrison the building counts as unheld, whatever isDefended says.
    /// </summary>
    private string HolderText(bool isDefended) =>
        ruler == 0 || building.garrisons.Count == 0 ? LabelText.Of("ui_moba_118") : WithRuler(isDefended ? "ui_moba_133" : "ui_moba_132");

    /// <summary>
    /// Empty if Pick finds no name for the ruling side.
    /// </summary>
    private string WithRuler(string key) =>
        WorldHUDMgr.Pick(label._Ruling_Strs, ruler, "side") is { } side ? LabelText.Of(key, LabelText.Of(side)) : "";
}
