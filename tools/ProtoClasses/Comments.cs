using System.Text.RegularExpressions;

namespace ProtoClasses;

/// <summary>
/// The comments of a .proto file by the name of what they describe, such as "Outer.Inner.member". The schema parser
/// drops them. Each declaration has a line of its own.
/// </summary>
public sealed partial class Comments
{
    private readonly Dictionary<string, string> texts = [];
    private readonly Dictionary<string, (uint Category, uint TypeId)> addresses = [];

    /// <summary>
    /// The messages that travel on their own, with their category and type id: the last comment line above each,
    /// "id: 14/4".
    /// </summary>
    public IReadOnlyDictionary<string, (uint Category, uint TypeId)> Addresses => addresses;

    public Comments(IEnumerable<string> lines)
    {
        var scope = new List<string>();
        var above = new List<string>();
        foreach (string line in lines.Select(line => line.Trim()))
        {
            if (line.StartsWith("//"))
            {
                above.Add(line[2..].Trim());
                continue;
            }
            if (Declaration().Match(line) is { Success: true } match)
                Keep(string.Join('.', scope.Append(match.Groups["name"].Value)), above, match.Groups["beside"].Value);
            above.Clear();
            if (Block().Match(line) is { Success: true } block)
                scope.Add(block.Groups["name"].Value);
            else if (line == "}")
                scope.RemoveAt(scope.Count - 1);
        }
    }

    public string? Text(string name) => texts.GetValueOrDefault(name);

    private void Keep(string name, List<string> above, string beside)
    {
        if (above.Count > 0 && Id().Match(above[^1]) is { Success: true } id)
        {
            addresses[name] = (uint.Parse(id.Groups[1].Value), uint.Parse(id.Groups[2].Value));
            above.RemoveAt(above.Count - 1);
        }
        string text = string.Join('\n', beside == "" ? above : above.Append(beside)).Trim();
        if (text != "")
            texts[name] = text;
    }

    [GeneratedRegex(@"^(message |enum |(optional|required|repeated) \S+ )?(?<name>\w+)( =| \{)[^/]*(// *(?<beside>.*))?$")]
    private static partial Regex Declaration();

    [GeneratedRegex(@"^(message|enum) (?<name>\w+) \{(?!.*\})")]
    private static partial Regex Block();

    [GeneratedRegex(@"^id: (\d+)/(\d+)$")]
    private static partial Regex Id();
}
