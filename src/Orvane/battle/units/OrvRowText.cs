using System.Globalization;

namespace Orvane;

/// <summary>Reads the lists that rows hold as text.</summary>
public static class OrvRowText
{
    /// <summary>The whole numbers of a list. What is none is left out, with a log line.</summary>
    public static List<int> Integers(string? text, char separator = ';')
    {
        List<int> numbers = [];
        if (string.IsNullOrEmpty(text))
            return numbers;
        foreach (string piece in text.Split(separator))
        {
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
                numbers.Add(number);
            else
                DebugUtils.LogError($"\"{piece}\" in \"{text}\" is no whole number");
        }
        return numbers;
    }
}
