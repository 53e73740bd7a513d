namespace Engine;

/// <summary>One line of the log. Errors and exceptions say where they came from.</summary>
public sealed record LogLine(LogLevel Level, string Text, string Stack = "");
