/*
 * Gathers the names of all content that exists, then the uses that scripts and templates make of
 * it, and reports each use without a matching name. Problems are collected instead of thrown, so
 * one run shows them together: first those of the texts, then unreadable JSON, then broken
 * references.
 */
using System.Text.Json;
using ContentTool.Texts;

namespace ContentTool.Checks;

/// <summary>Finds broken references in scripts and templates, before a player does.</summary>
public static class ContentCheck
{
    private const string ScriptFolder = "scripts/";

    /// <param name="made">The folder with the recipes' output.</param>
    public static IEnumerable<ContentException> FindProblems(string sources, string made, TextSource texts)
    {
        var problems = new List<ContentException>(texts.FindProblems());
        SourceFile[] scripts = [.. SourceFile.All(sources, "*.lua")];
        var templates = new List<SourceFile>();
        foreach (SourceFile file in SourceFile.All(sources, "*.json").Concat(SourceFile.All(made, "*.json")))
        {
            try
            {
                // Read here only to see whether it parses. A file that fails is reported once and
                // stays out of the list, because the later steps read the JSON again and would
                // throw.
                file.ReadJson();
                templates.Add(file);
            }
            catch (ContentException problem)
            {
                problems.Add(problem);
            }
        }
        // A lookup gives an empty sequence for a kind without names, so its uses are reported and
        // don't throw.
        ILookup<Kind, string> names = FindNames(templates, scripts, made, texts).ToLookup(static name => name.Kind, static name => name.Name);
        problems.AddRange(scripts.SelectMany(ScriptUses.Find).Concat(templates.SelectMany(TemplateUses.Find)).Where(use => !IsThere(use, names[use.Kind]))
            .Select(static use => use.File.Problem(use.At, $"There is no {use.Kind.ToString().ToLowerInvariant()} \"{use.Name}\".")));
        return problems;
    }

    /// <summary>
    /// Only the use is put into lower case, so the ids must already be. A prefix passes if any name
    /// starts with it; an empty one passes as soon as its kind has a name.
    /// </summary>
    private static bool IsThere(Use use, IEnumerable<string> names) =>
        // Asset ids are case-insensitive.
        use.Kind is Kind.Template or Kind.Script ? names.Contains(use.Name.ToLowerInvariant())
        : use.IsBeginning ? names.Any(name => name.StartsWith(use.Name, StringComparison.Ordinal))
        : names.Contains(use.Name);

    private static IEnumerable<(Kind Kind, string Name)> FindNames(List<SourceFile> templates, SourceFile[] scripts, string made, TextSource texts)
    {
        foreach (string key in texts.Keys)
            yield return (Kind.Text, key);
        // Scripts outside this folder are searched for uses but can't be required. The id
        // "scripts/ui/shop" gives the name "ui/shop".
        foreach (SourceFile script in scripts.Where(static script => script.Id.StartsWith(ScriptFolder, StringComparison.Ordinal)))
            yield return (Kind.Script, script.Id[ScriptFolder.Length..]);
        foreach (SourceFile template in templates)
        {
            yield return (Kind.Template, template.Id);
            // The kind is tested first because TryGetProperty throws on anything but an object.
            if (template.ReadJson() is not { ValueKind: JsonValueKind.Object } json || !json.TryGetProperty("sprites", out JsonElement sprites))
                continue;
            foreach (JsonProperty sprite in sprites.EnumerateObject())
                yield return (Kind.Sprite, sprite.Name);
        }
        foreach ((Kind kind, string folder) in new[] { (Kind.Sound, "sfx2"), (Kind.Music, "music") })
        {
            // Without the folder there are no names, so every use of that kind is a problem.
            string path = Path.Combine(made, "sound", folder);
            foreach (string sound in Directory.Exists(path) ? Directory.EnumerateFiles(path) : [])
                yield return (kind, Path.GetFileNameWithoutExtension(sound));
        }
    }
}
