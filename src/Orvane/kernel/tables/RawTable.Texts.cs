using System.Globalization;
using System.Numerics;
using Engine;
using Vector2 = Engine.Vector2;
using Vector3 = Engine.Vector3;

namespace Orvane;

/// <summary>Lists, vectors and colours that tables, levels and scripts write as strings.</summary>
public partial class RawTable
{
    /// <summary>Ranges list levels and ids: a longer list is a typing error, and would cost gigabytes.</summary>
    private const int LongestRangeList = 100_000;

    public static List<float> ParseFloatList(string _str) =>
        WarnIfEmpty(Parts(_str, ',').Select(Real).ToList(), "Error when try ParseFloatList", _str);

    public static List<int> ParseIntList(string _str) =>
        WarnIfEmpty(Parts(_str, ',').Select(Whole<int>).ToList(), "Error when try ParseIntList", _str);

    public static List<string> ParseStringList(string _str) =>
        WarnIfEmpty(Parts(_str, ',').ToList(), "Error when try ParseStringList", _str);

    /// <summary>"server:level;server:level"; "0" means none.</summary>
    public static List<Vector2> ParseServerIdLevelList(string _str)
    {
        if (_str == "0")
            return [];
        var pairs = Parts(_str, ';').Select(entry => entry.Split(':')).Where(entry => entry.Length >= 2);
        return WarnIfEmpty(
            pairs.Select(pair => new Vector2(Whole<int>(pair[0]), Whole<int>(pair[1]))).ToList(),
            "Error when try ParseIntList", _str);
    }

    /// <summary>"1-3,7" is 1, 2, 3, 7. There are no negative numbers.</summary>
    public static List<int> ParseIntListWithRange(string _str)
    {
        List<int> numbers = [];
        foreach (string part in Parts(_str, ','))
        {
            string[] ends = part.Split('-');
            if (ends.Length == 1)
                numbers.Add(Whole<int>(part));
            else if (ends[0].Length > 0 && ends[1].Length > 0)
                AddRange(numbers, Whole<int>(ends[0]), Whole<int>(ends[1]));
        }
        return WarnIfEmpty(numbers, "Error when try ParseIntListWithRange ", _str);
    }

    /// <summary>"x,y,z", in brackets or not; the zero vector for another number of components.</summary>
    public static Vector3 ParseVector3(string _str)
    {
        // A lone bracket has no last character besides itself.
        string inner = _str.StartsWith('(') ? _str[1..Math.Max(1, _str.Length - 1)] : _str;
        return inner.Split(',') is [var x, var y, var z] ? new Vector3(Real(x), Real(y), Real(z)) : default;
    }

    public static Color ParseVector4(string _str) => ParseColor(_str);

    /// <summary>"r,g,b,a"; all zero for another number of components.</summary>
    public static Color ParseColor(string _str) =>
        _str.Split(',') is [var r, var g, var b, var a] ? new Color(Real(r), Real(g), Real(b), Real(a)) : default;

    /// <summary>A decimal number, written the same way on every device.</summary>
    internal static float Real(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value)
            ? value
            : throw new FormatException($"\"{text}\" is no number.");

    internal static T Whole<T>(string text) where T : IBinaryInteger<T> =>
        T.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out T? value)
            ? value
            : throw new FormatException($"\"{text}\" is no whole number that fits.");

    private static string[] Parts(string text, char separator) =>
        text.Split(separator, StringSplitOptions.RemoveEmptyEntries);

    private static void AddRange(List<int> numbers, int first, int last)
    {
        if (numbers.Count + ((long)last - first + 1) > LongestRangeList)
            throw new FormatException($"The range {first}-{last} makes a list of more than {LongestRangeList} numbers.");
        for (long number = first; number <= last; number++)
            numbers.Add((int)number);
    }

    private static List<T> WarnIfEmpty<T>(List<T> list, string warning, string text)
    {
        if (list.Count == 0)
            DebugUtils.LogWarning(warning + text);
        return list;
    }
}
