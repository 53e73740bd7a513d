namespace ContentTool.Checks;

/// <summary>A place where a script or template names something of the content.</summary>
/// <param name="Kind">What it takes it for.</param>
/// <param name="IsBeginning">The rest of the name is found out when the game runs.</param>
public sealed record Use(SourceFile File, int At, Kind Kind, string Name, bool IsBeginning = false);
