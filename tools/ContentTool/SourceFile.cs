/*
 * Reads a content file whole on construction, gives it an id from its place under the folder, and
 * parses its text on request. Failures found by ReadJson, or by callers through Problem, become a
 * ContentException with the path and a line number.
 */
using System.Text.Json;

namespace ContentTool;

/// <summary>A hand-written content file.</summary>
public sealed class SourceFile(string folder, string path)
{
    private static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Its asset id.</summary>
    public string Id { get; } = System.IO.Path.ChangeExtension(System.IO.Path.GetRelativePath(folder, path), null).Replace('\\', '/').ToLowerInvariant();

    public string Text { get; } = File.ReadAllText(path);

    /// <summary>
    /// Files are read only as the sequence reaches them, and again on a second enumeration; a
    /// missing folder gives an empty sequence.
    /// </summary>
    public static IEnumerable<SourceFile> All(string folder, string pattern) =>
        Directory.Exists(folder) ? Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(path => new SourceFile(folder, path)) : [];

    /// <exception cref="ContentException">It is malformed.</exception>
    public JsonElement ReadJson()
    {
        try
        {
            return JsonDocument.Parse(Text, lenient).RootElement;
        }
        catch (JsonException e)
        {
            // The parser counts lines from 0, hence the + 1; when it gives no line, the result is
            // 0.
            throw new ContentException(path, (int)(e.LineNumber ?? -1) + 1, e.Message);
        }
    }

    public ContentException Problem(int at, string problem) => new(path, Text.AsSpan(0, at).Count('\n') + 1, problem);

    /// <param name="quoted">A string literal in the file.</param>
    public ContentException Problem(string quoted, string problem) => Problem(Math.Max(0, Text.IndexOf($"\"{quoted}\"", StringComparison.Ordinal)), problem);
}
