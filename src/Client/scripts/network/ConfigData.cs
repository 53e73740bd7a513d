using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml;
using System.Xml.Linq;

/// <summary>The list of login servers, and its two formats: XML from the web, JSON in the cache.</summary>
public class ConfigData
{
    private const string ListName = "loginserver", AddressName = "address";

    private static readonly JsonSerializerOptions plainQuotes = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public readonly List<ServerData> mListLoginServer = [];

    /// <summary>Where it was downloaded; empty for the one that came with the content, and in older caches.</summary>
    internal string Address { get; private init; } = "";

    /// <returns>Null when the document, or any entry of it, is unusable, or when it lists no server.</returns>
    internal static ConfigData? FromXml(byte[] document, string address = "")
    {
        try
        {
            var data = new ConfigData { Address = address };
            foreach (XElement server in SafeXml.Load(document).Elements(ListName).Elements())
            {
                if (server.Name != "server")
                {
                    DebugUtils.Log("Invalid login server data:" + server.Name);
                    return null;
                }
                data.Add(name => (string?)server.Attribute(name));
            }
            return data.OrNullIfEmpty();
        }
        catch (Exception failure) when (failure is XmlException or FormatException or OverflowException)
        {
            DebugUtils.Log("Invalid login server data:" + failure.Message);
            return null;
        }
    }

    /// <summary>Three levels, each inner one written as a string.</summary>
    /// <returns>Null when the text is damaged or lists no server.</returns>
    internal static ConfigData? FromJson(string text)
    {
        try
        {
            JsonObject root = ParseObject(text);
            var data = new ConfigData { Address = root[AddressName]?.ToString() ?? "" };
            foreach ((_, JsonNode? entry) in ParseObject(root[ListName]?.ToString()))
            {
                JsonObject server = ParseObject(entry?.ToString());
                data.Add(name => server[name]?.ToString());
            }
            return data.OrNullIfEmpty();
        }
        catch (Exception failure)
            when (failure is JsonException or FormatException or OverflowException or ArgumentException or InvalidOperationException)
        {
            return null;
        }
    }

    internal string ToJson()
    {
        var servers = new JsonObject();
        foreach (ServerData server in mListLoginServer)
        {
            servers[$"server:{servers.Count}"] = new JsonObject
            {
                ["ip"] = server.mServerIp,
                ["port"] = server.mServerPort,
                ["name"] = server.mServerName,
                ["index"] = server.mServerOrder,
            }.ToJsonString(plainQuotes);
        }
        return new JsonObject { [ListName] = servers.ToJsonString(plainQuotes), [AddressName] = Address }.ToJsonString(plainQuotes);
    }

    /// <summary>"Name;number;name;number", for the choice of a country. Neighbours in country 1 or 2 are offered once.</summary>
    internal string DescribeCountries()
    {
        var countries = new List<string>();
        int last = 0;
        foreach (ServerData server in mListLoginServer)
        {
            if (server.mServerOrder != last || last is not (1 or 2))
                countries.Add(FormattableString.Invariant($"{server.mServerName};{server.mServerOrder}"));
            last = server.mServerOrder;
        }
        return string.Join(';', countries);
    }

    private static JsonObject ParseObject(string? text) => JsonNode.Parse(text ?? "") as JsonObject ?? throw new JsonException();

    /// <summary>Any other page may be well-formed too, and must not replace a list with which the player could sign in.</summary>
    private ConfigData? OrNullIfEmpty() => mListLoginServer.Count > 0 ? this : null;

    private void Add(Func<string, string?> read) => mListLoginServer.Add(new ServerData
    {
        mServerIp = read("ip") ?? "",
        mServerPort = read("port") ?? "",
        mServerName = read("name") ?? "",
        mServerOrder = read("index") is { Length: > 0 } index ? int.Parse(index, CultureInfo.InvariantCulture) : 0,
    });
}
