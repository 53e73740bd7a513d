/*
 * Builds an asset path by putting a folder constant before a short name, has Load fetch the
 * template, and has New make an object from it. The prefab methods hand out the template itself,
 * while the instance methods pass it on to New, which gives the caller a separate copy. Null runs
 * through the whole chain: a template that isn't found reaches New as null and comes back as null,
 * so a caller needs to check only the final result. Nothing is remembered here between calls, so
 * asking again goes through Load again.
 */
using Qorlith;

/// <summary>Templates, and new objects made of them.</summary>
public partial class ResourceLibrary
{
    public SceneObject? GetUnitSfxPrefab(string prefile) => Load<SceneObject>(ASSET_PATH_SOUND_PREFAB + prefile);

    public SceneObject? GetLevelScenePrefab(string _chapter, string _scene) => Load<SceneObject>(InLevel(_chapter, ASSET_PATH_LEVEL_SCENES, _scene));

    /// <summary>
    /// The copy is named after the scene, as asked for, and not left with the clone's default name.
    /// </summary>
    public SceneObject? GetLevelSceneInstanse(string _chapter, string _scene) => New(GetLevelScenePrefab(_chapter, _scene), _scene);

    public SceneObject? GetLevelUnitPrefab(string _name) => Load<SceneObject>(UnitPath(_name));

    /// <param name="uType">Not used, like the position and rotation: the new object has its template's transform.</param>
    public SceneObject? GetLevelUnitInstance(string _name, int uType, Vector3 _pos, Quaternion _rotation) => New(GetLevelUnitPrefab(_name));

    public SceneObject? GetLevelObjectPrefab(string _name) => Load<SceneObject>(DefensePath(_name));

    public SceneObject? GetLevelObjectInstance(string _name) => New(GetLevelObjectPrefab(_name));

    /// <summary>A unit's model alone, to be shown on a screen.</summary>
    public SceneObject? GetUnitInstance4UI(string _name) => New(GetLevelUnitPrefab(_name)?.Get<QorUnit>()?._modelPrefab);

    /// <summary>
    /// Unlike the model made for a screen, this is the template's own low model and not a copy.
    /// Null when the unit is missing or its template has no QorUnit.
    /// </summary>
    public SceneObject? GetUnitPrefabLow(string _name) => GetLevelUnitPrefab(_name)?.Get<QorUnit>()?._lowModelPrefab;

    /// <inheritdoc cref="GetUnitInstance4UI"/>
    public SceneObject? GetDefenceInstance4UI(string _name) => New(GetLevelObjectPrefab(_name)?.Get<QorUnit>()?._modelPrefab);

    public SceneObject? GetConstructionShow(string show) => Load<SceneObject>(ASSET_PATH_CONSTRUCTIONSHOW + show);

    public SceneObject? GetLoginPrefab(string Login) => Load<SceneObject>(ASSET_PATH_LOGIN + Login);

    public SceneObject? GetLoginInstance(string Login) => New(GetLoginPrefab(Login));

    public SceneObject? GetWorldTerrainPrefab(string Login) => GetWorldTerrainAsset<SceneObject>(Login);

    public SceneObject? GetMainCityPrefab(string mainCity) => Load<SceneObject>(ASSET_PATH_MAIN_CITY + mainCity);

    public SceneObject? GetMainCityInstance(string mainCity) => New(GetMainCityPrefab(mainCity));

    public SceneObject? GetGlobeScenePrefab(string prefaName) => Load<SceneObject>(ASSET_PATH_GLOBE_SCENE + prefaName);

    public SceneObject? GetGlobeSceneInstance(string prefaName) => New(GetGlobeScenePrefab(prefaName));

    public SceneObject? GetConstruactionPrefab(string construction) => Load<SceneObject>(ASSET_PATH_CONSTRUCTION + construction);

    public SceneObject? GetConstructionInstance(string construction) => New(GetConstruactionPrefab(construction));

    public SceneObject? GetEffectPrefab(string _name) => Load<SceneObject>(ASSET_PATH_EFFECT + _name);

    /// <summary>An effect that belongs to no pool.</summary>
    public SceneObject? GetEffectInstance(string _name) => New(GetEffectPrefab(_name));

    /// <summary>
    /// "tank" becomes "obj/units/tank".
    /// </summary>
    private static string UnitPath(string name) => ASSET_LEVELOBJECT_PATH + ASSET_LEVELOBJECT_UNITS_PATH + name;

    private static string DefensePath(string name) => ASSET_LEVELOBJECT_PATH + ASSET_LEVELOBJECT_DEFENSES_PATH + name;

    /// <param name="name">Null keeps the clone's default name.</param>
    private static SceneObject? New(SceneObject? template, string? name = null)
    {
        // Lets the instance methods pass on a failed load, or a missing model, without a check of
        // their own.
        if (template == null)
            return null;
        SceneObject copy = template.Instantiate();
        // The name is set on the copy, so the template keeps its own.
        copy.Name = name ?? copy.Name;
        return copy;
    }
}
