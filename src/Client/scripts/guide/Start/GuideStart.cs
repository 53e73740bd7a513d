/// <summary>The part of a step that shows its panel, takes the controls from the player if it pauses, and says when it is ready.</summary>
public class GuideStart(GuideStepBase step)
{
    /// <summary>Seconds of the fade-in that are left.</summary>
    private float mDefaultFadeOverTime;

    /// <summary>False while the step fades in: the player's presses don't count yet.</summary>
    public bool mStart { get; private set; } = true;

    protected GuideStepBase guiStep => step;

    protected GuideInfoData Data => step.Data;

    /// <returns>Whether the step is ready.</returns>
    public virtual bool Start(float dt)
    {
        if (mDefaultFadeOverTime > 0)
            mDefaultFadeOverTime -= dt;
        else
            mStart = true;
        return mStart;
    }

    /// <summary>Shows the step, or ends its whole group if the condition fails.</summary>
    public void Init()
    {
        if (CheckCondition())
            Show();
        else
            step.mGroup.Finish();
    }

    public virtual bool CheckCondition() => true;

    protected virtual void Show()
    {
        ShowDisplay(Data._guide_display);
        ShowSpeaker();
        if (step.Pauses)
            TakeControl();
        else
            GiveControl();
        mStart = !GuideFade.FadesIn(Data);
        mDefaultFadeOverTime = mStart ? 0 : GuideFade.Seconds;
        if (!mStart)
            GuideFade.PlayIn(step.DisplayPart);
    }

    protected void ShowDisplay(string? path)
    {
        step.DisplayPart = string.IsNullOrEmpty(path) ? null : step.GuideUi?.FindChild(path);
        step.DisplayPart?.Active = true;
        Write(step.TextNode, Data._guide_text);
        step.TextNode?.Get<Typewriter>()?.Restart();
    }

    private static void Write(SceneObject? node, string? key) => node?.Get<Label>()?.Text = TextManager.Instance.GetText(key ?? "");

    private static void TakeControl()
    {
        GuidedBattle.Pause();
        GuidedBattle.Tell("DisableUI");
        GuidedBattle.Tell("DisableCameraFollowFireLine");
        GuidedBattle.Tell("SetEnableCameraPinch", false);
        GuidedBattle.Tell("ResetCameraBattleHeight");
        GuidedBattle.Tell("SetEnableCameraDrag", false);
    }

    private static void GiveControl()
    {
        GuidedBattle.Resume();
        GuidedBattle.Tell("SetEnableCameraPinch", true);
        GuidedBattle.Tell("SetEnableCameraDrag", true);
    }

    /// <summary>A row without one says "NA", or nothing.</summary>
    private void ShowSpeaker()
    {
        if (Data._guide_paramstr?.Split(',') is not [var title, var description, var icon, ..] ||
            step.DisplayPart?.FindChild("bg/bg_mid") is not { } speaker)
            return;
        Write(speaker.FindChild("txt_title"), title);
        Write(speaker.FindChild("txt_describe"), description);
        speaker.FindChild("Texture")?.Get<TextureWidget>()?.Texture =
            ResourceLibrary.instance.GetIcon(ResourceLibrary.PATH_ICON + "Guide/", icon);
    }
}
