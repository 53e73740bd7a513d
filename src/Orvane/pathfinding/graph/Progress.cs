namespace Orvane;

/// <summary>How far a scan is.</summary>
/// <param name="progress">0 to 1.</param>
public readonly record struct Progress(float progress, string description);
