using System.Text;

/// <summary>
/// The folder of downloaded bundles with its three lists. Bundle names come from the server and from scripts, so every path is
/// made here, and only of a valid name.
/// </summary>
internal sealed class BundleCache
{
    public const string ManifestSuffix = ".manifest";

    private static readonly string[] lists = [AssetsUtility.ASSETVERSIONS, AssetsUtility.SERVERVERSIONS, AssetsUtility.ASSETPATHTABLE];

    private readonly OrderedDictionary<string, VersionItem> versions = [];

    /// <summary>The verified bundles, by name.</summary>
    public IReadOnlyDictionary<string, VersionItem> Versions => versions;

    /// <summary>The address that the bundles come from; empty until they have agreed with a server's list.</summary>
    public string Server { get; private set; } = "";

    /// <summary>Bundle names by lower-case asset path.</summary>
    public Dictionary<string, string> AssetPaths { get; private set; } = [];

    private static string Folder => AssetsUtility.GetCachePath();

    /// <summary>Whether a name stays inside the folder, on every system, and is neither a list's nor a manifest's.</summary>
    public static bool IsValidName(string name)
    {
        string[] segments = name.Split('/');
        return !lists.Contains(segments[0], StringComparer.OrdinalIgnoreCase)
            && !name.EndsWith(ManifestSuffix, StringComparison.OrdinalIgnoreCase)
            && segments.All(static segment => segment is [.., not ('.' or ' ')] && !segment.Any(static c => c is < ' ' or '\\' or ':'));
    }

    /// <summary>Reads the local lists.</summary>
    /// <returns>
    /// False when the cache must be wiped: it belongs to another build of the client, or its server isn't trusted any more.
    /// </returns>
    public bool Open()
    {
        VersionList? list = ReadText(AssetsUtility.ASSETVERSIONS) is { } text ? VersionList.Parse(text) : null;
        if (list is not null && !(IsOfThisBuild(list) && IsFromTrustedServer(list)))
            return false;
        Server = list?.Server ?? "";
        foreach (VersionItem item in list?.Items ?? [])
            versions[item.mName] = item;
        if (list is null)
            SaveVersions();
        AssetPaths = VersionList.ParseAssetPaths(ReadText(AssetsUtility.ASSETPATHTABLE) ?? "{}");
        return true;
    }

    /// <returns>Whether the folder is gone.</returns>
    public bool Wipe()
    {
        versions.Clear();
        AssetPaths = [];
        try
        {
            if (Directory.Exists(Folder))
                Directory.Delete(Folder, recursive: true);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The content cache couldn't be deleted: {failure.Message}");
            return false;
        }
    }

    public string? ReadServerList() => ReadText(AssetsUtility.SERVERVERSIONS);

    public void SaveServerList(byte[] bytes) => Write(AssetsUtility.SERVERVERSIONS, bytes);

    public void SaveAssetPaths(byte[] bytes)
    {
        Write(AssetsUtility.ASSETPATHTABLE, bytes);
        AssetPaths = VersionList.ParseAssetPaths(Encoding.UTF8.GetString(bytes));
    }

    public bool HasBundle(string name) => IsValidName(name) && File.Exists(Folder + name);

    /// <summary>Only a file that is still what was verified is read as a bundle: a disk can damage it.</summary>
    public byte[]? ReadBundle(string name)
    {
        if (!IsValidName(name) || !versions.TryGetValue(name, out VersionItem? item) || Read(name) is not { } bytes)
            return null;
        if (AssetsUtility.GetMd5Hash(bytes) == item.mMd5)
            return bytes;
        Log.Warning($"The cached content bundle {name} is damaged: its MD5 isn't the recorded one.");
        return null;
    }

    /// <summary>Stores a verified bundle and records it in the local list.</summary>
    public bool SaveBundle(VersionItem item, byte[] bytes)
    {
        if (!IsValidName(item.mName) || !Write(item.mName, bytes))
            return false;
        versions[item.mName] = item;
        return SaveVersions();
    }

    public void SaveManifest(string name, byte[] bytes)
    {
        if (IsValidName(name))
            Write(name + ManifestSuffix, bytes);
    }

    /// <summary>Records where the bundles come from, once they agree with that server's list.</summary>
    public void SetServer(string address)
    {
        if (Server == address)
            return;
        Server = address;
        // Those without a file aren't this server's. A script of the last one could bring the file back, with a manager of its own.
        foreach (string name in versions.Keys.Where(name => !HasBundle(name)).ToArray())
            versions.Remove(name);
        SaveVersions();
    }

    /// <summary>Takes a bundle off the local list.</summary>
    public void Forget(string name)
    {
        if (versions.Remove(name))
            SaveVersions();
    }

    public void DeleteFiles(string name)
    {
        if (!IsValidName(name))
            return;
        AssetsUtility.EasyDeleteFile(Folder, name);
        AssetsUtility.EasyDeleteFile(Folder, name + ManifestSuffix);
    }

    private static bool IsOfThisBuild(VersionList list) =>
        GameEnviroment.NETWORK_ENV == GameEnviroment.EEnviroment.eDebug ||
        (list.ExeVersion == GameVersion.EXE && list.BuildVersion == GameVersion.BUILD);

    private static bool IsFromTrustedServer(VersionList list) => list.Server.Length == 0 || ContentOrigin.IsTrusted(list.Server);

    private static string? ReadText(string name) => Read(name) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    private static byte[]? Read(string name)
    {
        byte[]? bytes = null;
        AssetsUtility.EasyLoad(Folder + name, decode: false, (stream, _) =>
        {
            stream.ReadExactly(bytes = new byte[stream.Length]);
            return true;
        });
        return bytes;
    }

    private static bool Write(string name, byte[] bytes) => AssetsUtility.EasySave(Folder + name, encrypt: false, (stream, _) =>
    {
        stream.Write(bytes);
        return true;
    });

    private bool SaveVersions() =>
        Write(AssetsUtility.ASSETVERSIONS, new VersionList(GameVersion.EXE, GameVersion.BUILD, [.. versions.Values], Server).ToJson());
}
