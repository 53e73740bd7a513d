/*
 * Turns JSON into typed values and puts them into the members of objects. Set finds a member by
 * name and calls Read, which chooses by type between references, layer masks, enums, literals,
 * records and collections. Record and Many call back into Set and Read, so nesting goes as deep as
 * the data. The path passed along as "at" grows on the way and ends up in the messages. When Read
 * returns false, the member keeps the value it had.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Deserializes members from JSON. Errors are logged with file and JSON path, and reading continues. "#title" refers to something
/// in the same file; any other string where a reference is expected is an asset id.
/// </summary>
/// <param name="ids">What "#..." strings resolve to.</param>
internal sealed class ValueReader(ContentFile file, IReadOnlyDictionary<string, LiveObject>? ids = null)
{
    private static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static JsonElement Parse(ContentFile file)
    {
        using Stream stream = file.Open();
        using JsonDocument document = JsonDocument.Parse(stream, lenient);
        // The clone outlives the document, which is disposed on return; an element of the document
        // itself would throw when read later.
        return document.RootElement.Clone();
    }

    /// <summary>Parses silently, for callers that only inspect a file: errors are logged when its asset is loaded.</summary>
    public static bool TryParse(ContentFile file, out JsonElement json)
    {
        try
        {
            json = Parse(file);
            return true;
        }
        catch (Exception)
        {
            // The default element has no document behind it and throws when read, so callers must
            // heed the result first.
            json = default;
            return false;
        }
    }

    public void Report(string at, string what) => Log.Warning($"{file.Path}, {at}: {what}");

    /// <summary>The objects in an array, each with the JSON path of its members.</summary>
    public IEnumerable<(JsonElement Json, string At)> Objects(JsonElement json, string at)
    {
        // As an iterator, this runs only while the caller enumerates: without a loop over the
        // result, nothing is reported either.
        if (json.ValueKind != JsonValueKind.Array)
        {
            Report(at, "this must be a list.");
            yield break;
        }
        int i = 0;
        foreach (JsonElement entry in json.EnumerateArray())
        {
            // Entries of the wrong kind are counted too. For [{}, 5, {}] at "a", the caller gets
            // "a[0]." and "a[2].", and "a[1]" is reported.
            string path = $"{at}[{i++}]";
            if (entry.ValueKind == JsonValueKind.Object)
                yield return (entry, path + ".");
            else
                Report(path, "this must be an object.");
        }
    }

    public IEnumerable<JsonProperty> Members(JsonElement json, string at)
    {
        if (json.ValueKind == JsonValueKind.Object)
            return json.EnumerateObject();
        Report(at, "this must be an object.");
        return [];
    }

    /// <summary>Sets one member by name.</summary>
    public void Set(object target, string name, JsonElement json, string at)
    {
        if (!SerializedMember.Of(target.GetType()).TryGetValue(name, out SerializedMember? member))
            Report(at, $"{target.GetType().Name} has nothing called \"{name}\" to fill.");
        else if (Read(json, member.Type, at, out object? value))
            Set(target, member, value, at);
    }

    /// <summary>Reads a value of a type; logs and returns false when the file holds something else.</summary>
    public bool Read(JsonElement json, Type type, string at, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = null;
        if (json.ValueKind == JsonValueKind.Null)
            return !type.IsValueType || Wrong(json, type, at);
        try
        {
            // The order matters. An int given as an array must be caught before ValueLiterals,
            // which would ask the array for a number and throw. ValueLiterals returns null for a
            // type it doesn't know, and only then are records and collections tried. Enums accept
            // names in any case, and numbers.
            value = type.IsAssignableTo(typeof(LiveObject)) ? Reference(json, type, at)
                : type == typeof(int) && json.ValueKind == JsonValueKind.Array ? LayerMask(json)
                : type.IsEnum ? Enum.Parse(type, json.ToString(), ignoreCase: true)
                : ValueLiterals.Read(json, type) is { } small ? small
                : SerializedTypes.IsRecord(type) ? Record(json, type, at)
                : SerializedTypes.ElementOf(type) is { } element ? Many(json, type, element, at)
                : throw new NotSupportedException();
        }
        catch (Exception failure) when (failure is FormatException or ArgumentException or InvalidOperationException or NotSupportedException or OverflowException)
        {
            // JsonElement throws InvalidOperationException for the wrong kind, such as a string
            // read as a number, and FormatException for a number that doesn't fit, such as 1.5 as
            // an int. Other exceptions go on to the caller.
            return Wrong(json, type, at);
        }
        // Null gets here only from Reference, which has reported it already.
        return value is not null;
    }

    private void Set(object target, SerializedMember member, object? value, string at)
    {
        try
        {
            member.Set(target, value);
        }
        catch (TargetInvocationException failure)
        {
            // Reflection wraps what a setter throws, so the useful message is the inner one.
            Report(at, failure.InnerException!.Message);
        }
    }

    private bool Wrong(JsonElement json, Type type, string at)
    {
        string text = json.GetRawText();
        Report(at, $"{(text.Length > 60 ? text[..60] + "…" : text)} is not a valid {type.Name}.");
        return false;
    }

    private LiveObject? Reference(JsonElement json, Type type, string at)
    {
        // Throws for anything but a string; Read catches that and reports the value as invalid.
        string id = json.GetString()!;
        LiveObject? found = id.StartsWith('#') ? Inside(id[1..], type) : file.Load(type, id);
        if (found is null)
            Report(at, $"there is no {type.Name} \"{id}\".");
        return found;
    }

    /// <summary>
    /// The named object itself is preferred. Otherwise a scene object stands for its component of
    /// the wanted type, and a component stands for its owner where a SceneObject is wanted. Without
    /// ids, nothing is found.
    /// </summary>
    private LiveObject? Inside(string id, Type type) => ids?.GetValueOrDefault(id) switch
    {
        { } found when type.IsInstanceOfType(found) => found,
        SceneObject sceneObject => sceneObject.Get(type),
        Component component when type == typeof(SceneObject) => component.Owner,
        _ => null,
    };

    /// <summary>An array of layer names where a number is expected becomes their mask.</summary>
    private static object LayerMask(JsonElement json) => Layers.Mask([.. json.EnumerateArray().Select(static name => name.GetString()!)]);

    private object Record(JsonElement json, Type type, string at)
    {
        // Held as an object, a struct stays in one box, so that Set fills this very instance.
        // Members that the JSON leaves out keep what the constructor gave them.
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (JsonProperty member in json.EnumerateObject())
            Set(record, member.Name, member.Value, $"{at}.{member.Name}");
        return record;
    }

    private object Many(JsonElement json, Type type, Type element, string at)
    {
        if (type.IsAssignableTo(typeof(IDictionary)))
        {
            var named = (IDictionary)Activator.CreateInstance(type)!;
            foreach (JsonProperty entry in json.EnumerateObject())
            {
                // An entry that can't be read is left out, and a repeated name replaces the
                // earlier one.
                if (Read(entry.Value, element, $"{at}.{entry.Name}", out object? value))
                    named[entry.Name] = value;
            }
            return named;
        }
        // An invalid element keeps its slot: other data may rely on the indices.
        var values = Array.CreateInstance(element, json.GetArrayLength());
        int i = 0;
        foreach (JsonElement entry in json.EnumerateArray())
        {
            // On failure the slot keeps the element type's default: [1, "x", 3] read as doubles
            // gives 1, 0, 3.
            if (Read(entry, element, $"{at}[{i}]", out object? value))
                values.SetValue(value, i);
            i++;
        }
        // As its static type is Array, values is passed as the one argument of the collection's
        // constructor and not spread into several.
        return type.IsArray ? values : Activator.CreateInstance(type, values)!;
    }
}
