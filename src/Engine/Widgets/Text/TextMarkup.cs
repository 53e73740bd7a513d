using System.Text;

namespace Engine;

/// <summary>
/// Colour markup: "[rrggbb]" colours what follows, "[-]" restores the previous colour, and "[[c]" is a literal bracket. Any other
/// bracket shows as it is.
/// </summary>
public static class TextMarkup
{
    private const string Back = "[-]", Bracket = "[[c]";

    /// <summary>Escapes a string so that it shows literally, even if a player wrote it.</summary>
    public static string Escape(string text) => text.Replace("[", Bracket);

    /// <summary>The string without its markup.</summary>
    public static string Remove(string text)
    {
        var letters = new List<Letter>();
        Read(text, hasMarkup: true, letters);
        var plain = new StringBuilder(text.Length);
        foreach (Letter letter in letters)
            plain.Append(new Rune(letter.Character).ToString());
        return plain.ToString();
    }

    /// <summary>Parses a string into characters with their colours.</summary>
    /// <param name="hasMarkup">Whether markup is parsed, or shown literally.</param>
    internal static void Read(string text, bool hasMarkup, List<Letter> letters)
    {
        letters.Clear();
        Stack<Color>? before = null;
        Color color = default;
        for (int i = 0; i < text.Length;)
        {
            int length = hasMarkup ? CodeAt(text.AsSpan(i), out Color? read) : CodeAt([], out read);
            if (read is { } next)
            {
                (before ??= []).Push(color);
                color = next;
            }
            else if (length == Back.Length)
            {
                before?.TryPop(out color);
            }
            else
            {
                // A lone surrogate becomes the replacement character.
                Rune.DecodeFromUtf16(text.AsSpan(i), out Rune rune, out int taken);
                letters.Add(new() { Character = rune.Value, Color = color, Index = i });
                length = Math.Max(length, taken);
            }
            i += length;
        }
    }

    /// <summary>The length of the tag that a string begins with, or 0.</summary>
    private static int CodeAt(ReadOnlySpan<char> text, out Color? color)
    {
        color = null;
        if (text.IsEmpty || text[0] != '[')
            return 0;
        if (text.StartsWith(Bracket))
            return Bracket.Length;
        if (text.StartsWith(Back))
            return Back.Length;
        if (text.Length < 8 || text[7] != ']' || !Color.TryParse(text[1..7], out Color read))
            return 0;
        color = read;
        return 8;
    }
}
