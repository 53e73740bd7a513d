using System.Text.Json;

namespace ContentTool;

/// <summary>A text file that people have written.</summary>
public sealed class SourceFile(string folder, string path)
{
    private static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>As code and other content name it.</summary>
    public string Id { get; } = System.IO.Path.ChangeExtension(System.IO.Path.GetRelativePath(folder, path), null).Replace('\\', '/').ToLowerInvariant();

    public string Text { get; } = File.ReadAllText(path);

    public static IEnumerable<SourceFile> All(string folder, string pattern) =>
        Directory.Exists(folder) ? Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(path => new SourceFile(folder, path)) : [];

    /// <exception cref="ContentException">It isn't written as it should be.</exception>
    public JsonElement ReadJson()
    {
        try
        {
            return JsonDocument.Parse(Text, lenient).RootElement;
        }
        catch (JsonException e)
        {
            throw new ContentException(path, (int)(e.LineNumber ?? -1) + 1, e.Message);
        }
    }

    public ContentException Problem(int at, string problem) => new(path, Text.AsSpan(0, at).Count('\n') + 1, problem);

    /// <param name="quoted">A text that stands there between quotes.</param>
    public ContentException Problem(string quoted, string problem) => Problem(Math.Max(0, Text.IndexOf($"\"{quoted}\"", StringComparison.Ordinal)), problem);
}
