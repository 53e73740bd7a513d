/// <summary>Lets a building flash.</summary>
public class GuideUpdateBuildFlash(GuideStepBase step) : GuideUpdate(step)
{
    private ClipPlayer? animationCom;

    public override void Init()
    {
        // If any link is missing this stays null, and the step runs without a flash.
        animationCom = GuidedBattle.FindTarget(Subject)?.Model?.Get<ClipPlayer>();
        animationCom?.Play("changecolour");
    }

    public override void Finish()
    {
        if (animationCom != null)
            animationCom.Play("idle");
        // Finish also runs without Init, so the field must be null unless a flash was started.
        animationCom = null;
    }
}
