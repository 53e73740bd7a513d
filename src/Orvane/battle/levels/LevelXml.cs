using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Engine;

namespace Orvane.Level;

/// <summary>
/// The forms in which level documents write their values. A missing attribute or one of another form fails, with its name; only
/// strings and vectors may be missing.
/// </summary>
public static class LevelXml
{
    /// <summary>Reads a level's document. Levels come from servers too.</summary>
    /// <param name="name">Of the document, for whoever has to mend it.</param>
    /// <param name="readRoot">Gets the root element.</param>
    /// <exception cref="InvalidDataException">The document is damaged. What was read before stays.</exception>
    public static void Read(string document, string name, Action<XElement> readRoot)
    {
        try
        {
            readRoot(SafeXml.Load(document));
        }
        catch (Exception failure) when (failure is XmlException or FormatException)
        {
            throw new InvalidDataException($"The level {name} is damaged: {failure.Message}", failure);
        }
    }

    /// <summary>The children of an element that holds nothing but entries: not even a comment.</summary>
    public static IEnumerable<XElement> Entries(this XElement element) => element.Nodes().Select(node =>
        node as XElement ?? throw new FormatException($"<{element.Name}> holds something besides its entries."));

    public static string Text(this XElement element, string name) => element.Attribute(name)?.Value ?? "";

    public static int Whole(this XElement element, string name) => Read(element, name, RawTable.Whole<int>);

    public static float Real(this XElement element, string name) => Read(element, name, RawTable.Real);

    public static bool Flag(this XElement element, string name) => Read(element, name, static text =>
        bool.TryParse(text, out bool value) ? value : throw new FormatException($"\"{text}\" is neither true nor false."));

    public static Vector3 Vector(this XElement element, string name) => Read(element, name, RawTable.ParseVector3);

    /// <summary>Red, green, blue and alpha; all zero for another number of components.</summary>
    public static Color Color(this XElement element, string name) => Read(element, name, RawTable.ParseColor);

    /// <summary>Centre x, centre z, width, height.</summary>
    public static OrvQuadRect Rect(this XElement element, string name) => Read(element, name, static text =>
        text.Split(',') is [var x, var y, var width, var height, ..]
            ? new OrvQuadRect(RawTable.Real(x), RawTable.Real(y), RawTable.Real(width), RawTable.Real(height))
            : throw new FormatException($"\"{text}\" is no rectangle."));

    public static OrvLevelSpace Space(this XElement element) => new()
    {
        UID = element.Whole("UID"),
        RootRect = element.Rect("RootRect"),
        Height = element.Real("Height"),
    };

    /// <summary>The string of a vector with two decimals.</summary>
    public static string Rounded(Vector3 value) =>
        string.Create(CultureInfo.InvariantCulture, $"({value.X:F2}, {value.Y:F2}, {value.Z:F2})");

    private static T Read<T>(XElement element, string name, Func<string, T> parse)
    {
        try
        {
            return parse(element.Text(name));
        }
        catch (FormatException failure)
        {
            throw new FormatException($"\"{name}\" of <{element.Name}>: {failure.Message}", failure);
        }
    }
}
