/*
 * Walks a template's JSON from the root down and yields a use for each name in a property that is
 * known to hold one. Named judges a single property by its name and by its object's type; Find
 * then goes on into the value, whether or not it was a use.
 */
using System.Text.Json;

namespace ContentTool.Checks;

/// <summary>Finds a template's references: in its components, or for those of templates that it reuses, as "#label.key".</summary>
public static class TemplateUses
{
    public static IEnumerable<Use> Find(SourceFile template) => Find(template, template.ReadJson());

    private static IEnumerable<Use> Find(SourceFile template, JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.Array)
            return json.EnumerateArray().SelectMany(item => Find(template, item));
        if (json.ValueKind != JsonValueKind.Object)
            return [];
        // Without a type in text form this is empty. Nested objects don't inherit it; each looks
        // up its own.
        string type = json.TryGetProperty("type", out JsonElement named) && named.ValueKind == JsonValueKind.String ? named.GetString()! : "";
        return json.EnumerateObject().SelectMany(property => Named(template, type, property).Concat(Find(template, property.Value)));
    }

    private static IEnumerable<Use> Named(SourceFile template, string type, JsonProperty property)
    {
        // A name from outside stands for its last part.
        string field = property.Name[(property.Name.LastIndexOf('.') + 1)..];
        // In "#title.key" the field is "key" and the # marks it as text. A plain "key" counts only
        // in a LocalizeEx component, as other types may use the word differently.
        bool isOfText = type.Equals("LocalizeEx", StringComparison.OrdinalIgnoreCase) || property.Name.StartsWith('#');
        Kind? kind = field.ToLowerInvariant() switch
        {
            "key" when isOfText => Kind.Text,
            "from" when property.Value.ValueKind == JsonValueKind.String => Kind.Template,
            "spritename" or "normalsprite" or "hoversprite" or "pressedsprite" or "disabledsprite" => Kind.Sprite,
            "entersound" or "exitsound" or "clicksfxnames" => Kind.Sound,
            _ => null,
        };
        if (kind is not { } known)
            yield break;
        // A single value is treated as a list of one, so both forms work.
        JsonElement[] names = property.Value.ValueKind == JsonValueKind.Array ? [.. property.Value.EnumerateArray()] : [property.Value];
        foreach (string name in names.Where(static name => name.ValueKind == JsonValueKind.String).Select(static name => name.GetString()!))
        {
            // An empty name refers to nothing. The position is that of the first equal string in
            // the file, even if a later one is meant, or 0 if escapes in the file hide it.
            if (name.Length > 0)
                yield return new(template, Math.Max(0, template.Text.IndexOf($"\"{name}\"", StringComparison.Ordinal)), known, name);
        }
    }
}
