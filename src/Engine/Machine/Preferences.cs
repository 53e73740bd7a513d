using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small settings stored on this machine, as strings and numbers by key. They are written by <see cref="Save"/> and when the game
/// exits.
/// </summary>
[method: NotForScripts]
public sealed class Preferences(string file)
{
    /// <summary>In characters, of all together. Scripts have preferences too, and every start reads them.</summary>
    private const int MostLength = 1_000_000;

    private Dictionary<string, string>? values;
    private bool changed;

    /// <summary>The file exists but couldn't be opened. What it holds may be valid, so nothing is written over it.</summary>
    private bool isUnreadable;

    private Dictionary<string, string> Values => values ??= Read();

    public bool Has(string key) => Values.ContainsKey(key);

    public string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public void Set(string key, string value)
    {
        long others = Values.Where(entry => entry.Key != key).Sum(static entry => (long)entry.Key.Length + (entry.Value?.Length ?? 0));
        if (others + key.Length + (value?.Length ?? 0) > MostLength)
        {
            Log.Warning($"The preference isn't kept: with it, all together would have more than {MostLength} characters.");
            return;
        }
        Values[key] = value!;
        changed = true;
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => changed |= Values.Remove(key);

    public void Save()
    {
        if (!changed || isUnreadable)
            return;
        try
        {
            SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(Values));
            changed = false;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be saved: {failure.Message}");
        }
    }

    private Dictionary<string, string> Read()
    {
        try
        {
            if (File.Exists(file))
                return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [];
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            isUnreadable = true;
            Log.Warning($"The preferences can't be opened, so this run's changes won't be saved: {failure.Message}");
        }
        catch (JsonException failure)
        {
            Log.Warning($"The preferences can't be read, so they are reset: {failure.Message}");
        }
        return [];
    }
}
