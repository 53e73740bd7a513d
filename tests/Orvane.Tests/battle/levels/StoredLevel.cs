using ContentTool.Graphs;

namespace Orvane.Tests.Battle.Levels;

/// <summary>
/// The first level as another tool wrote it: attributes in another order, defaults written out. Servers keep such files, so
/// they stay as they are.
/// </summary>
internal static class StoredLevel
{
    /// <summary>The sample game with this level in place of its own.</summary>
    public static TableSet Files(params OrvData[] own)
    {
        TableSet files = SampleTables.Files(own);
        files.Add("level/ch01/dat/lv01", ".xml", File("lv01.xml"));
        files.Add("level/ch01/dat/lv01_events", ".json", File("lv01_events.json"));
        string open = string.Join('\n', Enumerable.Repeat(new string('.', 60), 40));
        files.Add("level/ch01/scene/lv01_graph", ".bytes", GraphWriter.Write(open, grid => grid.center = new(30, 0, 20)));
        return files;
    }

    private static byte[] File(string name) =>
        System.IO.File.ReadAllBytes($"{AppContext.BaseDirectory}/battle/levels/stored/{name}");
}
