/// <summary>The part of a step that says when it is done, and gives the controls back.</summary>
public class GuideOver(GuideStepBase step)
{
    private bool isFinish;
    private bool mFadeStatus;

    /// <summary>Seconds of the fade-out that are left.</summary>
    private float mDefaultFadeOverTime;

    protected GuideStepBase guiStep => step;

    protected GuideInfoData Data => step.Data;

    public bool IsFinish(float dt)
    {
        if (mFadeStatus)
            UpdateFade(dt);
        else if (!isFinish)
            CheckGoal(dt);
        return isFinish;
    }

    public virtual void Init() => (isFinish, mFadeStatus, mDefaultFadeOverTime) = (false, false, 0);

    /// <summary>The goal is reached. The step ends now, or after its fade-out.</summary>
    public virtual void StepFinish()
    {
        if (!GuideFade.FadesOut(Data))
        {
            isFinish = true;
            return;
        }
        (mFadeStatus, mDefaultFadeOverTime) = (true, GuideFade.Seconds);
        GuideFade.PlayOut(step.DisplayPart);
    }

    public virtual void Finished()
    {
        if (!step.Pauses)
            return;
        GuidedBattle.Resume();
        GuidedBattle.Tell("EnableCameraFollowFireLine", false);
        GuidedBattle.Tell("SetEnableCameraPinch", true);
        GuidedBattle.Tell("SetEnableCameraDrag", true);
        GuidedBattle.Tell("EnableUI");
    }

    /// <summary>Runs in each frame until <see cref="StepFinish"/> is called.</summary>
    protected virtual void CheckGoal(float dt)
    {
    }

    protected void ResumeEarly()
    {
        if (step.pauseType == GuideStepBase.ePauseType._NOPAUSE_WHENOVER)
            GuidedBattle.Resume();
    }

    private void UpdateFade(float dt)
    {
        if (mDefaultFadeOverTime > 0)
            mDefaultFadeOverTime -= dt;
        else
            (mFadeStatus, isFinish) = (false, true);
    }
}
