/*
 * Builds content ids from folder constants and a name, then loads the template or texture found
 * there. Level objects, scenes, cameras and simple objects lie under the current chapter, so
 * Chapter_Path has to be set first, as XLevelManager does before it loads. The methods ending in
 * Prefab hand out the template itself, while the instance methods make a copy through one of the
 * two private Instantiate overloads.
 */
using static Orvane.Level.XLevelDefine;

/// <summary>Loads the pieces of a level from the content beside the program. What is missing is null.</summary>
public static class XResourceManager
{
    /// <summary>
    /// Worked out at each use, so a change of Chapter_Path takes effect with the next load.
    /// </summary>
    private static string Chapter => ASSET_RLEVEL_PATH + Chapter_Path;

    public static SceneObject? GetLevelObjectPrefab(string name) => Game.Content.Load<SceneObject>($"{Chapter}/{name}");

    public static SceneObject? GetLevelObject(string name) => Instantiate(GetLevelObjectPrefab(name), name);

    public static SceneObject? GetLevelScenePrefab(string name) => Game.Content.Load<SceneObject>(Chapter + SCENE_PATH + name);

    public static SceneObject? GetLevelScene(string name) => Instantiate(GetLevelScenePrefab(name), name);

    public static SceneObject? GetLevelCameraInstance(string name, Vector3 position, Quaternion rotation) =>
        Instantiate(Chapter + LEVEL_CAMERA_PATH + name, position, rotation);

    public static SceneObject? GetLevelSimpleObjectInstance(string name, Vector3 position, Quaternion rotation) =>
        Instantiate(Chapter + LEVEL_OBJECT_PATH + name, position, rotation);

    /// <summary>
    /// These are shared by all chapters. Only defenses have a subfolder; for other types the name
    /// follows the common path directly.
    /// </summary>
    public static SceneObject? GetLevelObjectInstance(string name, ElementType type, Vector3 position, Quaternion rotation) =>
        Instantiate(ASSET_LEVELOBJECT_PATH + (type == ElementType.Defense ? ASSET_LEVELOBJECT_DEFENSES_PATH : "") + name, position, rotation);

    public static SceneObject? GetEffectInstance(string name, Vector3 position, Quaternion rotation) =>
        Instantiate(LEVEL_EFFECT_PATH + name, position, rotation);

    public static SceneObject? GetTeamInstance(string name, Vector3 position, Quaternion rotation) =>
        Instantiate(LEVEL_TEAM_PATH + name, position, rotation);

    public static SceneObject? GetMonsterGroupInstance(string name, Vector3 position, Quaternion rotation) =>
        Instantiate(LEVEL_WAVE_PATH + name, position, rotation);

    public static Texture? GetFadeTexture() => Game.Content.Load<Texture>(LEVEL_TEXTURE_PATH + "COLOR_Black");

    // Levels have no folders for these kinds.
    public static SceneObject? GetLevelSimpleObjectPrefab(string name) => null;
    /// <summary>
    /// Callers get null whatever the name, just as for content that is missing.
    /// </summary>
    public static SceneObject? GetLevelObjectModule(string name) => null;
    public static Sound? GetLevelSound(string name) => null;
    public static Sound? GetVox(string name) => null;
    public static Sound? GetLevelMusic(string name) => null;

    /// <summary>
    /// Loads by the full id and places the copy; a failed load skips the instantiation and gives
    /// null.
    /// </summary>
    private static SceneObject? Instantiate(string id, Vector3 position, Quaternion rotation) =>
        Game.Content.Load<SceneObject>(id)?.Instantiate(position, rotation);

    /// <summary>
    /// The copy takes the requested name, so the scene can be searched for it. A null template
    /// passes through as null.
    /// </summary>
    private static SceneObject? Instantiate(SceneObject? template, string name)
    {
        SceneObject? instance = template?.Instantiate();
        instance?.Name = name;
        return instance;
    }
}
