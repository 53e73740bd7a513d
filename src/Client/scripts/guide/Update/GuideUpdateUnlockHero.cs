/// <summary>Has the battle's screen unlock a hero. Which one is up to its script.</summary>
public class GuideUpdateUnlockHero(GuideStepBase step) : GuideUpdate(step)
{
    public override void Init() => GuidedBattle.Tell("UnlockArmyOrHero");
}
