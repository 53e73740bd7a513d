/// <summary>Hides an object for the time of the step, so that it appears at the end.</summary>
public class GuideUpdateActiveMenuObj(GuideStepBase step) : GuideUpdate(step)
{
    private SceneObject? mTargetMenuObj;

    public override void Init()
    {
        mTargetMenuObj = SceneObject.Find(Subject);
        mTargetMenuObj?.Active = false;
    }

    public override void Finish()
    {
        if (mTargetMenuObj != null)
            mTargetMenuObj.Active = true;
    }
}
