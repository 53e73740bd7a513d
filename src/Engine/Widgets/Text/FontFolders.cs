/*
 * Maps bare font file names to full paths; the first lookup walks the folders and keeps the
 * result, so fonts installed later are found only after a restart.
 */
namespace Engine;

/// <summary>Where systems keep their fonts.</summary>
internal static class FontFolders
{
    /// <summary>
    /// Order is precedence: of two files with the same name, the one from the earlier folder wins.
    /// </summary>
    private static readonly string[] folders =
    [
        Path.Combine(AppContext.BaseDirectory, "content", "fonts"),
        "/usr/share/fonts",
        "/usr/local/share/fonts",
        "/Library/Fonts",
        "/System/Library/Fonts",
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
    ];

    private static Dictionary<string, string>? paths;

    /// <summary>The path of a font file by its name alone, or null.</summary>
    public static string? Find(string fileName) => (paths ??= Search()).GetValueOrDefault(fileName);

    private static Dictionary<string, string> Search()
    {
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        // By default these options also skip hidden and system files.
        var all = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (string folder in folders.Where(Directory.Exists))
        {
            // Matches .ttf and .ttc, but not .otf.
            foreach (string path in Directory.EnumerateFiles(folder, "*.tt?", all))
                found.TryAdd(Path.GetFileName(path), path);
        }
        return found;
    }
}
