/// <summary>What this build calls itself. Scripts may change it.</summary>
public class GameVersion
{
    public static string EXE = "11.18";
    public static string BUILD = "001";

    /// <summary>Of the content that comes with the program.</summary>
    public static string RES = "0";
}
