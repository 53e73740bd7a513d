namespace Engine;

/// <summary>
/// The game's content: assets are loaded by id, which is a file's path in the content folder without its extension. The
/// class asked for chooses the file, and case doesn't matter.
/// </summary>
public sealed class Content
{
    /// <summary>The budget of asynchronous loads per frame. It is in bytes, not time, so that tests are deterministic.</summary>
    private const long BytesAFrame = 256 * 1024;

    /// <summary>The fixed cost of a file, added to its length.</summary>
    private const long BytesAFile = 16 * 1024;

    private readonly ContentSource folder;
    private readonly List<ContentBundle> bundles = [];
    private readonly Queue<Prefetch> ahead = [];

    internal Content(string path) => folder = ContentSource.OfFolder(path);

    /// <summary>
    /// Loads an asset by type and id: always the same instance while it is referenced. Null when it is missing or of another
    /// type. A <see cref="SceneObject"/> or component belongs to a template: <see cref="SceneObject.Instantiate(SceneObject?)"/>
    /// copies it.
    /// </summary>
    public T? Load<T>(string id) where T : LiveObject => (T?)folder.Load(typeof(T), id);

    /// <summary>Loads without stalling the game: the asset and its dependencies are read over several frames.</summary>
    public AssetLoad<T> LoadAsync<T>(string id) where T : LiveObject => new(id, StartPrefetch(typeof(T), id));

    /// <summary>
    /// Opens a bundle of content from the bytes of its file. While it is open, what it holds can be referred to from other
    /// bundles.
    /// </summary>
    /// <returns>Null, and logs why, when the bytes aren't a bundle.</returns>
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

    /// <summary>Frees unreferenced assets. Those still in use stay cached under their id.</summary>
    /// <returns>Done when this frame ends.</returns>
    public Wait UnloadUnused()
    {
        folder.Release();
        foreach (ContentBundle bundle in bundles)
            bundle.Files.Release();
        // Most of their memory is on the GPU, where the garbage collector can't see it: it wouldn't run by itself for a long
        // time.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        return Wait.EndOfFrame;
    }

    /// <summary>Resolves a reference from a content file: that file's own source is searched first.</summary>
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

    /// <summary>Advances the pending asynchronous loads.</summary>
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
