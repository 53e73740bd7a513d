/*
 * Creates an instance of the class that the JSON names, publishes it, sets its members one by one
 * through a ValueReader and calls OnLoaded last, when the values are in place.
 */
using System.Text.Json;

namespace Engine;

/// <summary>Reads a data asset: {"type": "GridSettings", "width": 512, ...}.</summary>
internal static class DataReader
{
    public static Asset? Read(ContentFile file)
    {
        JsonElement json = ValueReader.Parse(file);
        if (json.ValueKind != JsonValueKind.Object || !json.TryGetProperty("type", out JsonElement type))
            return null;
        var reader = new ValueReader(file);
        if (ClassNames.Find(type.GetString()!, typeof(DataAsset)) is not { } found)
        {
            reader.Report("type", $"there is no data asset class \"{type}\".");
            return null;
        }
        var asset = (DataAsset)Activator.CreateInstance(found, nonPublic: true)!;
        asset.Name = Path.GetFileName(file.Id);
        // Comes before the members are filled: a file they refer to may refer back to this asset,
        // and then gets this instance, still incomplete.
        file.PublishEarly(asset);
        foreach (JsonProperty member in json.EnumerateObject())
        {
            if (member.Name != "type")
                reader.Set(asset, member.Name, member.Value, member.Name);
        }
        asset.OnLoaded();
        return asset;
    }
}
