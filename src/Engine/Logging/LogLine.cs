namespace Engine;

/// <summary>One line of the log. Errors and exceptions carry a stack trace.</summary>
public sealed record LogLine(LogLevel Level, string Text, string Stack = "");
