using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads a clip that was written by hand, as screens have them:
/// <code>
/// {"length": 0.5, "wrap": "once", "tracks": {"title": {"scale": [[0, 0.5], [0.4, 1]], "Label.color": [[0, "#ffffff00"], [0.4, "#ffffff"]]}}}
/// </code>
/// An object's position, turn and scale go by the same names as in templates.
/// </summary>
internal sealed class ClipReader
{
    private readonly ValueReader values;
    private readonly ClipMaker maker;

    private ClipReader(ValueReader values, ClipMaker maker) => (this.values, this.maker) = (values, maker);

    /// <summary>None when the file holds something else.</summary>
    public static Clip? Read(ContentFile file)
    {
        if (file.Extension == ".clip")
            return ClipFile.Read(file);
        JsonElement json = ValueReader.Parse(file);
        if (json.ValueKind != JsonValueKind.Object || !json.TryGetProperty("tracks", out JsonElement tracks))
            return null;
        var values = new ValueReader(file);
        float length = json.TryGetProperty("length", out JsonElement seconds) && values.Read(seconds, typeof(float), "length", out object? read)
            ? (float)read! : throw new FormatException("it has no length.");
        object? wrap = null;
        if (json.TryGetProperty("wrap", out JsonElement name))
            values.Read(name, typeof(ClipWrap), "wrap", out wrap);
        var reader = new ClipReader(values, new ClipMaker(Path.GetFileName(file.Id), length, wrap as ClipWrap? ?? ClipWrap.Loop));
        foreach (JsonProperty thing in tracks.EnumerateObject())
        {
            foreach (JsonProperty track in thing.Value.EnumerateObject())
                reader.Add(thing.Name, track.Name, track.Value);
        }
        return reader.maker.Make();
    }

    private void Add(string path, string what, JsonElement keys)
    {
        string at = $"tracks.{path}.{what}";
        switch (what)
        {
            case "at":
                maker.Move(path, Keys<Vector3>(keys, at));
                break;
            case "turn":
                maker.Turn(path, Keys<Vector3>(keys, at));
                break;
            case "scale":
                maker.Scale(path, Keys<Vector3>(keys, at));
                break;
            case var _ when keys.EnumerateArray().Any(static key => key[1].ValueKind != JsonValueKind.Number):
                maker.Change(path, what, Keys<Color>(keys, at));
                break;
            default:
                maker.Change(path, what, Keys<float>(keys, at));
                break;
        }
    }

    /// <summary>Pairs of a time and a value; those that can't be read are told and left out.</summary>
    private (float Time, T Value)[] Keys<T>(JsonElement json, string at)
    {
        var keys = new List<(float, T)>();
        foreach (JsonElement key in json.EnumerateArray())
        {
            if (values.Read(key[0], typeof(float), at, out object? time) && values.Read(key[1], typeof(T), at, out object? value))
                keys.Add(((float)time!, (T)value!));
        }
        return [.. keys];
    }
}
