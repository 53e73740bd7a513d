using System.Text.Json;
using System.Text.Json.Nodes;

/// <summary>The JSON document that lists bundles, on the server and in the cache alike.</summary>
/// <param name="Server">In the cache, the address that the bundles come from; older lists lack it.</param>
internal sealed record VersionList(string ExeVersion, string BuildVersion, List<VersionItem> Items, string Server)
{
    /// <returns>Null when the text is no JSON object.</returns>
    public static VersionList? Parse(string text) => ParseObject(text, static root =>
    {
        List<VersionItem> items = [];
        if (root.TryGetProperty("assets", out JsonElement assets) && assets.ValueKind == JsonValueKind.Array)
            items.AddRange(assets.EnumerateArray().Where(static asset => asset.ValueKind == JsonValueKind.Object).Select(ReadItem));
        return new VersionList(Read(root, "exeVer"), Read(root, "buildVer"), items, Read(root, "server"));
    });

    /// <summary>The asset-path table: bundle names by lower-case asset path. Empty when the text is no JSON object.</summary>
    public static Dictionary<string, string> ParseAssetPaths(string text) => ParseObject(text, static root =>
    {
        Dictionary<string, string> paths = [];
        foreach (JsonProperty entry in root.EnumerateObject().Where(static entry => entry.Value.ValueKind == JsonValueKind.String))
            paths[entry.Name] = entry.Value.GetString()!;
        return paths;
    }) ?? [];

    public byte[] ToJson() => JsonSerializer.SerializeToUtf8Bytes(new JsonObject
    {
        ["exeVer"] = ExeVersion,
        ["buildVer"] = BuildVersion,
        ["assets"] = new JsonArray([.. Items.Select(static item => new JsonObject
        {
            ["name"] = item.mName,
            ["version"] = item.mVersion,
            ["md5"] = item.mMd5,
            ["size"] = item.mSize,
            ["need"] = item.mNeed,
        })]),
        ["server"] = Server,
    });

    private static T? ParseObject<T>(string text, Func<JsonElement, T> read) where T : class
    {
        try
        {
            using var document = JsonDocument.Parse(AssetsUtility.EraseUtfBom(text));
            return document.RootElement.ValueKind == JsonValueKind.Object ? read(document.RootElement) : null;
        }
        // The second is what reading a string with half a surrogate pair throws.
        catch (Exception failure) when (failure is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    private static VersionItem ReadItem(JsonElement asset) =>
        new(Read(asset, "name"), Read(asset, "version"), Read(asset, "md5"), Read(asset, "size"), Read(asset, "need"));

    private static string Read(JsonElement json, string key) =>
        json.TryGetProperty(key, out JsonElement value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";
}
