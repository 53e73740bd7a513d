/// <summary>Screens, and what floats over units.</summary>
public partial class ResourceLibrary
{
    public const string ScreenFolder = "prefabs/";
    private const string HudFolder = "Prefabs/Hud/";
    private const string BattleScreenFolder = "Prefabs/InGame/";

    /// <summary>Templates that are wanted again and again, by the paths that they were asked for.</summary>
    private static readonly Dictionary<string, SceneObject> mUIPrefabCacheMap = [];

    public static SceneObject? GetUIPrefab(string _path) =>
        mUIPrefabCacheMap.TryGetValue(_path, out SceneObject? kept) ? kept : Load<SceneObject>(ScreenFolder + _path);

    /// <summary>Keeps a screen's template at hand.</summary>
    public static void CacheUIPrefab(string _path)
    {
        if (!mUIPrefabCacheMap.ContainsKey(_path) && GetUIPrefab(_path) is { } template)
            mUIPrefabCacheMap.Add(_path, template);
    }

    /// <param name="_path">Empty forgets all.</param>
    public static void ClearCacheUIPrefab(string? _path)
    {
        if (string.IsNullOrEmpty(_path))
            mUIPrefabCacheMap.Clear();
        else
            mUIPrefabCacheMap.Remove(_path);
    }

    public static SceneObject? GetUIInstance(string _path) => NewByName(GetUIPrefab(_path));

    public static SceneObject? GetUnitHudPrefab(string _path) => LoadFromBundle("prefabs/hud", _path, HudFolder);

    public static SceneObject? GetUnitHudInstance(string _path) => NewByName(GetUnitHudPrefab(_path));

    public static SceneObject? GetInGamePrefab(string _path) => LoadFromBundle("prefabs/ingame", _path, BattleScreenFolder);

    public static SceneObject? GetInGameInstance(string _path) => NewByName(GetInGamePrefab(_path));

    private static SceneObject? LoadFromBundle(string bundle, string name, string folder) =>
        AssetBundleManager.Instance?.LoadAsset<SceneObject>(bundle, name) ?? Game.Content.Load<SceneObject>(folder + name);

    /// <summary>Scripts find their objects by the templates' names.</summary>
    private static SceneObject? NewByName(SceneObject? template) => New(template, template?.Name);
}
