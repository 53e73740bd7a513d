/// <summary>Has the battle's screen unlock an army. Which one is up to its script.</summary>
public class GuideUpdateUnlockSoldier(GuideStepBase step) : GuideUpdate(step)
{
    public override void Init() => GuidedBattle.Tell("UnlockArmyOrHero");
}
