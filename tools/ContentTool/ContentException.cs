namespace ContentTool;

/// <summary>Something in the content's sources that people must mend.</summary>
/// <param name="file">In which file.</param>
/// <param name="line">From 1; 0 is the file as a whole.</param>
public sealed class ContentException(string file, int line, string problem) : Exception(problem)
{
    /// <summary>As builds show their errors.</summary>
    public override string ToString() => $"{file}{(line > 0 ? $"({line})" : "")}: error CONTENT: {Message}";
}
