namespace ContentTool;

/// <summary>Something in the content's sources that people must mend.</summary>
public sealed class ContentException(string message) : Exception(message);
