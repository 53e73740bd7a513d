/// <summary>
/// Scripts name files and folders by whole paths. Those of the client are theirs; the rest of the player's machine isn't.
/// </summary>
public static class ClientFolders
{
    /// <summary>Whether a path lies in the folder of the player's data or in that of the content.</summary>
    public static bool Holds(string path) => IsIn(Game.Folders.Data, path) || IsIn(Game.Folders.Content, path);

    /// <summary>Whether a path lies in the player's data, where the game may write, and isn't the whole of it.</summary>
    public static bool MayChange(string path) => IsIn(Game.Folders.Data, path);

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
