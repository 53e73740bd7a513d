/*
 * Searches a script's text with regular expressions, without parsing Lua, so a match in a comment
 * counts too. Find yields the uses in three passes: calls of known functions, required modules,
 * and the menus in MenuList.
 */
using System.Text.RegularExpressions;

namespace ContentTool.Checks;

/// <summary>Finds a script's references to content.</summary>
public static partial class ScriptUses
{
    private const string MenuFolder = "prefabs/";

    /// <summary>A call with a string literal: a whole name, or a prefix that is concatenated.</summary>
    [GeneratedRegex("""\b(?<function>\w+)\(\s*"(?<name>[^"]*)"\s*(?<more>\.\.)?""")]
    private static partial Regex Calls { get; }

    /// <summary>
    /// Takes the module with or without parentheses: require "a" and require("a").
    /// </summary>
    [GeneratedRegex("""\brequire\b[\s(]*"(?<module>[^"]+)""")]
    private static partial Regex Modules { get; }

    /// <summary>
    /// The list ends at the first closing brace, so its entries must not hold tables.
    /// </summary>
    [GeneratedRegex("""^MenuList\s*=\s*\{(?<menus>[^}]*)\}""", RegexOptions.Multiline)]
    private static partial Regex MenuList { get; }

    [GeneratedRegex("""=\s*"(?<path>[^"]*)""")]
    private static partial Regex Menus { get; }

    public static IEnumerable<Use> Find(SourceFile script)
    {
        foreach (Match call in Calls.Matches(script.Text))
        {
            // The pattern matches any call that starts with a string; functions not named here
            // give null and are skipped.
            Kind? kind = call.Groups["function"].Value switch
            {
                "text" or "GetText" => Kind.Text,
                "PlayUISfx" => Kind.Sound,
                "PlayMusic" => Kind.Music,
                _ => null,
            };
            if (kind is { } known)
                yield return new(script, call.Index, known, call.Groups["name"].Value, call.Groups["more"].Success);
        }
        foreach (Match module in Modules.Matches(script.Text))
            yield return new(script, module.Index, Kind.Script, module.Groups["module"].Value);
        foreach (Match list in MenuList.Matches(script.Text))
        {
            foreach (Match menu in Menus.Matches(list.Groups["menus"].Value))
            {
                // The inner match counts from the start of the list's contents. Contents at 120
                // and a menu at 15 make 135 in the script.
                int at = list.Groups["menus"].Index + menu.Index;
                string path = menu.Groups["path"].Value;
                // Each menu needs two things under one path: a template in the prefab folder and a
                // script.
                yield return new(script, at, Kind.Template, MenuFolder + path);
                yield return new(script, at, Kind.Script, path);
            }
        }
    }
}
