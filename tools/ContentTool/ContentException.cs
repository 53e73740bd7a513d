namespace ContentTool;

/// <summary>An error in the content's source files.</summary>
/// <param name="file">In which file.</param>
/// <param name="line">From 1; 0 is the file as a whole.</param>
public sealed class ContentException(string file, int line, string problem) : Exception(problem)
{
    /// <summary>In MSBuild's error format.</summary>
    public override string ToString() => $"{file}{(line > 0 ? $"({line})" : "")}: error CONTENT: {Message}";
}
