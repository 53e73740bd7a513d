namespace Engine;

/// <summary>
/// A set of content files with the assets that were read from them. Files are looked up in an index built at startup, never by
/// putting an id into a path: ids may come from a server, and none can point at another file of the machine.
/// </summary>
internal sealed class ContentSource
{
    private readonly List<ContentFile> all = [];
    private readonly Dictionary<string, List<ContentFile>> byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<(AssetKind, ContentFile), LoadedAsset> loaded = [];

    public IReadOnlyList<ContentFile> All => all;

    /// <summary>Indexes all files of a folder; empty if the folder doesn't exist.</summary>
    public static ContentSource OfFolder(string folder)
    {
        var source = new ContentSource();
        if (!Directory.Exists(folder))
            return source;
        foreach (FileInfo file in new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).OrderBy(static file => file.FullName, StringComparer.Ordinal))
            source.Add(Path.GetRelativePath(folder, file.FullName).Replace('\\', '/'), file.Length, file.OpenRead);
        return source;
    }

    /// <summary>Registers a file under its path, with and without extension.</summary>
    public ContentFile Add(string path, long size, Func<Stream> open)
    {
        var file = new ContentFile(this, path, size, open);
        all.Add(file);
        AddName(file, file.Id);
        AddName(file, path);
        return file;
    }

    /// <summary>Registers an alias for it.</summary>
    public void AddName(ContentFile file, string name)
    {
        if (!byName.TryGetValue(name, out List<ContentFile>? same))
            byName[name] = same = [];
        // A file gets all its names at once, so only the last can be the same.
        if (same.Count == 0 || same[^1] != file)
            same.Add(file);
    }

    public IReadOnlyList<ContentFile> Find(string id) => byName.TryGetValue(id, out List<ContentFile>? same) ? same : [];

    /// <summary>The file that an asset of a class would be read from.</summary>
    public ContentFile? Find(Type type, string id) => AssetKind.Of(type) is { } kind ? Find(kind, id) : null;

    /// <summary>Loads an asset by type and id; null when it is missing or of another type.</summary>
    public LiveObject? Load(Type type, string id)
    {
        if (AssetKind.Of(type) is not { } kind || Find(kind, id) is not { } file)
            return null;
        Asset? asset = Load(kind, file);
        if (asset is Template template)
            return type == typeof(Template) ? template : type == typeof(SceneObject) ? template.Root : template.Root.Get(type);
        return type.IsInstanceOfType(asset) ? asset : null;
    }

    /// <summary>Loads a file as whatever kind of asset it holds; null when no kind reads such files.</summary>
    public LiveObject? LoadAny(ContentFile file)
    {
        Asset? asset = AssetKind.Of(file) is { } kind ? Load(kind, file) : null;
        return asset is Template template ? template.Root : asset;
    }

    /// <summary>Publishes an asset that is still being filled, so that two assets may refer to each other.</summary>
    public void PublishEarly(AssetKind kind, ContentFile file, Asset asset) => loaded[(kind, file)].Hold(asset, file);

    /// <summary>
    /// Makes the cache's references weak: unused assets may be collected, those in use stay cached under their id.
    /// </summary>
    public void Release()
    {
        foreach (((AssetKind, ContentFile) file, LoadedAsset known) in loaded)
        {
            if (!known.Release())
                loaded.Remove(file);
        }
    }

    private static ContentFile? Find(IReadOnlyList<ContentFile> same, AssetKind kind)
    {
        foreach (string extension in kind.Extensions)
        {
            foreach (ContentFile file in same)
            {
                if (file.Extension == extension)
                    return file;
            }
        }
        return null;
    }

    private ContentFile? Find(AssetKind kind, string id) => Find(Find(id), kind);

    private Asset? Load(AssetKind kind, ContentFile file)
    {
        if (!loaded.TryGetValue((kind, file), out LoadedAsset? known))
            loaded[(kind, file)] = known = new LoadedAsset();
        return known.Get() ?? known.Read(kind, file);
    }
}
