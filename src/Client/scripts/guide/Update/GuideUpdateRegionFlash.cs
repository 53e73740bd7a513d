/// <summary>Lets the ground beyond the fire line flash. Afterwards it is hidden, until the battle's screen shows it again.</summary>
public class GuideUpdateRegionFlash(GuideStepBase step) : GuideUpdate(step)
{
    private FirelineController? mFireLine;

    public override void Init()
    {
        mFireLine = SceneManager.instance.GetFireline()?.Get<FirelineController>();
        mFireLine?.Owner.Active = true;
        mFireLine?.Flash(1, 1);
    }

    public override void Finish()
    {
        if (mFireLine == null)
            return;
        mFireLine.Owner.Active = false;
        mFireLine.StopFlash();
    }
}
