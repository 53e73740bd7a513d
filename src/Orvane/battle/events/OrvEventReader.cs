/*
 * Turns the JSON text of an event file into an OrvEventDataset. Read walks the top list, ReadNode
 * picks the class of each entry by its TypeID, and Fill sets the public fields by reflection,
 * calling Value for each, which comes back to Fill for nested objects. Wrong values surface as
 * FormatException, which ReadNode catches, so one bad value costs its whole event but not the
 * others. Text that isn't JSON at all ends in Read, with null.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Orvane;

/// <summary>
/// Reads event files. A key fills the public field of its name; missing keys and nulls leave what the class sets itself. A
/// field takes only values of its own kind: a whole number has no decimal point.
/// </summary>
internal static class OrvEventReader
{
    /// <param name="file">What the log calls it.</param>
    public static OrvEventDataset? Read(string json, string file)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(json);
            if (document.RootElement.ValueKind != JsonValueKind.Array)
                return null;
            var events = new OrvEventDataset();
            // Entries for which ReadNode gives null are dropped and later ones move up: if entry 0
            // has no TypeID, entry 1 gets index 0. The log still names the place in the file.
            events.mSet.AddRange(document.RootElement.EnumerateArray()
                .Select((entry, place) => ReadNode(entry, place, file)).OfType<OrvENode>());
            return events;
        }
        catch (JsonException failure)
        {
            DebugUtils.LogError($"No events come from {file}: {failure.Message}");
            return null;
        }
    }

    private static OrvENode? ReadNode(JsonElement source, int place, string file)
    {
        if (Find(source, nameof(OrvENode.TypeID)) is not { } type)
            return null;
        try
        {
            // Inside the try, so a TypeID that is null or text makes a plain entry, while a
            // missing one drops the entry.
            long kind = Whole(type);
            if (kind < OrvENode.PlainType)
                return null;
            if (kind >= OrvDefineEventAITypes.DType.Length)
                throw new FormatException($"there are no events of kind {kind}.");
            return Fill(kind == OrvENode.PlainType ? new OrvENode() : OrvDefineEventAITypes.DType[kind](), source);
        }
        catch (FormatException failure)
        {
            DebugUtils.LogError($"Entry {place} of {file} does nothing: {failure.Message}");
            return new OrvENode { TypeID = OrvENode.PlainType };
        }
    }

    private static T Fill<T>(T target, JsonElement source) where T : class
    {
        if (source.ValueKind != JsonValueKind.Object)
            throw new FormatException($"{source.GetRawText()} is no object.");
        // Inherited fields are included, so Name and Enabled are filled for every kind of event.
        // Keys without a field are ignored.
        foreach (FieldInfo field in target.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (Find(source, field.Name) is { ValueKind: not JsonValueKind.Null } value)
                field.SetValue(target, Value(field, value));
        }
        (target as IHasCoordinates)?.CheckRange();
        return target;
    }

    /// <summary>The value of an object's key; of the last one, when the key is there twice.</summary>
    private static JsonElement? Find(JsonElement source, string key)
    {
        if (source.ValueKind != JsonValueKind.Object)
            return null;
        JsonElement? found = null;
        foreach (JsonProperty property in source.EnumerateObject())
        {
            if (HasName(property, key))
                found = property.Value;
        }
        return found;
    }

    private static bool HasName(JsonProperty property, string key)
    {
        try
        {
            return property.NameEquals(key);
        }
        catch (InvalidOperationException)
        {
            // A key with a lone surrogate is one more unknown key.
            return false;
        }
    }

    /// <summary>
    /// Puts the field's name before the message. Nested fields each add theirs, so the log shows
    /// the path from the outer field to the bad value.
    /// </summary>
    private static object? Value(FieldInfo field, JsonElement value)
    {
        try
        {
            return Value(field.FieldType, value);
        }
        catch (Exception failure) when (failure is FormatException or InvalidOperationException)
        {
            // The second comes from strings with a lone surrogate.
            throw new FormatException($"\"{field.Name}\": {failure.Message}", failure);
        }
    }

    /// <summary>
    /// Numbers fit only long and double fields. An int or float field would reach the last branch,
    /// where Fill refuses a number because it is no object. Other classes used as field types need
    /// a constructor without parameters.
    /// </summary>
    private static object? Value(Type type, JsonElement value) =>
        type == typeof(long) ? Whole(value)
        : type == typeof(double) ? Real(value)
        : type == typeof(string) ? Text(value)
        : type == typeof(bool) ? Flag(value)
        : type == typeof(OrvEAConditionBase) ? Entry("ActionID", OrvDefineEventAITypes.CAType, value)
        : type == typeof(OrvEActionBase) ? Entry("ActionID", OrvDefineEventAITypes.AType, value)
        : type == typeof(OrvGOEBase) ? Entry("GoeType", OrvDefineEventAITypes.sGOETypeValue, value)
        : type.IsAssignableTo(typeof(IList)) ? List(type, value)
        : Fill(Activator.CreateInstance(type)!, value);

    /// <summary>Null for an entry of an unknown kind: it is skipped.</summary>
    private static T? Entry<T>(string key, Func<T>[] kinds, JsonElement value) where T : class
    {
        // A missing key counts as -1 and costs only this entry, as does an unknown number: with
        // four actions, ActionID 7 gives null. An ActionID of "7" in quotes throws instead, and
        // the whole event becomes a plain one.
        long kind = Find(value, key) is { } id ? Whole(id) : -1;
        if (kind >= 0 && kind < kinds.Length)
            return Fill(kinds[kind](), value);
        DebugUtils.LogError($"An event's entry has no known \"{key}\": {value.GetRawText()}");
        return null;
    }

    private static IList List(Type type, JsonElement value)
    {
        if (value.ValueKind != JsonValueKind.Array)
            throw new FormatException($"{value.GetRawText()} is no list.");
        // The field's type must be a list class with its element type as first type argument, such
        // as List<long>; an array wouldn't do.
        var list = (IList)Activator.CreateInstance(type)!;
        // Nulls aren't left out here as they are for fields: a null among numbers throws, and an
        // entry of unknown kind is added as null, so code that walks such a list must expect it.
        foreach (JsonElement entry in value.EnumerateArray())
            list.Add(Value(type.GenericTypeArguments[0], entry));
        return list;
    }

    /// <summary>
    /// Also refuses numbers beyond the range of long.
    /// </summary>
    private static long Whole(JsonElement value) =>
        value.ValueKind == JsonValueKind.Number && value.TryGetInt64(out long number)
            ? number
            : throw new FormatException($"{value.GetRawText()} is no whole number.");

    /// <summary>
    /// The check for finite values stops numbers too large for a double, such as 1e999, which can
    /// parse as infinity.
    /// </summary>
    private static double Real(JsonElement value) =>
        value.ValueKind == JsonValueKind.Number && value.TryGetDouble(out double number) && double.IsFinite(number)
            ? number
            : throw new FormatException($"{value.GetRawText()} is no number.");

    private static string Text(JsonElement value) =>
        value.ValueKind == JsonValueKind.String
            ? value.GetString()!
            : throw new FormatException($"{value.GetRawText()} is no text.");

    /// <summary>
    /// Takes only the JSON literals; 0, 1 and "true" in quotes are refused.
    /// </summary>
    private static bool Flag(JsonElement value) =>
        value.ValueKind is JsonValueKind.True or JsonValueKind.False
            ? value.GetBoolean()
            : throw new FormatException($"{value.GetRawText()} is neither true nor false.");
}
