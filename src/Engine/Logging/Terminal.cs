using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Prints lines to the terminal that the program was started from. The program may outlive that: then writing fails, and nobody
/// is left to read.
/// </summary>
public static partial class Terminal
{
    public static void Print(string line) => Print(Console.Out, line);

    public static void PrintError(string line) => Print(Console.Error, line);

    /// <summary>
    /// The text without control characters, which a terminal may take for commands: much of what is printed comes from servers,
    /// scripts and other players. Line ends and tabs stay.
    /// </summary>
    public static string Clean(string text) => Commands().Replace(text, "\uFFFD");

    /// <summary>The text as one such line: a terminal runs what comes before a line end as soon as it is pasted.</summary>
    public static string OneLine(string text) => Clean(text.ReplaceLineEndings(" ").Replace('\t', ' '));

    [GeneratedRegex(@"[\p{Cc}-[\t\n\r]]|\r(?!\n)")]
    private static partial Regex Commands();

    private static void Print(System.IO.TextWriter output, string line)
    {
        try
        {
            output.WriteLine(Clean(line));
        }
        catch (IOException)
        {
        }
    }
}
