using System.Text.Json;

namespace ContentTool.Texts;

/// <summary>"texts.json", with every text in every language: the client's text tables are made of it.</summary>
public sealed class TextSource(SourceFile file)
{
    private const string KeyTable = "TEXT_HEAD";

    private static readonly string[] languages = ["EN", "CN", "GM", "FA"];

    private readonly JsonProperty[] texts = [.. file.ReadJson().EnumerateObject()];

    public IEnumerable<string> Keys => texts.Select(static text => text.Name);

    public IEnumerable<ContentException> FindProblems()
    {
        foreach (IGrouping<string, string> same in Keys.GroupBy(static key => key))
        {
            if (same.Count() > 1)
                yield return file.Problem(same.Key, $"The text {same.Key} is there twice.");
        }
        foreach (JsonProperty text in texts)
        {
            foreach (string language in languages)
            {
                if (Read(text, language).Length == 0)
                    yield return file.Problem(text.Name, $"The text {text.Name} is missing in {language}.");
            }
        }
    }

    /// <summary>The keys that generated content needs and that have no text.</summary>
    public IEnumerable<ContentException> FindMissing(IEnumerable<string> keys) => keys.Except(Keys).Select(key => file.Problem(0, $"The text {key} is missing."));

    /// <summary>The keys, for scripts and for the client's code, and the texts of each language in the order of the keys.</summary>
    public ContentFiles MakeTables()
    {
        var made = new ContentFiles();
        made.Add("dat/text", ".cs", KeyNumbers.Write([.. Keys]));
        made.Add("dat/" + KeyTable, ".bytes", TextTableWriter.Write([.. Keys]));
        foreach (string language in languages)
            made.Add("dat/" + language, ".bytes", TextTableWriter.Write([.. texts.Select(text => Read(text, language))]));
        return made;
    }

    private static string Read(JsonProperty text, string language) =>
        text.Value.TryGetProperty(language, out JsonElement written) ? written.GetString() ?? "" : "";
}
