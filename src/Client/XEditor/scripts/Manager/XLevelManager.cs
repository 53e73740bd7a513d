using Orvane.Level;

/// <summary>
/// Loads a level that is a template with an <see cref="XLevelData"/>, and finds its elements. Until it has loaded one it searches
/// the open scene, as an editor needs it. Battles read their levels from XML instead.
/// </summary>
public class XLevelManager
{
    // For a level's own components to raise and handle.
    public Action<int, bool>? OnMonsterNotice;
    public Action<int>? OnHeroAddedNotice;
    public Action<string>? OnTutorialNotice, OnCaptureScreenNotice;

    private readonly Dictionary<int, XLevelElement> elements = [];
    private readonly List<object> teamMembers = [];
    private XLevelData? level;
    private SceneObject? levelRoot, elementRoot;

    public static XLevelManager instance => field ??= new();

    /// <summary>A level has been loaded; it stays true when that is destroyed.</summary>
    public bool InRuntime { get; private set; }

    // Such a level is scenery: nothing fights in it, and it has no outcome.
    public bool IsComplete => false;
    public bool IsTimeUp => false;
    public bool IsFail => false;
    public bool InBattle() => false;

    /// <summary>Always true: content loads when it is asked for.</summary>
    public static bool CheckSceneLightMapIsReady(SceneObject template) => true;

    /// <summary>Chooses the chapter. Always true: content loads when it is asked for.</summary>
    public bool CheckLevelIsReady(string chapterId, string objName)
    {
        XLevelDefine.Chapter_Path = chapterId;
        return true;
    }

    /// <summary>Replaces the loaded level; without the template, none is loaded.</summary>
    /// <param name="seperateLoad">The caller loads the rest, with <see cref="LoadLevelInStep"/>.</param>
    public void LoadLevel(string chapterId, string sceneName, bool storyMode, bool seperateLoad)
    {
        Destroy();
        XLevelDefine.Chapter_Path = chapterId;
        if (XResourceManager.GetLevelObject(sceneName) is not { } holder)
            return;
        if (holder.Get<XLevelData>() is not { } levelData)
            holder.DestroyNow();
        else if (seperateLoad)
            Begin(levelData);
        else
            LoadLevel(levelData);
    }

    public void LoadLevel(XLevelData? levelData)
    {
        if (levelData == null)
            return;
        Begin(levelData);
        InitRoot();
        InitScene();
        InitGlobalElements();
    }

    /// <param name="step">From 1 to 5, one a frame; only 1 and 3 have work to do.</param>
    public void LoadLevelInStep(int step)
    {
        if (step == 1)
        {
            InitRoot();
            InitScene();
        }
        else if (step == 3)
        {
            InitGlobalElements();
        }
    }

    public void InitRoot()
    {
        levelRoot = new SceneObject(XLevelDefine.LEVEL_ROOT_NAME);
        _ = new SceneObject(XLevelDefine.GROUP_ROOT_NAME) { Parent = levelRoot };
        elementRoot = new SceneObject(XLevelDefine.ELEMENT_ROOT_NAME) { Parent = levelRoot };
    }

    public void InitScene()
    {
        if (level != null)
            XResourceManager.GetLevelScene(level.levelSceneName)?.Parent = levelRoot;
    }

    /// <exception cref="ArgumentException">Two global elements have the same id.</exception>
    public void InitGlobalElements()
    {
        List<XLevelElement> made = [];
        foreach (XElementData data in level?.elementsData.Where(static data => data.isGlobal) ?? [])
        {
            if (data.Instantiate() is not { } element)
                continue;
            element.Owner.Parent = elementRoot;
            elements.Add(data.uniqueId, element);
            made.Add(element);
        }
        // Only now, because an element may link to a later one.
        foreach (XLevelElement element in made)
            element.HandleLinks();
    }

    public void Destroy()
    {
        if (level != null)
            level.Owner.DestroyNow();
        if (levelRoot != null)
            levelRoot.DestroyNow();
        (level, levelRoot, elementRoot, OnMonsterNotice, OnHeroAddedNotice) = (null, null, null, null, null);
        elements.Clear();
        teamMembers.Clear();
    }

    public SceneObject? GetElementRoot() =>
        InRuntime ? elementRoot : SceneObject.FindIncludingInactive($"{XLevelDefine.LEVEL_ROOT_NAME}/{XLevelDefine.ELEMENT_ROOT_NAME}");

    /// <summary>An element by its id in the level, active or not.</summary>
    public XLevelElement? GetElementByUID(int uid) => InRuntime
        ? elements.GetValueOrDefault(uid)
        : GetElementRoot()?.GetAll<XLevelElement>(includeInactive: true).Find(element => element.uid == uid);

    public XPathPointData? GetPathByUID(int uid) => (InRuntime ? level : Game.SceneGraph.FindComponent<XLevelData>())?.GetPathDataById(uid);

    public List<object> GetTeamMembers() => teamMembers;

    // Such a level has no groups, teams or monsters, so these have no effect.
    public void Update(float deltaTime) { }
    public void SetCheckBlockPlayer(bool check) { }
    public void InitLevelGroups() { }
    public void InitLevelGroup(int groupIndex) { }
    public void ActiveElementAI() { }
    public void ActiveGroup(int index) { }
    public void LoadOtherGroup() { }
    public void PlayNextGroup() { }
    public void SetTeamMembers(List<object> members) { }
    public void ResetTeamMembers(List<object> members, List<uint> hitPoints) { }
    public void SetEffectActive(bool active, string effectName) { }
    public void SetEffectAnimation(string effectName, string anim) { }
    public void SetSceneActive(bool active, string childName) { }
    public void SetSceneAnimation(string childName, string anim) { }
    public void ReplaceAllMonstersInActivity(Dictionary<int, int> replacements) { }
    public void ReplaceAllMonstersInTrial(int groupId, Dictionary<int, int> replacements) { }
    public void CleanAllUnits() { }

    private void Begin(XLevelData levelData)
    {
        (level, InRuntime) = (levelData, true);
        levelData.Init();
    }
}
