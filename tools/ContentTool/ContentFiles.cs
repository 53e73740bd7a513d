using System.Text;
using Engine;
using Orvane;

namespace ContentTool;

/// <summary>Generated content in memory: to be saved, or loaded directly by tests.</summary>
public class ContentFiles : AssetbundleLoader
{
    private readonly Dictionary<string, byte[]> files = [];

    /// <param name="id">The path in the content folder, without the extension.</param>
    public void Add(string id, string extension, byte[] bytes)
    {
        if (!files.TryAdd(id + extension, bytes))
            throw new ArgumentException($"Two things are called \"{id}\": each needs a name of its own.");
    }

    /// <inheritdoc cref="Add(string, string, byte[])"/>
    public void Add(string id, string extension, string text) => Add(id, extension, Encoding.UTF8.GetBytes(text));

    /// <summary>Writes the files into a content folder.</summary>
    public void Save(string folder)
    {
        foreach ((string name, byte[] bytes) in files)
        {
            string path = Path.Combine(folder, name.ToLowerInvariant());
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bytes);
        }
    }

    public T? LoadAssetData<T>(string fullpath) where T : LiveObject
    {
        foreach (string extension in (ReadOnlySpan<string>)[".bytes", ".xml", ".json"])
        {
            if (files.TryGetValue(fullpath + extension, out byte[]? bytes))
                return new TextAsset(fullpath, bytes) as T;
        }
        return null;
    }
}
