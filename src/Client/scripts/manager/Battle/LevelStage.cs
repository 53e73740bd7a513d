using Orvane.Level;

/// <summary>The objects of a battle's level, all below one root: scenery, fire line and the marks of its paths.</summary>
internal sealed class LevelStage
{
    private readonly SceneObject pathRoot;

    public LevelStage()
    {
        Root = SceneObject.Find(XLevelDefine.LEVEL_ROOT_NAME) ?? new SceneObject(XLevelDefine.LEVEL_ROOT_NAME);
        FindOrAdd(XLevelDefine.ELEMENT_ROOT_NAME);
        pathRoot = FindOrAdd("Pathes");
    }

    public SceneObject Root { get; }

    public FirelineController? FireLine { get; private set; }

    /// <returns>Null when there is no such template.</returns>
    public SceneObject? LoadScenery(string chapter, XLevelDataXML level)
    {
        SceneObject? scenery = ResourceLibrary.instance.GetLevelSceneInstanse(chapter, level.levelSceneName);
        if (scenery is null)
            LoadSteps.ReportMissing($"scene \"{chapter}/{level.levelSceneName}\"");
        scenery?.Parent = Root;
        FireLine = scenery?.FindChild("FireLine")?.Get<FirelineController>();
        return scenery;
    }

    /// <summary>The scenery gives the light and fog back now: at the frame's end it would replace those of the next scene.</summary>
    public void Destroy()
    {
        Root.Active = false;
        Root.Destroy();
    }

    /// <summary>The mark starts on the enemy's end, so that it covers that side.</summary>
    public void PlaceFireLine(XLevelDataXML level, Vector2 attackDirection)
    {
        Vector3 start = level.LevelBattleLine.GetValueOrDefault(Constants.BATTLELINE_START_ID);
        Vector3 first = level.LevelBattleLine.GetValueOrDefault(Constants.BATTLELINE_INIT_ID);
        Vector3 end = level.LevelBattleLine.GetValueOrDefault(Constants.BATTLELINE_END_ID);
        if (attackDirection.X > 0)
            FireLine?.Init(end, first, start);
        else
            FireLine?.Init(start, first, end);
    }

    public void MarkPathPoints(XLevelDataXML level)
    {
        foreach (XPathPointData point in level.pathesData)
            _ = new SceneObject($"{point.uniqueId}_pathPoint_{point.pathGroup}") { Parent = pathRoot, Position = point.worldPosition };
    }

    private SceneObject FindOrAdd(string name) => Root.FindChild(name) ?? new SceneObject(name) { Parent = Root };
}
