namespace Engine;

/// <summary>A file of the content, in a folder or a bundle.</summary>
public sealed class ContentFile
{
    private readonly Func<Stream> open;

    internal ContentFile(ContentSource source, string path, long size, Func<Stream> open)
    {
        this.open = open;
        Size = size;
        Source = source;
        Path = path;
        Extension = System.IO.Path.GetExtension(path).ToLowerInvariant();
        Id = path[..^Extension.Length].ToLowerInvariant();
    }

    /// <summary>Its path within its source, for messages.</summary>
    public string Path { get; }

    /// <summary>The path without extension, in lower case.</summary>
    public string Id { get; }

    /// <summary>With its dot, in lower case.</summary>
    public string Extension { get; }

    /// <summary>In bytes.</summary>
    public long Size { get; }

    /// <summary>This file's references are resolved there first.</summary>
    internal ContentSource Source { get; }

    public Stream Open() => open();

    public byte[] ReadBytes()
    {
        using Stream stream = open();
        // One buffer is enough, unless the file has changed since it was listed.
        using var copy = new MemoryStream(checked((int)Size));
        stream.CopyTo(copy);
        return copy.Length == copy.Capacity ? copy.GetBuffer() : copy.ToArray();
    }

    /// <summary>Loads what this file refers to; null, with a warning, when there is no such asset.</summary>
    public T? Load<T>(string id) where T : LiveObject => (T?)Load(typeof(T), id);

    /// <summary>Publishes an asset that is still being read from this file, so that two assets may refer to each other.</summary>
    internal void PublishEarly(Asset asset) => Source.PublishEarly(AssetKind.Of(asset.GetType())!, this, asset);

    internal LiveObject? Load(Type type, string id) => Game.Content.LoadFor(Source, type, id);
}
