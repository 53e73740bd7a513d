/// <summary>Runs the steps of one guide, in the order of their rows. It either runs through, or is ended by force.</summary>
public class GuideGroup(int groupId)
{
    public readonly int mGroupId = groupId;
    public readonly List<GuideInfoData> mGuideStepData = [];

    /// <summary>What its starter gave: from a level, the position of the guide's target.</summary>
    public object? mParams;

    private List<GuideStepBase> mGuideChain = [];
    private GuideStepBase? mCurGuideStep;
    private int mCurStepIndex = -1;
    private GuideManager.FinishCallbackFunc? mFinishCB;

    /// <summary>The root of the menu that shows the steps.</summary>
    public SceneObject? GuideUi { get; private set; }

    /// <summary>It is on one of its steps.</summary>
    public bool IsProcessing => mCurGuideStep is not null;

    public bool IsFinish { get; private set; }

    public bool HasRunThrough => IsFinish && mGuideChain.Count > 0;

    /// <exception cref="InvalidDataException">A row is wrong. No step has begun then, so the battle isn't left paused.</exception>
    public void Start(GuideManager.FinishCallbackFunc? finishcb)
    {
        mFinishCB = finishcb;
        if (mGuideStepData.Count == 0)
        {
            End();
            return;
        }
        LoadUI(mGuideStepData[0]);
        mGuideChain = mGuideStepData.ConvertAll(row => BuildStep(row, GuideUi, this));
        BeginStep(0);
    }

    public void Update(float dt)
    {
        if (mCurGuideStep is not { } step || !step.OnStart(dt))
            return;
        if (!step.IsFinish(dt))
        {
            step.OnUpdate(dt);
            return;
        }
        step.OnFinish();
        NextStep();
    }

    public void NextStep()
    {
        if (mCurStepIndex + 1 < mGuideChain.Count)
        {
            BeginStep(mCurStepIndex + 1);
            return;
        }
        End();
        GuideManager.instance.FinishPreBattle();
    }

    /// <summary>Ends it by force: it won't be recorded. One that has ended stays as it is.</summary>
    public void Finish()
    {
        if (IsFinish)
            return;
        mCurGuideStep?.OnFinish();
        mGuideChain.Clear();
        End();
    }

    public void LoadUI(GuideInfoData row)
    {
        if (row._guide_prefab is { Length: > 0 } menu)
            GuideUi = SceneObject.Find(menu) ?? GUIMgr.Instance.CreateMenu(menu, true)?.Owner;
    }

    public GuideStepBase BuildStep(GuideInfoData row, SceneObject? guideUi, GuideGroup group) => new(row, guideUi, group);

    private void BeginStep(int index)
    {
        (mCurStepIndex, mCurGuideStep) = (index, mGuideChain[index]);
        mCurGuideStep.Init();
    }

    private void End()
    {
        GuideManager.FinishCallbackFunc? callback = mFinishCB;
        (IsFinish, mCurGuideStep, mFinishCB) = (true, null, null);
        callback?.Invoke();
    }
}
