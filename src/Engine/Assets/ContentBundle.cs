using System.IO.Compression;

namespace Engine;

/// <summary>
/// Content that comes in one file, such as one from the content server: a zip archive with the same paths and formats as
/// the content folder.
/// </summary>
public sealed class ContentBundle : Asset
{
    /// <summary>Far above any texture or piece of music. Without a limit, a small download inflates a thousandfold.</summary>
    private const int MaxFileSize = 80 * 1024 * 1024;

    private readonly ZipArchive archive;

    /// <exception cref="InvalidDataException">The bytes aren't a zip archive.</exception>
    internal ContentBundle(string name, byte[] bytes)
    {
        Name = name;
        archive = new ZipArchive(new MemoryStream(bytes));
        foreach (ZipArchiveEntry entry in archive.Entries)
        {
            if (entry.Name.Length == 0)
                continue;
            // Callers that know the bundle use the bare file name.
            ContentFile file = Files.Add(entry.FullName, entry.Length, () => Open(entry));
            Files.AddName(file, entry.Name);
            Files.AddName(file, Path.GetFileNameWithoutExtension(entry.Name));
        }
    }

    internal ContentSource Files { get; } = new();

    /// <summary>Whether <see cref="Content.OpenBundle"/> would open these bytes.</summary>
    public static bool IsReadable(byte[] bytes)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            // The directory is read on first use.
            _ = archive.Entries;
            return true;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>Loads an asset by its file's name or path; null as for <see cref="Content.Load{T}"/>.</summary>
    public T? Load<T>(string name) where T : LiveObject => (T?)Files.Load(typeof(T), name);

    public List<LiveObject> LoadAll()
    {
        var assets = new List<LiveObject>();
        foreach (ContentFile file in Files.All)
        {
            if (Files.LoadAny(file) is { } asset)
                assets.Add(asset);
        }
        return assets;
    }

    /// <summary>Closes the bundle. Assets that were loaded from it stay as they are.</summary>
    public override void Destroy()
    {
        base.Destroy();
        Game.Content.Forget(this);
        archive.Dispose();
    }

    /// <summary>The archive never inflates an entry beyond the length that it declares.</summary>
    private static Stream Open(ZipArchiveEntry entry) => entry.Length is >= 0 and <= MaxFileSize
        ? entry.Open()
        : throw new InvalidDataException($"It unpacks to {entry.Length} bytes; the limit is {MaxFileSize}.");
}
