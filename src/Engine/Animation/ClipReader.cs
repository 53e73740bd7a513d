using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads a clip that was written by hand, as screens have them:
/// <code>
/// {"length": 0.5, "wrap": "once", "tracks": {"title": {"scale": [[0, 0.5], [0.4, 1]], "Label.color": [[0, "#ffffff00"], [0.4, "#ffffff"]]}}}
/// </code>
/// An object's position, rotation and scale go by the same names as in templates.
/// </summary>
internal sealed class ClipReader
{
    /// <summary>In seconds. Samples take memory in proportion.</summary>
    private const float MaxLength = 600;

    private readonly ValueReader values;
    private readonly ClipBuilder builder;

    private ClipReader(ValueReader values, ClipBuilder builder) => (this.values, this.builder) = (values, builder);

    /// <summary>Null when the file holds something else.</summary>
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
        if (length is not (>= 0 and <= MaxLength))
            throw new FormatException($"its length must be from 0 to {MaxLength} seconds.");
        object? wrap = null;
        if (json.TryGetProperty("wrap", out JsonElement name))
            values.Read(name, typeof(ClipWrap), "wrap", out wrap);
        var reader = new ClipReader(values, new ClipBuilder(Path.GetFileName(file.Id), length, wrap as ClipWrap? ?? ClipWrap.Loop));
        foreach (JsonProperty obj in tracks.EnumerateObject())
        {
            foreach (JsonProperty track in obj.Value.EnumerateObject())
                reader.Add(obj.Name, track.Name, track.Value);
        }
        return reader.builder.Build();
    }

    private void Add(string path, string what, JsonElement keys)
    {
        string at = $"tracks.{path}.{what}";
        switch (what)
        {
            case "position":
                builder.Move(path, Keys<Vector3>(keys, at));
                break;
            case "rotation":
                builder.Rotate(path, Keys<Vector3>(keys, at));
                break;
            case "scale":
                builder.Scale(path, Keys<Vector3>(keys, at));
                break;
            case var _ when keys.EnumerateArray().Any(static key => key[1].ValueKind != JsonValueKind.Number):
                builder.Animate(path, what, Keys<Color>(keys, at));
                break;
            default:
                builder.Animate(path, what, Keys<float>(keys, at));
                break;
        }
    }

    /// <summary>Reads keyframes, pairs of time and value; invalid ones are logged and skipped.</summary>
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
