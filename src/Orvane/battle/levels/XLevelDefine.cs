namespace Orvane.Level;

/// <summary>The kinds of a level's records, and the objects that hold a level in the scene.</summary>
public static class XLevelDefine
{
    public const string LEVEL_ROOT_NAME = "XRoot";
    public const string ELEMENT_ROOT_NAME = "Elements";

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
