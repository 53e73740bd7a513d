using Engine;
using Orvane;

namespace ContentTool.Tables;

/// <summary>The table files of a game, kept in memory: to be saved, or to be played with at once.</summary>
public sealed class TableSet : AssetbundleLoader
{
    private readonly Dictionary<string, byte[]> files = [];

    public TableSet Add<T>(params IReadOnlyList<T> rows) where T : OrvData =>
        Add(OrvDefineTableDataType.TypesCfg.Single(table => table.SDType == typeof(T)).SDPath, TableWriter.Write(rows));

    public TableSet Add(string name, byte[] file)
    {
        files.Add("dat/" + name, file);
        return this;
    }

    /// <summary>A game's tables with these rows; tables that were not added are empty.</summary>
    public OrvTableMgr Load()
    {
        var tables = new OrvTableMgr();
        tables.Init(this);
        return tables;
    }

    /// <summary>Writes the files into a content folder.</summary>
    public void Save(string folder)
    {
        foreach ((string id, byte[] file) in files)
        {
            string path = Path.Combine(folder, id.ToLowerInvariant() + ".bytes");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, file);
        }
    }

    T? AssetbundleLoader.LoadAssetData<T>(string fullpath) where T : class =>
        files.TryGetValue(fullpath, out byte[]? file) ? new TextAsset(fullpath, file) as T : null;
}
