namespace Engine;

/// <summary>The lines logged while this was open; see <see cref="Log.Capture"/>.</summary>
public sealed class LogCapture : IDisposable
{
    private readonly LogCapture? outer;
    private readonly Action<LogCapture?> close;
    private readonly List<LogLine> lines = [];

    internal LogCapture(LogCapture? outer, Action<LogCapture?> close)
    {
        this.outer = outer;
        this.close = close;
    }

    public IReadOnlyList<LogLine> Lines => lines;

    /// <summary>The messages of warnings, errors and exceptions.</summary>
    public IEnumerable<string> Problems => lines.Where(line => line.Level != LogLevel.Info).Select(line => line.Text);

    /// <summary>Returns the lines and clears the capture.</summary>
    public IReadOnlyList<LogLine> Take()
    {
        LogLine[] taken = [.. lines];
        lines.Clear();
        return taken;
    }

    public void Dispose() => close(outer);

    internal void Add(LogLine line)
    {
        lines.Add(line);
        outer?.Add(line);
    }
}
