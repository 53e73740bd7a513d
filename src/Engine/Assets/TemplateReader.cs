/*
 * Builds a Template from JSON in two passes. Build creates objects and components recursively,
 * applies the objects' own values and collects ids, while component members and overrides of
 * reused templates are queued. Read then publishes the template, runs the queue in file order and
 * marks the template complete. A reader serves one file, and its methods share the template, its
 * ids and the queue. A wrong value or unknown name is reported with its location and reading goes
 * on, but too large a template throws.
 */
using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads a template:
/// <code>
/// {"name": "window", "position": [0, 10, 0], "rotation": [0, 90, 0], "scale": 2, "layer": "UI", "tag": "menu", "active": false, "persistent": true,
///  "components": [{"type": "Label", "id": "title", "text": "Hello", "icon": "icons/sword", "next": "#ok"}],
///  "children": [{"from": "ui/button", "id": "ok", "set": {"#label.text": "OK"}}]}
/// </code>
/// "from" reuses another template, and "set" changes what it names; from outside, its label is "#ok/label". A component whose
/// class has members named like one of these keys takes them under "set".
/// </summary>
internal sealed class TemplateReader
{
    /// <summary>
    /// The keys that an object takes itself, both in its own entry and in overrides. The type says
    /// what ValueReader must read, so it has to match the cast beside it. "layer" is missing
    /// because it may be a name or a number.
    /// </summary>
    private static readonly Dictionary<string, (Type Type, Action<SceneObject, object> Set)> ownValues = new()
    {
        ["name"] = (typeof(string), static (sceneObject, value) => sceneObject.Name = (string)value),
        ["tag"] = (typeof(string), static (sceneObject, value) => sceneObject.Tag = (string)value),
        ["position"] = (typeof(Vector3), static (sceneObject, value) => sceneObject.LocalPosition = (Vector3)value),
        ["rotation"] = (typeof(Quaternion), static (sceneObject, value) => sceneObject.LocalRotation = (Quaternion)value),
        ["scale"] = (typeof(Vector3), static (sceneObject, value) => sceneObject.LocalScale = (Vector3)value),
        ["active"] = (typeof(bool), static (sceneObject, value) => sceneObject.Active = (bool)value),
        ["persistent"] = (typeof(bool), static (sceneObject, value) => sceneObject.Persistent = (bool)value),
    };

    /// <summary>
    /// Hundreds of times the largest. A few small files, each of which reuses the next one ten times, would make billions.
    /// </summary>
    private const int MostParts = 100_000;

    private readonly ContentFile file;
    private readonly ValueReader values;
    private readonly Template template = new();

    // Fields may refer to what comes later in the file, so they are filled once the whole hierarchy exists.
    private readonly List<Action> toFill = [];

    private TemplateReader(ContentFile file)
    {
        this.file = file;
        // Passed while still empty: GiveId fills this dictionary during Build, before the queued
        // fills run.
        values = new(file, template.Ids);
    }

    /// <summary>Null when the file holds something else.</summary>
    public static Template? Read(ContentFile file)
    {
        JsonElement json = ValueReader.Parse(file);
        // Only keys of the root count here; the "type" of a component lies deeper.
        return json.ValueKind != JsonValueKind.Object || json.TryGetProperty("type", out _) || json.TryGetProperty("shader", out _)
            ? null
            : new TemplateReader(file).Read(json);
    }

    private Template Read(JsonElement json)
    {
        template.Root = Build(json, parent: null, "");
        template.Name = template.Root.Name;
        // Needs Root, which loads of this template hand out, and must precede the fills, whose
        // files may refer back to it. Such files can hold references to it, but Reuse refuses to
        // copy it until IsComplete is set.
        file.PublishEarly(template);
        // A fill must not queue another one, since the list is being enumerated. When two fills
        // set the same member, the later in the file wins.
        foreach (Action fill in toFill)
            fill();
        template.IsComplete = true;
        return template;
    }

    private SceneObject Build(JsonElement json, SceneObject? parent, string at)
    {
        template.Size++;
        // The ids of the template reused by this very object, for its "id" and "set". It stays
        // empty without "from".
        var inner = new Dictionary<string, LiveObject>();
        // "from" is handled before all other keys, wherever it stands, because they change the
        // object that it makes and need the ids it puts into inner.
        SceneObject sceneObject = json.TryGetProperty("from", out JsonElement from) ? Reuse(from, inner, at) : SceneObject.CreateDetached("", template);
        parent?.AddDetached(sceneObject);
        // Descendants without a layer of their own inherit it, wherever the key appears in the file.
        if (json.TryGetProperty("layer", out JsonElement layer))
            SetLayer(sceneObject, layer, at + "layer");
        else if (parent is { Layer: > 0 } && sceneObject.Layer == 0)
            sceneObject.SetLayerRecursively(parent.Layer);
        foreach (JsonProperty entry in json.EnumerateObject())
        {
            string location = at + entry.Name;
            switch (entry.Name)
            {
                case "from" or "layer":
                    break;
                case "id":
                    GiveId(sceneObject, entry.Value, inner, location);
                    break;
                case "components":
                    foreach ((JsonElement component, string componentAt) in values.Objects(entry.Value, location))
                        AddComponent(sceneObject, component, componentAt);
                    break;
                case "children":
                    foreach ((JsonElement child, string childAt) in values.Objects(entry.Value, location))
                        Build(child, sceneObject, childAt);
                    break;
                case "set":
                    foreach (JsonProperty change in values.Members(entry.Value, location))
                        toFill.Add(() => Change(inner, change, $"{location}.{change.Name}"));
                    break;
                default:
                    // Set at once, unlike component members: these values refer to no other
                    // object.
                    Set(sceneObject, entry.Name, entry.Value, location);
                    break;
            }
        }
        return sceneObject;
    }

