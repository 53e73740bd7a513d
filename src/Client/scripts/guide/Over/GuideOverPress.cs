/// <summary>
/// Waits for the display's button. Without a parameter, for a click. With one, the button lies over the object that it names,
/// and passes press and release on to that: so the player can use this one control while all others are disabled.
/// </summary>
public class GuideOverPress(GuideStepBase step) : GuideOver(step)
{
    private EventListener? btnOver;

    /// <summary>The parameter is "NAME", or "resetbtn,NAME" to put back first whatever card the player holds.</summary>
    protected virtual string TargetName => Parameters is [_, var second, ..] ? second : Parameters[0];

    protected virtual bool CancelsPressState => Parameters is ["resetbtn", _, ..];

    private string[] Parameters => (Data._guide_resparam ?? "").Split(',');

    public override void Init()
    {
        base.Init();
        if (guiStep.DisplayPart?.FindChild("bg/btn_over") is not { } button)
            return;
        if (CancelsPressState)
            GuidedBattle.Tell("CancelArmyPressState");
        btnOver = EventListener.Of(button);
        if (string.IsNullOrEmpty(Data._guide_resparam))
            btnOver.Click += OnClick;
        else
            btnOver.Press += OnPress;
    }

    public override void StepFinish()
    {
        base.StepFinish();
        StopListening();
    }

    public override void Finished()
    {
        base.Finished();
        StopListening();
    }

    private void OnClick(SceneObject button)
    {
        if (!guiStep.guiStart.mStart)
            return;
        if (guiStep.TextNode?.Get<Typewriter>() is { IsWriting: true } typewriter)
            typewriter.Finish();
        else
            StepFinish();
    }

    private void OnPress(SceneObject button, bool isDown)
    {
        if (!guiStep.guiStart.mStart)
            return;
        if (SceneObject.Find(TargetName) is { } target)
        {
            target.Send("OnPress", isDown);
            GuidedBattle.Tell("SetEnableCameraDrag", !isDown);
        }
        if (!isDown)
            StepFinish();
    }

    private void StopListening()
    {
        btnOver?.Click -= OnClick;
        btnOver?.Press -= OnPress;
        btnOver = null;
    }
}
