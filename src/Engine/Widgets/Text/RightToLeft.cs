using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// Arabic, Persian and Hebrew run from right to left, while labels draw characters in string order. So a string is converted to
/// visual order once, where it is read from a table or typed.
/// </summary>
public static class RightToLeft
{
    private enum Kind
    {
        Right,
        Left,
        Number,
        Other,
    }

    private const string Mirrored = "()[]{}<>«»‹›";

    /// <summary>Whether it has letters that run from right to left.</summary>
    public static bool IsIn(string text)
    {
        foreach (char c in text)
        {
            if (IsRightToLeft(c))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Joins the letters and reorders the string into visual order. Numbers and words of other writing systems stay readable,
    /// colour markup stays with its words, and a string that is already shaped is unchanged.
    /// </summary>
    public static string Shape(string text) => !IsIn(text) || ArabicForms.AreIn(text) ? text : Shape(text, hasMarkup: true, null);

    /// <param name="hasMarkup">Whether colour markup is parsed, or treated as text.</param>
    /// <param name="sources">Receives the source index of each character of the result.</param>
    internal static string Shape(string text, bool hasMarkup, List<int>? sources)
    {
        var letters = new List<Letter>();
        TextMarkup.Read(text, hasMarkup, letters);
        var joined = new StringBuilder(text.Length);
        for (int start = 0; start <= letters.Count;)
        {
            int end = letters.FindIndex(start, static letter => letter.Character == '\n');
            List<Letter> line = letters.GetRange(start, (end < 0 ? letters.Count : end) - start);
            ArabicForms.Use(line);
            Reorder(line);
            Write(line, hasMarkup, joined, sources);
            if (end < 0)
                break;
            joined.Append('\n');
            sources?.Add(letters[end].Index);
            start = end + 1;
        }
        return joined.ToString();
    }

    /// <summary>
    /// 1 for right-to-left letters, -1 for other letters, 0 for all else. A line takes the direction of most of its letters,
    /// whether it is shaped or not.
    /// </summary>
    internal static int Pull(int character) =>
        IsRightToLeft(character) ? 1 : character <= char.MaxValue && char.IsLetter((char)character) ? -1 : 0;

    private static bool IsRightToLeft(int c) =>
        c is >= 0x0590 and <= 0x08FF and not (>= 0x0660 and <= 0x066C or >= 0x06F0 and <= 0x06F9)
            or >= 0xFB1D and <= 0xFDFF
            or >= 0xFE70 and <= 0xFEFC;

    /// <summary>A simplified Unicode bidirectional algorithm: enough for a game's text.</summary>
    private static void Reorder(List<Letter> line)
    {
        int balance = 0;
        foreach (Letter letter in line)
            balance += Pull(letter.Character);
        Kind main = balance > 0 ? Kind.Right : Kind.Left;
        Kind[] kinds = FindKinds(line, main);
        // Runs against the line's direction are reversed once, opposite runs nested in those twice.
        var depths = new int[line.Count];
        for (int i = 0; i < depths.Length; i++)
            depths[i] = kinds[i] == Kind.Right ? 1 : kinds[i] == Kind.Number || main == Kind.Right ? 2 : 0;
        for (int i = 0; i < depths.Length; i++)
        {
            int other = depths[i] == 1 ? IndexIn(Mirrored, line[i].Character) : -1;
            if (other >= 0)
                line[i] = line[i] with { Character = Mirrored[other ^ 1] };
        }
        for (int depth = 2; depth > 0; depth--)
        {
            for (int start = 0; start < depths.Length;)
            {
                int end = start;
                while (end < depths.Length && depths[end] >= depth)
                    end++;
                line.Reverse(start, end - start);
                depths.AsSpan(start, end - start).Reverse();
                start = end + 1;
            }
        }
    }

    private static Kind[] FindKinds(List<Letter> line, Kind main)
    {
        var kinds = new Kind[line.Count];
        Kind lastLetter = main;
        for (int i = 0; i < kinds.Length; i++)
        {
            int pull = Pull(line[i].Character);
            kinds[i] = pull > 0 ? Kind.Right : pull < 0 ? Kind.Left : IsOfNumber(line, i) ? Kind.Number : Kind.Other;
            if (kinds[i] is Kind.Right or Kind.Left)
                lastLetter = kinds[i];
            else if (kinds[i] == Kind.Number && lastLetter == Kind.Left)
                kinds[i] = Kind.Left;
        }
        // Spaces and punctuation take their neighbours' direction if these agree, and the line's if not.
        for (int start = 0; start < kinds.Length; start++)
        {
            if (kinds[start] != Kind.Other)
                continue;
            int end = start;
            while (end < kinds.Length && kinds[end] == Kind.Other)
                end++;
            Kind before = start == 0 ? main : Side(kinds[start - 1]), after = end == kinds.Length ? main : Side(kinds[end]);
            kinds.AsSpan(start, end - start).Fill(before == after ? before : main);
            start = end;
        }
        return kinds;

        static Kind Side(Kind kind) => kind == Kind.Number ? Kind.Right : kind;
    }

    /// <summary>Digits, and the symbols inside a number or attached to it.</summary>
    private static bool IsOfNumber(List<Letter> line, int at)
    {
        int c = line[at].Character;
        bool afterDigit = at > 0 && IsDigit(line[at - 1].Character), beforeDigit = at + 1 < line.Count && IsDigit(line[at + 1].Character);
        return IsDigit(c) ||
            IndexIn(".,:/-", c) >= 0 && afterDigit && beforeDigit ||
            IndexIn("%+-$€#", c) >= 0 && (afterDigit || beforeDigit);
    }

    private static int IndexIn(string signs, int character) => character <= char.MaxValue ? signs.IndexOf((char)character) : -1;

    private static bool IsDigit(int c) => c <= char.MaxValue && char.IsDigit((char)c);

    /// <summary>Each run of a colour gets its own tags: reordering has invalidated the old ones.</summary>
    private static void Write(List<Letter> line, bool hasMarkup, StringBuilder text, List<int>? sources)
    {
        Color color = default;
        for (int i = 0; i < line.Count; i++)
        {
            if (line[i].Color != color)
            {
                text.Append(color.A > 0 ? "[-]" : "");
                color = line[i].Color;
                if (color.A > 0)
                    text.Append(CultureInfo.InvariantCulture, $"[{BinaryPrimitives.ReverseEndianness(color.ToBytes()) >> 8:x6}]");
            }
            bool isTaken = hasMarkup && line[i].Character == '[' && LooksLikeCode(line, i);
            text.Append(isTaken ? TextMarkup.Escape("[") : new Rune(line[i].Character).ToString());
            while (sources?.Count < text.Length)
                sources.Add(line[i].Index);
        }
        text.Append(color.A > 0 ? "[-]" : "");
    }

    /// <summary>Whether a literal bracket would start a tag at its new position.</summary>
    private static bool LooksLikeCode(List<Letter> line, int at)
    {
        ReadOnlySpan<int> lengths = [2, 3, 7];
        foreach (int length in lengths)
        {
            if (at + length < line.Count && line[at + length].Character == ']')
                return true;
        }
        return false;
    }
}
