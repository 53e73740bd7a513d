/// <summary>
/// Resolves short names to assets: each kind has its folder. What the content server has sent overrides what shipped with the
/// program. A missing asset is null, never an error. This file holds the folders and what is loaded as it is, the others make
/// objects of it.
/// </summary>
public partial class ResourceLibrary
{
    public static string PREFAB_SUFFIX = ".prefab";
    public static string DAT_SUFFIX = ".bytes";
    public static string ASSET_PATH_UNIT_MODEL = "Assets/Art/Prefabs/Unit/";
    public static string ASSET_PATH_HERO_MODEL = "Assets/Art/Prefabs/Unit/";
    /// <summary>
    /// Paths are joined by plain concatenation, so the slashes in these values matter. The
    /// chapter's name follows this one directly.
    /// </summary>
    public static string ASSET_PATH_LEVEL = "level/";
    /// <summary>
    /// Begins with a slash because it comes after a chapter's name, which has none: "level/" + "c1"
    /// + "/scene/".
    /// </summary>
    public static string ASSET_PATH_LEVEL_SCENES = "/scene/";
    public static string ASSET_PATH_LEVEL_DATA = "/dat/";
    /// <summary>
    /// No slash in front, unlike its neighbours: it follows "level/" directly, with no chapter
    /// between them.
    /// </summary>
    public static string ASSET_PATH_LEVEL_ANIMATOR = "animator/";
    public static string ASSET_PATH_LEVEL_ANIMATION = "/animation/";
    public static string ASSET_PATH_SOUND_PREFAB = "sound/prefab/";
    public static string ASSET_PATH_SLGPVP_REPORT = "SLGPVP/";
    public static string ASSET_PATH_EFFECT = "effect/";
    public static string ASSET_LEVELOBJECT_PATH = "obj/";
    public static string ASSET_LEVELOBJECT_UNITS_PATH = "units/";
    public static string ASSET_LEVELOBJECT_CONSTRUCTS_PATH = "constructs/";
    public static string ASSET_LEVELOBJECT_DEFENSES_PATH = "defense/";
    public static string ASSET_PATH_MAIN_CITY = "maincity/";
    public static string ASSET_PATH_GLOBE_SCENE = "GlobeScene/";
    /// <summary>
    /// Follows "maincity/", so it has no slash in front, unlike the level's animation folder.
    /// </summary>
    public static string ASSET_PATH_MAIN_CITY_ANIMATION = "animation/";
    public static string ASSET_PATH_MAP = "map/";
    public static string ASSET_PATH_LOGIN = "loginscene/";
    public static string ASSET_PATH_CONSTRUCTION = "construction/";
    public static string ASSET_PATH_WorldTerrain = "WorldTerrain/";
    public static string ASSET_PATH_CONSTRUCTIONSHOW = "constructionshow/";
    public static string PATH_ICON = "Icon/";
    public static string PATH_BG = "Background/";
    public static string PATH_LIGHTMAP = "Assets/Art/Models/LevelScene/lightmap/";
    public static string SFX_SUFFIX = ".mp3";
    public static string SFX_RES_PATH_PREFIX = "Assets/Resources/";
    public static string PATH_SFX = "sound/sfx/unit/";
    public static string PATH_COMMON_SFX = "sound/sfx/common/";
    public static string PATH_MUSIC = "sound/music/";
    public static string PATH_UI_SFX = "sound/sfx2/";
    public static string PATH_TEXT = "dat/";

    private static ResourceLibrary? sInstance;

    /// <summary>
    /// Made when first read, then kept for later reads.
    /// </summary>
    public static ResourceLibrary instance => sInstance ??= new ResourceLibrary();

    /// <summary>Whether there is such a file among the player's or the program's.</summary>
    public static bool IsExistFile(string file) => ClientFolders.Holds(file) && File.Exists(file);

    /// <summary>Scripts may call it; on a desktop there is nothing to do.</summary>
    public void Clear()
    {
    }

    public TextAsset? GetTextAsset(string _filename) => Load<TextAsset>(PATH_TEXT + _filename);

    /// <summary>
    /// Level "a1" of chapter "c1" is read from "level/c1/dat/a1".
    /// </summary>
    public TextAsset? GetLevelData(string _chapterName, string _levelName) =>
        Load<TextAsset>(InLevel(_chapterName, ASSET_PATH_LEVEL_DATA, _levelName));

