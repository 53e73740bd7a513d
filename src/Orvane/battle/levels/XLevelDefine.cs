namespace Orvane.Level;

/// <summary>The kinds of a level's records, and the names of a level's folders and objects.</summary>
public static class XLevelDefine
{
    // Where the pieces of a level lie in the content.
    public const string ASSET_RLEVEL_PATH = "level/";
    public const string ASSET_LEVELOBJECT_PATH = "obj/";
    public const string ASSET_LEVELOBJECT_DEFENSES_PATH = "defense/";
    public const string SCENE_PATH = "/scene/";
    public const string LEVEL_CAMERA_PATH = "/camera/";
    public const string LEVEL_OBJECT_PATH = "/objects/";
    public const string LEVEL_TEAM_PATH = "levels/team/";
    public const string LEVEL_WAVE_PATH = "levels/waves/";
    public const string LEVEL_TEXTURE_PATH = "levels/texture/";
    public const string LEVEL_EFFECT_PATH = "Level/";

    // The objects that hold a level in the scene.
    public const string LEVEL_ROOT_NAME = "XRoot";
    public const string GROUP_ROOT_NAME = "Groups";
    public const string ELEMENT_ROOT_NAME = "Elements";
    public const string PATH_ROOT_NAME = "Pathes";
    public const string LEVEL_PATHPOINT_NAME = "_pathPoint";

    /// <summary>The folder of the current chapter, below <see cref="ASSET_RLEVEL_PATH"/>.</summary>
    public static string Chapter_Path = "";

    /// <summary>Levels have fog.</summary>
    public static bool SUPPORT_FOG = true;

    /// <summary>The same values as <see cref="OrvElementData.ElementType"/>.</summary>
    public enum ElementType
    {
        SimpleObject = 1,
        Defense = 2,
        Unit = 3,
    }

    public enum PathType
    {
        eXPath,
    }
}
