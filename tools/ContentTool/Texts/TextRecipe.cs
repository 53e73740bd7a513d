/*
 * Makes one table of keys and one for each language from texts.json, where the line at an index
 * belongs to the key at that index. Make collects problems in a list, so that one run can report
 * many, and throws them as one ContentException.
 */
using System.Text;
using System.Text.Json;

namespace ContentTool.Texts;

/// <summary>The text tables: the keys, and the texts of each language in the order of the keys.</summary>
public sealed class TextRecipe : Recipe
{
    private const string Source = "texts.json", KeyTable = "TEXT_HEAD";

    private static readonly string[] languages = ["EN", "CN", "GM", "FA"];

    private static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public override ContentFiles Make(string sources)
    {
        using JsonDocument document = JsonDocument.Parse(File.ReadAllText(Path.Combine(sources, Source)), lenient);
        JsonProperty[] texts = [.. document.RootElement.EnumerateObject()];
        string[] keys = [.. texts.Select(static text => text.Name)];
        var problems = new List<string>();
        // JsonDocument lists a repeated name each time it occurs, so duplicates can be seen here;
        // only the first such key is reported.
        if (keys.GroupBy(static key => key).FirstOrDefault(static same => same.Count() > 1) is { } twice)
            problems.Add($"{Source} has the key {twice.Key} twice.");
        problems.AddRange(UsedKeys.FindUnknown(sources, keys.ToHashSet()));

        var made = new ContentFiles();
        Add(KeyTable, keys);
        foreach (string language in languages)
            Add(language, [.. texts.Select(text => Read(text, language))]);
        // Checked last because Read adds problems while the language tables are made.
        return problems.Count == 0 ? made : throw new ContentException(string.Join(" ", problems));

        void Add(string table, string[] lines) => made.Add("dat/" + table, ".bytes", Write(lines));

        string Read(JsonProperty text, string language)
        {
            // A missing, null or empty text counts as a problem; the "" returned for it lets the
            // loop go on to find others.
            if (text.Value.TryGetProperty(language, out JsonElement written) && written.GetString() is { Length: > 0 } line)
                return line;
            problems.Add($"{Source}: {text.Name} has no text in {language}.");
            return "";
        }
    }

    private static byte[] Write(string[] lines)
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.Unicode);
        writer.Write(lines.Length);
        foreach (string line in lines)
            writer.Write(line);
        writer.Flush();
        return file.ToArray();
    }
}
