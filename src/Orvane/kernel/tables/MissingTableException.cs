namespace Orvane;

/// <summary>A row was asked for whose table isn't loaded.</summary>
public sealed class MissingTableException(string rowType)
    : InvalidOperationException($"No table of {rowType} is loaded.");
