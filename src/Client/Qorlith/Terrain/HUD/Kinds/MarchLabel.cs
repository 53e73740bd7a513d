/*
 * Chooses by march type between a plain monster name and a player's name with guild banner and
 * title. Only players' marches reach the script hook.
 */
using ProtoMsg;

namespace Qorlith;

/// <summary>Fills the label that flies with a march.</summary>
internal static class MarchLabel
{
    private const int Title = 0, Name = 1, Badge = 2;

    public static void SetExpeditionInfo(WorldHUDMgr label, SEntryPathInfo march, int pathId)
    {
        switch ((TeamMoveType)march.pathType)
        {
            case TeamMoveType.TeamMoveType_MonsterSiege:
                // This name is shaped as typed text, while the one for Nemesis is a key into the
                // text tables.
                ShowMonsters(label, LabelText.Shaped(march.charname));
                break;
            case TeamMoveType.TeamMoveType_Nemesis:
                ShowMonsters(label, LabelText.Of(march.charname));
                break;
            default:
                ShowPlayer(label, march);
                LabelHooks.SetExpeditionHUDInfoInLua(label, march, pathId);
                break;
        }
    }

    /// <summary>The vehicle may have carried a player's march before.</summary>
    private static void ShowMonsters(WorldHUDMgr label, string name)
    {
        label.SetWidgetText(Name, name);
        label.SetWidgetColor(Name, Color.White);
        // Hides what the monster label doesn't use, since a player's title and badge could still
        // be showing.
        label.HideWidget(Title);
        label.HideWidget(Badge);
    }

    private static void ShowPlayer(WorldHUDMgr label, SEntryPathInfo march)
    {
        label.DrawLabelByOwner(Name, LabelText.OwnerName(label, march.charname), march.charid, label.GetOwnerGuildID());
        // The first title set wins: fort, then office, then rank.
        PlayerTitle title = march.fortTitle != 0 ? PlayerTitle.OfFort(march.fortTitle)
            : march.govtOfficial != 0 ? PlayerTitle.OfOffice(march.govtOfficial)
            : PlayerTitle.OfRank(march.militaryRankId);
        if (!title.Show(label, Badge, Title))
            return;
        // A caption adds a second line, so the badge must clear both; a rank has only an icon and
        // stands beside the name.
        if (title.Caption.Length > 0)
            label.PlaceBesideLines(Badge);
        else
            label.PlaceBeside(Badge, label.GetWidgetWidth(Name));
    }
}
