using System.IO.Compression;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>A level of the sample content, as the server hands it out.</summary>
/// <param name="isZipped">Whether its document travels compressed.</param>
public sealed class Level(string name, bool isZipped)
{
    private static readonly string folder = Path.Combine(AppContext.BaseDirectory, "content", "level", "ch01", "dat");

    /// <summary>The level's XML document.</summary>
    public BattleSceneConfig Config { get => field ??= ReadConfig(); set; }

    /// <summary>The ids of the events whose names begin with a prefix.</summary>
    public IEnumerable<int> FindEvents(string prefix) =>
        from entry in JsonNode.Parse(File.ReadAllBytes(Path.Combine(folder, name + "_events.json")))!.AsArray()
        where ((string?)entry["Name"])?.StartsWith(prefix, StringComparison.Ordinal) == true
        select (int)entry["id"]!;

    private BattleSceneConfig ReadConfig()
    {
        byte[] document = File.ReadAllBytes(Path.Combine(folder, name + ".xml"));
        if (!isZipped)
            return new BattleSceneConfig { config = document };
        using var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal))
            zlib.Write(document);
        return new BattleSceneConfig { config = packed.ToArray(), zip = true };
    }
}
