using System.Globalization;

namespace Orvane;

/// <summary>Reads the numbers that rows hold as string. What is no number is left out, with a log line.</summary>
public static class OrvRowText
{
    /// <summary>The whole numbers of a list.</summary>
    public static List<int> Integers(string? text, char separator = ';')
    {
        List<int> numbers = [];
        foreach (string piece in string.IsNullOrEmpty(text) ? [] : text.Split(separator))
        {
            int number = 0;
            if (Read(piece, ref number))
                numbers.Add(number);
        }
        return numbers;
    }

    /// <summary>The tags of a list as a mask, a bit each.</summary>
    public static int Mask(string? tags)
    {
        int mask = 0;
        foreach (int tag in Integers(tags))
            mask |= 1 << tag;
        return mask;
    }

    /// <summary>Fills a field, which otherwise keeps its value.</summary>
    public static bool Read(string text, ref int field)
    {
        bool isNumber = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number);
        return Keep(isNumber, text, number, ref field);
    }

    /// <inheritdoc cref="Read(string, ref int)"/>
    public static bool Read(string text, ref float field)
    {
        bool isNumber = float.TryParse(text, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number);
        return Keep(isNumber, text, number, ref field);
    }

    /// <summary>As <see cref="Read(string, ref int)"/>, from a piece that may be missing.</summary>
    public static void Read(string[] pieces, int index, ref int field)
    {
        if (index < pieces.Length)
            Read(pieces[index], ref field);
    }

    /// <inheritdoc cref="Read(string[], int, ref int)"/>
    public static void Read(string[] pieces, int index, ref float field)
    {
        if (index < pieces.Length)
            Read(pieces[index], ref field);
    }

    private static bool Keep<T>(bool isNumber, string text, T number, ref T field)
    {
        if (isNumber)
            field = number;
        else
            DebugUtils.LogError($"A table has \"{text}\" where a number belongs");
        return isNumber;
    }
}
