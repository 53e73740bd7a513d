using System.Globalization;
using System.Text.Json;

namespace Orvane.SLGPVP;

/// <summary>
/// A battle field as its document describes it. Whole numbers stand there without a decimal point, others with one,
/// and each of these a little above its value.
/// </summary>
public struct OrvGridMapData
{
    private const int KeyCount = 6;

    /// <summary>What the document's lengths have too much.</summary>
    private const float Excess = 0.0001f;

    public float startPoint_x;
    public float startPoint_y;

    /// <summary>The length of a cell's side in the world.</summary>
    public float unitSize;

    public int mapWidth;
    public int mapHeight;

    /// <summary>x and y of each blocked cell, one after the other.</summary>
    public List<int>? obstacle_coords;

    public static OrvGridMapData Read(string data)
    {
        using JsonDocument document = Parse(data);
        JsonElement root = document.RootElement;
        OrvAssert.Supported(
            root.ValueKind == JsonValueKind.Object && root.GetPropertyCount() == KeyCount, "Map json data error!!!");
        OrvGridMapData map = default;
        foreach (JsonProperty entry in root.EnumerateObject())
            switch (entry.Name)
            {
                case "mapWidth":
                    map.mapWidth = Whole(entry.Value, entry.Name);
                    break;
                case "mapHeight":
                    map.mapHeight = Whole(entry.Value, entry.Name);
                    break;
                case "unitSize":
                    map.unitSize = Length(entry.Value, entry.Name);
                    break;
                case "startPoint_x":
                    map.startPoint_x = Length(entry.Value, entry.Name);
                    break;
                case "startPoint_y":
                    map.startPoint_y = Length(entry.Value, entry.Name);
                    break;
                case "obstacle_coords":
                    OrvAssert.Supported(entry.Value.ValueKind == JsonValueKind.Array, "Map obstacle data error!!!");
                    map.obstacle_coords = [.. entry.Value.EnumerateArray().Select(cell => Whole(cell, entry.Name))];
                    break;
            }
        return map;
    }

    public readonly string Write() =>
        $"{{\"mapWidth\" :{mapWidth},\"mapHeight\" :{mapHeight},\"unitSize\" :{Text(unitSize)}," +
        $"\"startPoint_x\" :{Text(startPoint_x)},\"startPoint_y\" :{Text(startPoint_y)}," +
        $"\"obstacle_coords\" :{JsonSerializer.Serialize(obstacle_coords ?? [])}}}";

    private static JsonDocument Parse(string data)
    {
        try
        {
            return JsonDocument.Parse(data);
        }
        catch (JsonException failure)
        {
            throw new NotSupportedException($"Map json data error!!! {failure.Message}", failure);
        }
    }

    private static int Whole(JsonElement value, string key)
    {
        OrvAssert.Supported(
            value.ValueKind == JsonValueKind.Number && !HasPoint(value) && value.TryGetInt64(out _),
            $"\"{key}\" of a map takes whole numbers without a decimal point, not {value.GetRawText()}.");
        return unchecked((int)value.GetInt64());
    }

    private static float Length(JsonElement value, string key)
    {
        OrvAssert.Supported(
            value.ValueKind == JsonValueKind.Number && HasPoint(value),
            $"\"{key}\" of a map takes a number with a decimal point, not {value.GetRawText()}.");
        return (float)value.GetDouble() - Excess;
    }

    private static bool HasPoint(JsonElement number) => number.GetRawText().Contains('.');

    /// <summary>The shortest string that reads as the same length; always with a point, or it couldn't be read again.</summary>
    private static string Text(float length)
    {
        string text = JsonSerializer.Serialize(length + Excess);
        return text.Contains('.') ? text : ((decimal)(length + Excess) + 0.0m).ToString(CultureInfo.InvariantCulture);
    }
}
