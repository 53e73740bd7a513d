using System.Globalization;
using static GameSetting;

/// <summary>
/// The tutorial: it holds the guide groups of the current battle, runs one at a time, and remembers across starts which have
/// run through. Levels start groups with a message, scripts by their buttons or by id.
/// </summary>
public class GuideManager
{
    private static GuideManager? mInstance;

    /// <summary>For the scripts' own use.</summary>
    public GuideStepBase? mCurGuideStep;

    private readonly Dictionary<int, GuideGroup> mGuideGroups = [];
    private readonly List<GuideIngameUiData> mGuideIngameData = [];
    private GuideGroup? mCurGroup;
    private bool mPlayTittle;

    private GuideManager()
    {
    }

    public delegate void FinishCallbackFunc();

    public enum eIngameUiButtonType
    {
        BType_Solider = 1,
        BType_Skill = 2,
    }

    public static GuideManager instance => mInstance ??= new GuideManager();

    private static string Record => GameSetting.instance.GetSavingData(ESavingType.eGuide);

    /// <summary>Reads the groups, and the buttons that start some in the current battle.</summary>
    public void Init()
    {
        mPlayTittle = false;
        foreach (GuideInfoData row in Rows<GuideInfoData>())
            AddGuide(row);
        mGuideIngameData.AddRange(Rows<GuideIngameUiData>().Where(static row => row._battle == GameStateBattle.Instance.BattleId));
    }

    /// <summary>Appends a step to its group.</summary>
    public void AddGuide(GuideInfoData row)
    {
        if (!mGuideGroups.TryGetValue(row._guide_type, out GuideGroup? group))
            mGuideGroups[row._guide_type] = group = new GuideGroup(row._guide_type);
        group.mGuideStepData.Add(row);
    }

    /// <summary>
    /// Starts a group in place of the running one. Nothing changes if the group is unknown, has been started before in this
    /// battle, or belongs to a chapter that the player has explored. The record isn't asked: that is for the caller.
    /// </summary>
    /// <param name="param">For the steps: a position, if one of them moves the camera to it.</param>
    /// <exception cref="InvalidDataException">A row of the group is wrong.</exception>
    public void StartGuide(int groupId, object? param, FinishCallbackFunc? finishcb)
    {
        if (!mGuideGroups.TryGetValue(groupId, out GuideGroup? group) || group.IsFinish || group.IsProcessing || IsExplored(group))
            return;
        if (mCurGroup is { IsProcessing: true })
        {
            mCurGroup.Finish();
            // Its callback may have started a group, also this one, or have ended them all.
            StartGuide(groupId, param, finishcb);
            return;
        }
        mCurGroup = group;
        group.mParams = param;
        group.Start(finishcb);
    }

    /// <summary>The player has used a button of the battle's screen.</summary>
    /// <param name="buttonType">An <see cref="eIngameUiButtonType"/>.</param>
    public void OnIngameUI(int buttonType, int selectIndex)
    {
        foreach (GuideIngameUiData row in mGuideIngameData.FindAll(row => row._button == buttonType && row._select == selectIndex))
            StartGuide(row._guide, null, null);
    }

    public void update(float dt)
    {
        mCurGroup?.Update(dt);
        if (mCurGroup is { IsFinish: true })
            mCurGroup = null;
    }

    /// <summary>Ends the running group by force, and forgets all.</summary>
    public void Finish()
    {
        // A group's callback may start another.
        while (mCurGroup is { IsFinish: false })
            mCurGroup.Finish();
        Clear();
    }

    public void Clear()
    {
        mGuideGroups.Clear();
        mGuideIngameData.Clear();
        mCurGroup = null;
    }

    /// <summary>Records the groups that have run through. Call it before the battle is over: that clears them.</summary>
    public void SaveGuideProcess()
    {
        string done = string.Concat(mGuideGroups.Values
            .Where(static group => group.HasRunThrough && group.mGuideStepData[0]._guide_issave == 1)
            .Select(static group => group.mGroupId.ToString(CultureInfo.InvariantCulture) + ","));
        if (done.Length > 0)
            GameSetting.instance.SetSavingData(ESavingType.eGuide, Record + done, saveDisk: true);
    }

    /// <summary>Whether a group is recorded.</summary>
    public bool GuideProcess(int groupId) =>
        Record.Split(',').Any(part => int.TryParse(part, CultureInfo.InvariantCulture, out int id) && id == groupId);

    /// <summary>Plays the title of a battle that has kept it back for a guide; once.</summary>
    public void FinishPreBattle()
    {
        if (mPlayTittle || Main.Instance.TableMgr.GetBattleData(GameStateBattle.Instance.BattleId)?.preBattle != 1)
            return;
        mPlayTittle = true;
        SceneManager.BattleMenu?.CallFunc("PlayTitle");
    }

    /// <summary>Hides the running step, as under a pause menu.</summary>
    public void InPause() => ShowRunningStep(false);

    public void Resume() => ShowRunningStep(true);

    private static IEnumerable<T> Rows<T>() where T : OrvData, new() => Main.Instance.TableMgr.GetTable<T>()?.Data.Values ?? [];

    private static bool IsExplored(GuideGroup group) =>
        ScriptHost.Call("ChapterListData.HasLevelExplored", group.mGuideStepData[0]._guide_chapter) is [true, ..];

    private void ShowRunningStep(bool isShown)
    {
        if (mCurGroup is { IsProcessing: true } && mCurGroup.GuideUi != null)
            mCurGroup.GuideUi.Active = isShown;
    }
}
