namespace Engine;

/// <summary>
/// The game's content: assets are loaded by id, which is a file's path in the content folder without its extension. The
/// class asked for chooses the file, and case doesn't matter.
/// </summary>
public sealed class Content
{
    /// <summary>How much the later loads may read in one frame. They go by size, not time, so that tests see the same every time.</summary>
    private const long BytesAFrame = 256 * 1024;

    /// <summary>What even the smallest file costs, as if it were so much longer.</summary>
    private const long BytesAFile = 16 * 1024;

    private readonly ContentSource folder;
    private readonly List<ContentBundle> bundles = [];
    private readonly Queue<Prefetch> ahead = [];

    internal Content(string path) => folder = ContentSource.OfFolder(path);

    /// <summary>
    /// The asset of a class under an id: always the same one while somebody holds it. None when there is none, or one of
    /// another class. A <see cref="SceneObject"/> or component is a template's:
    /// <see cref="SceneObject.Instantiate(SceneObject?)"/> copies it.
    /// </summary>
    public T? Load<T>(string id) where T : LiveObject => (T?)folder.Load(typeof(T), id);

    /// <summary>The same, without holding the game up: what the asset needs is read over several frames.</summary>
    public AssetLoad<T> LoadAsync<T>(string id) where T : LiveObject => new(id, StartPrefetch(typeof(T), id));

    /// <summary>
    /// Opens a bundle of content from the bytes of its file. While it is open, what it holds can be referred to from
    /// other bundles.
    /// </summary>
    /// <returns>None, with a line in the log, when the bytes are no bundle.</returns>
    public ContentBundle? OpenBundle(string name, byte[] bytes)
    {
        try
        {
            var bundle = new ContentBundle(name, bytes);
            bundles.Add(bundle);
            return bundle;
        }
        catch (InvalidDataException failure)
        {
            Log.Error($"The content bundle {name} is damaged: {failure.Message}");
            return null;
        }
    }

    /// <summary>Frees the assets that nobody holds. What is still in use stays the one asset of its id.</summary>
    /// <returns>Over when this frame ends.</returns>
    public Wait UnloadUnused()
    {
        folder.Release();
        foreach (ContentBundle bundle in bundles)
            bundle.Files.Release();
        // Most of their memory is the device's, which the collector doesn't see: it wouldn't come by itself for long.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        return Wait.EndOfFrame;
    }

    /// <summary>Something that a content file refers to: what came with that file goes before all else.</summary>
    internal LiveObject? LoadFor(ContentSource asking, Type type, string id)
    {
        foreach (ContentSource source in SourcesFor(asking))
        {
            if (source.Load(type, id) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All files that such a reference could mean.</summary>
    internal IEnumerable<ContentFile> FilesFor(ContentSource asking, string id) => SourcesFor(asking).SelectMany(source => source.Find(id));

    internal Prefetch? StartPrefetch(Type type, string id)
    {
        if (folder.Find(type, id) is not { } file)
            return null;
        var files = new Prefetch(file);
        ahead.Enqueue(files);
        return files;
    }

    /// <summary>Reads some of the files that somebody waits for.</summary>
    internal void ContinueLoads()
    {
        long left = BytesAFrame;
        while (left > 0 && ahead.TryPeek(out Prefetch? files))
        {
            left -= files.ReadNext() + BytesAFile;
            if (files.Progress >= 1)
                ahead.Dequeue();
        }
    }

    internal void Forget(ContentBundle bundle) => bundles.Remove(bundle);

    private IEnumerable<ContentSource> SourcesFor(ContentSource asking) => [asking, .. bundles.Select(static bundle => bundle.Files), folder];
}
