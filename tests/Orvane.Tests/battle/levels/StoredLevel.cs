using System.Text;
using ContentTool.Graphs;

namespace Orvane.Tests.Battle.Levels;

/// <summary>
/// The first level as another tool wrote it: attributes in another order, defaults written out. Servers keep such files, so
/// they stay as they are.
/// </summary>
internal static class StoredLevel
{
    public const string Document = "lv01.xml";
    public const string Events = "lv01_events.json";

    /// <summary>The sample game with this level in place of its own.</summary>
    public static TableSet Files(params OrvData[] own) => Files(Document, Text(Document), own);

    /// <param name="changed">One of the level's files, which has another text.</param>
    public static TableSet Files(string changed, string text, params OrvData[] own)
    {
        TableSet files = SampleTables.Files(own);
        foreach (string file in new[] { Document, Events })
        {
            byte[] bytes = Encoding.UTF8.GetBytes(file == changed ? text : Text(file));
            files.Add("level/ch01/dat/" + file[..file.IndexOf('.')], file[file.IndexOf('.')..], bytes);
        }
        files.Add("level/ch01/scene/lv01_graph", ".bytes", Graph);
        return files;
    }

    public static string Text(string file) => File.ReadAllText($"{AppContext.BaseDirectory}/battle/levels/stored/{file}");

    /// <summary>Open ground.</summary>
    private static byte[] Graph => field ??= GraphWriter.Write(
        string.Join('\n', Enumerable.Repeat(new string('.', 60), 40)), grid => grid.center = new(30, 0, 20));
}