    /// <summary>
    /// Events share the folder of the level data, so within a chapter an event and a level of the
    /// same name lead to the same asset.
    /// </summary>
    public TextAsset? GetEventData(string _chapterName, string _eventName) =>
        Load<TextAsset>(InLevel(_chapterName, ASSET_PATH_LEVEL_DATA, _eventName));

    /// <summary>Where units can go in a level.</summary>
    public byte[]? GetLevelSceneAstarData(string _chapter, string data) =>
        Load<TextAsset>(InLevel(_chapter, ASSET_PATH_LEVEL_SCENES, data))?.Bytes;

    public TextAsset? GetSLGPVPReportData(string _reportName) => Load<TextAsset>(ASSET_PATH_SLGPVP_REPORT + _reportName);

    /// <summary>
    /// Null when the report is missing, so a caller can't take that for a report without content.
    /// </summary>
    public byte[]? GetSLGPVPReportBytes(string _reportName) => GetSLGPVPReportData(_reportName)?.Bytes;

    /// <summary>
    /// Hands out what Load returns; despite the name, no copying step follows here, as it does for
    /// scene objects. The same goes for the controller and the city's clip below.
    /// </summary>
    public Clip? GetLevelAnimationClipInstance(string _chapterName, string _clipName) =>
        Load<Clip>(InLevel(_chapterName, ASSET_PATH_LEVEL_ANIMATION, _clipName));

    /// <summary>
    /// Takes no chapter: controllers lie in "level/animator/", common to all chapters.
    /// </summary>
    public AnimatorController? GetLevelAnimatorControllerInstance(string _controllerName) =>
        Load<AnimatorController>(ASSET_PATH_LEVEL + ASSET_PATH_LEVEL_ANIMATOR + _controllerName);

    public Clip? GetMainCityAnimationClipInstance(string _clipName) =>
        Load<Clip>(ASSET_PATH_MAIN_CITY + ASSET_PATH_MAIN_CITY_ANIMATION + _clipName);

    /// <summary>
    /// The caller chooses the asset's type. Scripts are kept from this generic method, but
    /// GetWorldTerrainPrefab offers them the same folder with the type fixed to SceneObject.
    /// </summary>
    [NotForScripts]
    public T? GetWorldTerrainAsset<T>(string asset_name) where T : LiveObject => Load<T>(ASSET_PATH_WorldTerrain + asset_name);

    public Texture? GetBg(string _bgName) => Load<Texture>(PATH_BG + _bgName);

    /// <summary>
    /// The folder comes from the caller and must end in a slash, because nothing is put between the
    /// two parts: "Icon/" and "gold" give "Icon/gold". GetTexture, GetSprite and GetSound join
    /// their arguments in the same way.
    /// </summary>
    public Texture? GetIcon(string _pathName, string _iconName) => Load<Texture>(_pathName + _iconName);

    public Texture? GetTexture(string _pathName, string _textureName) => Load<Texture>(_pathName + _textureName);

    public SpriteAsset? GetSprite(string _pathName, string _textureName) => Load<SpriteAsset>(_pathName + _textureName);

    /// <summary>
    /// Expects the complete path: unlike GetBg, it puts no folder in front.
    /// </summary>
    public Texture? GetLightmapTexture(string filename) => Load<Texture>(filename);

    /// <summary>
    /// The methods below only choose the folder for it, so a sound from elsewhere can be had by
    /// giving its folder here.
    /// </summary>
    public Sound? GetSound(string _path, string _name) => Load<Sound>(_path + _name);

    public Sound? GetCommonSound(string _name) => GetSound(PATH_COMMON_SFX, _name);

    public Sound? GetSfxSound(string _name) => GetSound(PATH_SFX, _name);

    public Sound? GetMusic(string _name) => GetSound(PATH_MUSIC, _name);

    public Sound? GetUISfxSound(string _name) => GetSound(PATH_UI_SFX, _name);

    /// <summary>
    /// Adds no slashes itself: the folder must bring one on both sides. "c1", "/dat/" and "a1" give
    /// "level/c1/dat/a1".
    /// </summary>
    private static string InLevel(string chapter, string folder, string name) => ASSET_PATH_LEVEL + chapter + folder + name;

    /// <summary>
    /// Asks the bundles first and turns to the program's own content in two cases: there is no
    /// bundle manager yet, or it returns null for this path. Both sources get the same path, so an
    /// asset must lie under the same name in either to be overridden. The order matters: swapped, a
    /// bundle's asset would be used only where the program has none.
    /// </summary>
    private static T? Load<T>(string path) where T : LiveObject =>
        AssetBundleManager.Instance?.LoadAsset<T>(path) ?? Game.Content.Load<T>(path);
}
