/// <summary>
/// One step of a guide, made of three parts that its row chooses: the start part shows it, the update part draws the eye to
/// something meanwhile, and the over part says when it is done.
/// </summary>
public class GuideStepBase
{
    public readonly GuideInfoData Data;
    public readonly GuideGroup mGroup;

    /// <summary>The root of the group's menu.</summary>
    public readonly SceneObject? GuideUi;

    public readonly ePauseType pauseType;
    public readonly GuideStart guiStart;
    public readonly GuideOver guiOver;
    public readonly GuideUpdate guiUpdate;

    /// <summary>What the start part has found out for the over part.</summary>
    public readonly List<string> mStepOverParams = [];

    /// <summary>The child of the menu that shows this step. The start part chooses it.</summary>
    public SceneObject? DisplayPart;

    /// <summary>Seconds since the start part became ready.</summary>
    private float passTime;

    /// <exception cref="InvalidDataException">The row chooses an unknown part, or gives one a wrong parameter.</exception>
    public GuideStepBase(GuideInfoData row, SceneObject? guideUi, GuideGroup group)
    {
        (Data, GuideUi, mGroup) = (row, guideUi, group);
        pauseType = (ePauseType)row._guide_ispause;
        guiStart = CreateStart();
        guiOver = CreateOver();
        guiUpdate = CreateUpdate();
    }

    public enum ePauseType
    {
        _NOPAUSE,
        _PAUSE,

        /// <summary>The battle goes on as soon as the step's goal is reached, while the step may still be fading out.</summary>
        _NOPAUSE_WHENOVER,
    }

    internal bool Pauses => pauseType is ePauseType._PAUSE or ePauseType._NOPAUSE_WHENOVER;

    internal SceneObject? TextNode => DisplayPart?.FindChild("bg/text_guide");

    public void Init()
    {
        passTime = 0;
        guiStart.Init();
        // The start part's condition has failed.
        if (mGroup.IsFinish)
            return;
        guiOver.Init();
        guiUpdate.Init();
    }

    public void AddStepOverParam(string param) => mStepOverParams.Add(param);

    /// <returns>Whether the step is ready.</returns>
    public virtual bool OnStart(float dt) => guiStart.Start(dt);

    public virtual void OnUpdate(float dt) => guiUpdate.Update(dt);

    /// <summary>Never within the row's response time, so that the text can be read.</summary>
    public bool IsFinish(float dt)
    {
        passTime += dt;
        return passTime >= Data._guide_updateparam1 && guiOver.IsFinish(dt);
    }

    public virtual void OnFinish()
    {
        GuidedBattle.Resume();
        if (DisplayPart != null)
            DisplayPart.Active = false;
        guiUpdate.Finish();
        guiOver.Finished();
    }

    internal InvalidDataException Invalid(string problem) => new($"Step {Data._guide_step} of guide {Data._guide_type} {problem}.");

    private GuideStart CreateStart() => Data._guide_start switch
    {
        0 => new GuideStartWaitTime(this),
        1 => new GuideStartWaitCall(this),
        2 => new GuideStartCheckSpecialArmy(this),
        _ => throw Invalid($"has the unknown start part {Data._guide_start}"),
    };

    private GuideOver CreateOver() => Data._guide_restype switch
    {
        1 => new GuideOverPress(this),
        2 => new GuideOverMoveCamera(this),
        3 => new GuideOverAutoMoveCamera(this),
        4 => new GuideOverWaitTime(this),
        5 => new GuideOverPressWithOneParam(this),
        _ => throw Invalid($"has the unknown over part {Data._guide_restype}"),
    };

    private GuideUpdate CreateUpdate() => Data._guide_update switch
    {
        0 => new GuideUpdate(this),
        1 => new GuideUpdateBuildFlash(this),
        2 => new GuideUpdateRegionFlash(this),
        4 => new GuideUpdateActiveMenuObj(this),
        5 => new GuideUpdateUnlockSoldier(this),
        6 => new GuideUpdateUnlockHero(this),
        7 => new GuideUpdateActiveUIPoint(this),
        8 => new GuideUpdateOpenUI(this),
        _ => throw Invalid($"has the unknown update part {Data._guide_update}"),
    };
}
