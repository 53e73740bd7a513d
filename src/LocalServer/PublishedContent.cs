using System.Globalization;

namespace LocalServer;

/// <summary>A folder of bundles and their lists, as the content tool packs it. What is packed while the server runs counts at once.</summary>
internal sealed class PublishedContent(string folder)
{
    /// <summary>The client appends "Assetbundles_android/", its program version and its build number, each with a slash.</summary>
    private const int PrefixSegments = 3;

    /// <summary>The highest resource version that has a list; null when nothing is packed yet.</summary>
    public string? Version => Files.Where(static file => file.EndsWith(".versions.txt", StringComparison.Ordinal))
        .Select(static file => int.TryParse(file.Split('.')[0], CultureInfo.InvariantCulture, out int version) ? version : (int?)null)
        .Max()?.ToString(CultureInfo.InvariantCulture);

    private IEnumerable<string> Files => !Directory.Exists(folder) ? [] : Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'));

    /// <summary>All builds get the same content. A request is looked up among the folder's files, so none can name another.</summary>
    public byte[]? Read(string requestPath) =>
        requestPath.Split('/', PrefixSegments + 1) is ["Assetbundles_android", _, _, var name] && Files.Contains(name)
            ? File.ReadAllBytes(Path.Combine(folder, name))
            : null;
}
