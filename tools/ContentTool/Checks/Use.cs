namespace ContentTool.Checks;

/// <summary>A reference to content in a script or template.</summary>
/// <param name="Kind">The kind of content that it expects.</param>
/// <param name="IsBeginning">The name is a prefix; the rest is computed at run time.</param>
public sealed record Use(SourceFile File, int At, Kind Kind, string Name, bool IsBeginning = false);
