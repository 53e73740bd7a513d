/*
 * Turns events into an indented JSON array by reflection. Write passes each event to Object, which
 * collects its public fields; Value converts them and goes back to Object for nested parts, so
 * conditions, actions and checks are written the same way. Kinds are positions in the factory
 * arrays of OrvDefineEventAITypes, so reordering those arrays changes the output.
 */
using System.Collections;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Orvane;

namespace ContentTool.Levels;

/// <summary>Writes a level's events: a key a field, omitting default values.</summary>
public static class EventWriter
{
    private static readonly JsonSerializerOptions readable =
        new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Numbers the events by their indices, and gives all parts their kinds.</summary>
    public static string Write(params IReadOnlyList<OrvEData> events)
    {
        var file = new JsonArray();
        for (int i = 0; i < events.Count; i++)
        {
            JsonObject entry = Object(events[i]);
            entry["TypeID"] = KindOf(events[i], OrvDefineEventAITypes.DType);
            entry["id"] = i;
            file.Add(entry);
        }
        return file.ToJsonString(readable);
    }

    private static JsonObject Object(object source)
    {
        // A fresh instance supplies the defaults to compare with, so the type needs a
        // parameterless constructor.
        object usual = Activator.CreateInstance(source.GetType())!;
        var written = new JsonObject();
        foreach (FieldInfo field in source.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            object? value = field.GetValue(source);
            // Lists compare by reference, so even an empty one is written unless it is null or the
            // very same object.
            if (value is not null && !value.Equals(field.GetValue(usual)))
                written[field.Name] = Value(value);
        }
        return written;
    }

    private static JsonNode Value(object value)
    {
        // Only these types become plain values; an int would fall through to Object and lose its
        // number.
        switch (value)
        {
            case bool flag: return flag;
            case long number: return number;
            case double number: return number;
            case string text: return text;
            case IList list: return new JsonArray([.. list.Cast<object>().Select(Value)]);
        }
        JsonObject entry = Object(value);
        switch (value)
        {
            case OrvEAConditionBase condition: entry["ActionID"] = KindOf(condition, OrvDefineEventAITypes.CAType); break;
            case OrvEActionBase action: entry["ActionID"] = KindOf(action, OrvDefineEventAITypes.AType); break;
            case OrvGOEBase check: entry["GoeType"] = KindOf(check, OrvDefineEventAITypes.sGOETypeValue); break;
        }
        return entry;
    }

    /// <summary>
    /// Matches the exact type, not a base type; a type that no factory makes gives -1.
    /// </summary>
    private static int KindOf<T>(T value, Func<T>[] kinds) where T : class =>
        Array.FindIndex(kinds, make => make().GetType() == value.GetType());
}