    private SceneObject Reuse(JsonElement from, Dictionary<string, LiveObject> inner, string at)
    {
        // In a circle of "from" alone, the file being built isn't published yet, and LoadedAsset
        // answers its second read with null, so no template is found.
        if (values.Read(from, typeof(Template), at + "from", out object? found))
        {
            var reused = (Template)found!;
            // False when a field of that template is just being filled and its file led here; a
            // copy would miss the values still to come.
            if (reused.IsComplete)
            {
                template.Size += reused.Size;
                // Checked before copying, and only here, because reuse is what multiplies sizes.
                // Five children that each reuse a template of size 20,000 give 1 + 5 × 20,001 =
                // 100,006, so the fifth throws and the file yields no template.
                if (template.Size > MostParts)
                    throw new InvalidDataException($"With what it reuses, it has more than {MostParts} objects and components.");
                return Copier.Copy(reused, template, inner);
            }
            values.Report(at + "from", $"{from} refers back to this file, so it can't be reused here.");
        }
        // An empty object takes its place, so that the entry's other keys and children are still
        // read.
        return SceneObject.CreateDetached("", template);
    }

    private void AddComponent(SceneObject sceneObject, JsonElement json, string at)
    {
        string name = json.TryGetProperty("type", out JsonElement type) ? type.ToString() : "";
        if (ClassNames.Find(name, typeof(Component)) is not { } found)
        {
            values.Report(at + "type", $"there is no component class \"{name}\".");
            return;
        }
        template.Size++;
        Component component = sceneObject.Add(found);
        foreach (JsonProperty entry in json.EnumerateObject())
        {
            string location = at + entry.Name;
            switch (entry.Name)
            {
                case "type":
                    break;
                case "id":
                    GiveId(component, entry.Value, [], location);
                    break;
                // Goes straight to ValueReader, past the special keys: "enabled" in here means a
                // member of the class, not Component.Enabled.
                case "set":
                    foreach (JsonProperty member in values.Members(entry.Value, location))
                        toFill.Add(() => values.Set(component, member.Name, member.Value, $"{location}.{member.Name}"));
                    break;
                default:
                    toFill.Add(() => Set(component, entry.Name, entry.Value, location));
                    break;
            }
        }
    }

    private void GiveId(LiveObject obj, JsonElement json, Dictionary<string, LiveObject> inner, string at)
    {
        string id = json.ToString();
        // The first owner keeps a duplicate id.
        if (!template.Ids.TryAdd(id, obj))
            values.Report(at, $"\"{id}\" is taken.");
        // With id "ok", the inner "label" becomes "ok/label"; if this template is reused under
        // "window", that becomes "window/ok/label". Without an id, inner names can be reached only
        // by the "set" of the same object.
        foreach ((string name, LiveObject nested) in inner)
            template.Ids.TryAdd($"{id}/{name}", nested);
    }

    /// <summary>Applies one override such as "#label.text": "OK" to a nested template.</summary>
    private void Change(Dictionary<string, LiveObject> inner, JsonProperty change, string at)
    {
        // "#label.text" gives "label" and "text". Only the first dot splits, so "#label.a.b" gives
        // "label" and "a.b".
        string[] path = change.Name.TrimStart('#').Split('.', 2);
        // Looks only among the reused template's ids, not this file's. They belong to objects or
        // components alone, which the cast at the end relies on.
        if (path.Length < 2 || !inner.TryGetValue(path[0], out LiveObject? target))
            values.Report(at, "this names nothing in the reused template.");
        else if (target is SceneObject sceneObject)
            Set(sceneObject, path[1], change.Value, at);
        else
            Set((Component)target, path[1], change.Value, at);
    }

    private void Set(Component component, string name, JsonElement json, string at)
    {
        if (name != "enabled")
            values.Set(component, name, json, at);
        else if (values.Read(json, typeof(bool), at, out object? enabled))
            component.Enabled = (bool)enabled!;
    }

    private void Set(SceneObject sceneObject, string name, JsonElement json, string at)
    {
        // Only overrides come here with "layer"; Build handles that key itself, before the
        // children that inherit it exist.
        if (name == "layer")
            SetLayer(sceneObject, json, at);
        else if (!ownValues.TryGetValue(name, out (Type Type, Action<SceneObject, object> Set) own))
            values.Report(at, $"an object has no \"{name}\".");
        else if (values.Read(json, own.Type, at, out object? value) && value is not null)
            own.Set(sceneObject, value);
    }

    private void SetLayer(SceneObject sceneObject, JsonElement json, string at)
    {
        // Anything but a string or a whole number that fits an int, such as 1.5 or true, becomes
        // -1 and fails the range check below.
        int layer = json.ValueKind == JsonValueKind.String ? Layers.Find(json.GetString()!)
            : json.ValueKind == JsonValueKind.Number && json.TryGetInt32(out int number) ? number
            : -1;
        if (layer is >= 0 and < 32)
            sceneObject.SetLayerRecursively(layer);
        else
            values.Report(at, $"there is no layer {json}.");
    }
}
