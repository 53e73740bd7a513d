using Orvane.Level;

/// <summary>Knows what stands in the level that is shown.</summary>
public class XLevelManager
{
    public static XLevelManager instance => field ??= new();

    /// <summary>The object below which all elements stand; none without a level.</summary>
    public SceneObject? GetElementRoot() =>
        SceneObject.FindIncludingInactive($"{XLevelDefine.LEVEL_ROOT_NAME}/{XLevelDefine.ELEMENT_ROOT_NAME}");

    /// <summary>An element by its id in the level, active or not.</summary>
    public XLevelElement? GetElementByUID(int uid) =>
        GetElementRoot()?.GetAll<XLevelElement>(includeInactive: true).Find(element => element.uid == uid);
}
