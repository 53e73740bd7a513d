using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads XML that others have sent.</summary>
public static class SafeXml
{
    private const int MostLevels = 64;

    private static readonly XmlReaderSettings settings = new() { DtdProcessing = DtdProcessing.Prohibit, IgnoreWhitespace = true };

    /// <exception cref="XmlException">
    /// The document is damaged, has a document type, which can name files, or is nested far deeper than any real one: building its
    /// tree would take time that grows with the square of its depth.
    /// </exception>
    public static XElement Load(byte[] document) => Load(() => XmlReader.Create(new MemoryStream(document), settings));

    /// <inheritdoc cref="Load(byte[])"/>
    public static XElement Load(string document) => Load(() => XmlReader.Create(new StringReader(document), settings));

    private static XElement Load(Func<XmlReader> open)
    {
        using (XmlReader levels = open())
        {
            while (levels.Read())
            {
                if (levels.Depth > MostLevels)
                    throw new XmlException($"It is nested more than {MostLevels} levels deep.");
            }
        }
        using XmlReader reader = open();
        return XElement.Load(reader);
    }
}
