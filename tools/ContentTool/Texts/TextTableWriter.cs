using System.Text;

namespace ContentTool.Texts;

/// <summary>
/// Writes text tables: "dat/TEXT_HEAD" with the keys, and one for each language with the texts in the same order. An empty
/// text is one that still has to be written, and shows as such.
/// </summary>
public static class TextTableWriter
{
    public static byte[] Write(params IReadOnlyList<string> texts)
    {
        var file = new MemoryStream();
        using (var writer = new BinaryWriter(file, Encoding.Unicode))
        {
            writer.Write(texts.Count);
            foreach (string text in texts)
                writer.Write(text);
        }
        return file.ToArray();
    }
}
