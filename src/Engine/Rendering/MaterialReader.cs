/*
 * Builds a material from a JSON file. Read finds the shader, which must exist before a material
 * can be made, then takes the queue itself and passes the other members to Set, which picks the
 * uniform's type from the JSON kind. Set answers false for a value that it can't use, and Read
 * logs that and goes on.
 */
using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads a material: {"shader": "Lit", "queue": 2100, "_Color": "#c0a080", "_MainTex": "walls/brick", "_Tiling": [4, 4, 0, 0]}. A
/// string is a colour if it begins with "#", else a texture's id. Invalid values are logged and skipped.
/// </summary>
internal static class MaterialReader
{
    public static Material? Read(ContentFile file)
    {
        JsonElement json = ValueReader.Parse(file);
        // A file without a shader member gives null, while the name of an unknown shader throws
        // below.
        if (json.ValueKind != JsonValueKind.Object || !json.TryGetProperty("shader", out JsonElement name))
            return null;
        if (Shader.Find(name.GetString()!) is not { } shader)
            throw new FormatException($"there is no shader \"{name}\".");
        var material = new Material(shader) { Name = Path.GetFileName(file.Id) };
        foreach (JsonProperty member in json.EnumerateObject())
        {
            if (member.Name == "queue")
                material.RenderQueue = member.Value.GetInt32();
            else if (member.Name != "shader" && !Set(material.Uniforms, member.Name, member.Value, file))
                Log.Warning($"{file.Path}, {member.Name}: {member.Value.GetRawText()} is not a uniform value.");
        }
        return material;
    }

    private static bool Set(Uniforms uniforms, string name, JsonElement json, ContentFile file)
    {
        switch (json.ValueKind)
        {
            case JsonValueKind.Number:
                uniforms.Set(name, json.GetSingle());
                return true;
            case JsonValueKind.True or JsonValueKind.False:
                uniforms.Set(name, json.GetBoolean());
                return true;
            case JsonValueKind.Array when json.GetArrayLength() <= 4:
                // Missing components stay 0, so [4, 4] becomes (4, 4, 0, 0); an array of more than
                // four falls to the default case.
                Span<float> parts = [0, 0, 0, 0];
                for (int i = 0; i < json.GetArrayLength(); i++)
                    parts[i] = json[i].GetSingle();
                uniforms.Set(name, new Vector4(parts[0], parts[1], parts[2], parts[3]));
                return true;
            case JsonValueKind.String when json.GetString() is ['#', ..] text:
                bool isColor = Color.TryParse(text, out Color color);
                uniforms.Set(name, color);
                return isColor;
            // Reached only by strings without a leading #, so a texture's id can't begin with one.
            // A texture that isn't found ends in the default case and is logged.
            case JsonValueKind.String when file.Load<Texture>(json.GetString()!) is { } texture:
                // A model's UVs may lie outside 0 to 1.
                texture.Repeats = true;
                uniforms.Set(name, texture);
                return true;
            default:
                return false;
        }
    }
}
