/*
 * Looks the row's army up among the selected ones in CheckCondition, which the inherited Init
 * calls first, and keeps its slot for Show.
 */
using System.Globalization;

/// <summary>Starts only if the player has brought a certain army, and shows the display for that army's slot.</summary>
public class GuideStartCheckSpecialArmy : GuideStart
{
    private readonly int mSpecialArmy;

    /// <summary>From 1.</summary>
    private int mSpecialArmyIndex;

    public GuideStartCheckSpecialArmy(GuideStepBase step) : base(step)
    {
        // An empty parameter passes and leaves the id at 0.
        if (Data._guide_startparam1 is { Length: > 0 } army && !int.TryParse(army, CultureInfo.InvariantCulture, out mSpecialArmy))
            throw step.Invalid($"needs an army's id, not \"{army}\"");
    }

    public override bool CheckCondition()
    {
        // IndexOf gives -1 for an absent army, so 0 means none.
        mSpecialArmyIndex = GameStateBattle.Instance.SelectArmy.IndexOf(mSpecialArmy) + 1;
        return mSpecialArmyIndex > 0;
    }

    /// <summary>
    /// Doesn't call the base: no speaker, no fade, and mStart stays true.
    /// </summary>
    protected override void Show()
    {
        string slot = mSpecialArmyIndex.ToString(CultureInfo.InvariantCulture);
        guiStep.AddStepOverParam(slot);
        ShowDisplay(string.Format(CultureInfo.InvariantCulture, Data._guide_display ?? "", slot));
        if (!guiStep.Pauses)
            return;
        GuidedBattle.Pause();
        GuidedBattle.Tell("DisableCameraFollowFireLine");
    }
}
