using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

/// <summary>Reads the JSON object with which scripts enter a state.</summary>
internal static class EnterParameter
{
    /// <returns>What the reader returns; false, with a log line, for a text that is missing or damaged.</returns>
    public static bool Read(string? json, Func<JsonObject, bool> reader)
    {
        try
        {
            if (!string.IsNullOrEmpty(json) && JsonNode.Parse(json) is JsonObject parameter)
                return reader(parameter);
        }
        catch (Exception failure) when (failure is JsonException or FormatException or OverflowException)
        {
            DebugUtils.LogError($"Invalid enter param! {failure.Message}");
            return false;
        }
        DebugUtils.Log("Invalid enter param!");
        return false;
    }

    /// <summary>A number, or a string that holds one.</summary>
    public static int? Integer(JsonNode? value) =>
        value is null ? null : Convert.ToInt32(double.Parse(value.ToString(), CultureInfo.InvariantCulture));

    /// <summary>Also a number, which is true unless it is 0, or a string that holds either.</summary>
    public static bool? Boolean(JsonNode? value) =>
        value is null ? null : bool.TryParse(value.ToString(), out bool isSet) ? isSet : Integer(value) != 0;
}
