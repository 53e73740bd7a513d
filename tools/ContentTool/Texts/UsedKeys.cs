using System.Text.RegularExpressions;

namespace ContentTool.Texts;

/// <summary>The keys of texts that scripts and templates ask for.</summary>
public static partial class UsedKeys
{
    /// <summary>In scripts: GetText("key"), or text("key") as the game's own scripts have it. A key may be put together from a beginning and a name.</summary>
    [GeneratedRegex("""\b(?:GetText|text)\(\s*"(?<key>[^"]*)"\s*(?<more>\.\.)?""")]
    private static partial Regex InScripts { get; }

    /// <summary>In templates: the component itself, or what a reused template is given.</summary>
    [GeneratedRegex("""(?:"type":\s*"LocalizeEx",\s*"key"|"#[\w/]+\.key"):\s*"(?<key>[^"]*)""")]
    private static partial Regex InTemplates { get; }

    /// <summary>A line for each use of a key that there isn't.</summary>
    public static IEnumerable<string> FindUnknown(string sources, IReadOnlySet<string> keys)
    {
        foreach ((string pattern, Regex uses) in new[] { ("*.lua", InScripts), ("*.json", InTemplates) })
        {
            foreach (string path in Directory.EnumerateFiles(sources, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                foreach (Match use in uses.Matches(File.ReadAllText(path)))
                {
                    string key = use.Groups["key"].Value;
                    bool isKnown = use.Groups["more"].Success ? keys.Any(known => known.StartsWith(key, StringComparison.Ordinal)) : keys.Contains(key);
                    if (!isKnown)
                        yield return $"{Path.GetRelativePath(sources, path)} uses the text {key}, which texts.json doesn't have.";
                }
            }
        }
    }
}
