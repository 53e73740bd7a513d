/// <summary>The objects that hold a level in the scene.</summary>
public static class XLevelDefine
{
    public const string LEVEL_ROOT_NAME = "XRoot";
    public const string ELEMENT_ROOT_NAME = "Elements";

    /// <summary>Levels have fog.</summary>
    public static bool SUPPORT_FOG = true;
}
