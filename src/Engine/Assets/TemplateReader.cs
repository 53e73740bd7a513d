using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads a template:
/// <code>
/// {"name": "window", "at": [0, 10, 0], "turn": [0, 90, 0], "scale": 2, "layer": "UI", "tag": "menu", "off": true, "keep": true,
///  "parts": [{"type": "Label", "id": "title", "text": "Hello", "icon": "icons/sword", "next": "#ok"}],
///  "children": [{"from": "ui/button", "id": "ok", "set": {"#label.text": "OK"}}]}
/// </code>
/// "from" reuses another template, and "set" changes what it names; from outside, its label is "#ok/label". A part whose
/// class has members that are called like one of these words gives them under "set".
/// </summary>
internal sealed class TemplateReader
{
    private static readonly Dictionary<string, (Type Type, Action<SceneObject, object> Set)> ownValues = new()
    {
        ["name"] = (typeof(string), static (thing, value) => thing.Name = (string)value),
        ["tag"] = (typeof(string), static (thing, value) => thing.Tag = (string)value),
        ["at"] = (typeof(Vector3), static (thing, value) => thing.LocalPosition = (Vector3)value),
        ["turn"] = (typeof(Quaternion), static (thing, value) => thing.LocalRotation = (Quaternion)value),
        ["scale"] = (typeof(Vector3), static (thing, value) => thing.LocalScale = (Vector3)value),
        ["off"] = (typeof(bool), static (thing, value) => thing.Active = !(bool)value),
        ["keep"] = (typeof(bool), static (thing, value) => thing.KeepsAcrossScenes = (bool)value),
    };

    private readonly ContentFile file;
    private readonly ValueReader values;
    private readonly Template template = new();

    // Fields may refer to what comes later in the file, so they are filled when the whole tree stands.
    private readonly List<Action> toFill = [];

    private TemplateReader(ContentFile file)
    {
        this.file = file;
        values = new(file, template.Ids);
    }

    /// <summary>None when the file holds something else.</summary>
    public static Template? Read(ContentFile file)
    {
        JsonElement json = ValueReader.Parse(file);
        return json.ValueKind != JsonValueKind.Object || json.TryGetProperty("type", out _) || json.TryGetProperty("shader", out _)
            ? null
            : new TemplateReader(file).Read(json);
    }

    private Template Read(JsonElement json)
    {
        template.Root = Build(json, parent: null, "");
        template.Name = template.Root.Name;
        file.ShowEarly(template);
        foreach (Action fill in toFill)
            fill();
        template.IsComplete = true;
        return template;
    }

    private SceneObject Build(JsonElement json, SceneObject? parent, string at)
    {
        var inner = new Dictionary<string, LiveObject>();
        SceneObject thing = json.TryGetProperty("from", out JsonElement from) ? Reuse(from, inner, at) : SceneObject.Asleep("", template);
        parent?.AddAsleep(thing);
        // An object's layer holds for all below that name no other, wherever in the file it stands.
        if (json.TryGetProperty("layer", out JsonElement layer))
            SetLayer(thing, layer, at + "layer");
        else if (parent is { Layer: > 0 } && thing.Layer == 0)
            thing.SetLayerOfAll(parent.Layer);
        foreach (JsonProperty entry in json.EnumerateObject())
        {
            string place = at + entry.Name;
            switch (entry.Name)
            {
                case "from" or "layer":
                    break;
                case "id":
                    GiveId(thing, entry.Value, inner, place);
                    break;
                case "parts":
                    foreach ((JsonElement part, string partAt) in values.Objects(entry.Value, place))
                        AddPart(thing, part, partAt);
                    break;
                case "children":
                    foreach ((JsonElement child, string childAt) in values.Objects(entry.Value, place))
                        Build(child, thing, childAt);
                    break;
                case "set":
                    foreach (JsonProperty change in values.Members(entry.Value, place))
                        toFill.Add(() => Change(inner, change, $"{place}.{change.Name}"));
                    break;
                default:
                    Set(thing, entry.Name, entry.Value, place);
                    break;
            }
        }
        return thing;
    }

    private SceneObject Reuse(JsonElement from, Dictionary<string, LiveObject> inner, string at)
    {
        if (values.Read(from, typeof(Template), at + "from", out object? found))
        {
            var reused = (Template)found!;
            if (reused.IsComplete)
                return Copier.Copy(reused, template, inner);
            values.Complain(at + "from", $"{from} refers back to this file, so it can't be reused here.");
        }
        return SceneObject.Asleep("", template);
    }

    private void AddPart(SceneObject thing, JsonElement json, string at)
    {
        string name = json.TryGetProperty("type", out JsonElement type) ? type.ToString() : "";
        if (ClassNames.Find(name, typeof(Component)) is not { } found)
        {
            values.Complain(at + "type", $"there is no component class \"{name}\".");
            return;
        }
        Component part = thing.Add(found);
        foreach (JsonProperty entry in json.EnumerateObject())
        {
            string place = at + entry.Name;
            switch (entry.Name)
            {
                case "type":
                    break;
                case "id":
                    GiveId(part, entry.Value, [], place);
                    break;
                case "set":
                    foreach (JsonProperty member in values.Members(entry.Value, place))
                        toFill.Add(() => values.Set(part, member.Name, member.Value, $"{place}.{member.Name}"));
                    break;
                default:
                    toFill.Add(() => Set(part, entry.Name, entry.Value, place));
                    break;
            }
        }
    }

    private void GiveId(LiveObject thing, JsonElement json, Dictionary<string, LiveObject> inner, string at)
    {
        string id = json.ToString();
        if (!template.Ids.TryAdd(id, thing))
            values.Complain(at, $"\"{id}\" is taken.");
        foreach ((string name, LiveObject below) in inner)
            template.Ids.TryAdd($"{id}/{name}", below);
    }

    /// <summary>Carries out one entry such as "#label.text": "OK" on a reused template.</summary>
    private void Change(Dictionary<string, LiveObject> inner, JsonProperty change, string at)
    {
        string[] path = change.Name.TrimStart('#').Split('.', 2);
        if (path.Length < 2 || !inner.TryGetValue(path[0], out LiveObject? target))
            values.Complain(at, "this names nothing in the reused template.");
        else if (target is SceneObject thing)
            Set(thing, path[1], change.Value, at);
        else
            Set((Component)target, path[1], change.Value, at);
    }

    private void Set(Component part, string name, JsonElement json, string at)
    {
        if (name != "off")
            values.Set(part, name, json, at);
        else if (values.Read(json, typeof(bool), at, out object? off))
            part.Enabled = !(bool)off!;
    }

    private void Set(SceneObject thing, string name, JsonElement json, string at)
    {
        if (name == "layer")
            SetLayer(thing, json, at);
        else if (!ownValues.TryGetValue(name, out (Type Type, Action<SceneObject, object> Set) own))
            values.Complain(at, $"an object has no \"{name}\".");
        else if (values.Read(json, own.Type, at, out object? value) && value is not null)
            own.Set(thing, value);
    }

    private void SetLayer(SceneObject thing, JsonElement json, string at)
    {
        int layer = json.ValueKind == JsonValueKind.String ? Layers.Find(json.GetString()!)
            : json.ValueKind == JsonValueKind.Number && json.TryGetInt32(out int number) ? number
            : -1;
        if (layer is >= 0 and < 32)
            thing.SetLayerOfAll(layer);
        else
            values.Complain(at, $"there is no layer {json}.");
    }
}
