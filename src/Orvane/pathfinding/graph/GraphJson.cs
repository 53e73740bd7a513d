using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Orvane;

/// <summary>
/// How level documents write the settings of graphs. Members that a graph doesn't have are skipped, references to an
/// editor's objects among them.
/// </summary>
internal static class GraphJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        RespectNullableAnnotations = true,
        Converters =
        {
            new JsonStringEnumConverter(),
            new As<Vector2, Xy>(v => new(v.X, v.Y), xy => new(xy.x, xy.y)),
            new As<Vector3, Xyz>(v => new(v.X, v.Y, v.Z), xyz => new(xyz.x, xyz.y, xyz.z)),
            new As<Guid, Text>(guid => new(guid.ToString()), text => Guid.Parse(text.value)),
        },
    };

    private record struct Xy(float x, float y);

    private record struct Xyz(float x, float y, float z);

    private record struct Text(string value);

    /// <summary>Writes a type in the form of another one.</summary>
    private sealed class As<T, TForm>(Func<T, TForm> write, Func<TForm, T> read) : JsonConverter<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            read(JsonSerializer.Deserialize<TForm>(ref reader, options)!);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, write(value), options);
    }
}
