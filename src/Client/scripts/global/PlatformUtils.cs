/// <summary>What the client asks of the machine that it runs on.</summary>
public static partial class PlatformUtils
{
    /// <summary>Where the player's saves lie.</summary>
    public static string SAVE_PATH => Game.Folders.Data + "/Saves";

    /// <summary>Tells this installation from all others; servers only compare it with itself.</summary>
    public static string GetUniqueIdentifier() => Game.Machine.Id;
}
