/// <summary>
/// Scripts name files and folders by whole paths. They may change one folder of the player's data, and learn which files the client
/// has; the rest of the player's machine isn't theirs.
/// </summary>
public static class ClientFolders
{
    /// <summary>Whether a path lies in the folder of the player's data or in that of the content.</summary>
    public static bool Holds(string path) => IsIn(Game.Folders.Data, path) || IsIn(Game.Folders.Content, path);

    /// <summary>Whether a path lies in the scripts' own folder. Beside it are the saves, and perhaps the keys.</summary>
    public static bool MayChange(string path) => IsIn(Path.Combine(Game.Folders.Data, "Resources"), path);

    private static bool IsIn(string folder, string path)
    {
        try
        {
            string way = Path.GetRelativePath(folder, path);
            return way != "." && way != ".." && !way.StartsWith(".." + Path.DirectorySeparatorChar, StringComparison.Ordinal) && !Path.IsPathRooted(way);
        }
        catch (ArgumentException)
        {
            return false;
        }
    }
}
