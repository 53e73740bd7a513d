using System.Globalization;
using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Engine;
using Orvane;

namespace ContentTool;

/// <summary>
/// Packs a folder that is laid out like the content folder into what a content server publishes. Each subfolder becomes one
/// bundle, which keeps the leaf names unique that the client asks a bundle for.
/// </summary>
public static partial class BundlePacker
{
    private const string Suffix = ".vordal";
    private const string MainBundle = "assetbundles" + Suffix;
    private const string ListName = ".versions.txt";

    /// <summary>Clients tell a changed bundle by its MD5, so equal files must pack to equal bytes.</summary>
    private static readonly DateTimeOffset fixedTime = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <returns>The resource version: one above the highest that <paramref name="target"/> holds.</returns>
    public static string Pack(string sources, string target)
    {
        string version = (HighestVersion(target) + 1).ToString(CultureInfo.InvariantCulture);
        Entry[] entries = ReadAll(sources);
        var paths = entries.DistinctBy(static entry => entry.Id).ToDictionary(static entry => entry.Id, static entry => entry.Bundle);
        var bundles = entries.GroupBy(static entry => entry.Bundle).ToDictionary(static group => group.Key, Enumerable.ToArray);
        var dependencies = bundles.ToDictionary(static bundle => bundle.Key, bundle => Dependencies(bundle.Value, paths));
        bundles[MainBundle] = [new("manifest.json", JsonSerializer.SerializeToUtf8Bytes(new { type = "BundleManifest", dependencies }))];

        var published = new ContentFiles();
        List<object> assets = [];
        foreach ((string name, Entry[] files) in bundles)
        {
            byte[] bytes = Zip(files);
            published.Add($"{version}.{name}", "", bytes);
            published.Add($"{version}.{name}", ".manifest", string.Join('\n', files.Select(static file => file.Path)));
            string size = bytes.Length.ToString(CultureInfo.InvariantCulture);
            assets.Add(new { name, version, md5 = Utils.GetMd5Hash(bytes), size, need = IsNeededAtStart(name) ? "1" : "0" });
        }
        published.Add(version, ".assetpathtable.txt", JsonSerializer.SerializeToUtf8Bytes(paths));
        published.Save(target);
        // Last and as a whole, because a running server announces a version as soon as its list is there.
        SafeFile.Write(Path.GetFullPath(Path.Combine(target, version + ListName)), JsonSerializer.SerializeToUtf8Bytes(new { assets }));
        return version;
    }

    private static Entry[] ReadAll(string sources)
    {
        if (!Directory.Exists(sources))
            throw new ContentException(sources, 0, $"There is no folder {sources}.");
        IEnumerable<string> files = Directory.EnumerateFiles(sources, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal);
        Entry[] entries = [.. files.Select(file => Entry.Read(sources, file))];
        HashSet<string> taken = [];
        foreach (Entry entry in entries)
        {
            if (entry.Bundle == MainBundle || !taken.Add(entry.Path))
                throw new ContentException(sources, 0, $"{entry.Path} needs another name: another file or the main bundle has it.");
        }
        return entries;
    }

    /// <summary>The client reads scripts and tables once, when it starts.</summary>
    private static bool IsNeededAtStart(string bundle) => bundle == MainBundle || bundle.Split('/', '.')[0] is "lua" or "dat";

    private static int HighestVersion(string target) => !Directory.Exists(target) ? 0 : Directory.EnumerateFiles(target, "*" + ListName)
        .Select(static file => Path.GetFileName(file).Split('.')[0])
        .Select(static prefix => int.TryParse(prefix, CultureInfo.InvariantCulture, out int version) ? version : 0)
        .Append(0).Max();

    /// <summary>The other bundles that hold an asset whose id stands in one of these JSON files.</summary>
    private static string[] Dependencies(Entry[] files, Dictionary<string, string> paths) =>
    [
        .. files.Where(static file => file.Path.EndsWith(".json", StringComparison.Ordinal))
            .SelectMany(static file => JsonString().Matches(Encoding.UTF8.GetString(file.Bytes)))
            .Select(match => paths.GetValueOrDefault(match.Groups[1].Value.ToLowerInvariant()))
            .OfType<string>().Except([files[0].Bundle]),
    ];

    private static byte[] Zip(Entry[] files)
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create))
        {
            foreach (Entry file in files)
            {
                ZipArchiveEntry entry = archive.CreateEntry(file.Path);
                entry.LastWriteTime = fixedTime;
                using Stream stream = entry.Open();
                stream.Write(file.Bytes);
            }
        }
        return bytes.ToArray();
    }

    [GeneratedRegex("""
        "((?:[^"\\]|\\.)*)"
        """)]
    private static partial Regex JsonString();

    /// <param name="Path">Inside its bundle.</param>
    private sealed record Entry(string Path, byte[] Bytes)
    {
        public string Id => System.IO.Path.ChangeExtension(Path, null);

        public string Bundle => (Path.Contains('/') ? Path[..Path.LastIndexOf('/')].Replace(" ", "") : "root") + Suffix;

        /// <summary>The client asks bundles for scripts as "lua/NAME.bytes".</summary>
        public static Entry Read(string folder, string file)
        {
            const string Scripts = "scripts/";
            string path = System.IO.Path.GetRelativePath(folder, file).Replace('\\', '/').ToLowerInvariant();
            if (path.StartsWith(Scripts, StringComparison.Ordinal))
                path = "lua/" + System.IO.Path.ChangeExtension(path[Scripts.Length..], ".bytes");
            return new(path, File.ReadAllBytes(file));
        }
    }
}
